/*
 * Draws one place of the formation field: a hero with his figure and name, a free disc that
 * invites, or a lock with the level that opens it. updateView finds out which of these holds and
 * sets the pictures and buttons to match. Taps go to the callbacks of the argument, so the place
 * itself changes nothing in the formation.
 */
#include <cmath>

#include "FormationMain.ui.h"
#include "base/theme/Colors.h"
#include "base/theme/Styles.h"
#include "brimvale/global/model/HeroView.h"
#include "engine/scene/Ambient.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Hero.h"

class FormationPlaceLogic : public FormationPlaceBase {
    static constexpr float size = 0.88f;

    void setView() override {
        for (ui::Text* text : {view->Txt_name, view->Txt_gain}) addEdge(*text, ui::faded(ui::rgb(0x2B2455), 0.55f), 2);
    }

    void updateView() override {
        const auto* column = l_profile->formation->getHeroByIndex(arg.column);
        const auto* hero = column ? l_profile->hero->getHeroDataByUUID(column->heroUuid) : nullptr;
        // A hero on the place outweighs the level, so no lock is drawn over him. 0 stands for
        // open.
        const int opening = hero ? 0 : Profile_Formation::getOpenLevel(arg.column);
        view->Img_place->loadTexture(hero ? "image/ui/formation/taken.png" : "image/ui/formation/free.png");
        invite(!hero && !opening);
        view->Img_chosen->setVisible(arg.chosen);
        view->Img_lock->setVisible(opening > 0);
        // The leader gets no such button, as he can't be sent away.
        view->Btn_leave->setVisible(arg.chosen && hero && !hero->leader);
        view->Txt_gain->setString(arg.gain);
        hero ? showHero(*hero) : showNobody(opening);
    }

    // A free place waits for somebody: its disc comes and goes like a breath.
    void invite(bool isFree) {
        constexpr int breath = 1;
        auto* disc = view->Img_place;
        // The place is filled again and again. Without this stop a disc that is taken by now would
        // go on fading, and the opacity must return to 255 as the breath may end halfway.
        disc->stopActionsByTag(breath);
        disc->setOpacity(255);
        // The cosine starts at 1, so the breath begins at the full 255 without a jump and sinks to
        // 135 at its lowest.
        if (isFree)
            disc->run(ui::ambient([disc](float age) { disc->setOpacity(static_cast<int>(195 + 60 * std::cos(2.4f * age))); }), breath);
    }

    void showHero(const HeroRecord& hero) {
        const bool isArcher = people::personOf(hero.heroTempID).weapon == "bow";
        const people::Figure figure{
            .number = hero.heroTempID, .steps = arg.steps, .pose = isArcher ? people::Pose::stand : people::Pose::guard};
        // The negative x scale mirrors the figure without changing its size.
        refill(view->Node_figure, new HeroView(figure))->setScale(-size, size);
        view->Txt_name->setString(l_profile->hero->getHeroNameByUUID(hero.heroUUID));
    }
    void showNobody(int opening) {
        view->Node_figure->removeAllChildren();
        view->Txt_name->setString(l_lang->getText(opening ? "FormationPlaceLogic0" : "FormationPlaceLogic1", {opening}));
    }

    // Copies, since what they do fills this place again.
    void onPanel_placeClick() override { std::function(arg.onTap)(); }
    void onBtn_leaveClick() override { std::function(arg.onLeave)(); }
};
LOGIC(FormationPlace)
