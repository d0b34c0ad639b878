#include "FivePropertiesRankView.ui.h"
#include "GlobalTab.ui.h"
#include "Property.tables.h"
#include "brimvale/FiveProperties/model/FivePropertiesFunc.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/friend/model/Ranked.h"
#include "brimvale/global/model/ItemInfo.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_BaguaZhen.h"

// What the rank earns in the second ranking, and the title that it brings in the third.
static Items rewardsOf(int ranking, int rank) {
    Items rewards;
    const auto& bands = property_WxbgRankBonusTemplateVO;
    for (const int64_t band : bands.getKeyList())
        if (ranking == 2 && bands.getType(band) == 2 && bands.getLowerLimitNum(band) <= rank && rank <= bands.getUpperLimitNum(band))
            for (const Item& reward : Items(bands.getRaiderBonus(band))) rewards.push_back(reward);
    const auto& titles = property_WxbgTitleBonusTemplateVo;
    for (const int64_t title : titles.getKeyList())
        if (ranking == 3 && titles.getMinRank(title) <= rank && rank <= titles.getMaxRank(title)) rewards = titles.getBonusInfo(title);
    return rewards;
}

class FivePropertiesRankViewLogic : public FivePropertiesRankViewBase {
    enum Ranking { server = 1, zone, stage };
    int ranking = server;

    void setView() override {
        on(GC_WXBG_RANK, [this](auto& list) {
            if (list.rankType == ranking) dataBack(list);  // other screens ask for theirs
        });
    }
    void requestMsg() override { send(CG_WXBG_RANK{static_cast<int8_t>(ranking)}); }
    void updateView() override {
        view->Tabs->update({{l_lang->getText("FivePropertiesRankViewLogic2"), l_lang->getText("FivePropertiesRankViewLogic3"),
                             l_lang->getText("FivePropertiesRankViewLogic4")},
                            [this](int chosen) { choose(chosen); },
                            ranking});
        FivePropertiesFunc::showEnd(view->Text_time_num);
    }
    void choose(int chosen) {
        ranking = chosen;
        requestMsg();
    }

    void dataBack(const GCWxbgRankMessage& list) {
        const auto& panel = l_profile->baguazhen->getPanelInfo();
        const bool isStage = ranking == stage;
        view->Text_countt->setString(l_lang->getText(isStage ? "FivePropertiesRankViewLogic0" : "FivePropertiesRankViewLogic1"));
        view->Text_rank_num_Copy_Copy_0->setString(isStage ? panel.maxCheckPointId : panel.integral);
        view->Text_rank_num->setString(FivePropertiesFunc::rankText(list.ownRank.rank));
        const std::string caption = l_lang->getText(isStage ? "FivePropertiesRankViewLogic5" : "RankScore");
        asynLoadListView(view->ListView_1, list.ranks, [ranking = ranking, caption](auto& player) {
            const Items rewards = rewardsOf(ranking, player.rank);
            RankRow row = ranked(player, {{caption, player.rankValue}, {l_lang->getText("RankPower"), player.firstAtk}}, rewards);
            if (ranking != stage || rewards.empty()) return create(row);
            const auto title = GlobalFunc::getItemInfo(rewards.front().type, rewards.front().id);
            row.note = title.itemname;
            auto* shown = create(row);
            shown->Text_note->setTextColor(kQualityFontColor3b(title.qulity));
            return shown;
        });
    }
};
LOGIC(FivePropertiesRankView)
