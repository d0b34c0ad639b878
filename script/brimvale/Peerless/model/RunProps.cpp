#include "brimvale/Peerless/model/RunProps.h"

#include "Kingdom.tables.h"
#include "base/Services.h"
#include "profile/Profile.h"
#include "profile/Profile_Kingdom.h"

namespace RunProps {

static const std::string& codeOf(const ExtraPropChoice& prop) { return kingdom_KingdomPropTemplateVO.getAmendKey(prop.propTempId); }
static double valueOf(const ExtraPropChoice& prop) { return kingdom_KingdomPropTemplateVO.getAmendValues(prop.propTempId, prop.starIndex); }

std::vector<AttributeLine> taken() {
    CommonUtil::Attributes sums;
    for (const auto& prop : l_profile->kingdom->getInfo().extraProps) CommonUtil::addAttributes(sums, {{codeOf(prop), valueOf(prop)}});
    return CommonUtil::readKeys(sums);
}

AttributeLine lineOf(const ExtraPropChoice& prop) { return CommonUtil::getPropertyIntr(codeOf(prop), valueOf(prop)); }

}  // namespace RunProps
