from practising import RulesTest
from game import CURRENCY, GOLD, ITEM, tables
from rules import battles
from rules.peerless import BOX, CHOICE, FARTHEST, FIGHT, FINISH_BONUS, FINISHED, HARD, KNOWN_AT_FIRST, STONE
from rules.role import MOST_STARS


class PeerlessTest(RulesTest):
    def fight(self, stage, star=HARD, won=True):
        self.ask(self.anna, "CG_ATTACK_KINGDOM", id=stage, star=star)
        told = dict(self.ask(self.anna, "CG_CLIENT_BATTLE_RESULT", randomSeed=[*self.anna.fights][0], winSide=int(not won)))
        self.assertEqual(told["GC_BATTLE_RESULT"].victoryType, won)
        return told

    def pass_chapter(self, tier=2):
        first = len(self.anna.peerless["stars"]) + 1
        for stage in range(first, first + 3):
            self.fight(stage)
        self.ask(self.anna, "CG_GET_CHAPTER_BONUS")
        self.ask(self.anna, "CG_CHOOSE_EXTRA_PROPS", star=tier + 1)

    def status(self):
        return self.anna.peerless["status"]

    def test_a_run_from_the_first_fight_to_the_next_run(self):
        for stage, star in ((2, 1), (1, 0), (1, 4)):
            self.assertRefused(self.anna, "CG_ATTACK_KINGDOM", id=stage, star=star)
        self.fight(1)
        self.fight(2, 2)
        win = self.fight(3, 1)["GC_ATTACK_KINGDOM_SUCCESS"]
        self.assertEqual((win.maxRaidId, win.curStar, win.maxStar, win.useableStar, win.status), (3, 6, 6, 6, BOX))
        self.assertRefused(self.anna, "CG_ATTACK_KINGDOM", id=4, star=1)

        told = self.ask(self.anna, "CG_GET_CHAPTER_BONUS")
        self.assertEqual([event for event, _ in told][-2:], ["GC_CHOOSE_EXTRA_PROPS", "GC_UPDATE_STATUS"], "there is something to choose from")
        self.assertEqual([prop.starIndex for prop in dict(told)["GC_CHOOSE_EXTRA_PROPS"].chooseProps], [0, 1, 2])
        self.assertRefused(self.anna, "CG_GET_CHAPTER_BONUS")
        for tier in (0, 3, 4):
            self.assertRefused(self.anna, "CG_CHOOSE_EXTRA_PROPS", star=tier)
        self.assertEqual(dict(self.ask(self.anna, "CG_CHOOSE_EXTRA_PROPS", star=2))["GC_ALL_KINGDOM_PROPS"].useableStar, 0)

        self.fight(4, won=False)
        self.assertEqual(self.status(), FINISH_BONUS)
        self.assertRefused(self.anna, "CG_ATTACK_KINGDOM", id=4, star=1)
        gold, stones = self.anna.has(CURRENCY, GOLD), self.anna.has(ITEM, STONE)
        self.ask(self.anna, "CG_BUY_FINISH_BONUS")
        self.assertEqual((gold - self.anna.has(CURRENCY, GOLD), self.anna.has(ITEM, STONE) - stones, self.status()), (24, 4, FINISHED))
        self.assertRefused(self.anna, "CG_BUY_FINISH_BONUS")

        told = dict(self.ask(self.anna, "CG_RESET_KINGDOM"))["GC_KINGDOM_INFO"]
        self.assertEqual((told.maxRaidId, told.curStar, told.maxStar, told.curRaids, told.status), (0, 0, 6, [], FIGHT))
        self.assertEqual(self.anna.has(CURRENCY, GOLD), gold - 24, "the first one is free")
        self.assertEqual((self.anna.properties[MOST_STARS], self.anna.properties[FARTHEST]), (6, 3))
        self.assertRefused(self.anna, "CG_RESET_KINGDOM")

    def test_properties_strengthen_the_role_in_these_fights(self):
        self.pass_chapter()
        sides = dict(self.ask(self.anna, "CG_ATTACK_KINGDOM", id=4, star=1))["GC_BATTLE_VS_INFO"].attackerAndDefender
        self.assertIn(tables.Kingdom_KingdomRaidTemplateVO[4].icon, [unit.heroTemplateId for unit in sides[1].battleUnits], "as the stage shows")
        own = sides[0].battleUnits[0]
        usual = battles.side(self.anna)["battleUnits"][0]
        self.assertGreater(own.phyAtk * own.hpMax, usual["phyAtk"] * usual["hpMax"])
        self.assertEqual(own.hpCur, own.hpMax)

    def test_a_chapter_without_fights(self):
        self.fight(1, 1)
        told = dict(self.ask(self.anna, "CG_SWIPE_KINGDOM"))
        result, info = told["GC_SWIPE_KINGDOM_RESULT"], told["GC_KINGDOM_INFO"]
        self.assertEqual([len(bonuses) for bonuses in (result.bonus1, result.bonus2, result.bonus3)], [0, 2, 2])
        self.assertIn(result.bonus2[0].extraInfo[8], "0123")
        self.assertTrue(result.chapterBonus)
        self.assertEqual((info.maxRaidId, info.curStar, info.status, len(info.chooseProps)), (3, 7, CHOICE, 3))
        self.assertRefused(self.anna, "CG_SWIPE_KINGDOM")

    def test_the_rush_and_the_last_stage(self):
        info = dict(self.ask(self.anna, "CG_START_THREE_KINGDOM_SWEEP"))["GC_KINGDOM_INFO"]
        self.assertEqual((info.maxRaidId, info.status, len(info.extraProps), info.useableStar), (KNOWN_AT_FIRST, CHOICE, 1, 9))
        self.ask(self.anna, "CG_CHOOSE_EXTRA_PROPS", star=3)
        self.assertRefused(self.anna, "CG_START_THREE_KINGDOM_SWEEP")

        while len(self.anna.peerless["stars"]) < 27:
            self.pass_chapter(0)
        self.assertRefused(self.anna, "CG_SWIPE_KINGDOM")
        for stage in (28, 29, 30):
            self.fight(stage, 1)
        self.assertEqual(self.status(), BOX)
        self.ask(self.anna, "CG_GET_CHAPTER_BONUS")
        self.assertEqual(self.status(), FINISH_BONUS, "there is nothing left to be strong for")
        self.assertEqual(len(tables.Kingdom_KingdomRaidTemplateVO), 30)

    def test_elite_levels_open_one_after_another(self):
        def beat(level):
            enemies = self.told("CG_KINGDOM_ELITE_CHALLENGE", raidId=level)["GC_BATTLE_VS_INFO"].attackerAndDefender[1].battleUnits
            self.assertIn(tables.Kingdom_KingdomEliteChallengeVO[level].showHeroId, [unit.heroTemplateId for unit in enemies])
            return dict(self.ask(self.anna, "CG_CLIENT_BATTLE_RESULT", randomSeed=[*self.anna.fights][0], winSide=0))["GC_BATTLE_RESULT"]

        self.assertRefused(self.anna, "CG_KINGDOM_ELITE_CHALLENGE", raidId=1)
        self.ask(self.anna, "CG_START_THREE_KINGDOM_SWEEP")
        self.assertRefused(self.anna, "CG_KINGDOM_ELITE_CHALLENGE", raidId=2)
        self.assertEqual(len(beat(1).finishBonuses), 2)
        self.assertEqual(len(beat(1).finishBonuses), 1, "the first win counts once")
        for _ in range(3):
            beat(2)
        self.assertRefused(self.anna, "CG_KINGDOM_ELITE_CHALLENGE", raidId=1)
        self.ask(self.anna, "CG_KINGDOM_ELITE_BUY_CHALLENGE_COUNT")
        beat(1)

    def test_the_player_stands_in_the_ranking_once_he_has_stars(self):
        def own():
            return dict(self.ask(self.anna, "CG_REQUEST_STAR_RANK", rankType=3))["GC_STAR_RANK_LIST"].ownRank
        self.assertEqual(own().rank, 0)
        self.ask(self.anna, "CG_START_THREE_KINGDOM_SWEEP")
        self.assertEqual((own().star, own().rank), (18, 24))
