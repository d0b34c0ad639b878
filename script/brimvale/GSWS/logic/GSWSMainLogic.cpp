#include "FormationMain.ui.h"
#include "GSWSLevel.ui.h"
#include "GSWSMain.ui.h"
#include "GSWSRank.ui.h"
#include "GSWSStraight.ui.h"
#include "Gsws.tables.h"
#include "Person.ui.h"
#include "Rewards.ui.h"
#include "base/effect/EffectManager.h"
#include "base/util/Records.h"
#include "base/util/TimeUtil.h"
#include "brimvale/GSWS/model/DanOutlook.h"
#include "brimvale/asg/model/ASGFunc.h"
#include "engine/platform/Log.h"
#include "mvc/instance/command/ListLoader.h"
#include "mvc/instance/command/Turns.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_GSWS.h"
#include "profile/Profile_Role.h"

class GSWSMainLogic : public GSWSMainBase {
    using Member = UnparalleledGroupMember;
    static constexpr size_t seats = 10, opponents = 9;
    Profile_GSWS& ladder = *l_profile->gsws;
    bool isShown = false;  // the room, at first with the player's own seat in the middle

    void setView() override {
        on(g_signal_updata_panel_info, [this] { updateView(); });
        on(g_signal_updata_rank_info, [this] { showRanks(); });
        on(g_signal_updata_straight_data, [this] {
            if (ladder.getZhiShengData().size() == opponents) open(GSWSStraight{});
        });
        on(GC_COUNTRY_UNPARALLELED_EVERYDAY_DAN_CHANGE, [](auto& change) { inTurn([change] { open(GSWSLvChange{change}); }); });
        const ui::Size size = view->Image_level->getContentSize();
        view->Image_level->addChild(EffectManager("12").play(1, 6).node.get(), 1)->setPosition(size.width / 2, size.height / 2 + 10);
    }
    void requestMsg() override {
        send(CG_COUNTRY_UNPARALLELED_OPEN_PANEL{});
        ladder.sendRankMsg(Profile_GSWS::byDan);
        ladder.sendRankMsg(Profile_GSWS::ofAllServers);
    }

    void updateView() override {
        const int64_t end = ladder.getGswsEndTime() / 1000;
        view->Text_endtime->setVisible(end > TimeUtil::getNowTimeStamp());
        view->Text_time->setVisible(end > TimeUtil::getNowTimeStamp());
        TimeUtil::countdown(view->Text_time, end);
        if (ladder.getGroupInfo().empty()) return;
        showRoom();
        showOwn();
    }
    void showRoom() {
        const auto beginsAt = static_cast<size_t>(std::max(ladder.getPanelData().selfGroupRank - 1, 0));
        auto room = ladder.getGroupInfo();
        room.resize(std::max(room.size(), seats));
        asynLoadListView(
            view->ListView_3, std::move(room),
            [dan = ladder.getPanelData().dan](auto& member, int place) {
                const int seat = place + 1;
                return create(GSWSMainPlayer{member, seat, member.charId ? member.promoteStatus : DanOutlook::ofEmptySeat(seat, dan)});
            },
            {.onDone = [this, beginsAt] {
                if (!std::exchange(isShown, true)) view->ListView_3->jumpToItem(beginsAt);
            }});
    }

    const Member* own() const { return findBy(ladder.getGroupInfo(), &Member::charId, l_profile->role->getRoleUUID()); }
    static int64_t iconOf(int dan) { return gsws_CountryUnparalleledDanTemplateVO.getDanIcon(dan); }

