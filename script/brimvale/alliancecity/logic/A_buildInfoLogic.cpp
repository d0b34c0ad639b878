#include "A_buildInfo.ui.h"
#include "AllianceCity.tables.h"
#include "GlobalTab.ui.h"
#include "Rewards.ui.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/friend/model/PlayerHead.h"
#include "brimvale/global/model/ServerLabel.h"
#include "engine/platform/Log.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_AllianceCityExt.h"
#include "profile/Profile_Role.h"

class A_buildInfoLogic : public A_buildInfoBase {
    enum Tab { tables = 1, log };
    int chosen = tables;

    void setView() override {
        on({g_signal_BuildingDinnerLists, g_signal_BuildingDinnerLogs}, [this] { showList(); });
        on(g_signal_Update_Building_Value, [this] { showVisits(); });
        view->Tabs->update({l_lang->getTexts("A_buildInfoLogic", 0, 1), [this](int tab) { choose(tab); }});
    }
    void requestMsg() override { city().questBuildingDinnerLists(); }
    void updateView() override {
        showVisits();
        showList();
    }
    void showVisits() { view->Text_9_Copy_Copy->setString(std::max(0, Banquets::leftToJoin())); }

    void choose(int tab) {
        chosen = tab;
        tab == tables ? city().questBuildingDinnerLists() : city().questBuildingDinnerLog();
        view->ListView_1->jumpToTop();
        showList();
    }
    void showList() {
        const auto rows = chosen == tables ? openTables() : ownBanquets();
        view->Text_tip1->setVisible(rows.empty() && chosen == tables);
        view->Text_tip2->setVisible(rows.empty() && chosen == log);
        asynLoadListView(view->ListView_1, rows, [](auto& row) { return create(row); });
    }

    static std::vector<A_buildInfoCell> openTables() {
        std::vector<A_buildInfoCell> rows;
        for (const auto& table : city().getBuildDinnerLists()) {
            if (table.master.charId == l_profile->role->getRoleUUID()) continue;
            rows.push_back({.host = table.master,
                            .serverId = table.serverId,
                            .what = Banquets::nameOf(table.dinnerType),
                            .seats = formatText("%d / %d", {table.currCount, table.maxCount}),
                            .join = [desk = table.deskId, isFull = table.currCount >= table.maxCount] { visit(desk, isFull); }});
        }
        return rows;
    }
    static void visit(int desk, bool isFull) {
        const bool sitsThere = city().getIsJoinDinner() && city().getMsgBuildingDinnerDetailInfo().deskId == desk;
        if (!sitsThere && (city().checkIsJoinDinner() || !Banquets::iscanjoinbanquet())) return;
        if (!sitsThere && isFull) return alert("A_buildInfoCell1Logic3");
        city().setIsHouseMaster(false);
        city().buildCheckDinner(desk);
        close("A_buildInfo");
    }

    static std::vector<A_buildInfoCell> ownBanquets() {
        std::vector<A_buildInfoCell> rows;
        for (const auto& banquet : city().getMsgDinnerLog())
            rows.push_back({.host = banquet.master,
                            .serverId = banquet.serverId,
                            .rewards = allianceCity_GuildCityCampDinnerTemplateVO.getDinnerBonus(banquet.bonusTemplateId)});
        return rows;
    }
};
LOGIC(A_buildInfo)

class A_buildInfoCellLogic : public A_buildInfoCellBase {
    void updateView() override {
        view->Panel_head->update(PlayerHead::of(arg.host));
        view->Text_name->setString(arg.host.name);
        view->Text_name->setTextColor(kQualityFontColor3b(arg.host.quality));
        showServerName(view->Text_server, arg.serverId);
        view->Text_countname->setString(arg.what);
        view->Text_count->setString(arg.seats);
        view->Row_rewards->update({arg.rewards});
        view->Button_go->setVisible(arg.join != nullptr);
    }
    void onButton_goClick() override { std::function(arg.join)(); }
};
LOGIC(A_buildInfoCell)
