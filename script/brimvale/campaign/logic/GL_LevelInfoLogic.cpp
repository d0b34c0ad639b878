#include <algorithm>

#include "GL_LevelInfo.ui.h"
#include "GL_quick.ui.h"
#include "Price.ui.h"
#include "Raid.tables.h"
#include "Rewards.ui.h"
#include "Stars.ui.h"
#include "TalkMain.ui.h"
#include "base/theme/Styles.h"
#include "brimvale/campaign/model/CampaignStage.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/Payment.h"
#include "engine/platform/Log.h"
#include "network/system.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_Role.h"
#include "profile/Profile_Talk.h"
#include "profile/StageProgress.h"

static constexpr int allStars = 3;

class GL_LevelInfoLogic : public GL_LevelInfoBase {
    bool hasFought = false;

    CampaignStage stage() const { return {campaignOf(ownName == EL_LevelInfo::module), arg.bid, arg.sid}; }

    void setView() override {
        on({GC_RAID_DATA, GC_RAID_INFO, GC_CHAPTER_INFO, g_signal_Property_change_number}, [this] { updateView(); });
    }
    // Back from the fight, the player finds the map.
    void addSlot() override {
        if (hasFought) after(1 / 30.f, [this] { close(); });
    }
    void updateView() override {
        const CampaignStage shown = stage();
        const RaidState state = shown.state();
        const bool isPassed = state.status == StageProgress::PASSED;
        view->Text_name->setString(shown.name());
        view->Img_enemy->loadTexture(formatText("image/hero/halfbody/%d.png", {shown.enemy()}));
        view->Node_stars->update({static_cast<double>(state.star), allStars});
        view->Text_left->setString(shown.fightsLeft());
        view->Node_price->update({shown.cost(1)});
        view->Row_rewards->update({shown.loot()});
        view->Btn_reset->setVisible(isPassed && !shown.fightsLeft() && shown.resetCost());
        view->Btn_sweep->setVisible(isPassed && shown.fightsLeft());
        view->Btn_sweep->setGray(state.star < allStars);  // a tap tells what it needs
        redress(*view->Btn_fight, shown.isOpen() ? "golden" : "plain");
        view->Btn_sweep->setString(l_lang->getText("GL_LevelInfoLogic0", {std::max(1, shown.sweeps())}));
    }

    bool canFight(int fights) const {
        if (!stage().isOpen()) return alert("GL_LevelInfoLogic1"), false;
        if (!stage().fightsLeft()) return alert("PeerlessEliteMainLogic0"), false;
        return canPay(stage().cost(fights));
    }
    // Some stages begin with a story, until they are won.
    void onBtn_fightClick() override {
        if (!canFight(1)) return;
        hasFought = true;
        const auto fight = [ask = CG_ATTACK_RAID{stage().campaign.raidType(), arg.sid}] {
            if (l_profile->battle->expect()) send(ask);
        };
        const int story = ownName == GL_LevelInfo::module ? static_cast<int>(raid_RaidTemplateVO.getEnterRaidStory(arg.sid)) : 0;
        if (story && stage().state().status == StageProgress::OPEN && !l_profile->talk->HasValue(story))
            return open(TalkMain{story, fight});
        fight();
    }
    void onBtn_sweepClick() override {
        if (stage().state().star < allStars) return alert("GL_LevelInfoLogic2");
        if (!canFight(1)) return;
        stage().campaign.sweep(arg.sid, stage().sweeps());
        rest(view->Btn_sweep, GC_SWIPE_RESULT);
    }
    void onBtn_resetClick() override {
        pay(Items::gold(stage().resetCost()), [ask = CG_RESET_RAID{stage().campaign.raidType(), arg.sid}] { send(ask); });
    }
};
LOGIC(GL_LevelInfo)

class GL_quickLogic : public GL_quickBase {
    void updateView() override {
        std::vector<BonusEntry> all;
        for (const auto& fight : arg.result.swipeResultPiece) {
            all.insert(all.end(), fight.finishBonuses.begin(), fight.finishBonuses.end());
            all.insert(all.end(), fight.battleDrops.begin(), fight.battleDrops.end());
        }
        view->Text_count->setString(arg.result.swipeResultPiece.size());
        view->Row_rewards->update({GlobalFunc::addUp(all)});
    }
    void onBtn_okClick() override { close(); }
};
LOGIC(GL_quick)
