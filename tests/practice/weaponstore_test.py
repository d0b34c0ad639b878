from practising import RulesTest
from game import CURRENCY, GOLD, ITEM, SILVER
from rules import weapons
from rules.heroes import power
from rules.weapons import BAG, HAMMER, SWORD
from rules.weaponstore import FRAGMENTS


class StorageTest(RulesTest):
    def test_the_handbook_remembers_what_was_sold(self):
        def known():
            return dict(self.ask(self.anna, "CG_GENERAL_HANDBOOK_INFO", handbookType=1))["GC_GENERAL_HANDBOOK_INFO"].haveTargetId

        hammer, silver = self.slot(BAG, HAMMER + 4), self.anna.has(CURRENCY, SILVER)
        told = self.ask(self.anna, "CG_GOD_WEAPON_SALE", rebornItemIndex=[hammer, self.slot(BAG, SWORD + 1)])
        self.assertEqual(self.anna.has(CURRENCY, SILVER) - silver, 500 * 16 + 500)
        self.assertIn("GC_GAIN_ITEM_POPUP", dict(told))
        self.assertNotIn(hammer, self.anna.bags[BAG])
        self.assertIn(HAMMER + 4, known())
        self.assertNotIn(HAMMER + 5, known())

        simple, worn = self.slot(BAG, SWORD + 1), self.slot(BAG, SWORD + 2)
        self.anna.bags[BAG][worn]["weared"] = True
        self.world.commit()
        for slots in ([], [999], [simple, simple], [simple, worn], [self.slot(BAG, SWORD + 7)]):
            self.assertRefused(self.anna, "CG_GOD_WEAPON_SALE", rebornItemIndex=slots)

    def test_fragments_become_a_weapon(self):
        fragment = self.slot(FRAGMENTS, 52703)
        self.assertEqual([event for event, _ in self.ask(self.anna, "CG_GOD_WEAPON_DARK_GOLD_COMPOSITION", itemIndex=fragment)][-2:],
                         ["GC_GOD_WEAPON_DARK_GOLD_COMPOSITION", "GC_GAIN_ITEM_POPUP"])
        self.assertEqual((self.anna.has(ITEM, 50207), self.anna.has(ITEM, 52703)), (1, 60))
        self.ask(self.anna, "CG_GOD_WEAPON_DARK_GOLD_COMPOSITION", itemIndex=fragment)
        self.assertRefused(self.anna, "CG_GOD_WEAPON_DARK_GOLD_COMPOSITION", itemIndex=fragment)


class AtlasTest(RulesTest):
    HALL, PAIR = 1, 3  # for one weapon and for two

    def weapons(self):
        return [slot for slot, weapon in self.anna.bags[BAG].items() if weapon["quality"] == weapons.ATLAS]

    def move(self, weapon, hall=HALL, place=0, operation=1):
        return {"role": self.anna, "request": "CG_GOD_WEAPON_ATLAS_SLOT_OPERATION", "atlasId": hall, "slotIndex": place,
                "operationType": operation, "itemIndex": weapon, "uuid": self.anna.bags[BAG][weapon]["uuid"]}

    def feed(self, *portions, hall=HALL):
        return {"role": self.anna, "request": "CG_GOD_WEAPON_ATLAS_EAT_FRAGMENT", "atlasId": hall,
                "costItemIndex": [self.slot(FRAGMENTS, fragment) for fragment, _ in portions], "costItemCounts": [count for _, count in portions]}

    def told(self, **ask):
        return next(hall for hall in dict(self.ask(**ask))["GC_UPDATE_GOD_WEAPON_ATLAS_INFO"].godWeaponAtlasMsgInfo if hall.atlasId == self.HALL)

    def test_a_hall_is_filled_fed_raised_and_reset(self):
        strength, (first, second, _) = power(self.anna.heroes), self.weapons()
        self.assertRefused(**self.feed((52801, 1)))
        hall = self.told(**self.move(first))
        self.assertEqual((hall.activate, hall.slot, hall.maxStar), (True, [first], 1))

        hall = self.told(**self.feed((52801, 4), (52902, 6)))
        self.assertEqual((hall.costFragmentCount, self.anna.has(ITEM, 52801)), (10, 116))
        fed = power(self.anna.heroes)
        self.assertGreater(fed, strength)
        hall = self.told(role=self.anna, request="CG_GOD_WEAPON_ATLAS_LEVEL_UP_STAR", atlasId=self.HALL)
        self.assertEqual((hall.star, hall.costFragmentCount), (1, 0))
        self.assertGreater(power(self.anna.heroes), fed)
        self.ask(**self.feed((52801, 20)))
        self.assertRefused(self.anna, "CG_GOD_WEAPON_ATLAS_LEVEL_UP_STAR", atlasId=self.HALL)
        self.anna.bags[BAG][first]["starLv"] = 1
        weapons.changed(self.anna, self.anna.bags[BAG][first])
        self.assertEqual(self.told(role=self.anna, request="CG_GOD_WEAPON_ATLAS_LEVEL_UP_STAR", atlasId=self.HALL).star, 2)

        gold = self.anna.has(CURRENCY, GOLD)
        self.assertEqual(self.told(role=self.anna, request="CG_GOD_WEAPON_ATLAS_RESET", atlasId=self.HALL).star, 0)
        self.assertEqual((gold - self.anna.has(CURRENCY, GOLD), self.anna.has(ITEM, 52801)), (100, 120))
        self.assertRefused(self.anna, "CG_GOD_WEAPON_ATLAS_RESET", atlasId=self.HALL)
        self.assertFalse(self.told(**self.move(first, operation=2)).activate)
        self.assertEqual(power(self.anna.heroes), strength)

    def test_halls_refuse_what_does_not_fit(self):
        first, second, _ = self.weapons()
        self.ask(**self.move(first))
        self.ask(**self.move(second, self.PAIR, 1))
        for wrong in (self.move(first, self.PAIR), self.move(self.slot(BAG, SWORD + 8), self.PAIR), self.move(first, 99),
                      self.move(second, self.PAIR, 2), self.move(second, self.PAIR, 0, 2), self.feed((52801, 1), hall=self.PAIR),
                      self.feed((52801, 11)), self.feed((52801, 0)), self.feed((52801, 5), (52802, -3)), self.feed((52801, 1), (52801, 1)),
                      self.feed((52701, 1)), self.feed()):
            self.assertRefused(**wrong)
        with self.assertRaises(weapons.Refusal):
            weapons.use_up(self.anna, [first])
