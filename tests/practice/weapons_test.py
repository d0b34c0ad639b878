import json

from practising import RulesTest
from game import ITEM, Bonus
from rules import weaponrewards, weapons
from rules.heroes import power

WORN = 10


class WeaponsTest(RulesTest):
    def move(self, slot, column, off=False):
        bags = {"fromBagId": WORN, "toBagId": weapons.BAG} if off else {"fromBagId": weapons.BAG, "toBagId": WORN}
        return {"role": self.anna, "request": "CG_MOVE_ITEM", **bags, "fromIndex": slot, "toIndex": 1, "wearerIndex": column}

    def weapon(self, slot):
        return self.anna.bags[weapons.BAG][slot]

    def worn(self):
        return [slot for slot, weapon in self.anna.bags[weapons.BAG].items() if weapon["weared"]]

    def test_a_weapon_strengthens_who_wears_it(self):
        """The leader is in column 1, and fights with swords."""
        strength = power(self.anna.heroes)
        simple, fine, hammer = (self.slot(weapons.BAG, kind) for kind in (weapons.SWORD + 1, weapons.SWORD + 4, weapons.HAMMER + 4))
        told = dict(self.ask(**self.move(simple, 1)))
        self.assertTrue(told["GC_ITEM_UPDATE"].item.weared)
        self.assertEqual(told["GC_BATTLE_COLUMN_LIST"].battleColumnList[0].godWeaponUuid, self.weapon(simple)["uuid"])
        better = power(self.anna.heroes)
        self.assertGreater(better, strength)
        self.ask(**self.move(fine, 1))
        self.assertEqual(self.worn(), [fine])
        self.assertGreater(power(self.anna.heroes), better)

        for slot, column, off in ((hammer, 1, False), (fine, 0, False), (fine, 6, False), (simple, 1, True), (999, 1, False)):
            self.assertRefused(**self.move(slot, column, off))
        self.assertEqual(self.worn(), [fine])
        self.ask(**self.move(fine, 1, off=True))
        self.assertEqual((self.worn(), power(self.anna.heroes)), ([], strength))

    def test_who_takes_a_column_wears_its_weapon_if_he_can(self):
        hammer = self.slot(weapons.BAG, weapons.HAMMER + 4)
        strong = next(number for number, hero in self.anna.heroes.items() if hero["template"] == 61001)
        column, place = self.anna.heroes[strong]["column"], self.anna.formations["orders"][1].index(self.anna.heroes[strong]["column"]) + 1
        self.ask(**self.move(hammer, column))
        other = next(number for number, hero in self.anna.heroes.items() if not hero["column"])
        self.ask(self.anna, "CG_CHANGE_COLUMN_HERO", heroId=other, formationId=1, positionId=place)
        self.assertEqual(self.worn(), [])
        self.assertNotIn("weapon", self.anna.heroes[strong])

    def test_weapons_begin_with_rows(self):
        self.anna.add([Bonus(ITEM, weapons.SWORD + 2, 1)])
        for weapon in self.anna.bags[weapons.BAG].values():
            filled = weapons.filled(weapons.rows(weapon)["prop"])
            self.assertEqual(len(filled), 8 if weapon["quality"] >= weapons.DARK_GOLD else 1)
            self.assertGreater(weapon["score"], 260_000 if weapon["quality"] >= weapons.DARK_GOLD else 0)

    def test_only_free_weapons_are_used_up(self):
        first, second, third = [slot for slot, weapon in self.anna.bags[weapons.BAG].items() if weapon["templateId"] == weapons.SWORD + 1][:3]
        self.ask(**self.move(first, 1))
        for slots in ([], [first], [second, second], [second, 999]):
            with self.assertRaises(weapons.Refusal):
                weapons.use_up(self.anna, slots)
        self.assertEqual(len(weapons.use_up(self.anna, [second, third])), 2)

    def test_refining_is_rewarded(self):
        def refine(times):
            for _ in range(times):
                weaponrewards.refined(self.anna)
            self.world.commit()
            return dict(self.heard(self.anna))

        self.assertNotIn("GC_GAME_NOTIFICATION", refine(4))
        self.assertEqual(json.loads(refine(1)["GC_GAME_NOTIFICATION"].extraInfo), {"16": {"1": 1}})
        self.anna.show("weaponrewards")
        self.assertIn("GC_GAME_NOTIFICATION", dict(self.heard(self.anna)), "who comes back is told again")
        stones = self.anna.has(ITEM, 31)
        self.ask(self.anna, "CG_DAILY_ACHIEVEMENT_BONUS_INFO_DRAW", dailyAchType=1, achievementTemplateId=1)
        self.assertEqual(self.anna.has(ITEM, 31) - stones, 10)
        self.anna.show("weaponrewards")
        self.assertEqual(self.heard(self.anna), [])
        self.assertRefused(self.anna, "CG_DAILY_ACHIEVEMENT_BONUS_INFO_DRAW", dailyAchType=1, achievementTemplateId=1)

        ranks = dict(self.ask(self.anna, "CG_CROSS_GENERAL_RANK_LIST", rankOfFunctionType=2))["GC_CROSS_GENERAL_RANK_LIST"]
        own = next(one for one in ranks.generalRankPlayerInfo if one.name == "Anna")
        self.assertGreaterEqual(json.loads(own.extraInfo)["gwId"], weapons.SWORD + weapons.DARK_GOLD)
