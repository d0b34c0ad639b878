#include <algorithm>

#include "Eliteraid.tables.h"
#include "GL_StarBox.ui.h"
#include "GL_WorldMap.ui.h"
#include "Globalyesorno.ui.h"
#include "MapPlace.ui.h"
#include "Rewards.ui.h"
#include "brimvale/global/model/Payment.h"
#include "network/battle.h"
#include "profile/Profile.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_Camp.h"
#include "profile/Profile_Jingying.h"

class EL_ChapterEndLogic : public EL_ChapterEndBase {
    const Profile_Jingying& campaign = *l_profile->jingying;
    int key() const { return static_cast<int>(campaign.keyOf(arg.chapter)); }

    void updateView() override {
        const auto* state = campaign.getMainChapterStateDataById(arg.chapter);
        const auto won = state ? std::ranges::count(state->raids, StageProgress::PASSED, &RaidState::status) : 0;
        const bool isTaken = campaign.checkChapterGiftState(arg.chapter) == PassBox::TAKEN;
        view->Box_end->update({std::ssize(campaign.getSubChapterById(arg.chapter)), isTaken, [this](BoxState box) { openBox(box); }, won});
        const auto* guest = campaign.getRaidEnemyInfo(arg.chapter);
        view->Btn_guest->setVisible(guest);
        if (!guest) return;
        const std::string name = eliteraid_ForeignEnemyTemplateVO.getNpcNameKey(guest->value);
        view->Btn_guest->update({.name = name, .sign = "mask", .hasNews = [] { return true; }});
    }
    void openBox(BoxState state) {
        const int content = static_cast<int>(eliteraid_EliteChapterTemplateVO.getPassChapterBoxId(key()));
        open(GL_StarBox{Profile_Camp::getDropGroupItemListInfo(content), state,
                        [ask = CG_FINISH_CHAPTER_BONUS{campaign.raidType(), key()}] { send(ask); }});
    }

    void onBtn_guestClick() override {
        const auto* guest = campaign.getRaidEnemyInfo(arg.chapter);
        if (!guest) return;
        const auto& guests = eliteraid_ForeignEnemyTemplateVO;
        const auto food = static_cast<int>(guests.getForeignEnemyCostFoodOfAttack(guest->value, strength()));
        const auto fight = [food, chapter = key()] {
            constexpr int currency = 4;
            payNow({TagEnum::CURRENCY, currency, food}, GC_BATTLE_VS_INFO, [chapter] {
                if (l_profile->battle->expect()) send(CG_ATTACK_FOREIGN_ENEMY{chapter});
            });
        };
        open(Globalyesorno{.dis = l_lang->getText("EL_ChapterEndLogic0", {guests.getNpcNameKey(guest->value), food}), .callback = fight});
    }
    // Guests are stronger in later chapters.
    int strength() const {
        constexpr int strongest = 2;
        const auto& rules = eliteraid_ForeignEnemyAggressionRegulaTemplateVO;
        int strength = 0;
        while (strength < strongest && key() > rules.getChapterRatioListChapterIdHight(1, strength)) ++strength;
        return strength;
    }
};
LOGIC(EL_ChapterEnd)
