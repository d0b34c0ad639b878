#pragma once

#include <optional>

#include "base/Signal.h"
#include "mvc/framework/OnAnswer.h"
#include "network/convoy.h"
#include "network/item.h"
#include "profile/Store.h"

struct HeroRecord;

inline constexpr Signal<> g_signal_skillUpgrade{23003};
inline constexpr Signal<> g_signal_onConvoyCityChange{23004};

struct EscortState {
    std::vector<ConvoyCity> cities;
    GCConvoySkillListMessage skills;
    std::optional<std::vector<GCConvoyFriendListMessage::Friends>> friends;
};

struct EscortRequests {
    OnAnswer<GCConvoyCityListMessage> onOtherCities;
    OnAnswer<GCRequestConvoyDetailMessage> onDetail;
    OnAnswer<GCConvoyFriendListMessage> onFriends;
    OnAnswer<GCGainItemPopupMessage> onGift;
    OnAnswer<GCAllConvoyBonusPanelMessage> onAllGifts;
    OnAnswer<> onSkills;
    OnAnswer<bool> onWarn;
    bool asksForWarn = false;
};

// Convoys: the player sends heroes with caravans on the routes to six cities, and collects what they bring. Friends are robbed on their
// way, and he can help them.
class Profile_Escort : public Store<EscortState, EscortRequests> {
public:
    Profile_Escort();

    // Cities
    const std::vector<ConvoyCity>& getCityList() const { return cities; }  // the player's own
    void getotherCityList(int64_t roleId, OnAnswer<GCConvoyCityListMessage> callback);
    static int getEscortCityId(int place);  // from 1 to 6; 0: there is none
    bool haveEmptyTradeRoute() const;

    // Caravans. Somebody's, or with 0 the player's own
    void getEscortDetail(int cityId, int64_t roleId, OnAnswer<GCRequestConvoyDetailMessage> callback);
    std::vector<HeroRecord> getCanEscortHerosList() const;  // who can leave with one, the best first
    struct Caravan {                                        // as it was sent last to a city
        int cityId, heroId, teamId, convoyTypeId;
    };
    static void saveEscortData(const Caravan& caravan);
    static Caravan loadEscortData(int cityId);

    // What they bring
    void getCityGift(OnAnswer<GCGainItemPopupMessage> callback, int cityId);
    void getAllCityGift(OnAnswer<GCAllConvoyBonusPanelMessage> callback);
    static std::vector<int64_t> getDropGiftList(int bagId);  // rows of convoy_ConvoyDropTemplateVO
    struct Drop {
        int type, id;
    };
    static std::vector<Drop> getDropGiftList1(int cityId);

    // Friends
    void getEscortFriendList(OnAnswer<GCConvoyFriendListMessage> callback);

    // Skills, one for each city
    const GCConvoySkillListMessage& getEsortSkillList() const { return skills; }
    void requestEsortSkillList(OnAnswer<> callback);
    void requestSkillUpgrade(int cityId) { send(CG_CONVOY_SKILL_UPDATE{cityId}); }

    // Red dots
    bool checkHasBonus() const;                  // a caravan has arrived
    void needShowWarn(OnAnswer<bool> callback);  // that, or a friend who needs help; nobody is called while convoys aren't open

private:
    static bool isOpen();
    bool isWarn() const;
};
