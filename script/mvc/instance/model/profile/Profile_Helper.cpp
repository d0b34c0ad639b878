#include "profile/Profile_Helper.h"

#include <algorithm>
#include <ranges>

#include "base/util/Records.h"
#include "network/arena.h"

Profile_Helper::Profile_Helper() {
    on(GC_ARENA_INFO, [this](auto& arena) { arenaRank = arena.selfRankInfo.rank; });
}

void Profile_Helper::resetCache(const std::vector<GCOpenHelperPanelMessage::Infos>& settings) {
    params.clear();
    for (const auto& setting : settings) {
        auto& pieces = params[setting.templateId];
        pieces.clear();
        for (const auto piece : std::views::split(setting.params, ',')) pieces.emplace_back(piece.begin(), piece.end());
    }
}

const std::vector<std::string>& Profile_Helper::getAllParamByTid(int templateId) const { return valueOf(params, templateId); }

std::string Profile_Helper::getParamByTidAndParamIndex(int templateId, size_t index) const {
    const auto& pieces = getAllParamByTid(templateId);
    return index >= 1 && index <= pieces.size() ? pieces[index - 1] : "";
}

std::string Profile_Helper::getStrAllParamByTid(int templateId) const {
    std::string text;
    for (const std::string& piece : getAllParamByTid(templateId)) text += piece + ',';
    if (!text.empty()) text.pop_back();
    return text;
}

void Profile_Helper::setParamByTidAndParamIndex(int templateId, size_t index, const std::string& value) {
    auto& pieces = params[templateId];
    pieces.resize(std::max(pieces.size(), index));
    pieces.at(index - 1) = value;
}
