import contextlib
import tempfile
from ast import literal_eval
from types import SimpleNamespace
from unittest import mock

from practising import RulesTest
import wire
from game import CURRENCY, ENERGY, FOOD, GOLD, ITEM, SILVER, Refusal, Shared, answers, parts, shared, tables, today
from world import World
from rules import battlefield, battles, commonshops, guildraid, guilds, login, people, stages, weapons, weaponwear
from rules.battles import side
from rules.chats import COUNTRY, EVERYBODY, PRIVATE
from rules.countrywar import neighbours
from rules.heroes import power
from rules.phases import Phases
from rules.role import LEVEL, PURSES
from rules.stages import RANK
from rules.standings import add_score, standings

SIZES = {"byte": 8, "short": 15, "int": 31, "long": 63}  # of numbers above 0


class EveryRuleTest(RulesTest):
    def test_bags_of_an_older_game(self):
        newest = max(self.anna.bags)
        self.anna.bags[1][99] = {"uuid": "old", "templateId": 2_000_000_000, "count": 1}
        for item in self.anna.bags.pop(newest).values():
            self.anna.samples.pop(item["templateId"], None)  # the game has them only now
        self.anna.begin()
        self.assertNotIn(99, self.anna.bags[1])
        self.assertTrue(self.anna.bags[newest])

    def test_a_shop_of_an_older_game_has_other_goods(self):
        self.ask(self.anna, "CG_OPEN_SHOP", shopType=1)
        self.anna.stalls[1]["goods"][0] = 2_000_000_000
        self.assertNotIn(2_000_000_000, [place.goodsId for place in self.told("CG_OPEN_SHOP", shopType=1)["GC_SHOP_INFO"].shopItems])

    def test_no_request_confuses_a_rule(self):
        for request in answers:
            self.setUp()
            for value in (0, 1, 2, -1, 3001, 1 << 62):
                with self.subTest(request, value=value):
                    fields = {field.name: fitting(field, value) for field in wire.records[request].travels}
                    try:
                        self.ask(self.anna, request, **fields)
                    except Refusal:
                        self.world.forget()
                    self.wait(3)

    def test_who_comes_back_has_what_is_new_and_is_told_it_once(self):
        self.anna.functions.remove(20002)
        self.anna.begin()
        self.assertIn(20002, self.anna.functions)
        self.world.commit()
        for part in (*parts, *shared):
            self.anna.show(part)
        self.assertEqual((self.anna.changed(), self.world.changed()), ({}, {}), "telling changes nothing")

    def test_who_played_before_a_field_was_written_comes_back(self):
        for owner in (self.anna, self.world):
            for part, text in [*owner.saved.items()]:
                now = literal_eval(text)
                for field in [key for key in now if isinstance(key, str)] if isinstance(now, dict) else []:
                    with self.subTest(part, field=field):
                        owner.saved[part] = repr({key: value for key, value in now.items() if key != field})
                        owner.parts.pop(part, None)
                        try:
                            self.anna.begin()
                            self.world.commit()
                        finally:
                            owner.saved[part] = text
                            self.world.forget()

    def test_no_contest_stands_still(self):
        """Whatever is due within two hours of the game happens without a fault."""
        for _ in range(400):
            self.wait(18)

    def ends(self):
        """In how many seconds each contest goes on."""
        contests = {name: getattr(self.world, name) for name, part in shared.items() if isinstance(part, Phases)} | self.world.platforms
        return {name: contest["until"] - self.clock.return_value for name, contest in contests.items()}

    def test_a_contest_that_fails_stops_no_other(self):
        with mock.patch.object(shared["chase"], "turn", side_effect=Refusal("Nobody knows the way.")):
            self.wait(3600)
        self.assertEqual([name for name, left in self.ends().items() if left <= 0], ["chase"])

    def test_contests_and_charges_go_on_when_the_clock_has_gone_back(self):
        self.anna.tigerpass["charges"] = self.anna.properties[guildraid.LEFT] = 0
        self.wait(86400)
        self.wait(-86400)
        charges = [part["next"] - self.clock.return_value for part in (self.anna.granary, self.anna.tigerpass, self.anna.raid)]
        self.assertLess(max(*self.ends().values(), *charges), 3600)

    def test_heroes_cities_and_platforms_come_and_go(self):
        self.meet("Bert")
        self.win("CG_ATTACK_ZHU_LU_POSITION", id=1, positionIndex=3)
        self.told("CG_ENTER_WORLD")
        self.told("CG_START_MOVE", targetCityId=2)
        hammer = self.slot(weapons.BAG, weapons.HAMMER + 4)
        self.told("CG_MOVE_ITEM", fromBagId=weapons.BAG, toBagId=weaponwear.WORN, fromIndex=hammer, toIndex=1, wearerIndex=2)
        heroes, cities, platforms = tables.Hero_HeroTemplateVO, tables.Tianxia_ZhuLuCityTemplateVO, tables.Match_StageInfoTemplateVO
        towns, roads = tables.War_CityTemplateVO, tables.War_CityPathTemplateVO

        def play():
            self.anna.begin()
            self.world.commit()
            self.assertEqual((self.world.chase["cities"].keys(), self.world.countrywar["cities"].keys()), (cities.keys(), towns.keys()))
            self.assertIn(self.told("CG_ENTER_ZHU_LU_MAP")["GC_ZHU_LU_ACTIVITY_INFO"].currCityId, (0, *cities))
            next_town = neighbours(self.anna.march["city"])[0]
            self.assertIn("GC_START_MOVE", self.told("CG_START_MOVE", targetCityId=next_town))
            for _ in range(2):
                self.wait(3600)
            self.told("CG_OPEN_FOOD_WAR_PANEL")  # ranks all players
            self.told("CG_ZHU_LU_MOVE", fromCityId=1, toCityId=2)
            self.assertEqual(self.world.platforms.keys(), platforms.keys())
            faces = {people.made_up(people.FIRST + place)["icon"] for place in range(len(people.NAMES))}
            self.assertLessEqual(faces.union(*map(battles.party, (61001, *faces))), heroes.keys())
        with mock.patch.dict(heroes), mock.patch.dict(cities), mock.patch.dict(platforms), mock.patch.dict(towns), mock.patch.dict(roads):
            del heroes[61001], cities[1], platforms[101], towns[2]
            for road in [road for road in roads if 2 in divmod(road, 100)]:
                del roads[road]
            play()
            self.assertFalse(self.anna.bags[weapons.BAG][hammer]["weared"], "nobody is there to wear it")
        play()

    def test_who_has_what_the_game_no_longer_has_comes_back(self):
        towns = tables.War_CityTemplateVO
        for table, gone, request in (
                (tables.Quest_QuestTemplateVO, (1005, 2020), "CG_ENTER_GAME"),
                (tables.Charge_ChargeTemplateVO, (11,), "CG_ENTER_GAME"),  # the month card
                (tables.Alliance_RedPacketTemplateVO, (1,), "CG_OPEN_RED_PACKET_PANEL"),
                (tables.Rarebook_RareBookLevelTemplateVO, (1060,), "CG_RARE_BOOK_PANEL"),
                (tables.AllianceCity_GuildCityCampBuildingInfoTemplateVO, (1010,), "CG_OPEN_CAMP_BUILDING_PANEL"),
                (tables.Arena_ArenaRankBonusTemplateVO, (11, 12), "CG_ARENA_INFO"),
                (tables.Battlefield_BattleFileldDevelopTemplateVO, (107,), "CG_GET_DEVELOP_LIST"),
                (towns, [key for key, row in towns.items() if row.defaultCountry == 1], "CG_ENTER_WORLD")):
            self.setUp()
            self.anna.quests["rewarded"] = [1005, 2020]
            self.anna.cards[1]["waits"] = False
            self.anna.rarebooks[1]["level"] = 60
            self.anna.guildbuildings["levels"][1] = 10
            self.anna.guildbuildings["hosted"] = 1
            battlefield.holdings(self.anna)["holdings"][1] = 7
            self.anna.about["day"] -= 1
            self.world.commit()
            self.anna.client = None
            client = SimpleNamespace(account="Anna", server=SimpleNamespace(world=self.world), role=None, server_number=0,
                                     leave_role=lambda: None)
            with self.subTest(request, gone=gone), mock.patch.dict(table):
                for row in gone:
                    del table[row]
                login.enter(client, SimpleNamespace(roleUUID=self.anna.id))
                self.assertIn("GC_LOGIN_NOTIC_FINISHED", dict(self.heard(self.anna)))
                self.told(request)


