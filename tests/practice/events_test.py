from practising import RulesTest
from game import SILVER, today
from rules.activities import DAY, MODES, events, midnight, note
from rules.quests import ARENA


class EventsTest(RulesTest):
    def letters(self, title):
        return [mail["rawMail"][0] for mail in self.anna.mails].count(title)

    def test_ladders_pay_by_themselves(self):
        note(self.anna, ARENA, 1)
        note(self.anna, ARENA, 1)
        self.assertEqual(self.letters("Arena ladder"), 1)
        note(self.anna, ARENA, 3)
        self.assertEqual(self.letters("Arena ladder"), 2)

    def test_a_race_pays_for_the_best_rank_when_it_ends(self):
        self.anna.arena.update(rank=900, best=10)
        self.clock.return_value += 5 * DAY
        self.anna.check_day(today())
        self.assertEqual(self.letters("Race of the arena"), 1)

    def test_enough_days_of_top_ups_bring_the_extra_gift(self):
        rebate, extra = 211, 8
        self.assertRefused(self.anna, "CG_GAIN_ACTIVITY_BONUS", activityId=rebate, targetId=extra, param="{1:0}")
        smallest = 1
        for _ in range(4):
            self.ask(self.anna, "CG_CHARGE_EXCHANGE", chargeID=smallest)
        self.assertRefused(self.anna, "CG_GAIN_ACTIVITY_BONUS", activityId=rebate, targetId=extra, param="{1:0}")
        self.ask(self.anna, "CG_CHARGE_EXCHANGE", chargeID=smallest)
        self.ask(self.anna, "CG_GAIN_ACTIVITY_BONUS", activityId=rebate, targetId=extra, param="{1:0}")


class DayOfModeTest(RulesTest):
    def test_each_mode_has_a_day_on_which_it_brings_more(self):
        running, silver = [], []
        for _ in MODES:
            self.clock.return_value = midnight(today() + 1)
            self.anna.check_day(today())
            self.world.commit()
            told = [event for name, event in self.heard(self.anna) if name == "GC_ACTIVITY_LIST" and event.activityType in MODES]
            running += [event.activityType for event in told if event.activityList]
            sweep = self.told("CG_SWIPE_RAID", raidType=1, raidId=101, swipeCount=1)["GC_SWIPE_RESULT"]
            silver += [bonus.bonusCount for bonus in sweep.swipeResultPiece[0].finishBonuses if bonus.bonusId == SILVER]
        self.assertEqual(sorted(running), [*MODES])
        self.assertEqual([count > min(silver) for count in silver], [mode == MODES[0] for mode in running])
