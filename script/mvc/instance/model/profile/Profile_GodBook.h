#pragma once

#include <map>
#include <set>
#include <vector>

#include "base/util/Attribute.h"
#include "engine/scene/OwnedTimer.h"
#include "network/godBook.h"
#include "profile/GodBookCards.h"
#include "profile/Store.h"

struct GodBookState {
    // Of all lit cards. Both are 10 until the server tells them.
    int _nGodHeroBookValue = 10, _nEffectBookNum = 10;

    int _godHeroBookAchievement = 0;                          // the highest one that is lit
    std::vector<GodBookChapter> effectedChapters;             // those that the server has told
    std::map<int, std::vector<TemplateCount>> _tCardBagInfo;  // visas by the type of their bag
    std::set<int> chosen;
};

inline constexpr Signal<> g_signal_GC_ID_TO_COUNT_BAG_INFO{"GC_ID_TO_COUNT_BAG_INFO"};

// The god hero book: chapters of cards. Spirit visas light a card and raise it to up to five stars, and it gives attributes.
//
// g_signal_GC_ID_TO_COUNT_BAG_INFO tells that the player has other visas than before, once for all that come together.
class Profile_GodBook : public Store<GodBookState> {
public:
    Profile_GodBook();

    using GodBookState::_nGodHeroBookValue, GodBookState::_nEffectBookNum, GodBookState::_godHeroBookAchievement,
        GodBookState::_tCardBagInfo;

    // Chapters
    const GodBookChapter* getChapterInfo(int chapterId) const;  // null: the server has told nothing about it
    bool isChapterisLighted(int chapterId) const;               // it is open
    int getLightedChapterNum(int chapterId) const;              // lit cards
    int getStarNumByChapterId(int chapterId) const;
    int getTotalLightedNum() const;
    int getStarTotalNum() const;
    static const std::vector<int64_t>& getChapterCardTemplateKeyList(int chapterId);

    // Cards
    bool isGodBookLighted(int cardId) const { return findLighted(cardId) != nullptr; }
    static std::vector<AttributeLine> getCardEffectiveAttr(int cardId, int star = 0);
    std::vector<AttributeLine> getLishtedBookTotalAttr() const;    // all lit cards
    std::vector<AttributeLine> getLightedAchievementAttr() const;  // all lit achievements

    // A list shows only cards with one of these attributes, by property. None: all cards.
    void setGodBoodChoose(std::set<int> properties) { chosen = std::move(properties); }
    const std::set<int>& getGodBookChoose() const { return chosen; }
    std::vector<int64_t> chooseData(std::vector<int64_t> cards) const;

    // Visas
    enum VisaBag { GOD_HERO = 1, LEGEND };
    int getCardNumByTemplateId(int visaId, int bagType = GOD_HERO) const;
    std::vector<TemplateCount> getRedLingQianList() const;  // the red ones that the player has, in whatever bags
    GodBookCards::VisaCards getLightedInfoByStickTemplateKey(int visaId) const;
    int getlightedNumByBookId(int visaId) const { return getLightedInfoByStickTemplateKey(visaId).lighted; }
    enum ShopTag { NO_USE, RAISES_A_STAR, LIGHTS_A_CARD };
    ShopTag getShopTagByBookId(int visaId) const;  // what it would be good for now

    // Red dots
    static bool isShowBookLightRedWarn();
    static bool isShowGodBookAchievementRedWarn();
    static bool isShowGodBookBattleRedWarn();
    static bool isShowGodBookRecruitRedWarn();
    bool isShowGodBookChapterWarn(int chapterId) const;  // a card can be lit or raised

private:
    const GodBookCard* findLighted(int cardId) const;
    bool hasVisasFor(int cardId, int exceptVisa = 0) const;

    ui::OwnedTimer visaTimer;
};
