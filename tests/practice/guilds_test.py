from practising import RulesTest
from game import GOLD, CURRENCY
from rules import guildlife, guildraid
from rules.guilds import CHAIRMAN, FIRST, MEMBER, guild_of, in_guild, join, leave, number_of, office_of
from rules.membership import WAIT
from rules.prayers import CONTRIBUTION, OFTEN
from rules.role import GUILD_ID


class GuildsTest(RulesTest):
    def quit(self, role):
        if office_of(role) == CHAIRMAN:
            heir = next(one for one in guild_of(role)["members"] if one != role.id)
            self.ask(role, "CG_GRANT_GUILD_PRIVILGE", charId=heir, privilege=CHAIRMAN)
        self.ask(role, "CG_QUIT_GUILD")

    def found(self, role, name):
        self.quit(role)
        return self.ask(role, "CG_CREATE_GUILD", name=name, icon=3)

    def test_who_leaves_waits_and_is_taken_by_another_guild(self):
        self.quit(self.anna)
        other = list(self.world.guilds)[3]
        self.assertRefused(self.anna, "CG_APPLY_GUILD", guildId=other)
        self.wait(WAIT + 1)
        self.ask(self.anna, "CG_APPLY_GUILD", guildId=other)
        self.assertFalse(in_guild(self.anna))
        self.wait(10)
        self.assertEqual(office_of(self.anna), MEMBER)
        self.assertIn("GC_GUILD_DETAIL_PANEL", [name for name, _ in self.heard(self.anna)])

    def test_a_box_of_the_raid_is_opened_once_in_whatever_guild(self):
        self.assertRefused(self.anna, "CG_RESET_CHAPTER", id=3)  # nobody has come so far
        self.ask(self.anna, "CG_RECEIVE_TEAM_BOX_BONUS", missionId=102, index=0)
        self.found(self.anna, "Night Market")
        self.assertRefused(self.anna, "CG_RECEIVE_TEAM_BOX_BONUS", missionId=102, index=0)
        self.ask(self.anna, "CG_RECEIVE_TEAM_BOX_BONUS", missionId=103, index=0)

    def test_todays_boxes_stay_when_an_officer_chooses_tomorrows_chapter(self):
        def open_box(box):
            self.ask(self.anna, "CG_RECEIVE_TEAM_BOX_BONUS", missionId=201, index=box)
            self.assertRefused(self.anna, "CG_RECEIVE_TEAM_BOX_BONUS", missionId=201, index=5)
            self.wait(86400)
        raid = guildraid.raid_of(self.anna)
        raid["chapter"] = 3
        open_box(0)
        guildraid.raid_of(self.anna)["chapter"] = 3
        self.ask(self.anna, "CG_RESET_CHAPTER", id=3)
        open_box(1)
        self.assertRefused(self.anna, "CG_RECEIVE_TEAM_BOX_BONUS", missionId=201, index=2)

    def test_a_new_start_of_the_server_gives_nothing(self):
        """Neither challenges of the raid nor another draw."""
        self.anna.properties |= {guildraid.LEFT: 8, guildlife.STATUS: guildlife.DRAWN}
        self.world.commit()
        self.anna.parts.clear()
        self.assertEqual((self.anna.raid["next"], self.anna.guildlife), (0, {}))
        self.assertEqual([self.anna.properties[key] for key in (guildraid.LEFT, guildlife.STATUS)], [8, guildlife.DRAWN])

    def test_who_was_forgotten_by_his_guild_can_join_it_again(self):
        number = number_of(self.anna)
        del guild_of(self.anna)["members"][self.anna.id]
        self.anna.begin()
        self.assertEqual(self.anna.texts[GUILD_ID], "0")
        self.world.commit()
        self.heard(self.anna)
        self.ask(self.anna, "CG_APPLY_GUILD", guildId=number)
        self.wait(10)
        texts = dict(self.heard(self.anna))["GC_PROPERTY_CHANGED_STRING"].properties
        self.assertIn((GUILD_ID, f"{number:X}"), [(text.key, text.value) for text in texts])

    def test_a_new_guild_has_nothing_of_one_that_is_gone(self):
        self.found(self.anna, "Night Market")
        gone = number_of(self.anna)
        self.ask(self.anna, "CG_DISMISS_GUILD")
        self.wait(1)
        self.ask(self.anna, "CG_CREATE_GUILD", name="Day Market", icon=1)
        self.assertNotEqual(number_of(self.anna), gone)

    def test_a_guild_is_paid_once_and_led_by_its_founder(self):
        gold = self.anna.has(CURRENCY, GOLD)
        events = [name for name, _ in self.found(self.anna, "Night Market")]
        self.assertLess(events.index("GC_PROPERTY_CHANGED_STRING"), events.index("GC_CREATE_GUILD_SUCC"))
        self.assertRefused(self.anna, "CG_CREATE_GUILD", name="Day Market", icon=1)
        self.assertEqual(self.anna.has(CURRENCY, GOLD), gold - 500)
        self.assertEqual(office_of(self.anna), CHAIRMAN)

    def test_a_player_decides_who_joins_and_who_leads(self):
        self.found(self.anna, "Night Market")
        bert = self.meet("Bert")
        self.quit(bert)
        self.wait(WAIT + 1)
        number = next(number for number, guild in self.world.guilds.items() if guild is guild_of(self.anna))
        self.ask(bert, "CG_APPLY_GUILD", guildId=number)
        self.wait(10)
        self.assertFalse(in_guild(bert))
        self.ask(self.anna, "CG_PROCESS_GUILD_APPLY", charId=bert.id, result=1)
        self.assertTrue(in_guild(bert))
        self.heard(bert)
        self.ask(self.anna, "CG_GRANT_GUILD_PRIVILGE", charId=bert.id, privilege=CHAIRMAN)
        self.assertEqual((office_of(self.anna), office_of(bert)), (MEMBER, CHAIRMAN))
        self.ask(bert, "CG_KICK_GUILD_MEMBER", charId=self.anna.id)
        self.assertIn("GC_KICK_GUILD_MEMBER_SUCC", [name for name, _ in self.heard(self.anna)])
        self.assertFalse(in_guild(self.anna))

    def test_a_notice_and_a_visit_are_the_officers(self):
        self.found(self.anna, "Night Market")
        members, gold = len(guild_of(self.anna)["members"]), self.anna.has(CURRENCY, GOLD)
        events = dict(self.ask(self.anna, "CG_CHANGE_ANNOUNCE", announceType=1, content="x" * 30))
        self.assertEqual(events["GC_ANNOUNCE_CHANGE"].content, "x" * 20)
        self.ask(self.anna, "CG_VISIT")
        self.assertEqual((len(guild_of(self.anna)["members"]), self.anna.has(CURRENCY, GOLD)), (members + 1, gold - 500))
        guild_of(self.anna)["members"][self.anna.id]["office"] = MEMBER
        self.world.commit()
        self.assertRefused(self.anna, "CG_VISIT")
        self.assertRefused(self.anna, "CG_CHANGE_ANNOUNCE", announceType=0, content="")

    def test_a_member_prays_once_and_the_others_open_the_boxes(self):
        self.assertRefused(self.anna, "CG_GET_GUILD_PRAY_BONUS", index=0)
        contribution = self.anna.has(CURRENCY, CONTRIBUTION)
        self.ask(self.anna, "CG_GUILD_PRAY", prayType=2)
        self.assertEqual(self.anna.has(CURRENCY, CONTRIBUTION), contribution + 200)
        self.assertEqual(self.anna.chronicle["done"].items() & {(7001, 1), (7002, 200)}, {(7001, 1), (7002, 200)})
        self.assertRefused(self.anna, "CG_GUILD_PRAY", prayType=1)
        for _ in range(100):
            self.wait(OFTEN)
        self.assertLessEqual(self.told("CG_GUILD_PRAY_PANEL")["GC_GUILD_PRAY_PANEL"].todayPrayCount, len(guild_of(self.anna)["members"]))
        self.ask(self.anna, "CG_GET_GUILD_PRAY_BONUS", index=3)
        self.assertRefused(self.anna, "CG_GET_GUILD_PRAY_BONUS", index=3)
        self.assertRefused(self.anna, "CG_GET_GUILD_PRAY_BONUS", index=4)

    def test_few_members_open_the_altars_boxes_as_well_as_many(self):
        leave(self.anna)
        join(self.anna, FIRST + 1)
        for _ in range(5):
            self.wait(OFTEN)
        self.ask(self.anna, "CG_GUILD_PRAY", prayType=1)
        self.assertEqual(self.told("CG_GUILD_PRAY_PANEL")["GC_GUILD_PRAY_PANEL"].todayPrayCount, len(guild_of(self.anna)["members"]))
        self.ask(self.anna, "CG_GET_GUILD_PRAY_BONUS", index=3)

    def test_officers_who_are_made_up_have_more_taught_each_day(self):
        def levels():
            return sum(one.level for one in self.told("CG_GUILD_SKILLS")["GC_GUILD_SKILLS"].guildLevels)
        before = levels()
        self.wait(86400)
        self.assertEqual(levels(), before, "Anna leads her guild herself")
        leave(self.anna)
        join(self.anna, FIRST + 1)
        for day in range(1, 4):
            self.wait(86400)
            self.assertEqual(levels(), before + day)

    def test_a_skill_is_learnt_as_far_as_the_guild_teaches_it(self):
        self.found(self.anna, "Night Market")
        self.assertRefused(self.anna, "CG_GUILD_SKILL_UPDATE", skillId=3, guildOrPlayer=False)
        exp, contribution = guild_of(self.anna)["exp"], self.anna.has(CURRENCY, CONTRIBUTION)
        self.ask(self.anna, "CG_GUILD_SKILL_UPDATE", skillId=3, guildOrPlayer=True)
        self.ask(self.anna, "CG_GUILD_SKILL_UPDATE", skillId=3, guildOrPlayer=False)
        self.assertEqual((guild_of(self.anna)["exp"], self.anna.has(CURRENCY, CONTRIBUTION)), (exp - 200, contribution - 50))
        self.assertRefused(self.anna, "CG_GUILD_SKILL_UPDATE", skillId=3, guildOrPlayer=False)
