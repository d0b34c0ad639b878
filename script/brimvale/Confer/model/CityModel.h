#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/util/Attribute.h"
#include "network/fiefCity.h"
#include "network/item.h"

namespace ui {
class ListView;
class Text;
}  // namespace ui
class Items;

// What the fief screens work out. Rows are those of the city tables.
namespace CityModel {

using Lines = std::vector<AttributeLine>;

// What a city gives by its prosperity and level, and by its buildings
struct LevelUpAttr {
    Lines now, next;  // no next one from level 150 on
};
LevelUpAttr getCityLevelUpAttr(int64_t prosperityRow, int cityLevel);
Lines getCityAndBuildAttr(int64_t prosperityRow, int cityLevel, const std::vector<int64_t>& buildingRows);
Lines getBuildUpLvAttr(int64_t buildingRow);
Lines getSkillAttr(int skillId);  // by its prosperity, a city has a skill

// What sets of cities give
Lines getTujianAddAttr(int64_t set);
Lines getTujianAllAddAttr(const std::vector<int64_t>& sets);
std::vector<int> getTujianCities(int64_t set);
bool isTujianComplete(int64_t set);  // the player has all its cities

std::vector<CityKnapsackBean> sortCityList(std::vector<CityKnapsackBean> cities);  // those of heroes first, then the best
std::vector<BagItem> sortChipList(std::vector<BagItem> chips);                     // those first that are enough for a city

void showRecoveryConfirmItem(const Items& refund, ui::ListView* list);

// What screens show of them
CityKnapsackBean getShownCity(int cityId);       // as it is founded, when the player doesn't have it
void showName(ui::Text* text, int cityId);       // in the colour of its quality
std::string getCityPicture(int cityId);          // by its icon
std::string getBuildingPicture(int building);    // from 1 to 4
int getBuildingLevel(int cityId, int building);  // 0 when nothing is known of it

}  // namespace CityModel