    void showOwn() {
        const auto& panel = ladder.getPanelData();
        if (const auto icon = iconOf(panel.dan)) view->Image_level->loadTexture(formatText("image/ui/gsws/%d.png", {icon}));
        view->Row_bonus->update({dayBonus(panel.dan, panel.selfGroupRank)});
        const int outlook = own() ? own()->promoteStatus : DanOutlook::stays;
        const char* text = outlook == DanOutlook::falls   ? "GSWSMainLogic0"
                           : outlook == DanOutlook::stays ? "GSWSMainLogic1"
                                                          : "GSWSMainLogic2";
        view->Text_roomRank->setString(own() ? l_lang->getText(text, {panel.selfGroupRank}) : std::to_string(panel.selfGroupRank));
    }
    static Items dayBonus(int dan, int place) {
        Items bonus;
        if (dan == 1) {
            const auto& ranges = gsws_CountryUnparalleledMaxDanDayBonusTemplateVO;
            for (const int64_t range : ranges.getKeyList())
                if (ranges.getGroupFromRank(range) <= place && place <= ranges.getGroupToRank(range)) bonus = ranges.getBonuses(range);
            return bonus;
        }
        const auto& places = gsws_CountryUnparalleledDayBonusTemplateVO;
        for (const int64_t row : places.keysWith("dan", dan))
            if (places.getGroupRank(row) == place) return places.getBonuses(row);
        return bonus;
    }

    std::string danRank() const { return ASGFunc::getRankText(ladder.getOwnRank(Profile_GSWS::byDan)); }
    void showRanks() {
        view->Text_serverrank->setString(danRank());
        view->Text_wsrank->setString(ASGFunc::getRankText(ladder.getOwnRank(Profile_GSWS::ofAllServers)));
    }

    void onButton_goClick() override {
        const auto& panel = ladder.getPanelData();
        if (panel.groupInfos.empty()) return;
        ladder.setBeforeUpData({panel.selfGroupRank, danRank(), own() ? own()->dayWins : 0, static_cast<int>(iconOf(panel.dan))});
        if (panel.dan == 1) return alert("GSWSMainLogic9");
        send(CG_COUNTRY_UNPARALLELED_UP_NOW{});
    }
    void onImage_levelClick() override { open(GSWSLevel{}); }
    void onBtn_buzhenClick() override { open(FormationMain{}); }
    void onBtn_rankClick() override { open(GSWSRank{}); }
    void onButton_helpClick() override {
        help({"GSWSMainLogic3", "GSWSMainLogic4", "GSWSMainLogic5", "GSWSMainLogic6", "GSWSMainLogic7", "GSWSMainLogic8"});
    }
};
LOGIC(GSWSMain)

class GSWSMainPlayerLogic : public GSWSMainPlayerBase {
    bool isOwn() const { return arg.member.charId == l_profile->role->getRoleUUID(); }

    void updateView() override {
        const UnparalleledGroupMember& member = arg.member;
        view->Panel_Hero->setVisible(member.charId);
        view->Panel_Hero->Img_name->loadTexture(isOwn() ? "image/ui/town/signboard.png" : "image/ui/common/plate.png");
        view->Btn_attack->setVisible(member.charId && !isOwn());
        view->Image_flag->setVisible(arg.outlook == DanOutlook::rises || arg.outlook == DanOutlook::falls);
        view->Image_flag->loadTexture(arg.outlook == DanOutlook::falls ? "image/ui/icon/down.png" : "image/ui/icon/up.png");
        if (member.charId)
            view->Panel_Hero->update({member.masterTempId, l_lang->getText("GSWSMainPlayerLogic0", {member.groupRank, member.name}),
                                      member.firstAtk, l_lang->getText("GSWSMainPlayerLogic1", {member.dayWins})});
        const ui::Node& plate = *view->Panel_Hero->Img_name;
        view->Image_flag->setPositionX(plate.getPosition().x - plate.getContentSize().width / 2);
    }
    void onBtn_attackClick() override { onPanel_HeroClick(); }
    void onPanel_HeroClick() override {
        if (isOwn()) return;
        if (l_profile->battle->expect(arg.member.name)) send(CG_COUNTRY_UNPARALLELED_BATTLE{arg.index, arg.member.charId});
    }
};
LOGIC(GSWSMainPlayer)