class Well(Shared):
    """For the tests of what rules are written with."""

    def new(self, world):
        return {"coins": 0}

    def tell(self, role, now):
        role.tell("GC_PING", serverTimestamp=now["coins"])


def throw(role, coins):
    role.world.well["coins"] += coins
    if coins > 3:
        raise Refusal("That is too much.")


class WorldTest(RulesTest):
    def coins(self, role):
        return [event.serverTimestamp for name, event in self.heard(role) if name == "GC_PING"]

    def test_what_players_share_is_told_to_all_of_them(self):
        bert = self.meet("Bert")
        self.heard(self.anna)
        throw(self.anna, 2)
        self.world.commit()
        self.assertEqual((self.coins(self.anna), self.coins(bert)), ([2], [2]))
        with self.assertRaises(Refusal):
            throw(self.anna, 4)
        self.world.forget()
        self.assertEqual(self.world.well, {"coins": 2})

    def test_time_passes(self):
        self.anna.after(5, throw, 1)
        self.world.commit()
        self.anna.after(5, throw, 1)
        self.world.forget()  # since a rule refuses
        self.anna.after(3, throw, 9)
        self.world.commit()
        self.wait(4)
        self.assertEqual(self.coins(self.anna), [])
        self.wait(1)
        self.wait(100)
        self.assertEqual(self.coins(self.anna), [1])
        with self.assertRaises(ValueError):
            self.anna.after(1, lambda role: None)

    def test_what_comes_later_outlives_the_server(self):
        with tempfile.TemporaryDirectory() as folder:
            for start in range(3):
                world = World(f"{folder}/save")
                with contextlib.closing(world.file):
                    role = world.named("Anna") or world.create("Anna", "Anna")
                    if start == 0:
                        role.after(10, throw, 3)
                        world.commit()
                    elif start == 1:
                        self.clock.return_value += 10
                        next(world.due())  # and the server is killed before the rule has run
                    else:
                        for rule in world.due():
                            rule()
                        self.assertEqual(world.well, {"coins": 3})

    def test_a_damaged_part_begins_anew_and_new_fields_are_added(self):
        self.anna.signin["day"] = 20
        self.world.commit()
        self.anna.parts.clear()
        self.anna.saved |= {"arena": "{'rank': ", "signin": "{'day': 20}"}
        self.assertEqual(self.anna.arena["rank"], 2000)
        self.assertEqual((self.anna.signin["day"], self.anna.signin["boxes"]), (20, []))


def fitting(field, value):
    """What of a value arrives in a field."""
    one = str(value) if field.type == "string" else value
    if field.type == "byte" or value > 0 and field.type in SIZES:
        one = value % (1 << SIZES[field.type])
    return [one, one] if field.list else one


