#pragma once

#include <unordered_map>

#include "network/helper.h"
#include "profile/Store.h"

struct HelperState {
    std::unordered_map<int, std::vector<std::string>> params;  // by template
    int arenaRank = 0;
};

// How the player has set the helper, which does daily work: a list of parameters for each kind, counted from 1.
class Profile_Helper : public Store<HelperState> {
public:
    Profile_Helper();

    void resetCache(const std::vector<GCOpenHelperPanelMessage::Infos>& settings);
    const std::vector<std::string>& getAllParamByTid(int templateId) const;
    std::string getParamByTidAndParamIndex(int templateId, size_t index) const;  // "": there is none
    std::string getStrAllParamByTid(int templateId) const;                       // as the server takes them
    void setParamByTidAndParamIndex(int templateId, size_t index, const std::string& value);
    void setAllParamByTid(int templateId, const std::vector<std::string>& values) { params[templateId] = values; }

    int getArenaRank() const { return arenaRank; }
};
