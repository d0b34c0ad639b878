from unittest import mock

from practising import RulesTest
from game import CURRENCY, FOOD, GOLD
from rules import patrol
from rules.patrol import BOXES, FIGHT, HANDS, OFFER, SHOP


class PatrolTest(RulesTest):
    def number(self, kind):
        return next(number for number, event in self.anna.patrol["events"].items() if event["kind"] == kind)

    def operate(self, kind, what):
        self.ask(self.anna, "CG_RICH_DISCOVER_EVENT_OPERATION", eventId=self.number(kind), eventParam=what)

    def assertWrong(self, kind, what):
        self.assertRefused(self.anna, "CG_RICH_DISCOVER_EVENT_OPERATION", eventId=self.number(kind), eventParam=what)

    def kinds(self):
        return [event["kind"] for event in self.anna.patrol["events"].values()]

    def test_each_encounter_ends_in_its_own_way(self):
        self.assertWrong(SHOP, 3)
        row = self.anna.patrol["events"][self.number(SHOP)]["row"]
        self.operate(SHOP, patrol.REFRESH)
        self.assertNotEqual(self.anna.patrol["events"][self.number(SHOP)]["row"], row)
        self.operate(SHOP, patrol.BUY)
        self.assertWrong(OFFER, 0)
        patrol.note_top_up(self.anna, mock.Mock(diamondNum=980))
        self.operate(OFFER, 0)
        self.assertWrong(HANDS, 0)
        self.operate(HANDS, 3)
        food = self.anna.has(CURRENCY, FOOD)
        self.operate(FIGHT, 0)
        self.assertGreaterEqual(food - self.anna.has(CURRENCY, FOOD), 10)
        self.operate(BOXES, 2)
        self.assertWrong(BOXES, 2)
        self.operate(BOXES, 1)
        self.assertEqual(self.kinds(), [])

    def test_who_is_sent_away_is_gone(self):
        number = self.number(HANDS)
        self.operate(HANDS, patrol.REMOVE)
        self.assertRefused(self.anna, "CG_RICH_DISCOVER_EVENT_OPERATION", eventId=number, eventParam=1)

    def test_ten_patrols_take_the_free_ones_first(self):
        gold = self.anna.has(CURRENCY, GOLD)
        with mock.patch("rules.patrol.ENCOUNTERS", 1), mock.patch("rules.patrol.merge", return_value=[]):
            self.ask(self.anna, "CG_START_RICH_DISCOVER", discoverType=2)
        self.assertEqual(gold - self.anna.has(CURRENCY, GOLD), 5 * 20)
        self.assertEqual(len(self.kinds()), 15)
        self.assertRefused(self.anna, "CG_GET_DISCOVER_SCORE_BONUS", id=6)
