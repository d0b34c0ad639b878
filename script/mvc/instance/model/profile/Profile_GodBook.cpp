/*
 * Holds the lit cards by chapter and the visas by bag, both filled by server messages, and works
 * out counts, attributes, shop tags and red dots from them when asked. The static tables tell
 * which chapters, cards and visas there are; the state tells what the player has of them, and the
 * methods join the two by id. A card counts as lit when its chapter's lightedCardInfo lists it.
 * The count of lit cards is stored, so each handler that changes the chapters must work it out
 * again.
 */
#include "profile/Profile_GodBook.h"

#include <algorithm>
#include <cstdlib>

#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kGameRedNotic.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "network/item.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Role.h"

static constexpr int mostStars = 5;

static const auto& chapters = godbook_GodHeroBookChapterTemplateVO;
static const auto& cards = godbook_GodHeroBookPropertyCardTemplateVO;

Profile_GodBook::Profile_GodBook() {
    lights(kHomeFuncWarnType::KShenJiang, [] {
        return isShowBookLightRedWarn() || isShowGodBookAchievementRedWarn() || isShowGodBookBattleRedWarn() ||
               isShowGodBookRecruitRedWarn();
    });
    on(GC_GOD_HERO_BOOK_PANEL, [this](auto& panel) {
        _nGodHeroBookValue = panel.godHeroBookValue;
        _godHeroBookAchievement = panel.godHeroBookAchievement;
        effectedChapters = panel.godHeroBookChapterInfo;
        // This has to follow the new chapters, because the sum is taken from effectedChapters.
        _nEffectBookNum = getTotalLightedNum();
    });
    on(GC_GOD_HERO_BOOK_CHAPTER_UPDATE, [this](auto& update) {
        _nGodHeroBookValue = update.godHeroBookValue;
        // An update brings just the chapters that changed; the others keep what they had, unlike
        // with the panel message, which replaces the whole list.
        for (const auto& chapter : update.godHeroBookChapterInfo) putBy(effectedChapters, &GodBookChapter::chapterId, chapter);
        _nEffectBookNum = getTotalLightedNum();
    });
    on(GC_GOD_HERO_BOOK_LIGHT_ACHIEVEMENT, [this](auto& lit) { _godHeroBookAchievement = lit.newAchievementId; });
    on(GC_ID_TO_COUNT_BAG_INFO, [this](auto& bag) {
        auto& visas = _tCardBagInfo[bag.id2CountBagType];
        for (const auto& visa : bag.id2CountInfo) {
            // A count of 0 takes the visa out of the list, so what stays is what the player has.
            // getRedLingQianList relies on this and doesn't look at counts.
            if (visa.count)
                putBy(visas, &TemplateCount::templateId, visa);
            else
                removeBy(visas, &TemplateCount::templateId, visa.templateId);
        }
        visaTimer.once(0.15, [] { emit(g_signal_GC_ID_TO_COUNT_BAG_INFO); });
    });
}

// Chapters

const GodBookChapter* Profile_GodBook::getChapterInfo(int chapterId) const {
    return findBy(effectedChapters, &GodBookChapter::chapterId, chapterId);
}

bool Profile_GodBook::isChapterisLighted(int chapterId) const {
    // Whether a chapter is open depends on the player's level and on the lit cards of the chapter
    // with the id just below. For chapter 1 that is chapter 0, which counts 0 lit cards if the
    // server has told nothing of it.
    return GodBookCards::isOpen(chapters, chapterId, l_profile->role->getLevel(), getLightedChapterNum(chapterId - 1));
}

int Profile_GodBook::getLightedChapterNum(int chapterId) const {
    const auto* chapter = getChapterInfo(chapterId);
    return chapter ? static_cast<int>(chapter->lightedCardInfo.size()) : 0;
}

int Profile_GodBook::getStarNumByChapterId(int chapterId) const {
    int stars = 0;
    if (const auto* chapter = getChapterInfo(chapterId))
        for (const auto& card : chapter->lightedCardInfo) stars += card.StarNum;
    return stars;
}

// Goes through the chapters of the table, and one that the server hasn't told of adds 0.
int Profile_GodBook::getTotalLightedNum() const {
    int sum = 0;
    for (const int64_t chapter : chapters.getKeyList()) sum += getLightedChapterNum(static_cast<int>(chapter));
    return sum;
}

int Profile_GodBook::getStarTotalNum() const {
    int sum = 0;
    for (const int64_t chapter : chapters.getKeyList()) sum += getStarNumByChapterId(static_cast<int>(chapter));
    return sum;
}

const std::vector<int64_t>& Profile_GodBook::getChapterCardTemplateKeyList(int chapterId) {
    return cards.keysWith("belongChapterId", chapterId);
}

// Cards

const GodBookCard* Profile_GodBook::findLighted(int cardId) const {
    // The table gives the card's chapter, so a single chapter is searched. The pointer leads into
    // effectedChapters and must not be kept past the next message.
    const auto* chapter = getChapterInfo(static_cast<int>(cards.getBelongChapterId(cardId)));
    return chapter ? findBy(chapter->lightedCardInfo, &GodBookCard::cardId, cardId) : nullptr;
}

std::vector<AttributeLine> Profile_GodBook::getCardEffectiveAttr(int cardId, int star) {
    CommonUtil::Attributes sums;
    GodBookCards::addAttributes(sums, cards, cardId, star);
    return CommonUtil::formatAttr(sums);
}