class ContestTest(RulesTest):
    def fight(self, place, won=True):
        fight = dict(self.ask(self.anna, "CG_CONTEND_ATTACK_SCORE_MATCH_OPPONENT", index=place))["GC_BATTLE_VS_INFO"]
        return dict(self.ask(self.anna, "CG_CLIENT_BATTLE_RESULT", randomSeed=fight.randomSeed, winSide=0 if won else 1))

    def test_each_opponent_is_beaten_once_and_others_follow(self):
        before = dict(self.ask(self.anna, "CG_CONTEND_ENTER_SCORE_MATCH"))["GC_CONTEND_SCORE_MATCH_OPPONENT_INFO"].opponets
        self.fight(1)
        self.assertRefused(self.anna, "CG_CONTEND_ATTACK_SCORE_MATCH_OPPONENT", index=1)
        self.fight(2, won=False)
        self.fight(2)
        after = self.fight(3)["GC_CONTEND_SCORE_MATCH_OPPONENT_INFO"].opponets
        self.assertFalse({one.charId for one in before} & {one.charId for one in after})
        self.assertEqual([one.killed for one in after], [False] * 3)

    def test_fights_are_few_and_more_can_be_bought(self):
        self.ask(self.anna, "CG_CONTEND_ENTER_SCORE_MATCH")
        for _ in range(10):
            self.fight(1, won=False)
        self.assertRefused(self.anna, "CG_CONTEND_ATTACK_SCORE_MATCH_OPPONENT", index=1)
        gold = self.anna.has(CURRENCY, GOLD)
        self.ask(self.anna, "CG_CONTEND_BUY_CHALLAGE_COUNT", challageType=1, buyCount=2)
        self.assertEqual(gold - self.anna.has(CURRENCY, GOLD), 30 + 40)
        self.fight(1)

    def test_a_prize_for_the_days_wins_is_drawn_once(self):
        self.ask(self.anna, "CG_CONTEND_ENTER_SCORE_MATCH")
        self.assertRefused(self.anna, "CG_CONTEND_DRAW_WIN_COUNT_BONUS", templateId=1)
        self.fight(1)
        medals = self.anna.has(CURRENCY, 19)
        told = dict(self.ask(self.anna, "CG_CONTEND_DRAW_WIN_COUNT_BONUS", templateId=1))
        self.assertEqual(told["GC_CONTEND_RECEIVED_WIN_COUNT_BONUS_IDS"].receivedIds, [1])
        self.assertEqual(self.anna.has(CURRENCY, 19), medals + 20)
        self.assertRefused(self.anna, "CG_CONTEND_DRAW_WIN_COUNT_BONUS", templateId=1)
        self.assertRefused(self.anna, "CG_CONTEND_DRAW_WIN_COUNT_BONUS", templateId=2)

    def test_the_ranking_knows_what_the_players_know(self):
        bob = self.meet("Bob")
        scores = {self.anna: 50, bob: 150}
        for role, score in scores.items():
            self.ask(role, "CG_CONTEND_OPEN_ACT_PANEL")
            self.ask(role, "CG_CONTEND_CHOOSE_COUNTRY", country=2)
            add_score(role, score)
        ranks = {one["charId"]: (one["rank"], one["sorceMatchScore"]) for one in standings(self.world, 2)}
        for role, score in scores.items():
            self.assertEqual(ranks[role.id], (role.properties[RANK], score))
        self.assertLess(bob.properties[RANK], self.anna.properties[RANK])

        add_score(self.anna, 10_000)
        best = dict(self.ask(bob, "CG_CONTEND_SCORE_MATCH_COUNTRY_TOP_ONE"))["GC_CONTEND_SCORE_MATCH_COUNTRY_TOP_ONE"].topOne
        self.assertEqual([one.country for one in best], [1, 2, 3, 4])
        self.assertEqual((best[1].name, best[1].sorceMatchScore), ("Anna", 10_050))
        ranks = dict(self.ask(bob, "CG_CONTEND_SCORE_MATCH_TOP_RANK_LIST"))["GC_CONTEND_SCORE_MATCH_TOP_RANK_LIST"].challengeListOfCountry
        self.assertEqual([(one.countryInex, one.challengeList[0].name) for one in ranks], [(one.country, one.name) for one in best])


