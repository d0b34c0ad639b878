#include "Item.ui.h"
#include "MausoleumFriend.ui.h"
#include "brimvale/friend/model/PlayerHead.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/tombRaid.h"

class MausoleumFriendLogic : public MausoleumFriendBase {
    static bool canRaid(const FriendEntry& entry) {
        constexpr int level = 100;
        return entry.offlineTimestampSeconds == 0 && entry.level >= level;
    }
    void updateView() override {
        std::vector<FriendEntry> free = arg.friends;
        std::erase_if(free, [](auto& entry) { return !canRaid(entry); });
        view->Text_none->setVisible(free.empty());
        view->Text_none->setString(l_lang->getText("ASGroupon_FriendMainLogic0"));
        asynLoadListView(view->ListView_1, std::move(free), [](auto& entry) { return create(MausoleumFriendCell{entry}); });
    }
};
LOGIC(MausoleumFriend)

class MausoleumFriendCellLogic : public MausoleumFriendCellBase {
    void updateView() override {
        view->lay_icon->update(PlayerHead::of(arg.entry));
        view->txt_name->setString(arg.entry.name);
        view->txt_level->setString(l_lang->getText("ActGMMainCellLogic1", {arg.entry.level}));
        view->txt_league->setString(arg.entry.guildName);
        view->txt_force->setString(GlobalFunc::getBigNumberDec(arg.entry.firstAtk));
    }
    void onBtn_drawClick() override {
        view->btn_draw->setEnabled(false);
        view->btn_draw->setString(l_lang->getText("ASGroupon_FriendManaLogic0"));
        send(CG_TOMB_RAIDER_INVENT{arg.entry.charId});
    }
};
LOGIC(MausoleumFriendCell)
