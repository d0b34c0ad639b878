/*
 * Shows the player's friends and those who apply to become friends, one list at a time, with a
 * second class for the rows. Opening asks the server for both lists, and the tab decides which of
 * them showPlayers draws. The buttons send requests and leave the lists alone; the messages and
 * signals that follow draw the list again from the profile.
 */
#include "FriendMainView.ui.h"
#include "GlobalTab.ui.h"
#include "Item.ui.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/friend/model/PlayerHead.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Friend.h"

class FriendMainViewLogic : public FriendMainViewBase {
    // The values are also the numbers of the tabs and of their texts, so they start at 1 and
    // follow one another.
    enum Tab { friends = 1, applicants };
    // Opens on the applicants when somebody waits for an answer, otherwise on the friends.
    int shown = l_profile->isLit(kHomeFuncWarnType::KApply) ? applicants : friends;
    const Profile_Friend& people = *l_profile->friend_;

    void setView() override {
        on({g_signal_FriendList_Update_Back, g_signal_FriendList_Added_Back, g_signal_FriendList_Delete_Back,
            g_signal_FriendApply_Update_Back, g_signal_FriendApply_Added_Back, g_signal_FriendApply_Delete_Back,
            g_signal_FriendMana_Update_Back, g_signal_FriendMana_Added_Back, g_signal_FriendMana_Delete_Back, GC_FRIEND_LIST_INFO,
            GC_FRIEND_APPLY_LIST},
           [this] { showPlayers(); });
        // Both conditions are asked together, since the sign may be lit while the applicants are
        // shown, where the button has no place.
        showWhile(view->Button_all, [this] { return shown == friends && l_profile->isLit(kHomeFuncWarnType::KMana); });
    }
    void requestMsg() override {
        // Both are asked for at once, since changing the tab just draws what the profile has.
        send(CG_OPEN_FRIEND_LIST{});
        send(CG_FRIEND_APPLY_LIST{});
    }
    void updateView() override {
        view->Tabs->update(
            {l_lang->getTexts("FriendMainViewTab", friends, applicants),
             [this](int tab) {
                 // This must be set before showPlayers, which picks the list by it. The jump to
                 // the top keeps the position in one list from carrying over to the other.
                 shown = tab;
                 view->List_players->jumpToTop();
                 showPlayers();
             },
             shown, [](int tab) { return l_profile->isLit(tab == applicants ? kHomeFuncWarnType::KApply : kHomeFuncWarnType::KMana); }});
        showPlayers();
    }
    void showPlayers() {
        const std::vector<FriendRow> players = shown == friends ? listFriends() : listApplicants();
        // Counts the friends on either tab, not the rows shown.
        view->Text_count->setString(people.getFriendList().size());
        view->Text_none->setVisible(players.empty());
        view->Text_none->setString(l_lang->getText(shown == friends ? "FriendMainViewLogic0" : "FriendMainViewLogic1"));
        asynLoadListView(view->List_players, players, [](auto& player) { return create(player); });
    }
    std::vector<FriendRow> listFriends() const {
        std::vector<FriendRow> rows;
        // A gift that waits isn't enough for the last field: haveManaNum must hold as well, so the
        // button to take it goes away for all friends together.
        for (const FriendEntry& player : people.getFriendList())
            rows.push_back({PlayerHead::briefOf(player), true, player.sendEnergyDan, player.receiveEnergyDan && people.haveManaNum()});
        return rows;
    }
    std::vector<FriendRow> listApplicants() const {
        std::vector<FriendRow> rows;
        // An applicant gives nothing but his description. The other fields keep their defaults, as
        // giving and taking are for friends.
        for (const RoleBrief& player : people.getFriendApplyList()) rows.push_back({player});
        return rows;
    }

    void onButton_newClick() override { send(CG_FRIEND_RECOMMEND{}); }
    void onButton_allClick() override { send(CG_DRAW_ENERGY_DAN_ONE_KEY{}); }
};
LOGIC(FriendMainView)

class FriendRowLogic : public FriendRowBase {
    void updateView() override {
        const RoleBrief& player = arg.player;
        view->Item_head->update(PlayerHead::of(player));
        view->Text_name->setString(player.name);
        view->Text_level->setString(
            l_lang->getText("FriendDetailViewLogic0", {player.level, GlobalFunc::getBigNumberDec(player.firstAtk)}));
        view->Text_online->setString(Profile_Friend::getOfflineTimeStr(player.offlineTimestampSeconds));
        // Yes and no belong to applicants alone. The row doesn't remove itself after a click; the
        // list is drawn again when the profile has changed.
        view->Button_no->setVisible(!arg.isFriend);
        view->Button_yes->setVisible(!arg.isFriend);
        view->Button_take->setVisible(arg.canTake);
        view->Button_give->setVisible(arg.canGive);
    }
    void onButton_noClick() override { send(CG_REJECT_ADD_FRIEND_APPLY{arg.player.charId}); }
    void onButton_yesClick() override { send(CG_ACCEPT_ADD_FRIEND_APPLY{arg.player.charId}); }
    void onButton_takeClick() override { send(CG_DRAW_ENERGY_DAN{arg.player.charId}); }
    void onButton_giveClick() override {
        send(CG_SEND_ENERGY_DAN{arg.player.charId});
        rest(view->Button_give, GC_FRIEND_INFO_UPDATE);
    }
};
LOGIC(FriendRow)