class ChampionshipTest(RulesTest):
    def setUp(self):
        super().setUp()
        self.ask(self.anna, "CG_CONTEND_OPEN_ACT_PANEL")

    def wait(self, stage):
        """Until this stage of the contest has begun; gives what the players hear then."""
        while stages.current()[1] != stage:
            self.clock.return_value += 15
        return dict(self.ask(self.anna, "CG_CONTEND_OPEN_ACT_PANEL"))

    def fight(self, role, target, won=True):
        fight = dict(self.ask(role, "CG_CONTEND_CHALLENGE_CHAMPIONSHIP_RANK", selfRank=role.championship["rank"], targetRank=target))
        return dict(self.ask(role, "CG_CLIENT_BATTLE_RESULT", randomSeed=fight["GC_BATTLE_VS_INFO"].randomSeed, winSide=0 if won else 1))

    def test_the_best_are_invited_fight_for_ranks_and_earn_what_these_are_worth(self):
        self.assertNotIn("GC_CONTEND_INTATION_LETTER", self.wait(stages.INVITATIONS))
        self.assertRefused(self.anna, "CG_CONTEND_CHALLENGE_CHAMPIONSHIP_RANK", selfRank=0, targetRank=0)

        self.wait(stages.SCORE_MATCH)
        self.anna.arena["rank"] = 700
        letter = self.wait(stages.INVITATIONS)["GC_CONTEND_INTATION_LETTER"].letter
        self.assertEqual((letter.invationFromType, letter.value), (2, 700))
        self.assertRefused(self.anna, "CG_CONTEND_CHALLENGE_CHAMPIONSHIP_RANK", selfRank=33, targetRank=30)

        self.assertNotIn("GC_CONTEND_INTATION_LETTER", self.wait(stages.CHAMPIONSHIP))
        told = dict(self.ask(self.anna, "CG_CONTEND_ENTER_CHIMPIONSHIP"))["GC_CONTEND_ENTER_CHIMPIONSHIP_INFO"]
        self.assertEqual((told.selfRank, [one.rank for one in told.challengeList]), (33, [28, 29, 30, 31, 32]))
        self.assertEqual(self.fight(self.anna, 28, won=False)["GC_BATTLE_RESULT"].extraInformation, [33, 33])
        self.assertEqual(self.fight(self.anna, 28)["GC_BATTLE_RESULT"].extraInformation, [33, 28])
        self.assertRefused(self.anna, "CG_CONTEND_CHALLENGE_CHAMPIONSHIP_RANK", selfRank=33, targetRank=27)

        gold = self.anna.has(CURRENCY, GOLD)
        self.wait(stages.OVER)
        self.wait(stages.SCORE_MATCH)
        self.assertEqual(self.anna.has(CURRENCY, GOLD), gold + 800, "once")
        self.assertIn("GC_CONTEND_INTATION_LETTER", self.wait(stages.INVITATIONS), "the same again")

    def test_a_new_contest_brings_new_opponents(self):
        self.ask(self.anna, "CG_CONTEND_ENTER_SCORE_MATCH")
        self.anna.contest[0]["killed"] = True
        self.wait(stages.OVER)
        self.wait(stages.SCORE_MATCH)
        told = dict(self.ask(self.anna, "CG_CONTEND_ENTER_SCORE_MATCH"))["GC_CONTEND_SCORE_MATCH_OPPONENT_INFO"]
        self.assertEqual([one.killed for one in told.opponets], [False] * 3)

    def test_the_winner_is_known_by_his_title(self):
        self.anna.arena["rank"] = 1
        self.wait(stages.CHAMPIONSHIP)
        self.anna.championship["rank"] = 2
        self.fight(self.anna, 1)
        gold = self.anna.has(CURRENCY, GOLD)
        self.wait(stages.OVER)
        self.assertEqual(self.anna.has(CURRENCY, GOLD), gold + 3000 + 5000)
        self.assertIn(201, self.anna.titles)

    def test_players_take_ranks_from_each_other(self):
        bob = self.meet("Bob")
        for role in (self.anna, bob):
            role.arena["rank"] = 900 + role.id
        self.wait(stages.CHAMPIONSHIP)
        self.ask(bob, "CG_CONTEND_OPEN_ACT_PANEL")
        self.fight(bob, 30)
        self.fight(self.anna, 30)
        self.assertEqual((self.anna.championship["rank"], bob.championship["rank"]), (30, 33))
        self.assertEqual(dict(self.heard(bob))["GC_CONTEND_ENTER_CHIMPIONSHIP_INFO"].selfRank, 33)
        best = dict(self.ask(bob, "CG_CONTEND_CHAMPIONSHIP_TOP_RANK_LIST"))["GC_CONTEND_CHAMPIONSHIP_TOP_RANK_LIST"].challengeList
        self.assertEqual((len(best), best[29].name), (32, "Anna"))

    def test_more_fights_can_be_bought(self):
        self.anna.arena["rank"] = 1
        self.wait(stages.CHAMPIONSHIP)
        for _ in range(5):
            self.fight(self.anna, 30, won=False)
        self.assertRefused(self.anna, "CG_CONTEND_CHALLENGE_CHAMPIONSHIP_RANK", selfRank=33, targetRank=30)
        gold = self.anna.has(CURRENCY, GOLD)
        self.ask(self.anna, "CG_CONTEND_BUY_CHALLAGE_COUNT", challageType=2, buyCount=2)
        self.assertEqual(gold - self.anna.has(CURRENCY, GOLD), 50 + 100)
        self.fight(self.anna, 30)


class BagTest(RulesTest):
    def test_using_items(self):
        bread = self.slot(1, 201)
        before, count = self.anna.has(CURRENCY, FOOD), self.anna.has(ITEM, 201)
        events = self.ask(self.anna, "CG_USE_ITEM_MULTI", bagId=1, index=bread, heroUUID=0, param="", usenum=3)
        self.assertEqual([name for name, _ in events], ["GC_PROPERTY_CHANGED_NUMBER", "GC_ITEM_UPDATE", "GC_GAIN_ITEM_POPUP"])
        self.assertEqual(self.anna.has(CURRENCY, FOOD), before + 30)
        self.assertEqual(events[1][1].item.count, count - 3)
        self.assertRefused(self.anna, "CG_USE_ITEM_MULTI", bagId=1, index=bread, heroUUID=0, param="", usenum=count)
        self.assertRefused(self.anna, "CG_USE_ITEM", bagId=2, index=1, heroUUID=0, param="")

    def test_boxes(self):
        choice = self.slot(1, 331)
        self.assertRefused(self.anna, "CG_USE_ITEM", bagId=1, index=choice, heroUUID=0, param="9")
        events = dict(self.ask(self.anna, "CG_USE_ITEM", bagId=1, index=choice, heroUUID=0, param="2"))
        self.assertEqual(events["GC_HERO_ADD"].hero.heroTempID, 63002)
        self.assertEqual(events["GC_REMOVE_ITEM"].index, choice)
        self.ask(self.anna, "CG_BATCH_USE_ITEM", bagId=1, index=self.slot(1, 321), heroUUID=0, useCount=5)

    def test_heroes_learn(self):
        number, hero = [*self.anna.heroes.items()][1]
        book, level = self.slot(1, 232), 10
        hero["level"] = level
        events = dict(self.ask(self.anna, "CG_USE_ITEM_MULTI", bagId=1, index=book, heroUUID=number, param="", usenum=10))
        self.assertGreater(self.anna.heroes[number]["level"], level)
        self.assertEqual(events["GC_PROPERTY_CHANGED_NUMBER"].roleUUID, number)

    def test_selling(self):
        silver = self.anna.has(CURRENCY, SILVER)
        sword = self.slot(2, 20311)
        events = dict(self.ask(self.anna, "CG_SELL_TREASURE_ITEM", bagId=2, index=[sword]))
        self.assertEqual(self.anna.has(CURRENCY, SILVER), silver + events["GC_GAIN_ITEM_POPUP"].gainItems[0].bonusCount)
        self.assertRefused(self.anna, "CG_SELL_TREASURE_ITEM", bagId=2, index=[sword])


