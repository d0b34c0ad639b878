import re
import unittest

import practising  # noqa: F401: the game's tables
from game import CURRENCY, ITEM, load_rules, parts, tables
from supply import GROWING, JOINED, MADE, PRICE, rewards_and_prices, supply, ways
from rules.commonshops import GOODS

# Only who practises has old weapons and armour, so that he can sell them.
OLD = {20311, 20312, 20313, 20314, 20411, 40412}
# What rules take without a table: purchases with gold and energy, the skills of kings, wheels and the trial; bells, deeds and wine.
TAKEN_BY_RULE = {(CURRENCY, money) for money in (1, 2, 4, 5, 26, 37, 38, 39)} | {(ITEM, 27), (ITEM, 305), (ITEM, 80)}
SOLD_TO_COLLECTORS = range(1, 7)  # kinds of items
# Where the things of a place come from, by what the short cut opens. Shops tell it themselves.
PLACES = {
    "GL_WorldMap": "Raid_", "EL_MainView": "Eliteraid_", "ArenaMain": "Arena_Arena[CMR]", "PeerlessMainScene": "Kingdom_Kingdom[BCE]",
    "AllianceSacrificeMainView": "prayers|Alliance_GuildLevel", "Dbmain": "treasures", "Famous_MainView": "Famous_", "QuestMainView": "Quest_",
    "NS_main": "Dailyregist_", "HolyanimalsList2": "beasts", "ZhuanpanMain": "Rich_RichRoulette", "MuniuliumatMainView": "Rich_RichTravel",
    "BaguaMain": "Rich_RichChooseCard", "AllianceLiveMainView": "guildlife|Alliance_GuildActShop",
    "AllianceCampMain": "guildbuildings|Shop_WorldWarShopItem:8|AllianceCity_", "AllianceCaveMain": "AllianceCave_", "BreachMain": "breach",
    "RebelMain": "Rebel_Rebel[AB]", "ASG_JiFenMain": "contest|Contend_Contend[GRS]", "CwarMainView": "War_|Warquest_",
    "AllianceMainViewout": "chase|Alliancewar_|Robgrain_", "RecoveryMainView": "Hero_Hero.decompose", "FriendMainView": "friends",
    "FivePropertiesMainView": "trial|Property_", "RecruitMainView": "recruiting", "VipMainView": "top-ups|Vip_",
    "AR_Main": "Guildraid_", "Shopmain": "Tmall_MallItem:",
    "GeneralShopMain,1": "Shop_HeroShopItem:", **{f"GeneralShopMain,{stall}": f"Shop_WorldWarShopItem:{stall}" for stall in (2, 4)},
    **{f"CShopMainView,{shop}": f"{goods}:" for shop, goods in GOODS.items()}}


class SupplyTest(unittest.TestCase):
    @classmethod
    def setUpClass(cls):
        load_rules()
        cls.had = supply()
        cls.prices = {thing for place, thing in rewards_and_prices() if PRICE.fullmatch(place)}
        cls.prices |= {price for _, place, takes in ways() if re.search(r"Shop\w*:", place) for price in takes}
        cls.tried = {(ITEM, item) for name, part in parts.items() if name != "bags" for item in part.things}

    def test_what_features_take_can_be_had(self):
        """Practising roles are given all of it. Others have to find it."""
        samples = {(ITEM, item) for item in parts["bags"].things if item not in OLD}
        self.assertEqual(names((self.prices | self.tried | samples) - self.had.keys()), [])

    def test_what_is_given_is_good_for_something(self):
        useless = self.had.keys() - self.prices - self.tried - TAKEN_BY_RULE
        self.assertEqual(names(thing for thing in useless if thing[0] in (CURRENCY, ITEM) and not is_of_use(thing)), [])

    def test_who_lacks_something_is_led_to_it(self):
        """As ItemPlace finds it: to shops that sell it, and where the table says."""
        lost, wrong = [], []
        for thing in self.prices | self.tried:
            if thing[0] not in (CURRENCY, ITEM) or thing[0] == ITEM and tables.Item_ItemTemplateVO[thing[1]].typeId in GROWING:
                continue
            sold = any(re.search(r"Shop\w*:|Mall", place) for place in self.had[thing])
            named = short_cuts(thing)
            lost += [] if sold or named else [thing]
            wrong += [(*names([thing]), way) for way in named if not any(re.match(PLACES[way], place) for place in self.had[thing])]
        self.assertEqual((names(lost), wrong), ([], []))


def short_cuts(thing):
    """What opens where the table says that it is found."""
    for row in tables.Item_ItemOutputTemplateVO.values():
        if (row.itemType, row.itemId) == thing:
            cuts = [tables.Funcshow_FuncFastInTemplateVO[cut] for place in range(22) if (cut := getattr(row, f"outputIndexList_outputIndex{place}"))]
            return [tables.Quest_QuestJumpTemplateVO[cut.jumpId].jumpId for cut in cuts]
    return []


def is_of_use(thing):
    row = tables.Item_ItemTemplateVO.get(thing[1]) if thing[0] == ITEM else None
    return row and (row.canUse or row.composeNeedCount or row.typeId in (*SOLD_TO_COLLECTORS, *MADE, *GROWING, *JOINED))


def names(things):
    return sorted(tables.Item_ItemTemplateVO[id].name if kind == ITEM else f"{kind}:{id}" for kind, id in things)


if __name__ == "__main__":
    unittest.main()
