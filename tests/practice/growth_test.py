import json
from unittest import mock

from practising import RulesTest
from game import CURRENCY, EXP, GOLD, ITEM, SILVER, Bonus, today
from rules import battles, guilds, totems
from rules.guildcamps import POSITION
from rules.heroes import power
from rules.role import TITLE
from world import World


class GrowthTest(RulesTest):
    def setUp(self):
        super().setUp()
        self.hero = next(number for number, hero in self.anna.heroes.items() if hero["template"] == 61001)  # who is in the line

    def test_a_city_makes_its_hero_strong(self):
        strength, plans = power(self.anna.heroes), self.anna.has(ITEM, 55101)
        self.assertRefused(self.anna, "CG_UPGRADE_CITY", cityTemplateId=301)
        city = self.told("CG_SYNTHESIS_CITY", cityTemplateId=301)["GC_UPDATE_CITY_KNAPSACK_INFO"]
        self.assertEqual((city.operationType, city.knapsackBean.cityLevel), (0, 1))
        self.assertRefused(self.anna, "CG_SYNTHESIS_CITY", cityTemplateId=301)
        self.told("CG_ENFEOFFS_HERO", cityTemplateId=301, heroUUID=self.hero)
        granted = power(self.anna.heroes)
        self.assertGreater(granted, strength)
        self.told("CG_UPGRADE_CITY", cityTemplateId=301)
        self.told("CG_UPGRADE_CITY_PROSPERITY", cityTemplateId=301)
        told = self.told("CG_UPGRADE_CITY_BUILDING", cityTemplateId=301, cityBuildingTemplateId=2)
        city = told["GC_UPDATE_CITY_KNAPSACK_INFO"].knapsackBean
        self.assertEqual((city.cityLevel, city.cityProsperity, json.loads(city.cityBuildingStrJson)["2"]), (2, 1, 1))
        self.assertGreater(power(self.anna.heroes), granted)

        gold = self.anna.has(CURRENCY, GOLD)
        self.told("CG_ENFEOFFS_REBORN", cityTemplateId=301)
        self.assertEqual((gold - self.anna.has(CURRENCY, GOLD), self.anna.has(ITEM, 55101)), (200, plans))
        self.told("CG_SYNTHESIS_CITY", cityTemplateId=302)
        self.told("CG_ENFEOFFS_HERO", cityTemplateId=302, heroUUID=self.hero)
        self.assertEqual(self.anna.fiefs[301]["hero"], 0)
        self.told("CG_ENFEOFFS_HERO", cityTemplateId=302, heroUUID=0)
        self.assertGreater(power(self.anna.heroes), strength)  # two cities that go together strengthen all
        for hero in self.anna.heroes.values():
            hero["shared"].pop("fief sets")
        self.assertEqual(power(self.anna.heroes), strength)

    def test_arts_grant_points_for_thoughts(self):
        self.assertRefused(self.anna, "CG_UPGRADE_MARTIAL", operationType=1, templateId=2)
        for _ in range(10):
            told = self.told("CG_UPGRADE_MARTIAL", operationType=1, templateId=1)
        self.assertEqual((told["GC_UPDATE_MARTIAL"].upgrateLevel, told["GC_UPDATE_INTELLIGENT_NUM"].intelligentNum), (1010, 1))
        self.told("CG_UPGRADE_MARTIAL", operationType=2, templateId=101)
        self.assertRefused(self.anna, "CG_UPGRADE_MARTIAL", operationType=2, templateId=101)
        tree = self.told("CG_RESET_INTELLIGENT_NUM")["GC_MARTIAL_PAVILION_INFO"]
        self.assertEqual((tree.operationType, json.loads(tree.extraInfo)), (2, {"intelligentNum": 1}))

    def test_quests_raise_the_terrace(self):
        panel = self.told("CG_GAIN_ACTIVITY_BONUS", activityId=231, targetId=1, param="")["GC_TONGQUE_PANEL"]
        self.assertEqual((panel.buildVal, panel.platformLevel), (20, 1))
        self.assertRefused(self.anna, "CG_GAIN_ACTIVITY_BONUS", activityId=231, targetId=1, param="")
        self.assertRefused(self.anna, "CG_TONGQUE_DRAW_BUILDBOX", boxId=101)
        self.assertRefused(self.anna, "CG_TONGQUE_ASCEND")
        self.assertRefused(self.anna, "CG_GAIN_ACTIVITY_BONUS", activityId=231, targetId=4, param="")
        self.told("CG_GUILD_PRAY", prayType=1)
        panel = [self.told("CG_TONGQUE_QUEST_RECOVER", questId=quest) for quest in (8, 9)][1]["GC_TONGQUE_PANEL"]
        self.assertEqual((panel.buildVal, panel.platformLevel, panel.canAscendNum), (100, 2, 1))
        self.assertEqual(self.told("CG_TONGQUE_ASCEND")["GC_TONGQUE_PANEL"].ascendDays, 1)

        self.wait(86400)
        missed = self.told("CG_TONGQUE_QUEST_RECOVER_LIST")["GC_TONGQUE_QUEST_RECOVER_LIST"].recoverQuests
        self.assertEqual(missed, [2, 3, 4, 5, 6, 7, 8, 9])
        self.assertEqual(self.told("CG_GAIN_ACTIVITY_BONUS", activityId=231, targetId=1, param="")["GC_TONGQUE_PANEL"].buildVal, 121)

    def test_red_heroes_grow_beyond_their_colour(self):
        silver, strength = self.anna.has(CURRENCY, SILVER), power(self.anna.heroes)
        hero = self.told("CG_HERO_DARK_GOLD_UPGRADE_STAR", heroId=self.hero)["GC_PROPERTY_CHANGED_NUMBER"]
        self.assertEqual((hero.roleType, {one.key: one.value for one in hero.properties}[641]), (2, 1))
        self.assertEqual(silver - self.anna.has(CURRENCY, SILVER), 200_000)
        self.told("CG_HERO_SUBLIME_UP_LEVEL", heroId=self.hero)
        self.told("CG_HERO_DARK_GOLD_SOUL_COLLECT", heroId=self.hero, itemTemplateIds=[62002], useCount=[25])
        self.assertEqual([self.anna.heroes[self.hero]["growth"][key] for key in (642, 643, 644)], [1, 50, 1])
        self.assertGreater(power(self.anna.heroes), strength)
        for items, counts in (([], []), ([62002], [0]), ([62002], []), ([31], [1])):
            self.assertRefused(self.anna, "CG_HERO_DARK_GOLD_SOUL_COLLECT", heroId=self.hero, itemTemplateIds=items, useCount=counts)