class ShopTest(RulesTest):
    def test_common_shop(self):
        goods, points = {"shopType": 1, "goodsId": 10105}, self.anna.has(CURRENCY, 12)  # two a day, for 200 points each
        self.assertRefused(self.anna, "CG_BATTLE_SHOP_BUY_ITEM", **goods, buyCount=3)
        events = dict(self.ask(self.anna, "CG_BATTLE_SHOP_BUY_ITEM", **goods, buyCount=2))
        self.assertEqual((events["GC_BATTLE_SHOP_UPDATE"].buyInfo.curCount, events["GC_BATTLE_SHOP_UPDATE"].buyInfo.buyFull), (2, 1))
        self.assertEqual(self.anna.has(CURRENCY, 12), points - 400)
        self.assertRefused(self.anna, "CG_BATTLE_SHOP_BUY_ITEM", **goods, buyCount=1)
        self.heard(self.anna)
        self.wait(86400)
        told = [event.buyInfo for name, event in self.heard(self.anna) if name == "GC_BATTLE_SHOP_UPDATE"]
        self.assertEqual([(one.goodsId, one.curCount, one.buyFull) for one in told], [(10105, 0, 0)])
        self.ask(self.anna, "CG_BATTLE_SHOP_BUY_ITEM", **goods, buyCount=1)

    def test_some_goods_cost_less(self):
        for goods, cost in ((110101, 100), (110105, 1600)):
            gold = self.anna.has(CURRENCY, GOLD)
            self.ask(self.anna, "CG_BATTLE_SHOP_BUY_ITEM", shopType=11, goodsId=goods, buyCount=1)
            self.assertEqual(gold - self.anna.has(CURRENCY, GOLD), cost)

    def test_goods_come_back(self):
        """Those of a day after a day, those of a week on Monday."""
        self.wait((4 - today()) % 7 * 86400)
        for shop in commonshops.GOODS:
            self.anna.commonshops |= {(shop, goods): 1 for goods, row in commonshops.rows(shop).items() if row.buyCycle}
        self.wait(86400)
        self.assertEqual({commonshops.rows(shop)[goods].buyCycle for shop, goods in self.anna.commonshops}, {commonshops.WEEK})
        self.wait(5 * 86400)
        self.assertTrue(self.anna.commonshops)
        self.wait(86400)
        self.assertEqual(self.anna.commonshops, {})

    def test_mall(self):
        for count, cost in ((4, 20 + 20 + 20 + 30), (2, 30 + 30)):
            gold = self.anna.has(CURRENCY, GOLD)
            self.ask(self.anna, "CG_MALL_SHOP_BUY_ITEM", goodsId=10010, buyCount=count)
            self.assertEqual(self.anna.has(CURRENCY, GOLD), gold - cost)
        for count in (0, 7, 1000, (1 << 31) - 1):
            self.assertRefused(self.anna, "CG_MALL_SHOP_BUY_ITEM", goodsId=10010, buyCount=count)

    def test_general_shop(self):
        (_, shop), = self.ask(self.anna, "CG_OPEN_SHOP", shopType=1, openType=0)
        self.assertEqual([place.itemState for place in shop.shopItems], [1] * 8)
        events = self.ask(self.anna, "CG_BUY_SHOP_ITEM", shopType=1, itemIndex=2)
        self.assertIn("GC_SHOP_POSITION_UPDATE", dict(events))
        self.assertEqual([update.quest.questID for name, update in events if name == "GC_QUEST_UPDATE"], [1004])
        self.assertRefused(self.anna, "CG_BUY_SHOP_ITEM", shopType=1, itemIndex=2)
        self.assertEqual(self.ask(self.anna, "CG_OPEN_SHOP", shopType=1, openType=0)[0][1].shopItems[2].itemState, 0)
        self.ask(self.anna, "CG_REFRESH_SHOP", shopType=1)
        self.ask(self.anna, "CG_BUY_SHOP_ITEM", shopType=1, itemIndex=2)


    def test_sale(self):
        events = dict(self.ask(self.anna, "CG_BUY_LIMIT_SHOP_ITEM", itemIndex=0))
        self.assertEqual([goods.hasBought for goods in events["GC_LIMIT_BUY"].items][:2], [True, False])
        self.assertRefused(self.anna, "CG_BUY_LIMIT_SHOP_ITEM", itemIndex=0)
        self.ask(self.anna, "CG_CLAIM_LIMIT_SHOP_BONUS", bonusID=1)
        self.assertRefused(self.anna, "CG_CLAIM_LIMIT_SHOP_BONUS", bonusID=1)

        for place in range(1, len(self.anna.sale["goods"])):
            offer = dict(self.ask(self.anna, "CG_BUY_LIMIT_SHOP_ITEM", itemIndex=place))["GC_LIMIT_BUY"]
        self.assertEqual((offer.points, offer.leftChargeTimeInSeconds), (100, 3600))
        self.wait(3600)
        self.assertEqual(dict(self.heard(self.anna))["GC_LIMIT_BUY"].points, 0)
        gold = self.anna.has(CURRENCY, GOLD)
        self.ask(self.anna, "CG_CHARGE_EXCHANGE", chargeID=2)
        self.assertEqual(self.anna.has(CURRENCY, GOLD) - gold, 315)  # nothing on top any more

    def test_vip(self):
        self.assertRefused(self.anna, "CG_BUY_VIP_GIFT", vipLevel=9)
        events = dict(self.ask(self.anna, "CG_BUY_VIP_GIFT", vipLevel=2))
        self.assertIn((442, 4), [(one.key, one.value) for one in events["GC_PROPERTY_CHANGED_NUMBER"].properties])
        self.assertRefused(self.anna, "CG_BUY_VIP_GIFT", vipLevel=2)
        events = dict(self.ask(self.anna, "CG_GET_VIP_DAILY_BONUS"))
        self.assertEqual([(one.dailyDataType, one.curCount) for one in events["GC_DAILY_DATA_INFO"].dailyDatas], [(15, 1 << 8)])


