from practising import RulesTest
from game import CURRENCY, GOLD
from rules import cave

DAY = 86400


class CaveTest(RulesTest):
    def setUp(self):
        super().setUp()
        self.ask(self.anna, "CG_GUILD_CAVE_PANEL")

    def guild(self):
        return cave.own_cave(self.anna)

    def fight(self, day, place, won=True):
        told = dict(self.ask(self.anna, "CG_GUILD_CAVE_ATTACK", day=day, index=place - 1, quickTime=0))
        seed = told["GC_BATTLE_VS_INFO"].randomSeed
        return dict(self.ask(self.anna, "CG_CLIENT_BATTLE_RESULT", randomSeed=seed, winSide=0 if won else 1))

    def test_a_win_opens_the_box_and_quick_attacks(self):
        self.assertRefused(self.anna, "CG_GUILD_CAVE_PROCESS_BONUS", day=4)
        self.assertRefused(self.anna, "CG_GUILD_CAVE_ATTACK", day=4, index=5, quickTime=2)
        self.assertRefused(self.anna, "CG_GUILD_CAVE_ATTACK", day=5, index=0, quickTime=0)
        self.fight(4, 6, won=False)
        self.assertRefused(self.anna, "CG_GUILD_CAVE_PROCESS_BONUS", day=4)
        self.fight(4, 6)
        self.ask(self.anna, "CG_GUILD_CAVE_PROCESS_BONUS", day=4)
        self.assertRefused(self.anna, "CG_GUILD_CAVE_PROCESS_BONUS", day=4)
        self.assertRefused(self.anna, "CG_GUILD_CAVE_ATTACK", day=4, index=5, quickTime=9)
        told = dict(self.ask(self.anna, "CG_GUILD_CAVE_ATTACK", day=4, index=5, quickTime=8))
        self.assertEqual(told["GC_GUILD_CAVE_QUICK_ATTACK_RESULT"].times, 8)
        self.assertRefused(self.anna, "CG_GUILD_CAVE_ATTACK", day=4, index=0, quickTime=0)
        self.ask(self.anna, "CG_BUY_GUILD_CAVE_ATTACK_TIME", times=2)
        self.fight(4, 1)

    def test_quests_are_rewarded_once(self):
        self.assertRefused(self.anna, "CG_GET_GUILD_CAVE_QUEST", questId=-1)
        self.anna.cave["today"] = 9
        told = dict(self.ask(self.anna, "CG_GET_GUILD_CAVE_QUEST", questId=-1))
        self.assertEqual(told["GC_GUILD_CAVE_QUEST"].quests, [1, 2])
        self.assertRefused(self.anna, "CG_GET_GUILD_CAVE_QUEST", questId=1)

    def test_each_takes_one_thing_of_a_day(self):
        self.assertRefused(self.anna, "CG_GUILD_CAVE_CHOOSE_BONUS", day=2, index=10)
        told = dict(self.ask(self.anna, "CG_GUILD_CAVE_CHOOSE_BONUS", day=2, index=9))
        self.assertEqual(told["GC_GUILD_CAVE_VIEW_CHOOSE_BONUS"].chooseIndex, 9)
        self.assertRefused(self.anna, "CG_GUILD_CAVE_CHOOSE_BONUS", day=2, index=0)
        self.assertRefused(self.anna, "CG_GUILD_CAVE_CHOOSE_BONUS", day=7, index=0)

    def test_prayers_cost_gold_from_the_second_on_and_open_boxes(self):
        self.assertRefused(self.anna, "CG_GUILD_CAVE_VIEW_PRAY", day=2)
        self.assertRefused(self.anna, "CG_GUILD_CAVE_PRAY_BONUS", day=3, index=1)
        for price in (0, 20, 40):
            gold = self.anna.has(CURRENCY, GOLD)
            told = self.ask(self.anna, "CG_GUILD_CAVE_PRAY", day=3, times=1)
            won = sum(int(one.bonusCount) for name, event in told if name == "GC_GAIN_ITEM_POPUP" for one in event.gainItems
                      if (one.bonusType, one.bonusId) == (CURRENCY, GOLD))
            self.assertEqual(gold + won - self.anna.has(CURRENCY, GOLD), price)
        self.assertRefused(self.anna, "CG_GUILD_CAVE_PRAY", day=3, times=1)
        self.ask(self.anna, "CG_GUILD_CAVE_PRAY_BONUS", day=3, index=1)
        self.assertRefused(self.anna, "CG_GUILD_CAVE_PRAY_BONUS", day=3, index=1)
        self.assertRefused(self.anna, "CG_GUILD_CAVE_PRAY_BONUS", day=3, index=2)

    def test_the_others_go_on_without_the_player(self):
        self.fight(4, 6)
        self.clock.return_value += DAY
        told = dict(self.ask(self.anna, "CG_GUILD_CAVE_PANEL"))
        self.assertEqual(len(told["GC_GUILD_CAVE_PANEL"].levels), 5)
        self.assertGreater(told["GC_GUILD_CAVE_PANEL"].guildScore, told["GC_GUILD_CAVE_SELF_INFO"].selfScore)
        self.fight(5, 6)
        self.ask(self.anna, "CG_GUILD_CAVE_PROCESS_BONUS", day=5)

    def test_the_cave_closes_and_begins_anew(self):
        self.fight(4, 6)
        self.clock.return_value += 4 * DAY
        told = dict(self.ask(self.anna, "CG_GUILD_CAVE_PANEL"))
        self.assertEqual(told["GC_GUILD_CAVE_STATUS"].status, 0)
        self.assertGreater(told["GC_GUILD_CAVE_SELF_INFO"].selfScore, 0)
        self.assertRefused(self.anna, "CG_GUILD_CAVE_ATTACK", day=1, index=0, quickTime=0)
        self.clock.return_value += DAY
        told = dict(self.ask(self.anna, "CG_GUILD_CAVE_PANEL"))
        self.assertEqual((told["GC_GUILD_CAVE_STATUS"].day, told["GC_GUILD_CAVE_STATUS"].status), (1, 1))
        self.assertEqual((len(told["GC_GUILD_CAVE_PANEL"].levels), told["GC_GUILD_CAVE_SELF_INFO"].selfScore), (1, 0))
