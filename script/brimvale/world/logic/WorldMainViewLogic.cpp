/*
 * Fills the main screen of the world map and opens the screens behind its buttons. updateView
 * draws everything anew from the profile and the city tables: texts, countdown, and a place, a
 * point and the roads for the map. It runs again with each of three signals. The screen also
 * watches the state of the world and closes itself once that has changed to something other than
 * running.
 */
#include "CShopMainView.ui.h"
#include "CityMap.ui.h"
#include "DayQuests.ui.h"
#include "Tianxia.tables.h"
#include "WorldMainView.ui.h"
#include "WorldPlaces.ui.h"
#include "WorldRankView.ui.h"
#include "WorldRizhi.ui.h"
#include "Worldreward.ui.h"
#include "base/theme/town/Landmarks.h"
#include "base/util/TimeUtil.h"
#include "brimvale/enum/kShopType.h"
#include "profile/Profile_DailyTask.h"
#include "profile/Profile_World.h"

// Quality counts from 1 and the array from 0. Clamping keeps the index inside: 0 still gives
// "hut", 3 gives "fort" and 7 gives "castle2".
static const char* signOf(int quality) {
    constexpr const char* signs[] = {"hut", "house", "fort", "castle", "castle2"};
    return signs[std::clamp(quality, 1, 5) - 1];
}

class WorldMainViewLogic : public WorldMainViewBase {
    Profile_World& world = *l_profile->world;
    // Needs `world`, so it must stay declared after it: members are initialised in that order.
    const int statusAtFirst = world.getWorldGetWorldStatue();

    void setView() override {
        on({g_signal_WORLD_INTO_MAP, g_signal_RESET_WORLD_QUEST_WARN, g_signal_SET_FIRE_CITY}, [this] { updateView(); });
        dot(view->Button_today, Profile_World::isDailyQuestWarn);
        on(g_signal_CHANGE_WORLD_STATUE, [this] { leaveWhenOver(); });
    }
    void requestMsg() override { world.askEnterMap(); }

    // That may have happened during a fight, too.
    void leaveWhenOver() {
        const int status = world.getWorldGetWorldStatue();
        // Only a change counts. A screen opened when the world was already over stays open, and a
        // change to running closes nothing.
        if (status == statusAtFirst || status == Profile_World::running) return;
        for (const char* screen : {"Worldreward", "WorldPlaces"}) close(screen);
        if (status == Profile_World::over) open("WorldEnd");
        close();
    }

    void updateView() override {
        leaveWhenOver();
        const int city = world.getWorldCityId();
        view->Text_score->setString(world.getGuildScore());
        // City 0 means that the player stands in none, so a text takes the place of the name.
        view->Text_place->setString(city ? Profile_World::getCityName(city) : l_lang->getText("WorldMainViewLogic1"));
        TimeUtil::countdown(view->Text_end, world.getFinishTime(), {});
        std::vector<MapPlace> places;
        std::vector<std::string> points;
        // Both lists grow in the same round, so the same index means the same city in each.
        // Skipping a city in only one of them would shift all that follow.
        for (const int64_t id : tianxia_ZhuLuCityTemplateVO.getKeyList()) {
            places.push_back(describe(static_cast<int>(id)));
            points.push_back(tianxia_ZhuLuCityTemplateVO.getCityPoint(id));
        }
        view->Node_map->update({places, points, [](int id) { open(WorldPlaces{id}); }, roadsOf(tianxia_ZhuLuCityPathTemplateVO)});
    }
    MapPlace describe(int city) const {
        const int own = world.getCurCityId();
        const int wanted = world.getFireCityId() ? world.getFireCityId() : world.getworldForceId();  // of today, or from before the login
        const std::string& guild = world.getCityGuildName(city);
        // Without a city of his own (0) everything is near. Otherwise it is his own city, or one
        // for which the path lookup gives something other than 0.
        const bool isNear = !own || own == city || Profile_World::getAPathToCityId(own, city) != 0;
        // The wanted city's note goes before the name of its guild, and the text for a city
        // without a guild comes in only when neither applies.
        const std::string note = city == wanted  ? l_lang->getText("WorldMainViewLogic2")
                                 : guild.empty() ? l_lang->getText("WorldMainViewLogic0")
                                                 : guild;
        // A far city keeps its note, but wrapped in a second text, and isn't lit. Banner 0 stands
        // for a city without a guild.
        return {.name = Profile_World::getCityName(city),
                .sign = signOf(static_cast<int>(tianxia_ZhuLuCityTemplateVO.getQuality(city))),
                .note = isNear ? note : l_lang->getText("CwarMainViewLogic9", {note}),
                .isLit = isNear,
                .banner = guild.empty() ? 0 : town::bannerOf(world.isOwnCity(city))};
    }

    void onButton_todayClick() override { open(DayQuests{Profile_DailyTask::map_daily}); }
    void onButton_bountyClick() override { open(Worldreward{}); }
    void onButton_logClick() override { open(WorldRizhi{}); }
    void onButton_rankClick() override { open(WorldRankView{}); }
    void onButton_shopClick() override { open(CShopMainView{kShopType::kMapShop}); }
    void onButton_helpClick() override {
        help({"WorldMainViewLogic3", "WorldMainViewLogic4", "WorldMainViewLogic5", "WorldMainViewLogic6", "WorldMainViewLogic7"});
    }
};
LOGIC(WorldMainView)
