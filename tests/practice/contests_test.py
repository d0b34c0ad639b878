import json
from unittest import mock

from practising import RulesTest
from game import CURRENCY, ITEM, SILVER, Bonus, tables
from rules import countryquests, countrywar, danladder, foodwar, guildwar, melee, platforms, teams
from rules.guilds import guild_of, number_of


class MeleeTest(RulesTest):
    def test_a_guild_signs_up_fights_and_begins_anew(self):
        self.assertRefused(self.anna, "CG_CROSS_BIG_RANGE_BATTLE_RANK_BATTLE", roleId=1)
        panel = self.told("CG_CROSS_BIG_RANGE_BATTLE_ENTER", autoEnter=1, guildId=number_of(self.anna))["GC_CROSS_BIG_RANGE_BATTLE_PANEL"]
        self.assertEqual((panel.status, panel.signStatus, panel.autoEnterStatus), (melee.SIGN_UP, 1, 1))
        self.until("GC_CROSS_BIG_RANGE_BATTLE_STATUS", status=melee.BATTLE)
        list = "GC_CROSS_BIG_RANGE_BATTLE_RANK_LIST"
        enemies = self.told("CG_CROSS_BIG_RANGE_BATTLE_RANK_LIST")[list].defMemberList
        self.assertEqual(enemies, sorted(enemies, key=lambda one: -one.roleAtk), "the strongest brings most")
        enemy = enemies[0].roleId
        after = self.win("CG_CROSS_BIG_RANGE_BATTLE_RANK_BATTLE", roleId=enemy)[list]
        self.assertEqual((after.selfSumStars, after.surplusBattleNum, after.defMemberList[0].maxStars), (3, 1, 3))
        silver = self.anna.has(CURRENCY, SILVER)
        self.until("GC_CROSS_BIG_RANGE_BATTLE_STATUS", status=melee.CLOSED)
        self.assertEqual(self.anna.has(CURRENCY, SILVER) - silver, 34300, "seven tenths for a draw, of what the best defender brings")
        self.until("GC_CROSS_BIG_RANGE_BATTLE_STATUS", status=melee.SIGN_UP)
        self.assertEqual(self.told("CG_CROSS_BIG_RANGE_BATTLE_PANEL")["GC_CROSS_BIG_RANGE_BATTLE_PANEL"].signStatus, 1, "each time")
        self.assertEqual(self.anna.stars["taken"], {})

        self.until("GC_CROSS_BIG_RANGE_BATTLE_STATUS", status=melee.BATTLE)
        seed = self.told("CG_CROSS_BIG_RANGE_BATTLE_RANK_BATTLE", roleId=enemy)["GC_BATTLE_VS_INFO"].randomSeed
        self.until("GC_CROSS_BIG_RANGE_BATTLE_STATUS", status=melee.SIGN_UP)
        self.told("CG_CLIENT_BATTLE_RESULT", randomSeed=seed, winSide=0, actCurHps=[1])
        self.assertEqual(self.anna.stars["taken"], {}, "it doesn't count for the next melee")


class FoodWarTest(RulesTest):
    def test_who_wins_takes_food(self):
        guild = self.told("CG_FOOD_WAR_GUILDS")["GC_FOOD_WAR_GUILDS"].guilds[0].guildId
        member = self.told("CG_FOOD_WAR_GUILD_DETAIL", guildId=guild)["GC_FOOD_WAR_GUILD_DETAIL"].guild.guildMembers[0].character.charId
        before = self.anna.granary["food"]
        told = self.win("CG_FOOD_WAR_ATTACK", guildId=guild, memberId=member, attackType=0, helpId=0)
        self.assertGreater(told["GC_MY_FOOD_WAR"].selfFood, before)
        ranks = self.told("CG_LOCAL_GENERAL_RANK_LIST", rankOfFunctionType=3)["GC_LOCAL_GENERAL_RANK_LIST"].generalRankPlayerInfo
        own = next(one.rank for one in ranks if one.charId == self.anna.id)
        self.assertEqual(self.told("CG_OPEN_FOOD_WAR_PANEL")["GC_FOOD_WAR_SELF_INFO"].selfRank, own)
        self.assertEqual(told["GC_MY_FOOD_WAR"].selfRank, own)

    def test_nobody_has_attacks_between_two_wars(self):
        for phase in (foodwar.OVER, foodwar.CLOSED, foodwar.RUNNING):
            self.wait(900)
            told = dict(self.heard(self.anna))
            self.assertEqual(told["GC_FOOD_WAR_ACT_STATUS"].status, phase)
            self.assertEqual(told["GC_FOOD_WAR_SELF_INFO"].attackTimes > 0, phase == foodwar.RUNNING)
            if phase != foodwar.RUNNING:
                self.assertRefused(self.anna, "CG_BUY_FOOD_WAR_TIME", dailyDataType=68, count=1)


