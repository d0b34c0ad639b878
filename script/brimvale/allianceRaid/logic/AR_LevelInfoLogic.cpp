#include "AR_LevelMain.ui.h"
#include "AR_Main.ui.h"
#include "FormationMain.ui.h"
#include "Guildraid.tables.h"
#include "Rewards.ui.h"
#include "base/TagEnum.h"
#include "brimvale/allianceRaid/model/RaidHours.h"
#include "brimvale/allianceRaid/model/RaidStage.h"
#include "brimvale/battle/model/ARModel.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "network/system.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_GuildRaid.h"
#include "profile/Profile_Role.h"

class AR_LevelInfoLogic : public AR_LevelInfoBase {
    static constexpr int contribution = 7;  // the currency

    void setView() override {
        on({GC_START_CHALLENGE, GC_OPEN_CHAPTER_PANEL, GC_DAILY_DATA_INFO}, [this] { updateView(); });
    }
    void updateView() override {
        const auto& stages = guildraid_GuildRaidSessionTemplateVO;
        const auto all = static_cast<int64_t>(stages.getTotalHp(arg.lv));
        const int64_t lost = l_profile->guildRaid->getBattleHps(arg.index);
        const bool isEndless = arg.chapterId == RaidStage::endless;
        const int64_t left = isEndless ? all : std::max<int64_t>(0, all - lost);
        view->LevelName->setString(stages.getNameKey(arg.lv));
        view->Txt_Bar->setString(GlobalFunc::getBigNumberDec(left) + " / " + GlobalFunc::getBigNumberDec(all));
        view->Bar_Level->setPercent(all > 0 ? 100 * static_cast<float>(left) / static_cast<float>(all) : 0);
        view->Row_fight->update({Items(TagEnum::CURRENCY, contribution, stages.getChallengeContribute(arg.lv))});
        view->Row_kill->update({Items(TagEnum::CURRENCY, contribution, stages.getKillContribute(arg.lv))});
        view->Txt_exp->setString(l_lang->getText("AR_LevelInfoLogic2", {stages.getKillGuildExp(arg.lv)}));
        view->Txt_RewardDesc_Copy->setVisible(isEndless);
        if (all > 0 && lost >= all) after(1 / 30.f, [this] { close(); });  // somebody has won it
    }

    void onBtn_startClick() override {
        if (l_profile->role->getGuildRaidChagCnt() <= 0) return view->Node_challenges->logic->onButton_buycishuClick();
        if (!RaidHours::requireOpen()) return;
        view->Btn_start->setEnabled(false);
        const ui::Size size = view->Img_InnerBg->getContentSize();
        ARModel::playShamFighting(view->Img_InnerBg, {size.width / 2 + 10, size.height / 2 - 20}, [this] {
            view->Btn_start->setEnabled(true);
            if (!l_profile->battle->expect(guildraid_GuildRaidSessionTemplateVO.getNameKey(arg.lv))) return;
            send(CG_START_CHALLENGE{arg.lv});
            rest(view->Btn_start, GC_START_CHALLENGE);
        });
    }
    void onBtn_restartClick() override { open(FormationMain{}); }
};
LOGIC(AR_LevelInfo)
