from practising import RulesTest
from game import ITEM, Bonus
from rules.heroes import power

STAG, OTTER = 501, 502


class BeastsTest(RulesTest):
    def test_calls_bring_pieces_and_pieces_a_beast(self):
        gold = self.anna.has(1, 1)
        for call in range(3):
            told = dict(self.ask(self.anna, "CG_BEAST_RECRUIT", recruitType=1, countType=0))
            self.assertEqual(len(told["GC_BEAST_RECRUIT_RESULT"].visaTemplateId), 1)
        self.assertEqual(gold - self.anna.has(1, 1), 50)  # two are free
        self.assertEqual(len(dict(self.ask(self.anna, "CG_BEAST_RECRUIT", recruitType=2, countType=1))["GC_BEAST_RECRUIT_RESULT"]
                             .visaTemplateId), 5)
        self.assertRefused(self.anna, "CG_BEAST_RECRUIT", recruitType=3, countType=0)

        self.ask(self.anna, "CG_COMPOSITION_BEAST", itemId=450002)
        self.assertEqual(self.anna.beasts["own"][OTTER]["level"], 1)
        for wrong in (450002, 450001, 31, -1):
            self.assertRefused(self.anna, "CG_COMPOSITION_BEAST", itemId=wrong)

    def test_a_beast_makes_one_hero_stronger(self):
        first, second = [number for number, hero in self.anna.heroes.items() if hero["column"]][:2]
        self.ask(self.anna, "CG_BEAST_DOWN_ASSIST", columnIndex=self.anna.heroes[first]["column"])
        alone = power(self.anna.heroes)
        self.ask(self.anna, "CG_BEAST_GO_ASSIST", beastTemplateId=STAG, masterHeroId=first)
        helped = power(self.anna.heroes)
        self.assertGreater(helped, alone)
        self.ask(self.anna, "CG_BEAST_BATCH_LEVEL_UP", beastTemplateId=STAG, levelCount=1)
        self.assertGreater(power(self.anna.heroes), helped)
        self.ask(self.anna, "CG_BEAST_GO_ASSIST", beastTemplateId=STAG, masterHeroId=second)
        self.assertEqual([self.anna.heroes[hero]["beast"] for hero in (first, second)], [0, STAG])
        self.assertRefused(self.anna, "CG_BEAST_GO_ASSIST", beastTemplateId=602, masterHeroId=first)

    def test_food_raises_levels_and_pieces_stars(self):
        self.ask(self.anna, "CG_BEAST_BATCH_LEVEL_UP", beastTemplateId=STAG, levelCount=1)
        self.assertEqual(self.anna.beasts["own"][STAG]["level"], 21)
        for request in ({"expItem": 54, "itemCount": 1}, {"expItem": 52, "itemCount": -1}, {"expItem": 52, "itemCount": 9999}):
            self.assertRefused(self.anna, "CG_BEAST_LEVEL_UP", beastTemplateId=STAG, **request)
        self.assertRefused(self.anna, "CG_BEAST_BATCH_LEVEL_UP", beastTemplateId=STAG, levelCount=100)
        self.assertEqual(self.anna.beasts["own"][STAG]["level"], 21)

        self.anna.give([Bonus(ITEM, 450001, 30)])
        pieces = self.anna.has(ITEM, 450001)
        self.ask(self.anna, "CG_BEAST_LEVEL_UP_STAR", beastTemplateId=STAG)
        self.assertEqual((self.anna.beasts["own"][STAG]["star"], pieces - self.anna.has(ITEM, 450001)), (3, 30))
        self.assertRefused(self.anna, "CG_BEAST_LEVEL_UP_STAR", beastTemplateId=602)
