#include <map>

#include "Gamefunc.tables.h"
#include "PlayerLevelUp.ui.h"
#include "brimvale/global/model/HeroView.h"
#include "brimvale/global/model/NumberLabel.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Role.h"

class PlayerLevelUpLogic : public PlayerLevelUpBase {
    void updateView() override {
        const int level = l_profile->role->getLevel();
        refill(view->Node_level, createLabelAtlas(level));
        showHero();
        const auto functions = functionsByLevel();
        const auto next = functions.upper_bound(level);
        show(*view->Text_open, functions.contains(level), "PlayerLevelUpLogic0", {valueOf(functions, level)});
        const bool hasMore = next != functions.end();
        show(*view->Text_next, hasMore, "PlayerLevelUpLogic1", {hasMore ? next->first : 0, hasMore ? next->second : ""});
    }

    void showHero() {
        auto* hero = refill(view->Node_hero, new HeroView(people::Figure{l_profile->role->getIcon()}));
        hero->setScale(-1.1f, 1.1f);
        after(0.4f, [hero] { hero->atk1(); });
    }

    // The names of the functions that each level opens.
    static std::map<int, std::string> functionsByLevel() {
        constexpr int byLevel = 1;
        std::map<int, std::string> functions;
        for (const int64_t id : gamefunc_GameFuncTemplateVO.getKeyList()) {
            const auto* func = l_profile->common->getGameFuncInfo(static_cast<int>(id));
            if (!func || func->hide || func->conditions.empty() || func->conditions[0].type != byLevel) continue;
            std::string& names = functions[func->conditions[0].param];
            names += (names.empty() ? "" : ", ") + gamefunc_GameFuncTemplateVO.getName(id);
        }
        return functions;
    }

    static void show(ui::Text& text, bool isThere, const char* key, const std::vector<FormatValue>& values) {
        text.setVisible(isThere);
        if (isThere) text.setString(l_lang->getText(key, values));
    }

    void onBtn_okClick() override { close(); }
};
LOGIC(PlayerLevelUp)