class LadderTest(RulesTest):
    def test_score_opens_boxes(self):
        place = self.told("CG_LUANSHI_OPEN_PANEL")["GC_LUANSHI_PANEL"].selfMap[4]
        self.assertEqual((place.trackIndex, place.position), (1, 1))
        panel = self.win("CG_LUANSHI_BATTLE", trackIndex=1, index=1)["GC_LUANSHI_PANEL"]
        self.assertEqual((panel.score, panel.battleCount), (place.winGetScore, 1))
        self.assertEqual(self.told("CG_LUANSHI_OPEN_BONUS", bonusType=1, templateIds=[1])["GC_LUANSHI_OPEN_BONUS_SUCCEED"].templateIds, [1])
        for boxes in ([1], [2], [99]):
            self.assertRefused(self.anna, "CG_LUANSHI_OPEN_BONUS", bonusType=1, templateIds=boxes)

    def test_nine_passed_are_a_rise(self):
        for _ in range(9):
            people = self.told("CG_COUNTRY_UNPARALLELED_UP_NOW")["GC_COUNTRY_UNPARALLELED_UP_NOW"].enemyInfos
            place, enemy = next((place, one) for place, one in enumerate(people, 1) if not one.defeat)
            told = self.told("CG_COUNTRY_UNPARALLELED_BATTLE", enemyRank=place, enemyCharId=enemy.charId)
        self.assertEqual(sum(one.defeat for one in told["GC_COUNTRY_UNPARALLELED_UP_NOW"].enemyInfos), 9)
        self.assertEqual(told["GC_COUNTRY_UNPARALLELED_PANEL"].dan, 8)
        room = self.told("CG_COUNTRY_UNPARALLELED_OPEN_PANEL")["GC_COUNTRY_UNPARALLELED_PANEL"].groupInfos
        self.assertEqual(([one.groupRank for one in room], room[9].name), ([*range(1, 11)], "Anna"))
        self.assertEqual(room[9].promoteStatus, danladder.FALLS)
        change = self.until("GC_COUNTRY_UNPARALLELED_EVERYDAY_DAN_CHANGE")
        self.assertEqual((change.oldDan, change.currentDan), (8, 9), "who is the last when the day ends")


class GuessTest(RulesTest):
    def test_a_right_guess_earns_something_once(self):
        self.ask(self.anna, "CG_GUESS_RANK", guessRank=self.world.guesses["winner"])
        self.assertRefused(self.anna, "CG_RECEIVE_WIN_RANK_GUESS")
        self.assertTrue(self.until("GC_OPEN_RANK_GUESS_PANEL", leftTime=0).guessSuccess)
        self.ask(self.anna, "CG_RECEIVE_WIN_RANK_GUESS")
        self.assertRefused(self.anna, "CG_RECEIVE_WIN_RANK_GUESS")
        self.assertEqual(self.until("GC_OPEN_RANK_GUESS_PANEL", rankGuessType=2).guessRank, 0)


