/*
 * Shows the formation in use, the heroes to place in it and the formations to choose from. Heroes
 * belong to columns and columns to places, so columnAt and heroAt lead from a place on the field
 * to whoever stands there. Taps on places and heroes go through one selection, chosen, and end in
 * a request to the server. Its answers come back as messages that clear the selection and draw the
 * places and formations from the profile again.
 */
#include <algorithm>

#include "Formation.tables.h"
#include "FormationMain.ui.h"
#include "brimvale/battle/model/Place.h"
#include "brimvale/hero/model/HeroModel.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Role.h"

// The server decides. What the player wishes is only asked for, and shown when it is so.
class FormationMainLogic : public FormationMainBase {
    static constexpr int places = Place::count, none = -1;
    const Profile_Formation& formation = *l_profile->formation;
    int chosen = none;

    void requestMsg() override { send(CG_BATTLE_FORMATION{}); }
    void setView() override {
        fitScreen();
        // The selection is dropped along with the redraw, since after a change the chosen place
        // may hold somebody else or not exist in the new formation.
        on({GC_BATTLE_FORMATION_PANEL, GC_BATTLE_FORMATION_LIST, GC_BATTLE_FORMATION_ENABLED, g_signal_formation_update},
           [this] { choose(none); });
        on(g_signal_Property_change_number, [this] { showPlaces(); });  // a new level may open some
        on({GC_HERO_LIST, GC_HERO_ADD, GC_HERO_DELETE}, [this] { showHeroes(); });
    }
    void fitScreen() {
        const auto [width, height] = view->getContentSize();
        const ui::Size field = view->Node_field->getContentSize();
        // The smaller ratio lets the field fit both ways: a view of 1200 x 600 and a field of 1000
        // x 600 give min(1.2, 1) = 1.
        view->Node_field->setScale(std::min(width / field.width, height / field.height));
    }
    void updateView() override {
        showHeroes();
        choose(none);
    }

    void showHeroes() {
        asynLoadListView(view->List_heroes, HeroModel::sortHeroList(l_profile->hero->heroList), [this](const HeroRecord& hero) {
            return create(FormationHero{hero.heroUUID, [this, id = hero.heroUUID] { onHeroClick(id); }});
        });
        showBest();
    }

    void choose(int place) {
        chosen = place;
        showPlaces();
        showFormations();
        showBest();
    }

    void showPlaces() {
        std::string gains[places];
        const int used = formation.zxInUseId;
        // The index of a gain counts from 1, so index 3 fills gains[2]. A place without a gain
        // keeps an empty text.
        for (const auto& gain : Profile_Formation::getZXAttrByIdLevel(used, formation.getZXLevelById(used)))
            gains[gain.index - 1] = gain.name + " " + gain.valuestr();
        // One entry goes in for each place, empty ones too, so that steps[place] below belongs to
        // the same place.
        const std::vector<people::Steps> steps = people::teamOf(templates());
        std::vector<int> positions;
        for (int place = 0; place < places; ++place) {
            view->Cell_[place]->setVisible(columnAt(place) > 0);
            view->Cell_[place]->update({columnAt(place), gains[place], place == chosen, [this, place] { onPlaceClick(place); },
                                        [this, place] { put(0, place); }, steps[place]});
            // Positions count from 1, and arrange takes the 1 off again to find the cell. Hidden
            // cells are left out, so they take up no room in the rows.
            if (columnAt(place) > 0) positions.push_back(place + 1);
        }
        arrange(positions);
    }

