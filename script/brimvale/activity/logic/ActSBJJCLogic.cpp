#include "ActSBJJC.ui.h"
#include "brimvale/activity/model/ActTime.h"
#include "brimvale/enum/kGameFuncType.h"
#include "profile/Jump.h"
#include "profile/Profile_Activity.h"

class ActSBJJCLogic : public ActSBJJCBase {
    struct Mode {
        const char* panel;
        int function;  // 0: always open
        const char* module;
    };
    const Mode& mode() const {
        static constexpr Mode modes[] = {
            {"ActSBJJC", kGameFuncType::kArena, "ArenaMain"},
            {"ActSBJingYing", kGameFuncType::EliteRaid, "EL_MainView"},
            {"ActSBSG", kGameFuncType::kKingDom, "PeerlessMainScene"},
            {"ActSBfuben", 0, "GL_MainView"},
        };
        return *std::ranges::find(modes, ownName, &Mode::panel);
    }

    void updateView() override {
        if (const auto* activity = l_profile->activity->getGmActInfoById(actId)) showActEnd(view->Text_Time, *activity);
        view->Btn_go->setVisible(Jump(mode().module).isThere());
    }
    void onBtn_goClick() override {
        if (mode().function == 0 || requireGameFunc(mode().function)) open(mode().module);
    }
};
LOGIC(ActSBJJC)