class DailyTest(RulesTest):
    def test_quests_and_their_boxes(self):
        updates = [event.quest for name, event in self.ask(self.anna, "CG_GET_QUEST_BONUS", questId=1001) if name == "GC_QUEST_UPDATE"]
        self.assertEqual([(quest.questID, quest.status, quest.currentCount) for quest in updates],
                         [(1001, 3, 10), (3001, 1, 10), (3002, 1, 10), (3003, 1, 10), (3004, 1, 10)])
        self.assertRefused(self.anna, "CG_GET_QUEST_BONUS", questId=1001)
        self.assertRefused(self.anna, "CG_GET_QUEST_BONUS", questId=3001)
        events = self.ask(self.anna, "CG_GET_QUEST_BONUS", questId=2001)
        self.assertEqual([event.quest.questID for name, event in events if name == "GC_QUEST_UPDATE"], [2001, 2002])  # and the next one

    def test_signing_in(self):
        self.assertRefused(self.anna, "CG_EXPEDITION_REGIST", day=13)
        panel = dict(self.ask(self.anna, "CG_EXPEDITION_REGIST", day=12))["GC_EXPEDITION_REGIST_PANEL"]
        self.assertEqual((panel.curDay, panel.registedDays, panel.usedRetroactive), (12, [1, 2, 4, 5, 7, 12], 0))
        for late in (3, 6, 8):
            self.ask(self.anna, "CG_EXPEDITION_REGIST", day=late)
        self.assertRefused(self.anna, "CG_EXPEDITION_REGIST", day=9)
        self.wait(86400)
        self.assertEqual(dict(self.heard(self.anna))["GC_EXPEDITION_REGIST_PANEL"].curDay, 13)
        self.wait(18 * 86400)
        panel = dict(self.heard(self.anna))["GC_EXPEDITION_REGIST_PANEL"]
        self.assertEqual((panel.gmId, panel.curDay, panel.registedDays), (2, 1, []))

    def test_energy_comes_back(self):
        self.anna.pay([(CURRENCY, ENERGY, 5)])
        self.world.commit()
        self.anna.growth[ENERGY] -= 45 * 60
        self.wait(5)
        self.assertEqual(self.anna.has(CURRENCY, ENERGY), 27)

    def test_treasures(self):
        self.assertRefused(self.anna, "CG_CREATE_TREASURE", formulaId=2, count=1)
        events = dict(self.ask(self.anna, "CG_CREATE_TREASURE", formulaId=1, count=1))
        self.assertEqual([piece.count for piece in events["GC_TREASURE_FORMULA"].formula.pieces], [1, 0])


