#include "AllianceCampMain.ui.h"
#include "FriendDetailView.ui.h"
#include "GlobalHelp.ui.h"
#include "engine/scene/Director.h"
#include "mvc/instance/command/Command.h"
#include "network/guild.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceCity.h"
#include "profile/Profile_AllianceCityExt.h"
#include "profile/Profile_Role.h"

class AllianceCampMainLogic : public AllianceCampMainBase {
    static Profile_AllianceCity& camps() { return *l_profile->allianceCity; }
    static constexpr int places = 6;  // on a page
    bool hadCamp = false;
    bool hasAllPages = false, hasBegun = false;
    static bool hasCamp() { return l_profile->role->getGuildCampPosition() >= 0; }

    void setView() override {
        on(g_signal_OPEN_CAMP_PANEL, [] { enterCamp(); });
        on(g_signal_GUILD_CITY_CAMP_POSITION_UPDATEYDSY, [this] {  // a login tells it, too
            if (std::exchange(hadCamp, hasCamp()) && !hasCamp()) leave();
        });
        on(g_signal_guildDetailInfo, [this] { updateView(); });
        on(g_signal_FRESH_GUILD_CAMP, [this] { begin(); });
        showWhile(view->Button_MyCamp, hasCamp);
        view->PageView_1->onTurned([this] { showPageNumber(); });
    }
    void destoryModule() override { camps().clearNodeGuildCamp(); }
    void requestMsg() override {
        if (!l_profile->alliance->getGuildInfo().id) send(CG_GUILD_DETAIL_PANEL{});  // how many members it may have
        camps().askGuildCampList();
    }

    void updateView() override {
        hadCamp = hasCamp();
        if (view->PageView_1->getPageCount() == 0) addPage(0);
    }

    // One in a frame: the screen moves on while they are made.
    void addPage(int page) {
        const int members = Profile_Alliance::getMaxGuildMemberByLevel(l_profile->alliance->getGuildInfo().level);
        if (page * places >= members) {
            hasAllPages = page > 0;  // else the guild is still to come
            return begin();
        }
        view->PageView_1->addPage(create(AllianceCampMainPage{page}));
        showPageNumber();
        after(1 / 60.f, [this, page] { addPage(page + 1); });
    }

    // With the player's own camp, or the first place that he could take. Once it has begun, he turns the pages himself.
    void begin() {
        if (!hasAllPages || hasBegun || (!hasCamp() && !camps().isListKnown())) return;
        hasBegun = true;
        if (hasCamp()) return showOwnPage();
        int place = 0;
        while (camps().getGuildCamp(place)) ++place;
        if (view->PageView_1->getCurPageIndex() == 0) view->PageView_1->scrollToPage(place / places);
    }

    void showPageNumber() {
        const int page = view->PageView_1->getCurPageIndex() + 1, last = view->PageView_1->getPageCount();
        view->Text_page->setString(l_lang->getText("AllianceCampMainLogic0", {page, last}));
        view->Button_Left->setVisible(page > 1);
        view->Button_Right->setVisible(page < last);
    }
    void showOwnPage() {
        if (hasCamp()) view->PageView_1->scrollToPage(l_profile->role->getGuildCampPosition() / places);
    }
    void turn(int step) { view->PageView_1->scrollToPage(view->PageView_1->getCurPageIndex() + step); }

    // Others ask about camps, too. Only an answer to the last tap leads on.
    static void enterCamp() {
        const auto& camp = camps().getGuildCampInfo();
        if (camp.position != camps().getClickPos()) return;
        camps().setClickPos(-1);
        if (camp.position != l_profile->role->getGuildCampPosition()) return open(FriendDetailView{camp.owner});
        const bool hasBuildings = Profile_AllianceCityExt::isOpenAllianceCityExt();
        const char* module = hasBuildings ? "A_buildMainView" : "AllianceCampLvUp";
        if (!l_command->isOpen({module})) open(module);
    }

    static void leave() {
        l_command->showGameMain();
        ui::director().scheduler.once(0.3, [] { alert("AllianceCampMainLogic1"); });
    }

    void onButton_LeftClick() override { turn(-1); }
    void onButton_RightClick() override { turn(1); }
    void onButton_MyCampClick() override { showOwnPage(); }
    void onButton_rankClick() override {
        if (camps().isListKnown()) open("AllianceCampRank");
    }
    void onButton_helpClick() override { open(GlobalHelp{Profile_AllianceCity::getHelpText()}); }
};
LOGIC(AllianceCampMain)
