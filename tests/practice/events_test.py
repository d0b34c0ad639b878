from practising import RulesTest
from game import today
from rules.activities import DAY, events, note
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
        events[rebate].top_up(self.anna, None)
        self.ask(self.anna, "CG_GAIN_ACTIVITY_BONUS", activityId=rebate, targetId=extra, param="{1:0}")
