from unittest import mock

from practising import RulesTest
from game import tables
from rules.guildbuildings import GENERALS, MINT, QUARRY, WOODS

CAMP_SHOP = 8


class CampTest(RulesTest):
    def test_a_hall_makes_those_stronger_who_stay_there(self):
        first, second, *_ = self.anna.heroes
        attack = lambda hero: self.anna.heroes[hero]["gains"].get(f"building {GENERALS}", {}).get("301+", 0)
        self.ask(self.anna, "CG_EXCHANGE_BUILIDING_POSITION", id=GENERALS, position=0, targetId=first)
        before = attack(first)
        self.assertGreater(before, 0)
        self.ask(self.anna, "CG_LEVEL_UP_BUILDING", id=GENERALS)
        self.assertGreater(attack(first), before)
        self.ask(self.anna, "CG_EXCHANGE_BUILIDING_POSITION", id=GENERALS, position=0, targetId=second)
        self.assertEqual(attack(first), 0)
        self.assertGreater(attack(second), 0)
        self.assertRefused(self.anna, "CG_EXCHANGE_BUILIDING_POSITION", id=GENERALS, position=4, targetId=first)

    def test_yards_follow_the_main_building(self):
        self.ask(self.anna, "CG_LEVEL_UP_BUILDING", id=QUARRY)
        self.assertRefused(self.anna, "CG_LEVEL_UP_BUILDING", id=QUARRY)

    def test_a_game_with_fewer_levels(self):
        """Halls have places, nobody rises above the last level, and the ranking weighs also those who haven't come back since."""
        rows = tables.AllianceCity_GuildCityCampBuildingInfoTemplateVO
        self.meet("Ben").guildbuildings["levels"][GENERALS] = 10
        self.anna.guildbuildings["levels"] = dict.fromkeys(self.anna.guildbuildings["levels"], 9)
        self.anna.guildcamps["merit"] = 1_000_000
        with mock.patch.dict(rows):
            for row in [row for row in rows if row % 1000 == 10]:
                del rows[row]
            self.assertEqual(len(self.told("CG_OPEN_BUILDING_POSITION_PANEL", id=GENERALS)["GC_OPEN_BUILDING_POSITION_PANEL"].ids), 5)
            self.assertRefused(self.anna, "CG_LEVEL_UP_BUILDING", id=GENERALS)
            self.assertIn("GC_CROSS_GROUP_RANK_LIST", self.told("CG_CROSS_GROUP_RANK_LIST", rankType=5))

    def test_yards_tell_when_something_lies_there_again(self):
        self.ask(self.anna, "CG_ERCEIVE_BUILDING_PRODUCT", id=WOODS)
        self.wait(61)
        told = [event.buildingInfo for name, event in self.heard(self.anna) if name == "GC_UPDATE_CAMP_BUILDING_INFO"]
        self.assertTrue(any(building.id == WOODS and building.produce for building in told))

    def test_a_banquet_feeds_host_and_guests(self):
        def bonus():
            return next(event for name, event in self.heard(self.anna) if name == "GC_BUILDING_DINNER_BONUS")
        self.ask(self.anna, "CG_BUILDING_OPEN_DINNER", dinnerType=2, count=2)
        self.assertRefused(self.anna, "CG_BUILDING_OPEN_DINNER", dinnerType=1, count=2)
        self.wait(5)
        self.assertEqual(len(self.anna.banquet["table"]["guests"]), 2)
        self.wait(60)
        self.assertEqual(bonus().dinnerBonusType, 1, "a host's share")
        self.ask(self.anna, "CG_BUILDING_JOIN_DINNER", deskId=3)
        table = self.told("CG_BUILDING_CHECK_DINNER", deskId=3)["GC_BUILDING_DINNER_DETAIL_INFO"].detailDinners
        self.assertIn(self.anna.id, [guest.charId for guest in table.guests], "who looks away still sits there")
        self.wait(60)
        self.assertEqual(bonus().dinnerBonusType, 2)

    def test_the_shop_takes_the_coins_of_the_mint(self):
        coins = lambda: self.anna.properties[1312]
        before = coins()
        self.ask(self.anna, "CG_ERCEIVE_BUILDING_PRODUCT", id=MINT)
        self.assertGreater(coins(), before)
        self.assertRefused(self.anna, "CG_ERCEIVE_BUILDING_PRODUCT", id=MINT)
        self.ask(self.anna, "CG_ERCEIVE_BUILDING_PRODUCT", id=WOODS)

        before, gold = coins(), self.anna.properties[405]
        self.ask(self.anna, "CG_OPEN_SHOP", shopType=CAMP_SHOP)
        self.ask(self.anna, "CG_BUY_SHOP_ITEM", shopType=CAMP_SHOP, itemIndex=0)
        self.assertLess(coins(), before)
        for _ in range(5):
            self.ask(self.anna, "CG_REFRESH_SHOP", shopType=CAMP_SHOP)
        self.assertRefused(self.anna, "CG_REFRESH_SHOP", shopType=CAMP_SHOP)
        self.assertGreaterEqual(self.anna.properties[405], gold, "changes are free")