class ArenaTest(RulesTest):
    def fight(self, role, target, winner=0):
        role.properties[PURSES[ENERGY]] = 2
        fight = dict(self.ask(role, "CG_CHALLENGE_BATTLE", selfRank=role.arena["rank"], targetRank=target))["GC_BATTLE_VS_INFO"]
        self.assertTrue(all(unit.hpCur > 0 for side in fight.attackerAndDefender for unit in side.battleUnits))
        report = {"randomSeed": fight.randomSeed, "winSide": winner}
        result = dict(self.ask(role, "CG_CLIENT_BATTLE_RESULT", **report))["GC_BATTLE_RESULT"]
        self.assertEqual(self.ask(role, "CG_CLIENT_BATTLE_RESULT", **report), [])  # nobody wins twice
        return result

    def test_the_winner_takes_the_rank(self):
        gold, bert = self.anna.has(CURRENCY, GOLD), self.meet("Bert")
        self.assertEqual(self.fight(self.anna, 1900, winner=1).extraInformation, [2000, 2000])
        self.assertEqual(self.fight(self.anna, 1900).extraInformation, [2000, 1900])
        self.assertEqual(self.anna.has(CURRENCY, ENERGY), 0)
        self.assertRefused(self.anna, "CG_CHALLENGE_BATTLE", selfRank=1900, targetRank=1800)
        self.fight(bert, 1900)
        self.assertEqual(self.anna.arena, {"rank": 2000, "best": 1900})
        self.assertEqual([name for name, _ in self.heard(self.anna)], ["GC_RANK_CHANGE"])
        info = dict(self.ask(self.anna, "CG_ARENA_INFO"))["GC_ARENA_INFO"]
        self.assertEqual([one.name for one in info.challengeList[-2:]], ["Bert", "Anna"])
        self.assertRefused(self.anna, "CG_BATTLE_SHOP_BUY_ITEM", shopType=1, goodsId=10203, buyCount=1)
        self.fight(self.anna, 1000)
        self.assertEqual(self.anna.has(CURRENCY, GOLD), gold)  # half a piece for the first rank that counts
        for target in (0, 1, 1000, 1001, 5000):
            self.assertRefused(self.anna, "CG_CHALLENGE_BATTLE", selfRank=1000, targetRank=target)
        self.anna.properties[PURSES[12]] = 2000
        self.ask(self.anna, "CG_BATTLE_SHOP_BUY_ITEM", shopType=1, goodsId=10203, buyCount=1)  # for those of rank 1000

    def test_who_leaves_a_fight_has_lost_it(self):
        ended = []
        army = battles.army(305)
        self.assertEqual([unit["postion"] for unit in army["battleUnits"]], [1, 2, 3, 4, 5])
        for _ in range(2):
            battles.start(self.anna, battles.Kind.kAssault, army, lambda won: (ended.append(won), battles.tell_result(self.anna, 1, won)))
        self.world.commit()
        self.assertEqual([name for name, _ in self.heard(self.anna)], ["GC_BATTLE_VS_INFO"] * 2)
        self.assertEqual([name for name, _ in self.ask(self.anna, "CG_BATTLE_CANCEL")], ["GC_BATTLE_CANCEL"])
        self.assertEqual(ended, [False, False])

    def test_armies_can_be_as_strong_as_the_player(self):
        own = battles.weigh(side(self.anna))
        for army in (101, 810):
            self.assertAlmostEqual(battles.weigh(battles.rival_army(self.anna, army, 0.5)) / own, 0.5, 1)

    def test_many_fights_in_passing(self):
        coffee, anna = 2, self.anna
        self.fight(anna, 1900)
        for wish in ("", "{}", '{"times": 0, "useDuKang": 0}', '{"times": 101, "useDuKang": 1}', '{"times": 4, "useDuKang": 0}'):
            self.assertRefused(anna, "CG_SWEEP_ARENA", selfRank=1900, targetRank=2000, extraInfo=wish)
        ask = {"extraInfo": '{"times": 10, "useDuKang": 1}'}
        self.assertRefused(anna, "CG_SWEEP_ARENA", selfRank=1900, targetRank=1800, **ask)
        anna.properties[PURSES[ENERGY]] = 7
        result = dict(self.ask(anna, "CG_SWEEP_ARENA", selfRank=1900, targetRank=2000, **ask))["GC_SWEEP_ARENA_RESULT"]
        self.assertEqual((len(result.sweepArenaResultPiece), result.extraInfo), (10, '{"duKangCount": 2}'))
        self.assertEqual((anna.has(CURRENCY, ENERGY), anna.arena["rank"]), (7, 1900))
        self.assertGreaterEqual(anna.has(ITEM, coffee), 3)


class FormationTest(RulesTest):
    def line(self):
        """Who stands at the places of the fight, from 1: {place: template}"""
        return {unit["postion"]: unit["heroTemplateId"] for unit in side(self.anna)["battleUnits"]}

    def put(self, hero, place):
        return dict(self.ask(self.anna, "CG_CHANGE_COLUMN_HERO", heroId=hero, formationId=1, positionId=place))

    def test_heroes_come_change_and_go(self):
        own, bram, ilse, free = [[*self.anna.heroes][place] for place in (0, 1, 3, 4)]
        strength = power(self.anna.heroes)
        self.assertEqual(self.line(), {1: 1001, 3: 61001, 4: 62005, 6: 63004})
        columns = self.put(free, 9)["GC_BATTLE_COLUMN_LIST"].battleColumnList
        self.assertEqual([column.heroUuid for column in columns][4:], [0, free])
        self.assertGreater(power(self.anna.heroes), strength)
        self.put(0, 9)
        self.assertEqual(power(self.anna.heroes), strength)
        self.put(bram, 1)
        self.put(free, 6)
        self.assertEqual(self.line(), {1: 61001, 3: 1001, 4: 62005, 6: 64006})
        for hero, place in ((0, 3), (ilse, 3), (5, 1), (ilse, 2), (ilse, 0), (ilse, 10)):
            self.assertRefused(self.anna, "CG_CHANGE_COLUMN_HERO", heroId=hero, formationId=1, positionId=place)
        self.anna.properties[LEVEL] = 24
        self.assertRefused(self.anna, "CG_CHANGE_COLUMN_HERO", heroId=ilse, formationId=1, positionId=9)

    def test_formations_have_their_places(self):
        health = side(self.anna)["battleUnits"][0]["hpMax"]
        told = dict(self.ask(self.anna, "CG_CHANGE_BATTLE_FORMATION", formationId=1, columnIndexs=[2, 0, 1, 3, 0, 4, 5, 0, 6]))
        self.assertEqual(told["GC_BATTLE_FORMATION_LIST"].formationInfo.columnIndexs[:3], [2, 0, 1])
        self.assertEqual(self.line(), {1: 61001, 3: 1001, 4: 62005, 6: 63004})
        for columns in ([], [2, 1, 0, 3, 0, 4, 5, 0, 6], [2, 0, 2, 3, 0, 4, 5, 0, 6]):
            self.assertRefused(self.anna, "CG_CHANGE_BATTLE_FORMATION", formationId=1, columnIndexs=columns)
        told = dict(self.ask(self.anna, "CG_BATTLE_FORMATION_ENABLE", formationId=2))
        self.assertEqual(told["GC_BATTLE_FORMATION_ENABLED"].formationId, 2)
        self.assertEqual(self.line(), {2: 1001, 4: 61001, 5: 62005, 6: 63004})
        self.assertEqual(side(self.anna)["battleUnits"][0]["hpMax"], health - 30)  # this place makes him strike harder instead
        self.assertRefused(self.anna, "CG_BATTLE_FORMATION_ENABLE", formationId=7)


