from practising import RulesTest

DAMAGE, HITS = 1, 448


class TigerPassTest(RulesTest):
    def test_the_boss_is_shared_and_comes_back(self):
        ben = self.meet("Ben")
        told = dict(self.ask(self.anna, "CG_OPEN_HULAO_BIGWAR_PANEL_MSG"))["GC_HULAO_BOSS_INFO"]
        self.world.passboss["left"][told.templateId] = 10
        fight = dict(self.ask(self.anna, "CG_ATTACK_HULAO_BOSS", bossLevel=1))["GC_BATTLE_VS_INFO"]
        self.assertIn(told.bossIcon, [unit.heroTemplateId for unit in fight.attackerAndDefender[1].battleUnits])
        told = dict(self.ask(self.anna, "CG_CLIENT_BATTLE_RESULT", randomSeed=fight.randomSeed, winSide=0))
        self.assertEqual(told["GC_HULAO_BOSS_HP_UPDATE"].hp, 0)
        self.assertRefused(ben, "CG_ATTACK_HULAO_BOSS", bossLevel=1)
        self.wait(61)
        self.assertTrue(dict(self.ask(ben, "CG_OPEN_HULAO_BIGWAR_PANEL_MSG"))["GC_HULAO_BOSS_INFO"].alive)

    def test_goals_are_paid_once_and_charges_cost_more_each_time(self):
        self.assertRefused(self.anna, "CG_DRAW_WUSHUANG_BONUS", achieveentBonusType=DAMAGE, bonusId=101)
        self.anna.properties[HITS] = 100
        self.ask(self.anna, "CG_DRAW_WUSHUANG_BONUS", achieveentBonusType=DAMAGE, bonusId=101)
        self.assertRefused(self.anna, "CG_DRAW_WUSHUANG_BONUS", achieveentBonusType=DAMAGE, bonusId=101)

        gold = self.anna.has(1, 1)
        self.ask(self.anna, "CG_BUY_HULAO_BATTLE_TIME", buyTimes=3)
        self.assertEqual((gold - self.anna.has(1, 1), self.anna.tigerpass["charges"]), (20 + 40 + 60, 8))
        for wrong in (0, -1, 8):
            self.assertRefused(self.anna, "CG_BUY_HULAO_BATTLE_TIME", buyTimes=wrong)