class CounsellorTest(RulesTest):
    def test_they_come_one_after_the_other(self):
        with mock.patch.object(World, "newcomers", True):
            bert = self.meet("Bert")
        here = [len(bert.companions["advisors"])]
        for experience in (300_000, 10 ** 9):
            bert.add([Bonus(EXP, 0, experience)])
            here.append(len(bert.companions["advisors"]))
        self.assertEqual(here, [0, 2, 3])


class RebelTest(RulesTest):
    def test_rebels_are_found_and_beaten(self):
        self.assertRefused(self.anna, "CG_ATTACK_REBEL", detectorId=0, exploitAttackType=1)
        self.wait(60)
        self.assertIn("GC_FIND_REBEL_PANEL_MSG", dict(self.heard(self.anna)))
        for _ in range(2):
            fight = dict(self.ask(self.anna, "CG_ATTACK_REBEL", detectorId=0, exploitAttackType=2))["GC_BATTLE_VS_INFO"]
            told = dict(self.ask(self.anna, "CG_CLIENT_BATTLE_RESULT", randomSeed=fight.randomSeed, winSide=0))
        self.assertEqual(told["GC_REBEL_ATTACK_RESULT"].remainHp, 0)
        self.ask(self.anna, "CG_RECEIVE_ACCUMULATIVE_DEMAGE_BONUS", templateId=1)
        self.assertRefused(self.anna, "CG_RECEIVE_ACCUMULATIVE_DEMAGE_BONUS", templateId=1)


class StrengthTest(RulesTest):
    def fighters(self):
        return [(unit["phyAtk"], unit["hpMax"], unit["phyDef"]) for unit in battles.side(self.anna)["battleUnits"]]

    def test_what_is_learnt_or_worn_is_felt_in_fights(self):
        """As long as it lasts."""
        strengths = [self.fighters()]
        for request, fields in (("CG_GUILD_SKILL_UPDATE", {"skillId": 1, "guildOrPlayer": False}),
                                ("CG_GUILD_SKILL_UPDATE", {"skillId": 5, "guildOrPlayer": False}),
                                ("CG_LEVEL_UP_SKILL", {"skillTemplateId": 121}),
                                ("CG_EQUIP_BATTLE_PATTERN", {"totemId": 1, "slotIndex": 1, "bagIndex": self.slot(totems.BAG, 96004)}),
                                ("CG_TITLE_STAR_USE", {"titleId": 301})):
            self.ask(self.anna, request, **fields)
            strengths.append(self.fighters())
            self.assertGreater(strengths[-1], strengths[-2], (request, fields))
        self.anna.titles[301] = 1  # it ended long ago
        self.wait(5)
        self.assertEqual((self.anna.properties[TITLE], self.fighters()), (0, strengths[-2]))
        guilds.leave(self.anna)
        self.assertLess(self.fighters(), strengths[-2])

    def test_what_was_learnt_before_it_counted_counts_from_the_next_login_on(self):
        self.ask(self.anna, "CG_GUILD_SKILL_UPDATE", skillId=1, guildOrPlayer=False)
        strength = self.fighters()
        for hero in self.anna.heroes.values():
            hero["shared"] = {}
        self.assertLess(self.fighters(), strength)
        self.anna.sixdoors[999] = 3  # a treasure that the game no longer has
        self.anna.begin()
        self.assertEqual(self.fighters(), strength)

    def test_the_best_of_the_arena_have_titles(self):
        self.anna.arena["rank"] = 12
        for rank, title in ((10, 103), (2, 102), (1, 101)):
            self.assertNotIn(title, self.anna.titles)
            self.win("CG_CHALLENGE_BATTLE", selfRank=self.anna.arena["rank"], targetRank=rank)
            self.assertIn(title, self.anna.titles)
        self.clock.return_value += 5 * 86400
        self.anna.check_day(today())
        self.clock.return_value += 5 * 86400
        self.ask(self.anna, "CG_TITLE_STAR_USE", titleId=101)
        self.assertRefused(self.anna, "CG_TITLE_STAR_USE", titleId=102)  # it has ended

    def test_who_is_beaten_gets_the_old_rank(self):
        self.anna.arena["rank"] = 91
        before = {one.rank: one.name for one in self.told("CG_ARENA_INFO")["GC_ARENA_INFO"].challengeList}
        for rank in (88, 85):
            self.win("CG_CHALLENGE_BATTLE", selfRank=self.anna.arena["rank"], targetRank=rank)
        after = {one.rank: one.name for one in self.told("CG_ARENA_INFO")["GC_ARENA_INFO"].challengeList}
        self.assertEqual((after[91], after[88], after[85]), (before[88], before[85], before[91]))


