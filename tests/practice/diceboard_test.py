from unittest import mock

from practising import RulesTest
from game import CURRENCY, GOLD
from rules.diceboard import FREE


class DiceBoardTest(RulesTest):
    def throw(self, kind=3, face=1):
        self.ask(self.anna, "CG_START_RICH_TRAVEL", travelType=kind, chooseMove=face)

    def test_each_kind_of_block_does_something(self):
        board = self.anna.diceboard
        for block, then in ((2, 2), (4, (2, 3, 5, 6)), (5, 5), (7, 7), (10, 13), (18, 18)):
            board["place"], board["dice"] = block - 1, 1
            self.throw()
            self.assertIn(board["place"], then if isinstance(then, tuple) else (then,))
        self.assertEqual(board["rounds"], 0)
        board["place"], board["dice"] = 34, 1
        self.throw(face=4)
        self.assertEqual((board["place"], board["rounds"]), (2, 1))

    def test_throws_are_free_and_then_paid(self):
        gold = self.anna.has(CURRENCY, GOLD)
        with mock.patch("random.randint", return_value=1), mock.patch("rules.diceboard.draw", return_value=[]):
            self.throw(kind=2)
        self.assertEqual(gold - self.anna.has(CURRENCY, GOLD), 5 * 20)
        self.assertEqual(self.anna.counters[FREE], 5)
        self.anna.diceboard["dice"] = 0
        for wrong in ((3, 1), (4, 1)):
            self.assertRefused(self.anna, "CG_START_RICH_TRAVEL", travelType=wrong[0], chooseMove=wrong[1])

    def test_rewards_and_goods_are_had_only_as_often_as_they_are_there(self):
        self.assertRefused(self.anna, "CG_GET_ROUND_BONUS", id=1)
        self.anna.diceboard["rounds"] = 1
        self.ask(self.anna, "CG_GET_ROUND_BONUS", id=1)
        self.assertRefused(self.anna, "CG_GET_ROUND_BONUS", id=1)
        self.ask(self.anna, "CG_BUY_RICH_TRAVEL_SHOP", itemId=101, count=3)
        for wrong, count in ((101, 1), (102, 0), (102, -1), (501, 1)):
            self.assertRefused(self.anna, "CG_BUY_RICH_TRAVEL_SHOP", itemId=wrong, count=count)
