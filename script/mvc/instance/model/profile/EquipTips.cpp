#include "profile/EquipTips.h"

#include "Item.tables.h"
#include "base/Json.h"
#include "base/Services.h"
#include "base/theme/Palette.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/enum/kTipsWeight.h"
#include "brimvale/language/Lang.h"
#include "mvc/framework/Tips.h"
#include "network/godWeapon.h"
#include "network/item.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Equip.h"
#include "profile/Profile_Login.h"

static void add(const std::string& text, int weight, ui::Color color = palette::white) {
    Profile_Login::addGCMsgTips({CommonUtil::colored(color, text), weight});
}

namespace {
struct Enhancement {
    enum { EQUIP_ENHANCE, EQUIP_REFINE, ORNAMENTS_ENHANCE, ORNAMENTS_REFINE };
    int64_t resultType;
    std::string uuid;
    int64_t enhanceType, enhanceTime, critTime, leveUpTime;

    bool isRefinement() const { return resultType == EQUIP_REFINE || resultType == ORNAMENTS_REFINE; }
    int bagId() const { return resultType >= ORNAMENTS_ENHANCE ? Profile_Bag::TREASURE : Profile_Bag::EQUIP; }
};
}  // namespace

// Who enhances with one key gets the result as JSON.
static Enhancement read(const GCEnhanceEquipResultMessage& result) {
    const auto all = json2tableOrNull(result.extraInfo);
    if (all["type"].toText() != "qhds" || !l_profile->common->isGameFuncOpen(kGameFuncType::kOneKeyQH))
        return {result.resultType, result.uuid, result.enhanceType, result.enhanceTime, result.critTime, result.leveUpTime};
    return {all["resultType"].toInt(),  all["uuid"].toText(),    all["enhanceType"].toInt(),
            all["enhanceTime"].toInt(), all["critTime"].toInt(), all["leveUpTime"].toInt()};
}

void tellEnhancement(const GCEnhanceEquipResultMessage& message) {
    const auto result = read(message);
    const auto& item = Profile_Equip::getEquipByUid(result.uuid, result.bagId());
    if (item.templateId == 0) return;

    if (result.isRefinement() && l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::EQUIP_ENHANCE_EXT))
        if (const auto skill = Profile_Equip::getCurActiveESkillNameByRefineLev(item); !skill.empty())
            add(l_lang->getText("Profile_Equip4", {skill}), kTipsWeight::kTitle);

    const bool isLucky = result.enhanceType == 1 && result.critTime > 0;
    const auto luck = isLucky ? l_lang->getText("Profile_Equip19", {result.critTime, result.enhanceTime}) : "";
    const int grown = Profile_Equip::getGrownTemplateId(item);
    const auto name = item_ItemTemplateVO.getName(grown ? grown : item.templateId);
    const char* text = result.isRefinement() ? "Profile_Equip15" : "Profile_Equip13";
    add(luck + l_lang->getText(text, {name, result.leveUpTime}), kTipsWeight::kTitle);
}

void tellStar(const GCEquipUpStarResultMessage& result) {
    const float luck = result.criticalParm;
    if (luck != 0 && !(luck >= 1)) return;
    if (luck > 1) add(l_lang->getText("Profile_Equip26"), kTipsWeight::kTop, palette::red);
    if (luck > 1)
        add(l_lang->getText("Profile_Equip27", {luck}), kTipsWeight::kTitle, palette::red);
    else
        add(l_lang->getText(luck == 0 ? "Profile_Equip22" : "Profile_Equip24"), kTipsWeight::kTitle);
    add(l_lang->getText(luck == 0 ? "Profile_Equip23" : "Profile_Equip25", {result.value}), kTipsWeight::kButtom);
}

void tellRedRefine(const GCGodWeaponRedRefineMessage& result) {
    if (result.isBoom) add(l_lang->getText("Profile_Equip26"), kTipsWeight::kTop, palette::red);
    if (result.propertyType == 1) add(l_lang->getText("Profile_Equip29"), kTipsWeight::kButtom);
}
