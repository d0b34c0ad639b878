#pragma once

#include <set>
#include <string>
#include <utility>

#include "network/blacksmith.h"
#include "profile/Store.h"

struct GongState {
    GCBlacksmithSelfInfoMessage selfCityInfo;
};

// The smithies, which players hold for a time and take from each other. They stand in cities, and the cities in groups.
class Profile_Gong : public Store<GongState> {
public:
    Profile_Gong();

    using GongState::selfCityInfo;  // with a cityId of 0 while the player holds none
    const GCBlacksmithSelfInfoMessage& getSelfCityInfo() const { return selfCityInfo; }
    std::pair<int, int> getWorkplace() const { return {selfCityInfo.cityId, selfCityInfo.smithId}; }
    static std::set<int> getIndexGroups();
    static const std::vector<int64_t>& getBidsByGroupIndex(int group);  // its cities

    // What cities and smithies of a quality look like. An unknown quality has 0 and "".
    static int getCityIconByQuality(int quality);
    static int getSmithIconByQuality(int quality);
    static std::string getCityNameByQuality(int quality);
    static std::string getsmithNameByQuality(int quality);

    // Prices in gold, also those of the guild's cave
    static int getConstCountByNum(int count);       // so many more attacks on smithies
    static int getLmdxCountByNum(int count);        // so many more attacks in the cave
    static int getLmdxQiFuCountByNum(int prayers);  // the next prayer there, after so many
};
