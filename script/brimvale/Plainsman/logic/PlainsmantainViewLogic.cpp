#include "FormationMain.ui.h"
#include "GlobalHelp.ui.h"
#include "Globalyesorno.ui.h"
#include "Plainsman_recordList.ui.h"
#include "Plainsmanduanweibianhua.ui.h"
#include "Plainsmanjiangli.ui.h"
#include "Plainsmanrank.ui.h"
#include "PlainsmantainView.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/Plainsman/model/LadderTier.h"
#include "brimvale/global/model/GrowMap.h"
#include "mvc/instance/command/Turns.h"
#include "profile/Profile_Luanshi.h"

class PlainsmantainViewLogic : public PlainsmantainViewBase {
    static constexpr int length = 3;  // of a track, and as many tracks
    Profile_Luanshi& ladder = *l_profile->luanshi;
    bool isShown = false;  // a panel of this visit

    void setView() override {
        growMap(*view->Row_map);
        on(g_signal_luanshi_data_back, [this] {
            send(CG_LUANSHI_RANK{});  // for the ranking, which asks for nothing itself
            showPanel();
        });
        on(g_signal_action_status_luanshi, [this] {
            if (ladder.getLuanShiData().status == 0) leave();
        });
        dot(view->Image_147, [this] { return ladder.rewardWarn(); });
        showWhile(view->Node_end, [this] { return end() > TimeUtil::getNowTimeStamp(); });
        showPlayers({});
    }
    void requestMsg() override { send(CG_LUANSHI_OPEN_PANEL{}); }

    void updateView() override {
        if (isShown && ladder.getLuanShiData().status == 0) return leave();  // it has ended during a fight
        if (isShown) showPlayers(ladder.getLuanShiPanelData().selfMap);      // others may have come during a fight
        if (ladder.getBattleStasus()) comeBack();
        TimeUtil::countdown(view->Text_jifen_timecounts, end());
    }
    int64_t end() const { return ladder.getLuanShiData().endTime / 1000; }
    void comeBack() {
        ladder.setBattleStatus(false);
        const bool isHit = ladder.getAtkHeroStatus() && !ladder.getBatteResult();
        if (isHit) ladder.setAttackHero(false);
        after(1, [this, isHit] { isHit ? view->ProjectNode_7->logic->setEffect() : send(CG_LUANSHI_OPEN_PANEL{}); });
    }
    void leave() {
        alert("HomeMainViewLogic0");
        after(1 / 30.f, [this] { close(); });
    }

    void showPanel() {
        const auto& panel = ladder.getLuanShiPanelData();
        tellNewTier(panel.score);
        ladder.setLocalScore(panel.score);
        view->ProjectNode_7->update({panel.hp});
        showPlayers(panel.selfMap);
        view->Text_jifennum->setString(panel.score);
        LadderTier::show(LadderTier::of(panel.score), view->Image_154, view->Text_35);
    }
    // After a fight. What has changed since the last visit isn't news.
    void tellNewTier(int score) {
        if (!std::exchange(isShown, true)) return;
        const int before = LadderTier::of(ladder.getLocalScore().value_or(score)), now = LadderTier::of(score);
        if (before && now && before != now) inTurn([now, before] { open(Plainsmanduanweibianhua{now, before}); });
    }
    void showPlayers(const std::vector<LuanshiMapEntry>& players) {
        for (auto* city : view->City_) city->update({});
        for (const auto& player : players)
            if (isOnMap(player.trackIndex) && isOnMap(player.position))
                view->City_[player.trackIndex * length + player.position]->update({player});
    }
    static bool isOnMap(int index) { return index >= 0 && index < length; }

    bool canFight() {
        const bool stands = ladder.getLuanShiPanelData().hp > 0;
        if (!stands) alert("PlainsmanenemyCityLogic0");
        return stands;
    }
    void onButton_yijianhusongClick() override {
        if (isShown && canFight()) send(CG_LUANSHI_REFRESH{});
    }
    void onButton_6_Copy_Copy_CopyClick() override {
        constexpr int most = 2;
        if (!isShown) return;
        if (ladder.getLuanShiPanelData().useRepulseCount >= most) return alert("PlainsmantainViewLogic0");
        if (canFight())
            open(Globalyesorno{.dis = l_lang->getText("PlainsmantainViewLogic1"), .callback = [] { send(CG_LUANSHI_REPULSE{}); }});
    }
    void onButton_5Click() override { open(Plainsmanrank{}); }
    void onButton_6Click() override { open(FormationMain{}); }
    void onButton_6_Copy_CopyClick() override { open(Plainsman_recordList{}); }
    void onImage_147Click() override { open(Plainsmanjiangli{}); }
    void onImage_bangzhuwenhaoClick() override { open(GlobalHelp{l_lang->getTexts("PlainsmantainViewLogic", 2, 13)}); }
};
LOGIC(PlainsmantainView)