class PlatformTest(RulesTest):
    def test_a_platform_is_won_and_held_to_the_end(self):
        self.assertRefused(self.anna, "CG_GET_STAGE_OWNER", templateId=101)
        self.assertTrue(self.win("CG_VS_STAGE_OWNER", battleType=1, templateId=101)["GC_LEITAI_PANEL"].stageObjectInfo[0].ifOpen)
        self.assertEqual(self.told("CG_GET_STAGE_OWNER", templateId=101)["GC_GET_STAGE_OWNER"].ownerName, "Anna")
        held = self.until("GC_GAIN_ITEM_POPUP").gainItems
        self.assertEqual([(one.bonusType, one.bonusId) for one in held][:2], [(ITEM, 73), (CURRENCY, SILVER)])
        self.assertEqual(self.world.platforms[101]["state"], 2)

    def test_races_and_rests_are_as_long_as_the_game_says(self):
        rows = tables.Match_StageInfoTemplateVO
        with mock.patch.dict(rows, {1000 + place: rows[101] for place in range(20)}), mock.patch.object(rows[101], "stageRestTime", 3600):
            for seconds, state in ((5, platforms.RACE), (600, platforms.REST), (5, platforms.REST), (3600, platforms.RACE)):
                self.wait(seconds)
                self.assertEqual({self.world.platforms[key]["state"] for key in (101, *range(1000, 1020))}, {state})

    def test_only_victories_use_up_rewards_and_bring_all_that_is_listed(self):
        def fight(winner):
            seed = self.told("CG_VS_STAGE_OWNER", battleType=1, templateId=101)["GC_BATTLE_VS_INFO"].randomSeed
            rewards = self.told("CG_CLIENT_BATTLE_RESULT", randomSeed=seed, winSide=winner)["GC_BATTLE_RESULT"].finishBonuses
            return [(one.bonusType, one.bonusId) for one in rewards]
        self.assertEqual([fight(winner=1) for _ in range(6)], [[]] * 6)
        for _ in range(5):
            token, silver, other = fight(winner=0)
            self.assertEqual((token, silver), ((ITEM, 73), (CURRENCY, SILVER)))
            self.assertIn(other, [(ITEM, 31), (ITEM, 201), (ITEM, 231)])
        self.assertRefused(self.anna, "CG_VS_STAGE_OWNER", battleType=1, templateId=101)

    def test_tokens_are_swapped_for_something(self):
        self.anna.add([Bonus(ITEM, 73, 40)])
        told = self.told("CG_BATCH_USE_ITEM", bagId=1, index=self.slot(1, 73), heroUUID=0, useCount=40)
        self.assertIn(600, {one.bonusId // 1000 for one in told["GC_GAIN_ITEM_POPUP"].gainItems}, "a piece of a treasure")

    def test_guardians_are_as_strong_as_their_sign_says(self):
        for platform, is_stronger in ((101, False), (403, True)):
            fight = self.told("CG_VS_STAGE_OWNER", battleType=1, templateId=platform)["GC_BATTLE_VS_INFO"].attackerAndDefender
            own, guardian = (sum(unit.phyAtk * unit.hpMax for unit in side.battleUnits) for side in fight)
            self.assertEqual(guardian > own, is_stronger, platform)


class ChaseTest(RulesTest):
    def test_a_city_becomes_the_guilds(self):
        self.told("CG_ENTER_ZHU_LU_MAP")
        told = self.win("CG_ATTACK_ZHU_LU_POSITION", id=1, positionIndex=3, offerReward=False)
        self.assertEqual(told["GC_UPDATE_ZHU_LU_CITY_NAME"].city.guildName, "The Lantern Watch")
        city = self.told("CG_OPEN_ZHU_LU_CITY", id=1)["GC_OPEN_ZHU_LU_CITY"].citys
        self.assertEqual((city.playerPositions[:4], city.characters[0].name), ([0, 0, 1, 0], "Anna"))


class TeamTest(RulesTest):
    def until_ready(self):
        while len(team := self.until("GC_BREACH_TEAM_INFO").teamers) < 3 or not all(one.ready or one.captain for one in team):
            pass
        return team

    def test_others_join_and_the_team_storms_a_wall(self):
        self.assertRefused(self.anna, "CG_CREATE_CROSS_TEAM", teamType=teams.BREACH, breachRaidId=7)
        before = self.told("CG_CREATE_CROSS_TEAM", teamType=teams.BREACH, breachRaidId=2)["GC_BREACH_TEAM_INFO"].npcTemplateIds
        self.assertRefused(self.anna, "CG_START_READY", teamType=teams.BREACH, leftBonusCount=0)
        self.assertEqual([one.captain for one in self.until_ready()], [True, False, False])
        self.assertNotEqual(self.told("CG_REFRESH_OPPO_FORMATION")["GC_REFRESH_OPPO_FORMATION"].templateIds, before)
        self.anna.teams[teams.BREACH]["defenders"] = [201, 202, 203]
        medals, coins = self.anna.has(ITEM, 31), self.anna.has(CURRENCY, teams.BREACH_COINS)
        told = self.told("CG_START_READY", teamType=teams.BREACH, leftBonusCount=0)
        result, gain = told["GC_BREACH_BATTLE_RESULT"], told["GC_GAIN_ITEM_POPUP"].gainItems
        self.assertEqual((gain[0].bonusId, gain[0].bonusCount), (31, 48), "40, and 20 % more for two companions")
        self.assertGreaterEqual(self.anna.has(ITEM, 31), medals + 48)
        self.assertEqual(self.anna.has(CURRENCY, teams.BREACH_COINS) - coins, result.brilliant)
        self.assertEqual(len(result.starBonuses), result.star)
        self.assertEqual([one.playerWin for one in result.battleRecord].count(True), 3)

    def test_a_captain_begins_when_the_player_is_ready(self):
        self.ask(self.anna, "CG_AUTO_FIND_CROSS_TEAM", teamType=teams.BREACH, breachRaidId=1)
        while len(self.until("GC_BREACH_TEAM_INFO").teamers) < 3:
            pass
        self.ask(self.anna, "CG_START_READY", teamType=teams.BREACH, leftBonusCount=0)
        self.until("GC_BREACH_BATTLE_RESULT")
        self.assertEqual([one["ready"] for one in self.anna.teams[teams.BREACH]["members"]], [True, False, True])

    def test_a_fight_ends_when_one_side_has_fallen(self):
        strong, weak = ({"power": power, "health": 1000, "left": 1000} for power in (200, 100))
        self.assertEqual(teams.duel(strong, weak), [1000])
        strong["left"], weak["left"] = 1000, 500
        self.assertEqual(teams.duel(weak, strong), [200, 500])

    def test_somebody_invites_the_player(self):
        invitation = self.until("GC_ADD_INVITATION", teamType=teams.EXPEDITION).invitations
        team = self.told("CG_RESPONSE_INVITE", teamType=teams.EXPEDITION, teamId=invitation.teamId, result=True)["GC_TEAM_INFO"].team
        self.assertEqual([one.name for one in team.teamers], [invitation.inviterName, "Anna"])


class CraftTest(RulesTest):
    def test_duels_bring_score_skills_and_rewards(self):
        for _ in range(3):
            told = self.win("CG_KINGCRAFT_MATCH")
        self.assertEqual(told["GC_KINGCRAFT_OPEN_PANEL"].score, 90)
        self.assertEqual(self.told("CG_DAILY_ACHIEVEMENT_BONUS_INFO", dailyAchType=2)["GC_DAILY_ACHIEVEMENT_BONUS_INFO"].dailyAchValue, 3)
        self.ask(self.anna, "CG_DAILY_ACHIEVEMENT_BONUS_INFO_DRAW", dailyAchType=2, achievementTemplateId=102)
        self.assertRefused(self.anna, "CG_DAILY_ACHIEVEMENT_BONUS_INFO_DRAW", dailyAchType=2, achievementTemplateId=103)
        points = self.anna.has(CURRENCY, 26)
        skills = self.told("CG_KINGCRAFT_SKILL_UP_LEVEL", skillId=1, addExpCost=35)["GC_KINGCRAFT_SKILL_PANEL"].kingCraftSkills
        self.assertEqual((skills[0].level, skills[0].curExp, points - self.anna.has(CURRENCY, 26)), (2, 5, 35))
        self.assertEqual(self.win("CG_KINGCRAFT_MATCH")["GC_KINGCRAFT_OPEN_PANEL"].score, 90 + 31, "4 % more for the first skill")

    def test_who_leaves_a_duel_gets_nothing(self):
        points = self.anna.has(CURRENCY, 26)
        for _ in range(3):
            self.told("CG_KINGCRAFT_MATCH")
        self.assertEqual(self.anna.has(CURRENCY, 26), points)


class InvasionTest(RulesTest):
    def test_a_hill_is_taken_and_lost_again(self):
        self.told("CG_INVASION_GET_POSITION")
        self.assertRefused(self.anna, "CG_INVASION_BEGIN_BATTLE", positionIndex=2)  # who has just come is safe
        self.clock.return_value += 30  # nobody else comes meanwhile
        hills = self.win("CG_INVASION_BEGIN_BATTLE", positionIndex=2)["GC_INVASION_GET_POSITION"].positionMsgBean
        self.assertEqual((hills[2].charName, hills[2].guildName), ("Anna", "The Lantern Watch"))
        self.assertEqual(self.told("CG_INVASION_BEGIN_BATTLE", positionIndex=1)["GC_INVASION_NO_BATTLE"].msgResult, "2")
        hills = self.told("CG_INVASION_BEGIN_BATTLE", positionIndex=4)["GC_INVASION_GET_POSITION"].positionMsgBean
        self.assertEqual([hill.positionIndex for hill in hills], [0, 1, 3, 4], "who takes a free one leaves his own")
        while any(hill.charName == "Anna" for hill in self.until("GC_INVASION_GET_POSITION").positionMsgBean):
            pass


class BiographyTest(RulesTest):
    def test_a_chapter_is_finished_fight_by_fight(self):
        for army in (101, 801, 301, 201):
            self.assertRefused(self.anna, "CG_RECEIVE_AWARD", checkpointId=1101)
            told = self.win("CG_FB_BATTLE", checkpointId=1101, npcId=army)
        done = json.loads(told["GC_FB_CHECKPOINT_INFO"].dovrandelInfoJson)["11"]["1101"]
        self.assertEqual((done["reductionDegree"], done["clearance"], done["maxDifficulty"], done["maxLevelId"]), (100, 1, 1, 1))
        self.assertRefused(self.anna, "CG_RESURRECTION")
        self.ask(self.anna, "CG_RECEIVE_AWARD", checkpointId=1101)
        self.assertRefused(self.anna, "CG_RECEIVE_AWARD", checkpointId=1101)
        self.assertTrue(self.told("CG_SWEEP_AWAY_FB", checkpointId=1101)["GC_SWEEP_AWAY_FB"].result)
        self.ask(self.anna, "CG_SET_DIFFICULTY_OR_LEVEL", difficulty=2, levelTemplateId=1)
        self.assertRefused(self.anna, "CG_SWEEP_AWAY_FB", checkpointId=1101)

    def test_who_has_lost_stands_up_before_he_fights_on(self):
        self.assertRefused(self.anna, "CG_ENTRY_FB", fbTemplateId=1102)
        self.ask(self.anna, "CG_ENTRY_FB", fbTemplateId=1101)
        self.told("CG_FB_BATTLE", checkpointId=1101, npcId=101)
        self.ask(self.anna, "CG_BATTLE_CANCEL")
        seed = self.told("CG_FB_BATTLE", checkpointId=1101, npcId=101)["GC_BATTLE_VS_INFO"].randomSeed
        self.told("CG_CLIENT_BATTLE_RESULT", randomSeed=seed, winSide=1)
        self.assertRefused(self.anna, "CG_FB_BATTLE", checkpointId=1101, npcId=101)
        self.assertEqual(self.told("CG_RESURRECTION")["GC_RESURRECTION_NUM"].resurrectionNum, 2)
        self.assertRefused(self.anna, "CG_RESURRECTION")
        self.win("CG_FB_BATTLE", checkpointId=1101, npcId=101)


class RoadTest(RulesTest):
    def test_a_cart_arrives_and_is_unloaded(self):
        cart = {"cityId": 4, "heroId": 61001, "teamId": 1, "convoyTypeId": 1}
        city = self.told("CG_START_CONVOY", **cart)["GC_CONVOY_CITY_CHANGE"].city
        self.assertEqual((city.status, city.heroId), (2, 61001))
        self.assertRefused(self.anna, "CG_START_CONVOY", **cart)
        self.assertRefused(self.anna, "CG_GET_ALL_CONVOY_BONUS")
        self.wait(40)
        self.assertTrue(self.told("CG_GET_ALL_CONVOY_BONUS")["GC_GAIN_ITEM_POPUP"].gainItems)
        self.assertRefused(self.anna, "CG_GET_ALL_CONVOY_BONUS")

    def test_five_opponents_make_a_checkpoint(self):
        self.assertRefused(self.anna, "CG_WXBG_START_BATTLE", npcIdIndex=0, reqHelpcheckPointId=14)
        for checkpoint, wanted, rewards in ((13, 0, 10), (14, 1, 9)):
            self.ask(self.anna, "CG_WXBG_WANT_RECEIVE_AWARD", checkPointId=checkpoint, typeFlag=wanted)
            for place in (0, 0, 1, 2, 3, 4):
                told = self.win("CG_WXBG_START_BATTLE", npcIdIndex=place, reqHelpcheckPointId=checkpoint)
            panel = told["GC_WXBG_PANEL_INFO"]
            self.assertEqual((panel.maxCheckPointId, panel.remainderReceiverAwardNum), (checkpoint, rewards))
        self.assertEqual(self.told("CG_WXBG_RANK", rankType=3)["GC_WXBG_RANK"].ownRank.rankValue, 14)

    def test_key_and_gate_win_a_floor(self):
        self.assertRefused(self.anna, "CG_TOMB_RAIDER_ASSEMBLE_PLATFORM", id=1, storey=5)
        self.told("CG_TOMB_RAIDER_ASSEMBLE_PLATFORM", id=1, storey=4)
        cells = self.told("CG_TOMB_RAIDER_BEGIN", single=True)["GC_TOMB_RAIDER_BEGIN"].mapClientInfo
        self.assertEqual((cells[0], cells[1], cells[6], cells[7]), ("-", "1", "1", "*"))
        for _ in range(200):
            kinds = [cell[0] for cell in cells]
            place = next((kinds.index(kind) for kind in "1NIJ" if kind in kinds), None)
            if place is None:
                place = kinds.index("K") if "K" in kinds else kinds.index("M")
            told = self.told("CG_TOMB_RAIDER_OPERATOR", x=place // 6, y=place % 6, itemTempId=0)
            if "GC_TOMB_RAIDER_SUCCESS_PANEL" in told:
                break
            cells = told["GC_TOMB_RAIDER_UPDATE_MAP"].mapClientInfo
        self.assertTrue(told["GC_TOMB_RAIDER_SUCCESS_PANEL"].win)
        self.assertEqual(told["GC_TOMB_RAIDER_INFOS"].tombInfos[0].storey, 4)
        self.assertIn("GC_TOMB_RAIDER_ESCAPE", self.told("CG_TOMB_RAIDER_OPERATOR", x=0, y=0, itemTempId=0), "who hasn't heard of the end gets out")

    def test_a_partner_plays_on_when_the_host_is_down(self):
        self.ask(self.anna, "CG_TOMB_RAIDER_ASSEMBLE_PLATFORM", id=1, storey=4)
        self.ask(self.anna, "CG_TOMB_RAIDER_INVENT_QUICK")
        self.wait(3)
        self.ask(self.anna, "CG_TOMB_RAIDER_BEGIN", single=False)
        run = self.anna.tombs["run"]
        run.update(health=1, cells=["-", "N|11|900000000", *run["cells"][2:]], open=[0, 1])
        names = [name for name, _ in self.ask(self.anna, "CG_TOMB_RAIDER_OPERATOR", x=0, y=1, itemTempId=0)]
        self.assertGreater(names.count("GC_TOMB_RAIDER_UPDATE_MAP"), 2)
        self.assertEqual(names[-1], "GC_TOMB_RAIDER_SUCCESS_PANEL")

    def test_a_guest_follows_when_he_is_ready(self):
        self.wait(200)
        host = next(event.inventorId for name, event in self.heard(self.anna) if name == "GC_TOMB_RAIDER_BE_INVENT")
        self.ask(self.anna, "CG_TOMB_RAIDER_APPLY_INVENT", inventorId=host, result=True)
        self.ask(self.anna, "CG_TOMB_RAIDER_GUEST_READY", hostCharId=host, ready=True)
        self.wait(3)
        begin = dict(self.heard(self.anna))["GC_TOMB_RAIDER_BEGIN"]
        self.assertEqual((begin.owner.raiderId, begin.guest.raiderId, begin.storey), (host, self.anna.id, 4))


class CountryWarTest(RulesTest):
    def setUp(self):
        super().setUp()
        self.anna.march["country"] = 0  # as newcomers begin

    def test_a_city_is_scouted_and_taken(self):
        self.assertIn("GC_CHOOSE_COUNTRY", self.told("CG_ENTER_WORLD"))
        march = self.told("CG_CHOOSE_COUNTRY", country=1)["GC_CHARACTER_WORLD_INFO"]
        self.assertEqual((march.country, march.cityId), (1, 1))
        self.assertRefused(self.anna, "CG_ATTACK_CITY", cityId=2)
        self.assertIn("GC_STOP_MOVE", self.told("CG_START_MOVE", targetCityId=4))
        self.assertEqual(self.told("CG_REQUEST_MOVE", passByCities=[2], targetCityId=13)["GC_CHARACTER_WORLD_INFO"].cityId, 13)
        self.assertGreater(self.win("CG_DETECT_CITY", cityId=13)["GC_CITY_DETECT_INFO"].citys.progress, 0)
        blows = 0
        while self.anna.world.countrywar["cities"][13]["country"] != 1:
            told, blows = self.win("CG_ATTACK_CITY", cityId=13), blows + 1
        self.assertEqual((told["GC_WORLD_CITY_INFO"].city.country, blows), (1, 4))
        self.assertEqual(len(self.told("CG_WORLD_POP_NOTICE_PANEL")["GC_WORLD_POP_NOTICE_PANEL"].notices), 1)
        self.assertRefused(self.anna, "CG_ATTACK_CITY", cityId=13)

    def test_wars_and_their_quests_follow_each_other(self):
        self.told("CG_CHOOSE_COUNTRY", country=1)
        self.assertRefused(self.anna, "CG_GET_WORLD_QUEST_BONUS", round=1)
        self.until("GC_WORLD_QUEST_STATUS", questStatus=countryquests.DONE)
        quest = self.told("CG_WORLD_QUEST_DETAIL")["GC_WORLD_QUEST_DETAIL"]
        self.assertEqual([one.bonusGet for one in quest.rounds], [0] * 3)
        self.assertEqual(self.told("CG_GET_WORLD_QUEST_BONUS", round=3)["GC_WORLD_QUEST_DETAIL"].rounds[2].bonusGet, 1)
        self.assertRefused(self.anna, "CG_GET_WORLD_QUEST_BONUS", round=3)
        for kind in (countryquests.BARBARIANS, countryquests.ARROWS, countryquests.MINE):
            self.until("GC_WORLD_QUEST_STATUS", questStatus=countryquests.RUNS)
            self.assertEqual(self.told("CG_WORLD_QUEST_DETAIL")["GC_WORLD_QUEST_DETAIL"].questType, kind)

    def test_orders_are_answered_once(self):
        self.told("CG_WORLD_QUEST_DETAIL")
        for city in (2, 3, 4):
            orders = self.told("CG_SEND_KINGSORDER", cityId=city)["GC_KINGSORDER_LIST"].kingsorders
        self.assertRefused(self.anna, "CG_SEND_KINGSORDER", cityId=5)
        left = self.told("CG_KINGSORDER_OPERATION", orderId=orders[0].orderId, oper=1)["GC_KINGSORDER_LIST"].kingsorders
        self.assertEqual([order.targetCity for order in left], [3, 4])


class GuildWarTest(RulesTest):
    def test_a_guild_signs_up_posts_guards_and_storms_gates(self):
        self.assertEqual(len(self.told("CG_GUILD_WAR_PANEL")["GC_GUILD_WAR_GUILDS"].guilds), 3)
        self.assertRefused(self.anna, "CG_GUILD_WAR_ASSIGN", wallId=1, members=[self.anna.id])
        self.assertEqual(self.told("CG_GUILD_WAR_APPLY")["GC_GUILD_WAR_ACT_STATUS"].guildStatus, 1)
        self.assertRefused(self.anna, "CG_GUILD_WAR_APPLY")

        self.until("GC_GUILD_WAR_ACT_STATUS", actStatus=guildwar.READY)
        for members in ([self.anna.id] * 2, [12345], [guildwar.FIRST_PERSON]):  # twice the same, a stranger, one who guards another gate
            self.assertRefused(self.anna, "CG_GUILD_WAR_ASSIGN", wallId=4, members=members)
        gates = self.told("CG_GUILD_WAR_ASSIGN", wallId=4, members=[self.anna.id])["GC_VIEW_GUILD_WAR_DETAIL"].walls
        self.assertEqual([guard.character.name for guard in gates[3].defencers], ["Anna"])

        self.until("GC_GUILD_WAR_ACT_STATUS", actStatus=guildwar.BATTLE)
        gate = {"guildId": guildwar.FIRST_RIVAL, "wallId": 1}
        guards = self.told("CG_VIEW_GUILD_WAR_DETAIL", guildId=gate["guildId"])["GC_VIEW_GUILD_WAR_DETAIL"].walls[0].defencers
        self.assertRefused(self.anna, "CG_GUILD_WAR_ATTACK", **gate | {"wallId": 4}, roleId=guards[0].character.charId)
        told = self.win("CG_GUILD_WAR_ATTACK", **gate, roleId=guards[0].character.charId)
        self.assertEqual((told["GC_GUILD_WAR_SELF_INFO"].selfInfo.attackTimes, told["GC_GUILD_WAR_SELF_INFO"].selfInfo.dailyScore), (4, 20))
        self.assertEqual(told["GC_VIEW_GUILD_WAR_DETAIL"].walls[0].defencers[0].defTimes, guards[0].defTimes - 1)
        self.ask(self.anna, "CG_GUILD_WAR_QUEST_BONUS", id=101)
        self.assertRefused(self.anna, "CG_GUILD_WAR_QUEST_BONUS", id=101)

        guild = guild_of(self.anna)
        level = guild["level"]
        guild["exp"] = tables.Alliance_GuildLevelTemplateVO[level].exp - 1
        self.until("GC_GUILD_WAR_ACT_STATUS", actStatus=guildwar.READY, round=2)
        self.assertEqual(guild_of(self.anna)["level"], level + 1, "what a war teaches a guild raises it")
        snap = self.told("CG_GUILD_WAR_VIEW_SNAP")["GC_GUILD_WAR_VIEW_SNAP"]
        self.assertEqual(snap.guildSnap.round, 1)
        self.assertGreaterEqual(snap.selfSnap.totalScore, 20)
        self.assertIn("GC_GUILD_WAR_NOTICE", self.told("CG_GUILD_WAR_NOTICE"))
        self.until("GC_GUILD_WAR_ACT_STATUS", actStatus=guildwar.SIGN_UP)
        self.assertEqual(self.anna.warrecord["total"], 0, "the next war begins")
        self.assertIn("The guild war is over", [mail["rawMail"][0] for mail in self.anna.mails])