    // In two rows, the nearer one further left. The enemy comes from the right.
    void arrange(const std::vector<int>& positions) {
        const std::vector<Spot> spots = spotsOf(positions);
        for (size_t i = 0; i < spots.size(); ++i) {
            const Spot& spot = spots[i];
            // Up to three in a row stand 166 apart. Four get 500 / 4 = 125, so a fuller row moves
            // closer together instead of growing wider.
            const float step = std::min(166.f, 500.f / static_cast<float>(spot.inRow)), right = spot.isNear ? 424 : 492;
            auto* cell = view->Cell_[positions[i] - 1];
            cell->setAnchorPoint({0.5f, 0});
            cell->setPosition(right - step * static_cast<float>(spot.fromEnemy), spot.isNear ? 14.f : 200.f);
            cell->setScale(spot.isNear ? 1 : 0.9f);
            // The nearer row gets order 1 and the further one 0, so the nearer figures cover those
            // behind them.
            cell->setLocalZOrder(spot.isNear);
        }
    }

    // Of who stands at each place; 0: nobody.
    std::vector<int> templates() const {
        std::vector<int> templates(places);
        for (int place = 0; place < places; ++place)
            if (const auto* hero = l_profile->hero->getHeroDataByUUID(heroAt(place))) templates[place] = hero->heroTempID;
        return templates;
    }

    void showFormations() {
        const auto& formations = formation_FormationTemplateVO;
        view->Txt_formation->setString(formations.getFormationName(formation.zxInUseId));
        view->Row_formations->removeAllChildren();
        for (const int id : formations.getKeyList()) {
            const bool isOpen = formation.getZXLevelById(id) > 0;
            // Within this loop the name hides the method choose. A formation that isn't open just
            // tells its unlock level, and the one in use sends nothing.
            const auto choose = [this, id, isOpen] {
                const auto& rows = formation_FormationTemplateVO;
                if (!isOpen) return alert(l_lang->getText("FormationMainLogic1", {rows.getFormationName(id), rows.getUnlockLevel(id)}));
                if (id != formation.zxInUseId) send(CG_BATTLE_FORMATION_ENABLE{id});
            };
            view->Row_formations->addChild(create(FormationChoice{id, id == formation.zxInUseId, isOpen, choose}));
        }
    }

    // Who is placed when the best are asked for: a hero for each free place, and then whoever is stronger than one who fights.
    std::vector<std::pair<int, int64_t>> bestMoves() const {
        // This is a list of its own, so erasing those who already fight leaves the profile as it
        // is.
        std::vector<HeroRecord> waiting = HeroModel::sortHeroList(l_profile->hero->heroList);
        std::erase_if(waiting, [this](const HeroRecord& hero) { return placeOf(hero.heroUUID) != none; });
        std::ranges::stable_sort(waiting, std::ranges::greater(), strengthOf);
        std::vector<std::pair<int, int64_t>> moves;
        // Places come weakest first and heroes strongest first, and moves.size() is the index of
        // the next hero. With 90, 70 and 50 waiting, one free place and fighters of 40 and 80, the
        // free place gets 90, the 40 gives way to 70, and 50 against 80 ends the loop.
        for (const int place : placesToFill()) {
            if (moves.size() == waiting.size()) break;
            const HeroRecord& best = waiting[moves.size()];
            const auto* now = l_profile->hero->getHeroDataByUUID(heroAt(place));
            // Equals don't replace each other, or the button would go on offering exchanges that
            // gain nothing. Stopping here is enough, as later places are stronger and later heroes
            // weaker.
            if (now && strengthOf(*now) >= strengthOf(best)) break;
            moves.emplace_back(place, best.heroUUID);
        }
        return moves;
    }
    // The free ones, and then those of the weakest. The player himself always fights.
    std::vector<int> placesToFill() const {
        std::vector<std::pair<int64_t, int>> found;
        for (int place = 0; place < places; ++place) {
            const auto* now = l_profile->hero->getHeroDataByUUID(heroAt(place));
            // The -1 sorts a free place before those of fighters, whose strength is a sum of
            // attributes and so expected to be 0 or more.
            if (isFree(place)) found.emplace_back(-1, place);
            if (now && !now->leader) found.emplace_back(strengthOf(*now), place);
        }
        // Where the strength is the same, the lower place comes first.
        std::ranges::sort(found);
        std::vector<int> order;
        for (const auto& [strength, place] : found) order.push_back(place);
        return order;
    }
    static int64_t strengthOf(const HeroRecord& hero) {
        const auto& has = l_profile->hero->getPropertyTblByUUID(hero.heroUUID);
        // Since the first term is an int64_t, the whole sum is worked out in that width.
        return int64_t{has[HeroProperty::phy_atk]} + has[HeroProperty::hp_max] + has[HeroProperty::phy_def] + has[HeroProperty::mag_def];
    }
    void showBest() {
        const bool hasMoves = !bestMoves().empty();
        view->Btn_best->setVisible(hasMoves);
        view->Txt_hint->setVisible(!hasMoves);
    }
    void onBtn_bestClick() override {
        // All moves are worked out before the first is sent, and the loop holds on to them, so the
        // redraw within put doesn't change what follows.
        for (const auto& [place, hero] : bestMoves()) put(hero, place);
    }

