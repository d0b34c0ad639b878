#include "brimvale/activity/model/ActTarget.h"

#include <algorithm>

#include "BagSelectOnePopup.ui.h"
#include "Charge.tables.h"
#include "Dropgroup.tables.h"
#include "base/util/Records.h"
#include "brimvale/activity/model/SevenDayModel.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/model/MsgSendAndRevFunc.h"

static size_t countConditions(const ActivityTargetInfo& target) { return std::min(target.targetKey.size(), target.targetValue.size()); }

// A top-up is named by its row, and shown by the gold that it brings.
static ActAim aimAt(const ActivityTargetInfo& target, size_t place) {
    const int key = target.targetKey[place], value = target.targetValue[place];
    return {key, key == ActCondition::TOP_UP ? static_cast<int64_t>(charge_ChargeTemplateVO.getDiamondNum(value)) : value};
}

// Those of top-ups only say how many rewards there are.
static bool isAim(int key) { return !isPrecondition(key) && key != ActCondition::TOP_UPS_MADE && key != ActCondition::REWARDS_TAKEN; }

ActAim findLastAim(const ActivityTargetInfo& target) {
    for (size_t place = countConditions(target); place-- > 0;)
        if (isAim(target.targetKey[place])) return aimAt(target, place);
    return {};
}

ActAim findFirstAim(const ActivityTargetInfo& target) {
    for (size_t place = 0; place < countConditions(target); ++place)
        if (!isPrecondition(target.targetKey[place])) return aimAt(target, place);
    return {};
}

int getTargetValue(const ActivityTargetInfo& target, int key) {
    const size_t place = std::ranges::find(target.targetKey, key) - target.targetKey.begin();
    return place < target.targetValue.size() ? target.targetValue[place] : 0;
}

ActTopUps::ActTopUps(const GmActTarget& target)
    : most(getTargetValue(target, ActCondition::TOP_UPS_MADE)),
      made(target.getCondVal(ActCondition::TOP_UPS_MADE)),
      taken(target.getCondVal(ActCondition::REWARDS_TAKEN)) {}

std::string describeAim(int key, const std::string& value) {
    const std::string text = SevenDayModel::getActivityCondDescByKey(key);
    return text.empty() ? text : formatText(text, {value});
}

std::string describeUnmetConditions(const GmActTarget& target) {
    std::string all;
    for (size_t place = 0; place < countConditions(target); ++place) {
        const int key = target.targetKey[place], value = target.targetValue[place];
        const auto* condition = target.findCondition(key);
        if (!isPrecondition(key) || (condition ? condition->condVal : 0) >= value) continue;
        all += (all.empty() ? "" : " · ") +
               l_lang->getText(key == ActCondition::VIP_LEVEL ? "chongzhiVIP" : "AllianceMainViewLogic14", {value});
    }
    return all;
}

Items unfoldChoices(const std::vector<BonusEntry>& rewards) {
    constexpr int shown = 4;
    const auto& boxes = dropgroup_CharChooseBoxTemplateVO;
    Items all;
    for (const BonusEntry& reward : rewards) {
        if (reward.bonusType != aChoice) {
            all.push_back({.type = reward.bonusType, .id = reward.bonusId, .count = reward.bonusCount});
            continue;
        }
        for (int place = 0; place < shown; ++place)
            if (const int thing = boxes.getBonusInfoBonusId(reward.bonusId, place))
                all.push_back({.type = static_cast<int>(boxes.getBonusInfoBonusType(reward.bonusId, place)),
                               .id = thing,
                               .count = static_cast<int64_t>(boxes.getBonusInfoBonusCount(reward.bonusId, place))});
    }
    return all;
}

int findChoice(const std::vector<BonusEntry>& rewards) {
    const auto* box = findBy(rewards, &BonusEntry::bonusType, aChoice);
    return box ? box->bonusId : 0;
}

void claimBonus(int actId, int targetId, int choiceBox) {
    const auto send = [actId, targetId](const std::string& param) {
        l_msgSender->sendMessage(CG_GAIN_ACTIVITY_BONUS{actId, targetId, param});
    };
    if (choiceBox == 0) return send("");
    const auto take = [send](int choice) { send(R"({"1":)" + std::to_string(choice) + "}"); };
    l_command->createModule(BagSelectOnePopup::module, BagSelectOnePopup{choiceBox, take});
}
