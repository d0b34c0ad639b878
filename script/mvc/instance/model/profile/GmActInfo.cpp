#include "profile/GmActInfo.h"

#include <algorithm>
#include <tuple>

#include "base/Json.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kActGainStateType.h"
#include "brimvale/language/Lang.h"

const ActivityCondition* GmActTarget::findCondition(int condKey) const {
    return findBy(state.condList, &ActivityCondition::condKey, condKey);
}

int GmActTarget::getCondVal(int condKey) const {
    int value = 0;
    for (const auto& condition : state.condList)
        if (condition.condKey == condKey) value = condition.condVal;
    return value;
}

bool GmActTarget::canGain() const { return state.curState == kActGainStateType::FINISH && isConditionOk; }

static bool fallsShort(const GmActTarget& target) {
    for (size_t i = 0; i < std::min(target.targetKey.size(), target.targetValue.size()); ++i) {
        const auto* condition = target.findCondition(target.targetKey[i]);
        if (!condition && !isPrecondition(target.targetKey[i])) continue;
        if ((condition ? condition->condVal : 0) < target.targetValue[i]) return true;
    }
    return false;
}

static auto placeOf(const GmActTarget& target) {
    const bool isFinished = target.state.curState == kActGainStateType::FINISH;
    return std::tuple(!target.canGain(), !isFinished, target.state.curState, target.targetId);
}

// The player's language, where we have the text; else what the server wrote.
static std::string translate(const Value& textKey, const std::string& written) {
    const std::string text = textKey.isNull() ? "" : l_lang->getLanguageText(textKey.toText());
    return text.empty() ? written : text;
}

static bool countsDown(const Value& flag) { return flag.isNull() || flag.toInt() != 0; }

GmActInfo::GmActInfo(int type, const ActivityTemplateEntry& activity, const ActivityStateEntry& state)
    : actType(type),
      actId(activity.actId),
      actState(state.actState),
      mark(activity.mark),
      startTime(activity.startTime),
      endTime(activity.endTime),
      isCountDown(countsDown(json2tableOrNull(state.extraInfo)["1"])) {
    const Value extra = json2tableOrNull(activity.extraInfo);
    activityName = translate(extra["nameLang"], activity.actName);
    actContent = translate(extra["contentLang"], activity.actContent);
    for (const auto& target : activity.targetMsgInfo) targetMsgInfo.push_back({target, {.targetId = target.targetId}});
    for (auto& target : targetMsgInfo) {
        if (const auto* known = findBy(state.targetList, &ActivityTargetState::targetId, target.targetId)) target.state = *known;
        target.isConditionOk = !fallsShort(target);
    }
    std::ranges::sort(targetMsgInfo, {}, placeOf);
}