class GuildCityTest(RulesTest):
    def test_a_camp_grows_with_merit(self):
        self.assertRefused(self.anna, "CG_OWNER_GUILD_CAMP", position=31)  # she has a camp
        own = self.anna.properties[POSITION]
        self.anna.properties[POSITION] = -1
        camps = self.told("CG_OWNER_GUILD_CAMP", position=own)["GC_REQUEST_GUILD_CAMP_LIST"].guildCampInfos
        self.assertIn(("Anna", own), [(one.charName, one.position) for one in camps])
        merit = self.told("CG_OPEN_GUILD_CAMP_PANEL", position=own)["GC_OPEN_GUILD_CAMP_PANEL"].currMerit
        self.ask(self.anna, "CG_GET_QUEST_BONUS", questId=6001)
        camp = self.told("CG_OPEN_GUILD_CAMP_PANEL", position=own)["GC_OPEN_GUILD_CAMP_PANEL"]
        self.assertEqual((camp.currMerit - merit, camp.bonsuStatus), (60, 1))
        camp = self.told("CG_RECEIVE_GUILD_CAMP_LEVEL_BONUS")["GC_OPEN_GUILD_CAMP_PANEL"]
        self.assertEqual(camp.bonsuStatus, 0)  # the next star is far away
        self.assertRefused(self.anna, "CG_RECEIVE_GUILD_CAMP_LEVEL_BONUS")
        self.assertRefused(self.anna, "CG_LEVEL_UP_SKILL", skillTemplateId=112)
        for _ in range(2):
            self.ask(self.anna, "CG_LEVEL_UP_SKILL", skillTemplateId=121)
        trees = self.told("CG_OPEN_SKILL_TREE_PANEL")["GC_OPENED_SKILL_TREE"].skillTrees
        self.assertEqual([(one.skillTemplateId, one.currLevel) for one in trees[0].skills], [(100, 2), (111, 1), (121, 2)])

    def test_buildings_produce_and_grow(self):
        self.wait(60)
        wood = self.anna.guildbuildings["goods"][22]
        self.ask(self.anna, "CG_ERCEIVE_BUILDING_PRODUCT", id=2)
        self.assertEqual(self.anna.guildbuildings["goods"][22] - wood, 2 * 60 * 3)
        self.assertRefused(self.anna, "CG_ERCEIVE_BUILDING_PRODUCT", id=2)
        self.assertEqual(self.told("CG_LEVEL_UP_BUILDING", id=2)["GC_UPDATE_CAMP_BUILDING_INFO"].buildingInfo.currLevel, 4)
        self.assertRefused(self.anna, "CG_LEVEL_UP_BUILDING", id=2)
        hero = [*self.anna.heroes][1]
        places = self.told("CG_EXCHANGE_BUILIDING_POSITION", id=5, position=0, targetId=hero)["GC_OPEN_BUILDING_POSITION_PANEL"].ids
        self.assertEqual(places[0], hero)

    def test_guests_come_to_a_banquet(self):
        table = self.told("CG_BUILDING_OPEN_DINNER", dinnerType=2, count=2)["GC_BUILDING_DINNER_DETAIL_INFO"].detailDinners
        self.assertEqual(len(table.guests), 1)
        for _ in range(10):
            self.wait(1)
        self.assertEqual(len(dict(self.heard(self.anna))["GC_BUILDING_DINNER_DETAIL_INFO"].detailDinners.guests), 2)
        self.wait(60)
        self.assertTrue(dict(self.heard(self.anna))["GC_BUILDING_DINNER_BONUS"].bonusInfos)
