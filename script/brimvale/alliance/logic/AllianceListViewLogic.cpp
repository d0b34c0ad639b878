/*
 * Lists guilds for a player to join and counts down the time he must still wait. The request goes
 * out on opening, and the directory that comes back fills the list in two columns and starts the
 * countdown. The buttons lead on to ranking, founding and search.
 */
#include "AllianceListView.ui.h"
#include "base/util/TimeUtil.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Jump.h"
#include "profile/Profile_Alliance.h"

class AllianceListViewLogic : public AllianceListViewBase {
    void setView() override {
        on(g_signal_queryguildList, [this](auto& directory) { showGuilds(directory); });
        // Zero hides both texts until the directory brings the real end of the wait.
        showWait(0);
    }
    void requestMsg() override { send(CG_REQUEST_GUILD_LIST{0}); }

    void showGuilds(const GuildDirectory& directory) {
        asynLoadListView(view->ListView_liebiao, directory.guilds, [](auto& guild) { return create(AllianceListCell{guild}); },
                         {.columns = 2});
        // The end is copied into the callback, and the rest is worked out anew from the clock.
        // With an end of 1000, a clock at 940 gives 60, and at 1000 both texts vanish.
        everySecond(view->Text_2, [this, end = directory.nextTime] { showWait(end - TimeUtil::getNowTimeStamp()); });
    }

    // Who has left a guild can't join the next one at once.
    void showWait(long long seconds) {
        view->Text_1->setVisible(seconds > 0);
        view->Text_2->setVisible(seconds > 0);
        view->Text_2->setString(TimeUtil::formatTimeInterval4(seconds));
    }

    void onButton_rankClick() override { Jump("AllianceRank").go(); }
    void onButton_chuangjianlianmengClick() override { open("AllianceCreateView"); }
    void onButton_sousuoClick() override {
        const std::string& name = view->TextField_lianmengmingzi->getString();
        // An empty name gets a message, and no search is sent.
        if (name.empty()) return alert("AllianceListViewLogic0");
        send(CG_SEARCH_GUILD{name});
    }
};
LOGIC(AllianceListView)
