from practising import RulesTest
from game import CURRENCY, FOOD, GOLD
from rules.campaign import ELITE, NORMAL, OPEN, PASSED, plan, stages_of, strength_at


class CampaignTest(RulesTest):
    def fight(self, stage, won=True, health=(5, 5, 5)):
        self.ask(self.anna, "CG_ATTACK_RAID", raidType=NORMAL, raidId=stage)
        return self.ask(self.anna, "CG_CLIENT_BATTLE_RESULT", randomSeed=[*self.anna.fights][0], winSide=int(not won), actCurHps=health)

    def test_the_last_stage_of_a_chapter_opens_the_next_one(self):
        for stage in range(306, 311):
            self.assertRefused(self.anna, "CG_ATTACK_RAID", raidType=NORMAL, raidId=stage + 1)
            self.fight(stage, won=False)
            self.assertNotIn(stage, self.anna.campaign["stages"])
            told = self.fight(stage, health=(5, 0, 5))
        names = [name for name, _ in told]
        order = [names.index(name) for name in ("GC_CHAPTER_INFO", "GC_RAID_INFO", "GC_BATTLE_RESULT")]
        self.assertEqual(order, sorted(order), "a story follows the fight, if the client knows by then that it was won")
        told = dict(told)
        self.assertEqual((told["GC_RAID_INFO"].raid.status, told["GC_RAID_INFO"].raid.star), (PASSED, 2))
        self.assertEqual([raid.status for raid in told["GC_CHAPTER_INFO"].chapter.raids][:2], [OPEN, 0])

    def test_the_first_chapter_is_new_to_a_newcomer(self):
        """So the client tells how the story begins. Later it knows all chapters from the list."""
        self.assertIn(301, self.anna.titles, "a title waits at its end")
        self.world.newcomers = True
        self.anna = self.meet("Nell")
        self.assertNotIn(301, self.anna.titles)
        for lists, news in ((0, 1), (1, 0)):
            self.anna.show("campaign")
            told = [event for name, event in self.heard(self.anna) if name in ("GC_RAID_DATA", "GC_CHAPTER_INFO") and event.raidType == NORMAL]
            self.assertEqual((len(told[0].chapters), len(told) - 1), (lists, news))
            self.fight(101)

    def test_enemies_grow_stronger_and_heroes_learn(self):
        strengths = [strength_at(stage) for row in plan(NORMAL) for stage in stages_of(row)]
        self.assertEqual(strengths, sorted({*strengths}))
        companion = self.anna.heroes[[*self.anna.heroes][1]]
        companion |= {"level": 10, "exp": 0}
        self.fight(101)
        self.assertGreater((companion["level"], companion["exp"]), (10, 0))

    def test_what_is_won_with_three_stars_can_be_swept(self):
        food, gold = self.anna.has(CURRENCY, FOOD), self.anna.has(CURRENCY, GOLD)
        for stage, count in ((103, 1), (101, 0), (101, 11), (101, -1), (401, 1), (999, 1)):
            self.assertRefused(self.anna, "CG_SWIPE_RAID", raidType=NORMAL, raidId=stage, swipeCount=count)
        self.assertRefused(self.anna, "CG_RESET_RAID", raidType=NORMAL, raidId=101)
        told = self.ask(self.anna, "CG_SWIPE_RAID", raidType=NORMAL, raidId=101, swipeCount=10)
        self.assertEqual(len(dict(told)["GC_SWIPE_RESULT"].swipeResultPiece), 10)
        self.assertEqual(food - self.anna.has(CURRENCY, FOOD), 50)
        self.assertRefused(self.anna, "CG_SWIPE_RAID", raidType=NORMAL, raidId=101, swipeCount=1)
        self.ask(self.anna, "CG_RESET_RAID", raidType=NORMAL, raidId=101)
        self.assertEqual(gold - self.anna.has(CURRENCY, GOLD), 20)
        self.ask(self.anna, "CG_SWIPE_RAID", raidType=NORMAL, raidId=101, swipeCount=1)

    def test_each_box_is_opened_once(self):
        boxes = [("CG_GET_RAID_BONUS", {"raidType": NORMAL, "raidId": 105}, {"raidType": NORMAL, "raidId": 104}),
                 ("CG_GET_STAR_BONUS", {"raidType": NORMAL, "chapter": 1, "star": 20}, {"raidType": NORMAL, "chapter": 1, "star": 30}),
                 ("CG_GET_STAR_BONUS", {"raidType": ELITE, "chapter": 1000, "star": 4}, {"raidType": 7, "chapter": 1000, "star": 8}),
                 ("CG_FINISH_CHAPTER_BONUS", {"raidType": ELITE, "chapterId": 1000}, {"raidType": ELITE, "chapterId": 1001})]
        for request, there, missing in boxes:
            self.assertRefused(self.anna, request, **missing)
            self.assertIn("GC_GAIN_ITEM_POPUP", dict(self.ask(self.anna, request, **there)))
            self.assertRefused(self.anna, request, **there)

    def test_a_guest_leaves_when_he_is_beaten(self):
        self.assertRefused(self.anna, "CG_ATTACK_FOREIGN_ENEMY", chapterId=1001)
        for won in (False, True):
            self.assertEqual([*self.anna.campaign["guests"]], [1000])
            self.ask(self.anna, "CG_ATTACK_FOREIGN_ENEMY", chapterId=1000)
            self.ask(self.anna, "CG_CLIENT_BATTLE_RESULT", randomSeed=[*self.anna.fights][0], winSide=int(not won))
        self.assertEqual(self.anna.campaign["guests"], {})
