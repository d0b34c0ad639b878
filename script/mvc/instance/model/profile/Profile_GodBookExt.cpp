/*
 * Keeps the legend chapters of the god hero book, whose cards are frames with slots for visas, and
 * works out counts, attributes and red dots from them. Messages go through put, which fills two
 * views of the same data: frames by chapter, for sums, and slots by card and visa, for single
 * lookups. Visa counts are not kept here but asked of Profile_GodBook, from its LEGEND bag.
 * Handlers store first and emit afterwards, so that listeners read the new state.
 */
#include "profile/Profile_GodBookExt.h"

#include <algorithm>

#include "base/Services.h"
#include "base/theme/Palette.h"
#include "base/util/Records.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kGameRedNotic.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/language/Lang.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_GodBook.h"
#include "profile/Profile_Login.h"
#include "profile/Profile_Role.h"

static const auto& cards = godbook_GodHeroLegendPropertyCardTemplateVO;

static void tellGain(int64_t gain) {
    Profile_Login::addGCMsgTips({CommonUtil::colored(palette::green, l_lang->getText("Profile_GodBookExt0", {gain}))});
}

Profile_GodBookExt::Profile_GodBookExt() {
    // Profile_GodBook registers a test of its own for the same home button.
    lights(kHomeFuncWarnType::KShenJiang, [this] { return isShowRedWarn() || isShowGodBookAchievementRedWarn(); });
    // Chapter 0 stands for a change that isn't tied to a single chapter. Call this after the state
    // is stored, since the red dot is worked out from it.
    const auto tell = [](int chapter = 0) {
        emit(g_signal_God_Hero_Legend_Fram_Update, chapter);
        refreshWarn(kHomeFuncWarnType::KShenJiang);
    };

    on(GC_GOD_HERO_BOOK_ENTRY_PANEL, [this](auto& panel) {
        godHeroBookValue = panel.godHeroBookValue;
        emit(g_signal_God_HeroBook_Value);
    });
    on(GC_GOD_HERO_LEGEND_CHAPTER, [=, this](auto& legend) {
        legendValue = legend.godHeroLegendValue;
        legendAchievement = legend.godHeroLegendAchievement;
        for (const auto& chapter : legend.godHeroLegendChapterInfo) {
            // put adds and overwrites but removes nothing, so the chapter is emptied first;
            // otherwise frames that the message no longer lists would stay. Chapters that the
            // message leaves out are not touched.
            chapters[chapter.chapterId].clear();
            put(chapters[chapter.chapterId], chapter.frameInfo);
        }
        tell();
    });
    on(GC_GOD_HERO_LEGEND_FRAME_UPDATE, [=, this](auto& update) {
        // Must come before the old value is overwritten. From 120 to 150 the player is told of 30;
        // a fall or an equal value tells nothing, and neither does the first value, as there is
        // nothing to compare it with.
        const int64_t gain = legendValue ? int64_t{update.godLegendValue} - *legendValue : 0;
        if (gain > 0) tellGain(gain);
        legendValue = update.godLegendValue;
        put(chapters[update.chapterId], update.frameInfo);
        tell(update.chapterId);
    });
    on(GC_GOD_HERO_LEGEND_LIGHT_ACHIEVEMENT, [=, this](auto& lit) {
        legendAchievement = lit.newAchievementId;
        tell();
    });

    on(GC_GOD_HERO_LEGEND_RECRUIT_RESULT, [this](auto& result) {
        recruitResult = result;
        cycleCount = result.cycleCount;
        emit(g_signal_God_Hero_Legend_cycleCount);
    });
    on(GC_GOD_HERO_LEGEND_RECRUIT_INFO, [this](auto& info) {
        cycleCount = info.cycleCount;
        emit(g_signal_God_Hero_Legend_cycleCount);
    });
}

// A slot's id is the template id of its visa, which is why getLegendCardStartInfoById can find it
// by card and visa. A frame is replaced as a whole, so a changed one has to come with all its
// slots.
void Profile_GodBookExt::put(Frames& frames, const std::vector<LegendFrameInfo>& changed) {
    for (const auto& frame : changed) {
        frames[frame.legendBookId] = frame;
        for (const auto& slot : frame.slotInfo) slots[{frame.legendBookId, slot.slotId}] = slot;
    }
}

// Chapters

const Profile_GodBookExt::Frames& Profile_GodBookExt::getLegendChapterInfo(int chapterId) const { return valueOf(chapters, chapterId); }

int Profile_GodBookExt::getLegendLightedChapterNum(int chapterId) const {
    // Frames that are not lit are kept too, so the size of the map would be too high.
    return static_cast<int>(std::ranges::count_if(getLegendChapterInfo(chapterId), [](const auto& frame) { return frame.second.lighted; }));
}

// The stars of a slot count once its visa is inlaid, whether or not the frame is lit.
int Profile_GodBookExt::getLegendStarNumByChapterId(int chapterId) const {
    int stars = 0;
    for (const auto& [card, frame] : getLegendChapterInfo(chapterId))
        for (const auto& slot : frame.slotInfo)
            if (slot.inlay) stars += slot.star;
    return stars;
}

// Goes through the chapters that the server has told of, not those of the table.
int Profile_GodBookExt::getJiHuoImageValue() const {
    int sum = 0;
    for (const auto& [chapter, frames] : chapters) sum += getLegendLightedChapterNum(chapter);
    return sum;
}

