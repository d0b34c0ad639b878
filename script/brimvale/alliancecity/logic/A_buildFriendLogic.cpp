#include <algorithm>

#include "A_buildFriend.ui.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/friend/model/PlayerHead.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_AllianceCityExt.h"
#include "profile/Profile_Friend.h"

class A_buildFriendLogic : public A_buildFriendBase {
    void setView() override {
        on({g_signal_open_friend_req_panel, g_signal_FriendList_Update_Back}, [this] { updateView(); });
    }
    void requestMsg() override { city().requestFriendList(); }

    void updateView() override {
        auto people = Banquets::getFriendOnlineAlliance();
        std::erase_if(people,
                      [](const RoleBrief& one) { return one.offlineTimestampSeconds > 0 || one.level < Banquets::levelForBanquets; });
        view->Text_10->setVisible(people.empty());
        view->ListView_1->setVisible(!people.empty());
        asynLoadListView(view->ListView_1, people, [](auto& person) { return create(A_buildFriendCell{person}); }, {.columns = 2});
    }
};
LOGIC(A_buildFriend)

class A_buildFriendCellLogic : public A_buildFriendCellBase {
    void updateView() override {
        const RoleBrief& person = arg.person;
        view->lay_icon->update(PlayerHead::of(person));
        view->txt_name->setString(person.name);
        view->txt_name->setTextColor(kQualityFontColor3b(person.quality));
        view->txt_level->setString(l_lang->getText("FriendDetailViewLogic0", {person.level, GlobalFunc::getBigNumberDec(person.firstAtk)}));
        view->txt_league->setString(person.guildName.empty() ? l_lang->getText("CwarKingRankCellLogic1") : person.guildName);
        const auto guests = city().getMsgBuildingDinnerDetailInfo().guests;
        if (std::ranges::any_of(guests, [&](const auto& seat) { return seat.second.charId == person.charId; }))
            finish("A_buildFriendc1Logic0");
    }
    void finish(const char* text) {
        view->btn_draw->setEnabled(false);
        view->btn_draw->setString(l_lang->getText(text));
    }
    void onBtn_drawClick() override {
        city().requestFriendJoinBanque(arg.person.charId);
        finish("ASGroupon_FriendManaLogic0");
    }
};
LOGIC(A_buildFriendCell)
