#include <algorithm>

#include "CounsellorListNone.ui.h"
#include "FriendRecommend.ui.h"
#include "GlobalTab.ui.h"
#include "MailsMain.ui.h"
#include "MailsSend.ui.h"
#include "Mailstxt.ui.h"
#include "base/util/CommonUtil.h"
#include "brimvale/mail/model/Sender.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Friend.h"
#include "profile/Profile_Hero.h"

class MailsMainLogic : public MailsMainBase {
    Profile_Mails& mails = *l_profile->mails;
    int kind = 1;
    bool hasChosen = false;  // else the newest letter does

    void setView() override {
        kind = kindOfNewest();
        on(GC_MAIL_LIST, [this] {
            if (!hasChosen) kind = kindOfNewest();
            updateView();
        });
        on({GC_HAS_NEW_MAIL, g_signal_MailList_Update, g_signal_UpdateAllMail}, [this] { showMails(); });
    }
    // New letters come by themselves, until the connection is lost. But the server wants to know that the player has seen them.
    void requestMsg() override {
        if (mails.isInited() && mails.SEND_OPEN_MAIL && !l_profile->hero->GAME_HAS_NEW_MAIL) return;
        mails.SEND_OPEN_MAIL = true;
        send(CG_OPEN_MAIL_PANEL{});
    }
    void updateView() override {
        std::vector<std::string> names;
        for (const char* name : {"MailsMainLogic0", "MailsMainLogic1", "MailsMainLogic2", "MailsMainLogic3"})
            names.push_back(l_lang->getText(name));
        view->Tabs_kinds->update({names, [this](int chosen) { choose(chosen); }, kind});
        showMails();
    }
    int kindOfNewest() const {
        const auto& all = mails.getMailList();
        const auto newest = std::ranges::max_element(all, {}, &MailInfo::createTime);
        return newest == all.end() ? kind : newest->mailType + 1;
    }
    void choose(int chosen) {
        kind = chosen;
        hasChosen = true;
        view->List_mails->jumpToTop();
        showMails();
    }

    std::vector<MailInfo> chosenMails() const {
        switch (kind) {
            case 1: return mails.sysList();
            case 2: return mails.battleList();
            case 3: return mails.friendList();
            default: return mails.officialList();
        }
    }
    void showMails() {
        l_profile->hero->GAME_HAS_NEW_MAIL = false;
        auto shown = chosenMails();
        std::erase_if(shown, [](auto& mail) { return l_profile->friend_->isPlayerInBlackList(Profile_Mails::getSender(mail)); });
        std::ranges::stable_sort(shown, Profile_Mails::mailListSortFun);
        view->Node_none->setVisible(shown.empty());
        asynLoadListView(view->List_mails, std::move(shown), [](auto& mail) { return create(MailsCell{mail}); });
    }

    void onBtn_writeClick() override {
        const auto& [name, words] = mails.takeRefused();
        open(MailsSend{name, words});
    }
    void onBtn_friendsClick() override {
        const auto& friends = *l_profile->friend_;
        if (friends.recommendCooldown > 0 && !friends.getFriendRecommend().empty())
            open(FriendRecommend{friends.getFriendRecommend()});
        else
            send(CG_FRIEND_RECOMMEND{});
    }
};
LOGIC(MailsMain)

class MailsCellLogic : public MailsCellBase {
    void updateView() override {
        constexpr const char* kinds[] = {"bell", "sword", "letter", "seal"};
        view->Img_kind->loadTexture(formatText("image/ui/icon/%s.png", {kinds[std::clamp(arg.mail.mailType, 0, 3)]}));
        view->Text_title->setString(Profile_Mails::getContentTbl(arg.mail).title);
        view->Text_sender->setString(senderLine(arg.mail));
        view->Text_time->setString(CommonUtil::timeStampConvertToDate(arg.mail.createTime));
    }
    void onPanel_mailClick() override { open(Mailstxt{arg.mail}); }
};
LOGIC(MailsCell)
