#include "profile/Jump.h"

#include <algorithm>
#include <cstdlib>

#include "AlertTxt.ui.h"
#include "ArenaMain.ui.h"
#include "CShopMainView.ui.h"
#include "GeneralShopMain.ui.h"
#include "base/Services.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kShopType.h"
#include "brimvale/language/Lang.h"
#include "mvc/instance/ModuleConfig.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_Common.h"

Jump::Jump(const std::string& way) : module(way.substr(0, way.find(','))) {
    if (module.size() < way.size()) parameter = way.substr(module.size() + 1);
}

bool Jump::isThere() const { return findModule(module); }

static void tell(const char* text) { l_command->createModule(AlertTxt::module, AlertTxt{l_lang->getText(text)}); }

static void goToShop(int shop) {
    // What the arena sells depends on the rank, which only the arena knows.
    if (shop == kShopType::kArenaShop) return l_command->createModule(ArenaMain::module, ArenaMain{true});
    l_command->createModule(CShopMainView::module, CShopMainView{shop});
}

static void goToGeneralShop(int shop) {
    constexpr int general = 1, awake = 2, camp = 4;
    if (shop == awake && !l_profile->common->isGameFuncOpen(kGameFuncType::AwakeShop)) return tell("GeneralMainViewLogic3");
    if (shop != awake && shop != camp) shop = general;
    l_command->createModule(GeneralShopMain::module, GeneralShopMain{shop});
}

// What belongs to a guild, and is empty for others.
static bool needsGuild(const std::string& module) {
    static constexpr const char* screens[] = {"AllianceMainView", "AllianceMainViewout",  "AllianceCampMain", "AllianceSacrificeMainView",
                                              "AllianceCaveMain", "AllianceLiveMainView", "AR_Main"};
    return std::ranges::find(screens, module) != std::end(screens);
}

void Jump::go() const {
    if (needsGuild(module)) {
        if (!l_profile->common->isGameFuncOpen(kGameFuncType::kGuild)) return tell("CwarQuestCellLogic0");
        if (!Profile_Alliance::isPalyerJoinAlliance()) return tell("GlobalsuoyinCellLogic1");
    }
    if (!isThere()) return tell("Jump0");
    const int shop = std::atoi(parameter.c_str());
    if (module == CShopMainView::module) return goToShop(shop);
    if (module == GeneralShopMain::module) return goToGeneralShop(shop);
    l_command->createModule(module, parameter.empty() ? Argument() : Argument(parameter));
}
