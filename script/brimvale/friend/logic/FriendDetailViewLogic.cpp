/*
 * Shows what is known of one player, with buttons to befriend him, part from him or put him on the
 * black list. The description comes from the argument and stays as it was, while the buttons
 * follow the profile. A click sends a request, and the signals of the friend list and black list
 * then bring the buttons up to date.
 */
#include "FriendDetailView.ui.h"
#include "Globalyesorno.ui.h"
#include "Item.ui.h"
#include "Titlecell.ui.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "network/chat.h"
#include "profile/Profile_Friend.h"

class FriendDetailViewLogic : public FriendDetailViewBase {
    void setView() override {
        on({g_signal_FriendList_Added_Back, g_signal_FriendList_Delete_Back, g_signal_BlackList_Added_Back, g_signal_BlackList_Delete_Back},
           [this] { showButtons(); });
    }

    void updateView() override {
        const RoleBrief& player = arg.player;
        view->Item_head->update({.isshowdetail = false, .icon = player.icon, .quality = player.quality});
        view->Text_name->setString(player.name);
        view->Text_vip->setVisible(player.vipLevel > 0);
        view->Text_vip->setString(l_lang->getText("FriendDetailViewLogic6", {player.vipLevel}));
        view->Node_title->update({player.title});
        // The title view decides in its update whether it has a picture to show, so this has to
        // come after it.
        view->Node_title->setVisible(view->Node_title->Img_title->isVisible());
        view->Text_level->setString(
            l_lang->getText("FriendDetailViewLogic0", {player.level, GlobalFunc::getBigNumberDec(player.firstAtk)}));
        view->Text_guild->setString(
            l_lang->getText(player.guildName.empty() ? "FriendDetailViewLogic2" : "FriendDetailViewLogic1", {player.guildName}));
        // A negative time means that it isn't known, such as the -1 that PlayerHead::briefOf puts
        // in for records without one.
        view->Text_online->setVisible(player.offlineTimestampSeconds >= 0);
        view->Text_online->setString(Profile_Friend::getOfflineTimeStr(player.offlineTimestampSeconds));
        showButtons();
    }

    bool isBlack() const { return l_profile->friend_->isPlayerInBlackList(arg.player.charId); }
    void showButtons() {
        const bool isFriend = l_profile->friend_->isMyFriend(arg.player.charId);
        view->Button_friend->setVisible(!isFriend);
        view->Button_part->setVisible(isFriend);
        // The text names what a click would do now, and onButton_blackClick asks isBlack again to
        // do just that.
        view->Button_black->setString(l_lang->getText(isBlack() ? "FriendDetailViewLogic4" : "FriendDetailViewLogic3"));
    }

    void onButton_friendClick() override {
        send(CG_APPLY_ADD_FRIEND{arg.player.name});
        // Keeps a second click from sending the same request again.
        view->Button_friend->setEnabled(false);
        alert("FriendDetailViewLogic5");
    }
    void onButton_partClick() override {
        // The callback takes a copy of the id, so it needs nothing of this view when the player
        // answers the question.
        open(Globalyesorno{.dis = l_lang->getText("FriendDetailViewLogic7", {arg.player.name}),
                           .callback = [id = arg.player.charId] { send(CG_DELETE_FRIEND{id}); }});
    }
    void onButton_blackClick() override {
        if (isBlack())
            send(CG_CHAT_REMOVE_BLACK_LIST{arg.player.charId});
        else
            send(CG_CHAT_ADD_BLACK_LIST{arg.player.charId});
    }
};
LOGIC(FriendDetailView)
