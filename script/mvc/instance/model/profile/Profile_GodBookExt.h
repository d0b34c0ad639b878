#pragma once

#include <map>
#include <optional>
#include <utility>
#include <vector>

#include "base/util/Attribute.h"
#include "network/godBook.h"
#include "profile/GodBookCards.h"
#include "profile/Store.h"

using LegendSlotInfo = LegendFrameInfo::SlotInfo;

struct GodBookExtState {
    int godHeroBookValue = 0;
    std::optional<int> legendValue;  // none until the server has told it
    int legendAchievement = 0;
    std::map<int, std::map<int, LegendFrameInfo>> chapters;  // by chapter, then by card
    std::map<std::pair<int, int>, LegendSlotInfo> slots;     // the newest of each, by card and visa
    int cycleCount = 0;
    GCGodHeroLegendRecruitResultMessage recruitResult;
};

inline constexpr Signal<> g_signal_God_HeroBook_Value{50000};
inline constexpr Signal<int> g_signal_God_Hero_Legend_Fram_Update{50001};  // the chapter that has changed; 0: any
inline constexpr Signal<> g_signal_God_Hero_Legend_cycleCount{50002};

// The legend, which is the second half of the god hero book. Its cards are frames with a slot for each visa that they need: a visa is
// set into its slot for good, and raised there to up to five stars. Profile_GodBook counts the visas.
class Profile_GodBookExt : public Store<GodBookExtState> {
public:
    Profile_GodBookExt();

    int getGodHeroBookValueAll() const { return godHeroBookValue; }  // of the whole book
    int getGodHeroBookValueLegend() const { return legendValue.value_or(0); }
    int getGodLegendAchievement() const { return legendAchievement; }  // the highest one that is lit

    // Chapters, with frames by their cards
    using Frames = std::map<int, LegendFrameInfo>;
    const std::map<int, Frames>& getGodHeroLegendChapterInfo() const { return chapters; }
    const Frames& getLegendChapterInfo(int chapterId) const;
    int getLegendLightedChapterNum(int chapterId) const;  // lit frames
    int getLegendStarNumByChapterId(int chapterId) const;
    int getJiHuoImageValue() const;  // lit frames of all chapters
    int getStarTotalNumAll() const;
    static const std::vector<int64_t>& getLegendChapterCardTemplateKeyList(int chapterId);

    // Cards
    bool isLegendGodBookLighted(int cardId) const;
    const LegendSlotInfo* getLegendCardStartInfoById(int cardId, int visaId) const;  // null: there is none
    static std::map<int, int> getLegendGroupInfoByCardId(int cardId);                // the visas that it needs, by place from 1
    GodBookCards::VisaCards getLengendLightedInfoByStickTemplateKey(int visaId) const;
    std::vector<AttributeLine> getLegendLishtedBookTotalAttr() const;    // all lit frames, and all visas set, in whatever chapters
    std::vector<AttributeLine> getLegendLightedAchievementAttr() const;  // all lit achievements
    std::vector<AttributeLine> getLengendLightedAchievementAttr() const { return getLegendLightedAchievementAttr(); }

    // Winning visas
    const GCGodHeroLegendRecruitResultMessage& getGodHeroLegendRecruitResult() const { return recruitResult; }
    int getCycleCount() const { return cycleCount; }

    // Red dots
    static bool isShowGodBookAchievementRedWarn();
    bool isShowRedWarn() const;                                                // in some chapter a visa can be set
    bool isShowGodBookChapterWarnLegend(int chapterId, bool inlayOnly) const;  // a visa can be set, or else also raised

private:
    void put(Frames& frames, const std::vector<LegendFrameInfo>& changed);
};
