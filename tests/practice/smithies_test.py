from practising import RulesTest
from game import CURRENCY, GOLD
from rules.smithies import COINS, SHIFT

TOWN = 8


class SmithiesTest(RulesTest):
    def free(self):
        return self.anna.world.smithies[TOWN].index(0) + 1

    def test_a_shift_earns_coins_and_ends(self):
        fire, coins = self.free(), self.anna.has(CURRENCY, COINS)
        self.ask(self.anna, "CG_OCCUPY_BLACKSMITH", cityId=TOWN, smithId=fire)
        self.assertEqual(self.anna.world.smithies[TOWN][fire - 1], self.anna.id)
        self.assertRefused(self.anna, "CG_GET_BLACKSMITH_BONUS")
        self.clock.return_value += SHIFT // 2
        self.ask(self.anna, "CG_GET_BLACKSMITH_BONUS")
        self.assertEqual(self.anna.has(CURRENCY, COINS), coins + 25)
        gold = self.anna.has(CURRENCY, GOLD)
        self.ask(self.anna, "CG_QUICK_BLACKSMITH_BONUS", times=1)
        self.ask(self.anna, "CG_GET_BLACKSMITH_BONUS")
        self.assertEqual(self.anna.has(CURRENCY, COINS), coins + 50)
        self.assertEqual(self.anna.has(CURRENCY, GOLD), gold - 100)
        self.assertFalse(self.anna.forge["town"])

    def test_who_wins_takes_the_place(self):
        fire = next(place for place, one in enumerate(self.anna.world.smithies[TOWN], 1) if one)
        self.assertIn("GC_OCCUPY_BLACKSMITH_FAIL", dict(self.ask(self.anna, "CG_OCCUPY_BLACKSMITH", cityId=TOWN, smithId=fire)))
        told = dict(self.ask(self.anna, "CG_ATTACK_BLACKSMITH", cityId=TOWN, smithId=fire))
        told = dict(self.ask(self.anna, "CG_CLIENT_BATTLE_RESULT", randomSeed=told["GC_BATTLE_VS_INFO"].randomSeed, winSide=0))
        self.assertEqual((told["GC_BLACKSMITH_SELF_INFO"].cityId, told["GC_BLACKSMITH_SELF_INFO"].smithId), (TOWN, fire))

    def test_players_drive_each_other_out_and_read_by_whom(self):
        bert, fire = self.meet("Bert"), self.free()
        self.ask(bert, "CG_OCCUPY_BLACKSMITH", cityId=TOWN, smithId=fire)
        self.win("CG_ATTACK_BLACKSMITH", cityId=TOWN, smithId=fire)
        attack = dict(self.heard(bert))["GC_BLACKSMITH_RECORD"].records[-1]
        self.assertEqual((attack.character.charId, attack.revenge, bert.forge["town"]), (self.anna.id, 0, 0))
        self.anna, anna = bert, self.anna
        told = self.win("CG_ATTACK_BLACKSMITH", cityId=TOWN, smithId=fire)
        self.assertEqual((told["GC_BLACKSMITH_RECORD"].records[-1].revenge, anna.forge["town"]), (1, 0))

    def test_others_come_and_go(self):
        for _ in range(2000):
            self.wait(15)
        fires = [who for town in self.anna.world.smithies.values() for who in town]
        self.assertTrue(4 < fires.count(0) < len(fires) - 4, fires)