    // 0: nobody can stand there.
    int columnAt(int place) const {
        const auto& columns = formation.getZXDataById(formation.zxInUseId);
        // The list of columns may be shorter than the field; places beyond its end count as 0 too.
        return place < std::ssize(columns) ? columns[place] : 0;
    }
    int64_t heroAt(int place) const {
        const auto* column = formation.getHeroByIndex(columnAt(place));
        return column ? column->heroUuid : 0;
    }
    // Needs the id of a real hero. An empty place answers 0 in heroAt, so a 0 here would find the
    // first of those.
    int placeOf(int64_t hero) const {
        for (int place = 0; place < places; ++place)
            if (heroAt(place) == hero) return place;
        return none;
    }
    // A place is free when the formation uses it, nobody stands there and no level is still needed
    // to open its column.
    bool isFree(int place) const { return columnAt(place) && !heroAt(place) && !Profile_Formation::getOpenLevel(columnAt(place)); }
    int freePlace() const {
        for (int place = 0; place < places; ++place)
            if (isFree(place)) return place;
        return none;
    }

    void onPlaceClick(int place) {
        // The level keeps back just an empty place. One that already has a hero can be tapped like
        // the others.
        if (const int level = Profile_Formation::getOpenLevel(columnAt(place)); level && !heroAt(place))
            return alert(l_lang->getText("FormationMainLogic3", {level}));
        if (place == chosen) return choose(none);
        // The first tap chooses. A second one on another place exchanges the two, unless both are
        // empty, when there is nothing to exchange and the choice moves on.
        if (chosen == none || (!heroAt(place) && !heroAt(chosen))) return choose(place);
        // A copy, so the profile stays as it is until the server answers. Heroes go with their
        // columns: {3, 1} becomes {1, 3}, and whoever stood first now stands second. Both indexes
        // lie within the list, since places without a column are hidden and can't be tapped.
        auto columns = formation.getZXDataById(formation.zxInUseId);
        std::swap(columns[place], columns[chosen]);
        send(CG_CHANGE_BATTLE_FORMATION{formation.zxInUseId, columns});
        choose(none);
    }

    void onHeroClick(int64_t hero) {
        // A tap on a hero who is already placed counts as one on his place, so he can be chosen or
        // exchanged from the list as well.
        if (const int place = placeOf(hero); place != none) return onPlaceClick(place);
        // Without a chosen place he goes to the first free one in the order of places.
        const int place = chosen == none ? freePlace() : chosen;
        if (place == none) return alert("FormationMainLogic0");
        put(hero, place);
    }

    void put(int64_t hero, int place) {
        // Hero 0 empties the place, which is how a cell sends somebody away. The server counts
        // places from 1.
        send(CG_CHANGE_COLUMN_HERO{hero, formation.zxInUseId, place + 1});
        choose(none);
    }

    void onBtn_helpClick() override { help({"FormationMainLogic2"}); }
};
LOGIC(FormationMain)
