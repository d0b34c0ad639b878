#include "profile/FuncHints.h"

#include "base/HostConfig.h"
#include "base/Services.h"
#include "brimvale/enum/kGameFuncOpenCondition.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/language/Lang.h"
#include "mvc/framework/Emit.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"

namespace CommonUtil {

void refreshHomeFuncWarn(kHomeFuncWarnType funcWarnType, bool isShow) { emit(g_signal_FuncWarning, FuncWarning{funcWarnType, isShow}); }

using Condition = Profile_Common::GameFunc::Conditions;

static std::string requirement(const Condition& condition) {
    static constexpr const char* names[] = {"", "CommonUtil48", "CommonUtil49", "CommonUtil50", "CommonUtil51"};
    const int type = condition.type == 2 && hostConfig.isInReview ? 1 : condition.type;
    const bool isNamed = type > 0 && type < static_cast<int>(std::size(names));
    return (isNamed ? l_lang->getText(names[type]) : "") + std::to_string(condition.param);
}

std::string getDisabledFuncTips(int funcId) {
    const auto* func = l_profile->common->getGameFuncInfo(funcId);
    if (!func || func->conditions.empty())
        return l_lang->getText("CommonUtil55") + std::to_string(funcId) + l_lang->getText("CommonUtil56");
    const Condition& first = func->conditions[0];
    const Condition& second = func->conditions.size() > 1 ? func->conditions[1] : first;  // a third only tells when it shows itself
    for (const auto* condition : {&first, &second})
        if (condition->param == kGameFuncOpenCondition::kDefaultColse) return l_lang->getText("CommonUtil53");
    std::string text = requirement(first);
    if (second.type != 0 && second.type != first.type) text += l_lang->getText("CommonUtil58") + requirement(second);
    return text + l_lang->getText("CommonUtil57");
}

}  // namespace CommonUtil
