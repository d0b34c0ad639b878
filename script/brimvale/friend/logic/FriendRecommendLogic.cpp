/*
 * Suggests players to befriend and lets the player ask for others once a waiting time is over. The
 * list is filled from the argument, while the button for others follows recommendCooldown in the
 * profile. Each suggestion is a cell that sends its own request and watches the friend list for
 * the outcome.
 */
#include "CounsellorListNone.ui.h"
#include "FriendRecommend.ui.h"
#include "Item.ui.h"
#include "brimvale/friend/model/PlayerHead.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/system.h"
#include "profile/Profile_Friend.h"

class FriendRecommendLogic : public FriendRecommendBase {
    void setView() override {
        // These signals touch just the button, so the list isn't loaded anew and keeps its
        // position while the seconds run down.
        on({g_signal_FriendRecommendUpdate, g_signal_FriendRecommendReady}, [this] { showWait(); });
    }
    void updateView() override {
        view->Node_none->setVisible(arg.players.empty());
        asynLoadListView(view->List_players, arg.players, [](auto& player) { return create(FriendRecommendCell{player}); });
        showWait();
    }
    void showWait() {
        const int seconds = l_profile->friend_->recommendCooldown;
        // At 12 the button is off and shows the 12; at 0 or below it is on again with its usual
        // text.
        view->Btn_others->setEnabled(seconds <= 0);
        view->Btn_others->setString(seconds > 0 ? l_lang->getText("FriendRecommendLogic0", {seconds})
                                                : l_lang->getText("FriendRecommend_Btn_others"));
    }
    void onBtn_othersClick() override { send(CG_FRIEND_RECOMMEND{}); }
};
LOGIC(FriendRecommend)

class FriendRecommendCellLogic : public FriendRecommendCellBase {
    void setView() override {
        on(g_signal_FriendList_Added_Back, [this] { showState(); });
        // onBtn_askClick turns the button off, so after a failure it has to come back on for
        // another try.
        on({GC_FAILED_MSG, GC_LOGIC_OPERATE_FAIL}, [this] { view->Btn_ask->setEnabled(true); });
    }
    void updateView() override {
        const RoleBrief& player = arg.player;
        view->Item_head->update(PlayerHead::of(player));
        view->Text_name->setString(player.name);
        view->Text_level->setString(
            l_lang->getText("FriendDetailViewLogic0", {player.level, GlobalFunc::getBigNumberDec(player.firstAtk)}));
        showState();
    }
    void showState() {
        const bool isFriend = l_profile->friend_->isMyFriend(arg.player.charId);
        // One of the two shows at any time, so the mark takes over from the button once he is a
        // friend.
        view->Btn_ask->setVisible(!isFriend);
        view->Img_friend->setVisible(isFriend);
    }
    void onBtn_askClick() override {
        send(CG_APPLY_ADD_FRIEND{arg.player.name});
        view->Btn_ask->setEnabled(false);
        alert("FriendDetailViewLogic5");
    }
};
LOGIC(FriendRecommendCell)
