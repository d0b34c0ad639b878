#include <map>
#include <utility>

#include "Gamefunc.tables.h"
#include "Hero.tables.h"
#include "PlayerLevelUp.ui.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/HeroView.h"
#include "brimvale/global/model/NumberLabel.h"
#include "network/player.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Role.h"

class PlayerLevelUpLogic : public PlayerLevelUpBase {
    Profile_Role& role = *l_profile->role;
    int before = 0;  // Some rewards raise the player by several levels at once: all that they open is news.
    int level = 0;

    void setView() override {
        before = levelBefore();
        on(GC_LEVEL_UP, [this] { updateView(); });
        on(g_signal_Property_change_number, [this] {
            if (level != role.getLevel()) updateView();
        });
    }
    void updateView() override {
        role.IS_PLAYER_LEVELUP = role.IS_PLAYER_LEVELUP_SAODANG = false;  // he knows now
        level = role.getLevel();
        told = {role.getRoleUUID(), level};
        refill(view->Node_level, createLabelAtlas(level));
        showHero();
        const auto news = newsByLevel();
        const auto next = news.upper_bound(level);
        std::string opened;
        for (auto it = news.lower_bound(before + 1); it != news.end() && it->first <= level; ++it)
            opened += (opened.empty() ? "" : ", ") + it->second;
        view->List_open->setVisible(!opened.empty());
        GlobalFunc::showWords(view->List_open, view->Text_open, l_lang->getText("PlayerLevelUpLogic0", {opened}), {420, 46});
        view->List_next->setVisible(next != news.end());
        if (next == news.end()) return;
        GlobalFunc::showWords(view->List_next, view->Text_next, l_lang->getText("PlayerLevelUpLogic1", {next->first, next->second}),
                              {420, 36});
    }

    static inline std::pair<int64_t, int> told;  // whose role, and its level when it was told last
    int levelBefore() const {
        const int now = role.getLevel();  // or still the old level, which was told
        return told.first == role.getRoleUUID() && told.second > 0 && told.second <= now ? told.second : now - 1;
    }

    void showHero() {
        auto* hero = refill(view->Node_hero, new HeroView(people::Figure{role.getIcon()}));
        hero->setScale(-1.1f, 1.1f);
        after(0.4f, [hero] { hero->cheer(); });
        after(12, [hero] { hero->rest(); });
    }

    // The names of the functions that each level opens, and places for heroes.
    static std::map<int, std::string> newsByLevel() {
        constexpr int byLevel = 1;
        std::map<int, std::string> news;
        const auto add = [&](int level, const std::string& name) { news[level] += (news[level].empty() ? "" : ", ") + name; };
        for (const int64_t id : gamefunc_GameFuncTemplateVO.getKeyList()) {
            const auto* func = l_profile->common->getGameFuncInfo(static_cast<int>(id));
            if (!func || func->hide || func->conditions.empty() || func->conditions[0].type != byLevel) continue;
            add(func->conditions[0].param, gamefunc_GameFuncTemplateVO.getName(id));
        }
        for (const int64_t column : hero_HeroBattleColumnTemplateVO.getKeyList())
            add(hero_HeroBattleColumnTemplateVO.getOpenLevel(column), l_lang->getText("PlayerLevelUpLogic2"));
        return news;
    }

    void onBtn_okClick() override { close(); }
};
LOGIC(PlayerLevelUp)
