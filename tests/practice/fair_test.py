from practising import RulesTest
from game import CURRENCY, GOLD
from rules.counters import left
from rules.fair import MAIN_WHEEL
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
        self.assertEqual(self.spin(1, ONE), (0, 20, 0))

    def test_great_wheels_take_coins(self):
        self.anna.world.pots["elite"] = 0  # so that the pot, which is told in another way, brings next to nothing
        self.assertEqual(self.spin(5, ONE)[::2], (1, 0))
        self.assertEqual(self.spin(5, TEN)[::2], (4, 10))
        self.assertRefused(self.anna, "CG_START_RICH_ROULETTE", rouletteType=8, count=ONE)
        self.assertRefused(self.anna, "CG_START_RICH_ROULETTE", rouletteType=1, count=3)