class FriendsTest(RulesTest):
    def test_becoming_friends(self):
        bert = self.meet("Bert")
        self.ask(self.anna, "CG_APPLY_ADD_FRIEND", name="Bert")
        self.assertEqual([one.name for one in dict(self.heard(bert))["GC_FRIEND_APPLY_LIST_UPDATE"].friendInfo], ["Anna"])
        events = dict(self.ask(bert, "CG_ACCEPT_ADD_FRIEND_APPLY", uuid=self.anna.id))
        self.assertEqual([one.name for one in events["GC_FRIEND_INFO_UPDATE"].friendInfo], ["Anna"])
        self.assertIn("GC_FRIEND_APPLY_LIST_DELETE", events)
        self.assertIn("GC_FRIEND_INFO_UPDATE", dict(self.heard(self.anna)))

        energy = bert.has(CURRENCY, ENERGY)
        self.ask(self.anna, "CG_SEND_ENERGY_DAN", targetUuuid=bert.id)
        self.assertTrue(dict(self.heard(bert))["GC_FRIEND_INFO_UPDATE"].friendInfo[0].receiveEnergyDan)
        self.assertRefused(self.anna, "CG_SEND_ENERGY_DAN", targetUuuid=bert.id)
        self.ask(bert, "CG_DRAW_ENERGY_DAN", targetUuuid=self.anna.id)
        self.assertEqual(bert.has(CURRENCY, ENERGY), energy + 1)

        self.ask(bert, "CG_DELETE_FRIEND", uuid=self.anna.id)
        self.assertEqual(dict(self.heard(self.anna))["GC_FRIEND_DELETE_RESULT"].uuid, bert.id)

    def test_letters(self):
        bert = self.meet("Bert")
        self.heard(self.anna)
        self.assertEqual(self.ask(self.anna, "CG_SEND_MAIL", recName="Bert", content="Tea at four?"), [])
        self.assertEqual(dict(self.heard(bert))["GC_MAIL_UPDATE"].mail.rawMail[1:3], ["Anna", "Tea at four?"])
        self.assertRefused(self.anna, "CG_SEND_MAIL", recName="Nobody", content="Hello?")
        friend = people.made_up(people.FIRST + 3)
        answer = self.told("CG_SEND_MAIL", recName=friend["name"], content="Hello?")["GC_MAIL_UPDATE"].mail
        self.assertEqual(answer.rawMail[3], str(friend["level"]))
        self.assertRefused(self.anna, "CG_SEND_MAIL", recName="Bert", content="茶" * 400)
        self.assertEqual(len(self.ask(bert, "CG_OPEN_MAIL_PANEL")[0][1].mailInfos), 5)

    def test_talk_is_heard_by_those_whom_it_is_for(self):
        bert = self.meet("Bert")
        self.heard(self.anna)
        bert.about["country"] = self.anna.about["country"] + 1
        for scope, hears in ((EVERYBODY, True), (COUNTRY, False)):
            self.ask(self.anna, "CG_CHAT_MSG", scope=scope, content="Hello")
            self.assertEqual("GC_CHAT_MSG" in dict(self.heard(bert)), hears)
        self.ask(self.anna, "CG_CHAT_MSG", scope=PRIVATE, destRoleUUID=bert.id, content="Psst")
        self.assertEqual(dict(self.heard(bert))["GC_CHAT_MSG"].toRole.name, "Bert")
        self.assertEqual([one.content for one in self.ask(bert, "CG_CACHE_CHATS", scope=PRIVATE)[0][1].chatInfos], ["Psst"])
        self.assertRefused(self.anna, "CG_CHAT_MSG", scope=3, content="Hello")
        self.assertRefused(self.anna, "CG_CHAT_MSG", scope=EVERYBODY, content=" ")


class GuildTest(RulesTest):
    def test_everybody_is_in_a_guild_which_the_first_one_leads(self):
        bert = self.meet("Bert")
        self.assertEqual([guilds.office_of(role) for role in (self.anna, bert)], [guilds.CHAIRMAN, guilds.MEMBER])
        self.assertEqual(dict(self.heard(self.anna))["GC_GUILD_DETAIL_PANEL"].guild.memberCount, 32)
        members = dict(self.ask(bert, "CG_GUILD_MEMBER_PANEL"))["GC_GUILD_MEMBER_PANEL"].guildMembers
        self.assertEqual([(one.characters[0].name, one.privilege) for one in members[-2:]], [("Anna", 2), ("Bert", 0)])

        guilds.leave(bert)
        self.world.commit()
        texts = dict(self.heard(bert))["GC_PROPERTY_CHANGED_STRING"].properties
        self.assertEqual([(one.key, one.value) for one in texts][:2], [(504, "0"), (505, "")])
        self.assertRefused(bert, "CG_GUILD_MEMBER_PANEL")
        guilds.join(bert, guilds.FIRST + 1)
        self.assertEqual(guilds.guild_of(bert)["name"], "Otters of the Weir")
