from practising import RulesTest
from game import CURRENCY, GOLD
from rules import cards
from rules.counters import left
from rules.fair import LUCKY_BAGS, MAIN_WHEEL
from rules.luckybags import FILL, OPEN, SMALL
from rules.wheels import GENERALS, ONE, TEN, wheels


class WheelsTest(RulesTest):
    def spin(self, wheel, count):
        """What it took: free spins, gold and coins."""
        before = self.purse(wheel)
        told = self.ask(self.anna, "CG_START_RICH_ROULETTE", rouletteType=wheel, count=count)
        result = next(event for name, event in told if name == "GC_RICH_ROULETTE_RESULT")
        self.assertEqual(len(result.moves), 10 if count == TEN else 1)
        self.assertTrue(all((move - 1) // 8 + 1 == wheel for move in result.moves))
        won = sum(bonus.bonusCount for bonus in result.bonuses if (bonus.bonusType, bonus.bonusId) == (CURRENCY, GOLD))
        now = self.purse(wheel)
        return before[0] - now[0], before[1] + won - now[1], before[2] - now[2]

    def purse(self, wheel):
        return left(self.anna, wheels[wheel].free), self.anna.has(CURRENCY, GOLD), self.anna.has(CURRENCY, GENERALS)

    def test_free_spins_come_first(self):
        self.assertEqual(self.spin(1, ONE), (1, 0, 0))
        self.assertEqual(self.spin(1, TEN), (4, 6 * 20, 0))
        self.assertGreater(self.anna.fair["won"][MAIN_WHEEL], 50)
        self.anna.counters[wheels[1].free] += 2  # in an older game, which had more of them
        self.assertEqual(self.spin(1, ONE), (0, 20, 0))

    def test_great_wheels_take_coins(self):
        self.anna.world.pots["elite"] = 0  # so that the pot, which is told in another way, brings next to nothing
        self.assertEqual(self.spin(5, ONE)[::2], (1, 0))
        self.assertEqual(self.spin(5, TEN)[::2], (0, 10))
        self.assertRefused(self.anna, "CG_START_RICH_ROULETTE", rouletteType=8, count=ONE)
        self.assertRefused(self.anna, "CG_START_RICH_ROULETTE", rouletteType=1, count=3)


class CardsTest(RulesTest):
    def play(self, what, card=0):
        """How many cards lie open after each answer."""
        told = self.ask(self.anna, "CG_CHOOSE_CARD_OPER", operType=what, chooseIndex=card)
        return [sum(bonus.bonusId > 0 for bonus in event.bonus) for name, event in told if name == "GC_RICH_CHOOSE_CARD_INFO"]

    def refuse(self, what, card=0):
        self.assertRefused(self.anna, "CG_CHOOSE_CARD_OPER", operType=what, chooseIndex=card)

    def test_cards_are_turned_one_by_one_or_together(self):
        self.refuse(cards.TURN)
        self.assertEqual(self.play(cards.SHUFFLE), [0])
        self.refuse(cards.REFRESH)
        self.assertEqual([self.play(cards.TURN, card) for card in range(7)], [[opened] for opened in range(1, 8)])
        self.refuse(cards.TURN, 3)
        self.refuse(cards.BUY_ALL)
        self.assertEqual(self.play(cards.TURN, 7), [8, 8], "the last, and the next eight")
        self.play(cards.SHUFFLE)
        gold = self.anna.has(CURRENCY, GOLD)
        self.assertEqual(self.play(cards.BUY_ALL), [8, 8])
        self.assertLess(self.anna.has(CURRENCY, GOLD), gold)


class BagsTest(RulesTest):
    def use(self, what):
        self.ask(self.anna, "CG_LUCKY_BAG_OPER", operType=what, bagType=SMALL)
        return len(self.anna.luckybags["drawn"][SMALL])

    def test_each_prize_is_drawn_once(self):
        self.assertRefused(self.anna, "CG_LUCKY_BAG_OPER", operType=FILL, bagType=SMALL)
        points = self.anna.fair["left"][LUCKY_BAGS]
        self.assertEqual([self.use(OPEN) for _ in range(5)], [1, 2, 3, 4, 5])
        self.assertEqual(points - self.anna.fair["left"][LUCKY_BAGS], 50)
        self.assertRefused(self.anna, "CG_LUCKY_BAG_OPER", operType=OPEN, bagType=SMALL)
        self.assertEqual(self.use(FILL), 0)
