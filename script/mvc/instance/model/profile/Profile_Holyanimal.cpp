#include "profile/Profile_Holyanimal.h"

#include "base/Services.h"
#include "base/util/Attribute.h"
#include "base/util/Records.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "network/beast.h"
#include "network/shop.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"

void Profile_Holyanimal::askAnimalMaster() { sendIfOpen(CG_BEAST_MASTER_PANEL{}); }
void Profile_Holyanimal::askAnimalRecruitInfo() { sendIfOpen(CG_BEAST_RECRUIT_INFO{}); }
void Profile_Holyanimal::askHolyAnimalShopData() { sendIfOpen(CG_BATTLE_SHOP_INFO{12}); }
void Profile_Holyanimal::openBeastHandBook() { sendIfOpen(CG_OPEN_BEAST_HANDBOOK_PANEL{}); }

bool Profile_Holyanimal::isHolyAnimlayOpen() {
    const auto& common = *l_profile->common;
    return common.checkSysFuncIsOpen(kSysFuncTypeSwitch::HOLY_ANIMAL) && common.isGameFuncOpen(kGameFuncType::kBeast);
}

std::string Profile_Holyanimal::getAttName(int id) const {
    return findBy(attributes, &AttributeSum::id, id) ? CommonUtil::getPropertyIntr(std::to_string(id), 0).title : "";
}

void Profile_Holyanimal::setTuqianAtt(int id, double value) {
    if (auto* sum = findBy(attributes, &AttributeSum::id, id)) (value > 1 ? sum->amount : sum->ratio) += value;
}

void Profile_Holyanimal::sendIfOpen(const RequestRecord& request) {
    if (isHolyAnimlayOpen()) send(request);
}
