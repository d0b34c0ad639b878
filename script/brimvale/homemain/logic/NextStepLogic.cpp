#include "NextStep.ui.h"
#include "brimvale/homemain/model/House.h"
#include "engine/platform/Log.h"
#include "mvc/instance/command/Command.h"

class NextStepLogic : public NextStepBase {
    const House* house = nullptr;
    std::string what;
    std::set<int> known;  // functions that were open already when the player came home, or that he has entered
    bool isHome = false;

    void setView() override {
        view->run(ui::forever(ui::sequence(ui::call([this] { choose(); }), ui::delay(0.5f))));
    }

    template <class Rule>
    static const House* find(const Rule& rule) {
        for (int place = 0; place <= static_cast<int>(HousePlace::home); ++place)
            for (const House* each : housesIn(static_cast<HousePlace>(place)))
                if (each->isOpen() && rule(*each)) return each;
        return nullptr;
    }

    void notice() {
        for (const House* house = housesAuto; house->module; ++house)
            if (house->isOpen() && (!isHome || l_command->getModuleByName(house->module))) known.insert(house->function);
        isHome = true;
    }

    // A reward that waits, something new, else the next fight. What is for sale can wait.
    void choose() {
        notice();
        if (const House* news = find([](const House& each) { return each.place != HousePlace::market && each.hasNews(); }))
            return show(news, l_lang->getText(*news->news ? news->news : "NextStepLogic3"), l_lang->getText(news->name));
        if (const House* opened = find([this](const House& each) { return !known.contains(each.function); }))
            return show(opened, l_lang->getText("NextStepLogic0", {l_lang->getText(opened->name)}), l_lang->getText("NextStepLogic1"));
        if (const House* fight = find([](const House& each) { return each.place == HousePlace::fights; }))
            return show(fight, l_lang->getText("NextStepLogic2"), l_lang->getText(fight->name));
        const House* atHand = find([](const House& each) { return each.place == HousePlace::home && each.dot; });  // not the bag
        show(atHand, l_lang->getText("NextStepLogic4"), atHand ? l_lang->getText(atHand->name) : "");
    }

    void show(const House* next, const std::string& text, const std::string& where) {
        view->Btn_step->setVisible(next);
        view->Column_text->setVisible(next);
        view->Img_step->setVisible(next);
        if (!next || (std::exchange(house, next) == next && std::exchange(what, text) == text)) return;
        what = text;
        view->Img_step->loadTexture(formatText("image/ui/icon/%s.png", {next->picture}));
        constexpr float room = 232;
        view->Text_what->setString(text);
        view->Text_what->setScale(std::min(1.f, room / std::max(1.f, view->Text_what->getContentSize().width)));
        view->Text_where->setString(where);
    }

    void onBtn_stepClick() override {
        if (house) house->enter();
    }
};
LOGIC(NextStep)