int Profile_GodBookExt::getStarTotalNumAll() const {
    int sum = 0;
    for (const auto& [chapter, frames] : chapters) sum += getLegendStarNumByChapterId(chapter);
    return sum;
}

const std::vector<int64_t>& Profile_GodBookExt::getLegendChapterCardTemplateKeyList(int chapterId) {
    return cards.keysWith("belongChapterId", chapterId);
}

// Cards

bool Profile_GodBookExt::isLegendGodBookLighted(int cardId) const {
    // A card that the server hasn't told of gives an empty frame, which is not lit.
    return valueOf(getLegendChapterInfo(static_cast<int>(cards.getBelongChapterId(cardId))), cardId).lighted;
}

const LegendSlotInfo* Profile_GodBookExt::getLegendCardStartInfoById(int cardId, int visaId) const {
    const auto found = slots.find({cardId, visaId});
    return found == slots.end() ? nullptr : &found->second;
}

// The keys are places from 1 to 5, while the table counts from 0. Places without a visa are
// skipped and the others keep their number: if the third is empty, the keys are 1, 2, 4 and 5.
std::map<int, int> Profile_GodBookExt::getLegendGroupInfoByCardId(int cardId) {
    std::map<int, int> visas;
    for (int place = 1; place <= 5; ++place)
        if (const double visa = cards.getNeedGodHeroSpiritVisaIds(cardId, place - 1)) visas[place] = static_cast<int>(visa);
    return visas;
}

GodBookCards::VisaCards Profile_GodBookExt::getLengendLightedInfoByStickTemplateKey(int visaId) const {
    return GodBookCards::cardsWith(godbook_GodHeroLegendChapterTemplateVO, cards, visaId,
                                   [this](int card) { return isLegendGodBookLighted(card); });
}

// Two sources are added up: a lit frame gives the attributes of its card at star 0, and each
// inlaid visa gives its own at the stars of its slot. Visas count even while their frame is unlit.
std::vector<AttributeLine> Profile_GodBookExt::getLegendLishtedBookTotalAttr() const {
    CommonUtil::Attributes sums;
    const auto addFirst = [&](const auto& table, int key, int star) { GodBookCards::addAttributes(sums, table, key, star, 1); };
    for (const auto& [chapter, frames] : chapters)
        for (const auto& [card, frame] : frames) {
            if (frame.lighted) addFirst(cards, card, 0);
            for (const auto& slot : frame.slotInfo)
                if (slot.inlay) addFirst(godbook_GodHeroLegendSpiritVisaTemplateVO, slot.slotId, slot.star);
        }
    return CommonUtil::formatAttr(sums);
}

std::vector<AttributeLine> Profile_GodBookExt::getLegendLightedAchievementAttr() const {
    return CommonUtil::formatAttr(GodBookCards::attributesUpTo(godbook_GodHeroLegendAchievementTemplateVO, legendAchievement));
}

// Red dots

bool Profile_GodBookExt::isShowGodBookAchievementRedWarn() {
    const auto& common = *l_profile->common;
    return common.checkSysFuncIsOpen(kSysFuncTypeSwitch::GOD_HERO_BOOK) && common.isShowWarn(kGameRedNotic::GOD_HERO_LEGEND_ACHIEVEMENT);
}

// Asks for inlaying alone, so a visa that could merely raise a star doesn't light the home button.
bool Profile_GodBookExt::isShowRedWarn() const {
    return l_profile->common->isGameFuncOpen(kGameFuncType::kLegendHeroBook) &&
           std::ranges::any_of(godbook_GodHeroLegendChapterTemplateVO.getKeyList(),
                               [this](int64_t chapter) { return isShowGodBookChapterWarnLegend(static_cast<int>(chapter), true); });
}

// One useful visa for one card is enough, unlike in Profile_GodBook, where a card needs all its
// visas at once. The chapter must be open, which depends on the level and on the lit frames of the
// chapter before it.
bool Profile_GodBookExt::isShowGodBookChapterWarnLegend(int chapterId, bool inlayOnly) const {
    if (!GodBookCards::isOpen(godbook_GodHeroLegendChapterTemplateVO, chapterId, l_profile->role->getLevel(),
                              getLegendLightedChapterNum(chapterId - 1)))
        return false;
    const bool canRise = !inlayOnly && l_profile->common->isGameFuncOpen(kGameFuncType::kLegendHeroBookUpStart);
    const auto isUseful = [&](int card, int visa) {
        if (l_profile->godBook->getCardNumByTemplateId(visa, Profile_GodBook::LEGEND) <= 0) return false;
        const auto* slot = getLegendCardStartInfoById(card, visa);
        // A slot that the server hasn't told of counts as empty. With the visa in the bag and 3
        // stars in the slot, the answer depends on canRise; with 5 stars it is no in either case.
        return !slot || !slot->inlay || (canRise && slot->star < 5);
    };
    return std::ranges::any_of(getLegendChapterCardTemplateKeyList(chapterId), [&](int64_t key) {
        const int card = static_cast<int>(key);
        return std::ranges::any_of(GodBookCards::visasOf(cards, card), [&](int visa) { return isUseful(card, visa); });
    });
}
