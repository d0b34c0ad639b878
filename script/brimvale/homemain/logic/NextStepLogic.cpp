#include <algorithm>
#include <set>

#include "NextStep.ui.h"
#include "brimvale/homemain/model/House.h"
#include "brimvale/homemain/model/NextFight.h"
#include "engine/platform/Log.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile_Role.h"

class NextStepLogic : public NextStepBase {
    Step step;
    std::string news;             // the module whose news the button tells; empty: it tells none
    std::set<int> known;          // functions that were open already when the player came home, or that he has entered
    std::set<std::string> tried;  // modules to which the button has led him, until their news are gone
    bool isHome = false;

    void setView() override {
        view->run(ui::forever(ui::sequence(ui::call([this] { choose(); }), ui::delay(0.5f))));
    }

    void notice() {
        for (const House* house = housesAuto; house->module; ++house) {
            if (house->isOpen() && (!isHome || l_command->getModuleByName(house->module))) known.insert(house->function);
            if (!tried.empty() && !house->hasNews()) tried.erase(house->module);
        }
        isHome = true;
    }

    // The first that the rule holds for. Rewards stand before fights.
    template <class Rule>
    static const House* find(const Rule& rule) {
        using enum HousePlace;
        const House* first = nullptr;
        for (const HousePlace place : {home, events, guild, market, heroes, fights})
            for (const House* each : housesIn(place))
                if (each->isOpen() && (!first || each->first < first->first) && rule(*each)) first = each;
        return first;
    }

    // What is merely for sale can wait: it has no words for its news.
    const House* findNews() const {
        return find([this](const House& each) {
            return (*each.news || each.place != HousePlace::market) && !tried.contains(each.module) && each.hasNews();
        });
    }

    // Who has just arrived came to fight.
    void choose() {
        notice();
        const bool isBeginner = l_profile->role->getLevel() == 1;
        const House* lit = isBeginner ? nullptr : findNews();
        const House* opened = find([this](const House& each) { return !known.contains(each.function); });
        const bool isForNews = lit && (lit->isFirst() || !opened);
        news = isForNews ? lit->module : "";
        const char* words = lit && *lit->news ? lit->news : "NextStepLogic3";
        if (isForNews) return show({l_lang->getText(words), l_lang->getText(lit->name), lit->picture, [lit] { lit->enter(); }});
        if (!opened) return show(nextFight());
        show({l_lang->getText("NextStepLogic0", {l_lang->getText(opened->name)}), l_lang->getText("NextStepLogic1"), opened->picture,
              [opened] { opened->enter(); }});
    }

    void show(Step next) {
        const bool isSame = next.what == step.what && next.where == step.where;
        step = std::move(next);
        if (isSame) return;
        view->Img_step->loadTexture(formatText("image/ui/icon/%s.png", {step.picture}));
        constexpr float room = 232;
        view->Text_what->setString(step.what);
        view->Text_what->setScale(std::min(1.f, room / std::max(1.f, view->Text_what->getContentSize().width)));
        view->Text_where->setString(step.where);
    }

    void onBtn_stepClick() override {
        if (!news.empty()) tried.insert(news);
        if (step.go) std::function(step.go)();
    }
};
LOGIC(NextStep)
