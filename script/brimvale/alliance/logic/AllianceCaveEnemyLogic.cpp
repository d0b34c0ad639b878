/*
 * Shows a cave monster as a row, as a detail window with both line-ups, and as a batch of quick
 * attacks with its list of results. The row opens the detail window, which attacks once or opens
 * the batch window; that one opens the result list when the server's answer arrives. The monster's
 * table key is handed on from one to the next in arg. The attacks left are read from the
 * character's profile at each use, so no window keeps a copy that could age.
 */
#include <algorithm>

#include "AllianceCave.tables.h"
#include "AllianceCaveEnemyInfo.ui.h"
#include "AllianceCaveMain.ui.h"
#include "GlobalCount.ui.h"
#include "Npc.tables.h"
#include "Rewards.ui.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/battle.h"
#include "network/formation.h"
#include "profile/Profile_AllianceCave.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Hero.h"

using Cave = Profile_AllianceCave;
static constexpr const auto& monsters = allianceCave_GuildCaveNpcTemplateVO;

// Model 0 stands for no picture, so no path is built from it; model 12 gives image/animals/12.png.
static std::string pictureOf(int monster) {
    const double model = monsters.getModel(monster);
    return model ? formatText("image/animals/%d.png", {model}) : "";
}
static std::string scoreOf(int monster) { return formatText("+%d", {monsters.getScore(monster)}); }
static int attacksLeft() { return l_profile->character->getLMDKAttackTimes(); }

class AllianceCaveEnemyLogic : public AllianceCaveEnemyBase {
    void updateView() override {
        view->Image_enemy->loadTexture(pictureOf(arg.monster));
        view->Text_name->setString(monsters.getName(arg.monster));
        view->Text_name->setTextColor(kQualityFontColor3b(static_cast<int>(monsters.getQuality(arg.monster))));
        view->Text_power->setString(monsters.getBattleForce(arg.monster));
        view->Text_count->setString(l_profile->allianceCave->getAttackCount(arg.monster));
    }
    void onImage_rowClick() override { open(AllianceCaveEnemyInfo{arg.monster}); }
};
LOGIC(AllianceCaveEnemy)

class AllianceCaveEnemyInfoLogic : public AllianceCaveEnemyInfoBase {
    void setView() override {
        // Only the count depends on the daily data, so the line-ups and rewards aren't rebuilt
        // here.
        on(g_signal_Daily_Data_Info, [this] { initCnt(); });
        on({GC_BATTLE_FORMATION_ENABLED, g_signal_formation_update}, [this] { onInitZXUpdate(); });
        // The attack button doesn't close the window itself; it stays open until the battle's data
        // arrive.
        on(GC_BATTLE_VS_INFO, [this] { close(); });
    }
    void updateView() override {
        view->LevelName->setString(monsters.getName(arg.monster));
        view->Image_animal->loadTexture(pictureOf(arg.monster));
        view->Text_power->setString(monsters.getBattleForce(arg.monster));
        view->CoinNumber->setString(scoreOf(arg.monster));
        view->Row_rewards->update({monsters.getBonuses(arg.monster)});
        showEnemies();
        onInitZXUpdate();
        initCnt();
    }
    void initCnt() { view->Text_count->setString(attacksLeft()); }

    void showEnemies() {
        Items heads;
        // The places run from 0 to 8, and one without an npc is skipped, so the heads close up:
        // npcs at 0, 4 and 8 give three heads without gaps.
        for (int place = 0; place <= 8; ++place)
            if (const double npc = npc_NpcPackageTemplateVO.getNpcs(monsters.getNpcArmy(arg.monster), place))
                heads.push_back(head(npc_NpcTemplateVO.getIcon(npc), npc_NpcTemplateVO.getQuality(npc)));
        view->ProjectNode_4->update({heads});
    }
    void onInitZXUpdate() {
        Items heads;
        // A column whose hero isn't found in the profile adds no head.
        for (const auto& column : l_profile->formation->getBattleColumnList())
            if (const auto* hero = l_profile->hero->getHeroDataByUUID(column.heroUuid))
                heads.push_back(head(hero->heroTempID, hero->quality));
        view->ProjectNode_6->update({heads});
    }
    static Item head(double icon, double quality) {
        return {.type = TagEnum::HERO, .id = static_cast<int>(icon), .isshowdetail = false, .quality = static_cast<int>(quality)};
    }

    void onBtn_start_Copy_CopyClick() override {
        // With no attacks left the player is told so and led straight on to buying some; the
        // attack isn't repeated afterwards.
        if (attacksLeft() > 0) return Cave::attack(arg.monster);
        alert("AllianceCaveEnemyInfoLogic2");
        Cave::buyAttacks();
    }
    void onBtn_start_CopyClick() override { open(AllianceCaveff{arg.monster}); }
    void onButton_addCountClick() override { Cave::buyAttacks(); }
    void onButton_56Click() override { open("FormationMain"); }
};
LOGIC(AllianceCaveEnemyInfo)

class AllianceCaveffLogic : public AllianceCaveffBase {
    // The number last reported by the counter's callback; onButton_yesClick sends this, not what
    // the view shows.
    int count = 1;

    void setView() override {
        on(g_signal_Daily_Data_Info, [this] { initBox(); });
        on(GC_GUILD_CAVE_QUICK_ATTACK_RESULT, [](auto& result) { open(AllianceCaveffshow{result}); });
    }
    void updateView() override {
        // The counter gets the function attacksLeft, not its present value, so it can ask again
        // after attacks were bought or spent.
        view->Node_count->update({attacksLeft, [this](int chosen) { count = chosen; }});
        view->Node_count->logic->choose(attacksLeft());
        initBox();
    }
    // Also runs at each daily data signal. Choosing the full number stays in updateView, else
    // every such signal would override the player's pick with all attacks left.
    void initBox() {
        view->Text_LevelNum->setString(attacksLeft());
        view->Node_count->logic->limit();
    }

    void onButton_yesClick() override {
        if (!l_profile->allianceCave->canQuickAttack(arg.monster)) return alert("AllianceCaveffLogic1");
        // Attacks may have been spent since the number was picked: with 5 chosen and 3 left
        // nothing is sent.
        if (attacksLeft() < count) return alert("AllianceCaveEnemyInfoLogic2");
        Cave::attack(arg.monster, count);
        view->Node_count->logic->choose(1);
    }
    void onButton_yes_CopyClick() override { Cave::buyAttacks(); }
};
LOGIC(AllianceCaveff)

class AllianceCaveffshowLogic : public AllianceCaveffshowBase {
    void updateView() override {
        constexpr int most = 200;  // nobody has as many attacks, and a wild number would stop the game
        // The number comes with the server's result: -5 gives an empty list, 350 gives 200 rows.
        // The callback copies the monster's key, so building a row needs nothing of this window.
        loadList(view->ListView_1, std::clamp(arg.data.times, 0, most), [monster = arg.data.npcId](int index) {
            return create(AllianceCaveffshowCell{index + 1, monster});
        });
    }
    void onButton_3Click() override { close(); }
};
LOGIC(AllianceCaveffshow)

class AllianceCaveffshowCellLogic : public AllianceCaveffshowCellBase {
    void updateView() override {
        view->Text_if->setString(l_lang->getText("AllianceCaveffshowCellLogic0", {arg.number}));
        view->Text_score->setString(scoreOf(arg.monster));
        view->Row_rewards->update({monsters.getBonuses(arg.monster)});
    }
};
LOGIC(AllianceCaveffshowCell)