// Everything is summed up before it is formatted, so the lines show totals over all cards and not
// the share of each card.
std::vector<AttributeLine> Profile_GodBook::getLishtedBookTotalAttr() const {
    CommonUtil::Attributes sums;
    for (const auto& chapter : effectedChapters)
        for (const auto& card : chapter.lightedCardInfo) GodBookCards::addAttributes(sums, cards, card.cardId, card.StarNum);
    return CommonUtil::formatAttr(sums);
}

std::vector<AttributeLine> Profile_GodBook::getLightedAchievementAttr() const {
    return CommonUtil::formatAttr(GodBookCards::attributesUpTo(godbook_GodHeroBookAchievementTemplateVO, _godHeroBookAchievement));
}

// A card stays if at least one of its first four attributes is chosen. With 3 and 7 chosen, a card
// with attributes 1 and 7 stays and one with 1 and 2 goes. The table has the keys as text, and
// text without a number counts as 0.
std::vector<int64_t> Profile_GodBook::chooseData(std::vector<int64_t> keys) const {
    const auto isOther = [&](int64_t card) {
        for (int i = 0; i < 4; ++i)
            if (chosen.contains(std::atoi(cards.getPropertyListAmendKey(card, i).c_str()))) return false;
        return true;
    };
    if (!chosen.empty()) std::erase_if(keys, isOther);
    return keys;
}

// Visas

int Profile_GodBook::getCardNumByTemplateId(int visaId, int bagType) const {
    const auto* visa = findBy(valueOf(_tCardBagInfo, bagType), &TemplateCount::templateId, visaId);
    return visa ? visa->count : 0;
}

// Bags are not merged: a visa that lies in two bags is in the result twice, each time with the
// count of that bag.
std::vector<TemplateCount> Profile_GodBook::getRedLingQianList() const {
    constexpr int red = 5;
    std::vector<TemplateCount> found;
    for (const auto& [bagType, visas] : _tCardBagInfo)
        std::ranges::copy_if(visas, std::back_inserter(found), [](const TemplateCount& visa) {
            return godbook_GodHeroBookSpiritVisaTemplateVO.getQuality(visa.templateId) == red;
        });
    return found;
}

GodBookCards::VisaCards Profile_GodBook::getLightedInfoByStickTemplateKey(int visaId) const {
    return GodBookCards::cardsWith(chapters, cards, visaId, [this](int card) { return isGodBookLighted(card); });
}

// One visa of each kind is enough. exceptVisa counts as present even if the player has none, and a
// card that needs no visas passes.
bool Profile_GodBook::hasVisasFor(int cardId, int exceptVisa) const {
    return std::ranges::all_of(GodBookCards::visasOf(cards, cardId),
                               [&](int visa) { return visa == exceptVisa || getCardNumByTemplateId(visa) > 0; });
}

// Asks what the visa would do if the player got it, so it is left out of the check for what is at
// hand. The order of the cards matters: the first one in a closed chapter ends the search, and the
// first usable one decides. If the first card has five stars and the second is unlit with its
// other visas at hand, the tag is LIGHTS_A_CARD.
Profile_GodBook::ShopTag Profile_GodBook::getShopTagByBookId(int visaId) const {
    for (const auto& card : getLightedInfoByStickTemplateKey(visaId).cards) {
        if (!isChapterisLighted(card.chapterId)) return NO_USE;
        if (!hasVisasFor(card.cardKey, visaId)) continue;
        const auto* lighted = findLighted(card.cardKey);
        if (!lighted) return LIGHTS_A_CARD;
        if (lighted->StarNum < mostStars) return RAISES_A_STAR;
    }
    return NO_USE;
}

// Red dots

static bool isOpen() { return l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::GOD_HERO_BOOK); }
// While the system is switched off, neither a notice nor a daily counter can light a dot, whatever
// the server has told.
static bool isNoticed(int notice) { return isOpen() && l_profile->common->isShowWarn(notice); }
static bool isLeft(int counter) { return isOpen() && l_profile->character->getDailyDataInfoByType(counter).curCount > 0; }

bool Profile_GodBook::isShowBookLightRedWarn() { return isNoticed(kGameRedNotic::GOD_HERO_BOOK_LIGHT); }
bool Profile_GodBook::isShowGodBookAchievementRedWarn() { return isNoticed(kGameRedNotic::GOD_HERO_BOOK_ACHIEVEMENT); }
bool Profile_GodBook::isShowGodBookBattleRedWarn() { return isLeft(DailyCounter::GOD_HERO_BOOK_CHALLENGE_TIME); }
bool Profile_GodBook::isShowGodBookRecruitRedWarn() { return isLeft(DailyCounter::GOD_HERO_BOOK_FREE_RECRUIT_TIME); }

// Lighting a card needs just an open chapter and its visas, while raising one also needs level
// 110. With a card of 3 stars and all its visas at hand, a player of level 109 sees no dot for it
// and one of level 110 does.
bool Profile_GodBook::isShowGodBookChapterWarn(int chapterId) const {
    constexpr int starLevel = 110;
    if (!isChapterisLighted(chapterId)) return false;
    return std::ranges::any_of(getChapterCardTemplateKeyList(chapterId), [&](int64_t key) {
        const int card = static_cast<int>(key);
        const auto* lighted = findLighted(card);
        return (!lighted || (lighted->StarNum < mostStars && l_profile->role->getLevel() >= starLevel)) && hasVisasFor(card);
    });
}
