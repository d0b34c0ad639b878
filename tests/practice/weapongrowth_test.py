from practising import RulesTest
from game import CURRENCY, ITEM, SILVER
from rules import weapons


class WeaponGrowthTest(RulesTest):
    def weapon(self, slot):
        return self.anna.bags[weapons.BAG][slot]

    def slots(self, template):
        return [slot for slot, weapon in self.anna.bags[weapons.BAG].items() if weapon["templateId"] == template]

    def about(self, slot, request, **more):
        return {"role": self.anna, "request": request, "itemIndex": slot, "uuid": self.weapon(slot)["uuid"], **more}

    def test_weapons_of_a_kind_raise_a_stage(self):
        first, *others = self.slots(weapons.SWORD + 2)
        silver = self.anna.has(CURRENCY, SILVER)
        for fodder in ([], [first], [others[0]] * 2, self.slots(weapons.SWORD + 3)[:1], self.slots(weapons.HAMMER + 4)):
            self.assertRefused(**self.about(first, "CG_GOD_WEAPON_UP_STAGE", costSameTaxaItemIndex=fodder))
        self.assertEqual(self.anna.has(CURRENCY, SILVER), silver)
        self.ask(**self.about(first, "CG_GOD_WEAPON_UP_STAGE", costSameTaxaItemIndex=others[:3]))
        weapon = self.weapon(first)
        self.assertEqual((weapon["quality"], weapon["templateId"], len(weapons.rows(weapon)["prop"])), (3, weapons.SWORD + 3, 5))
        self.assertLess(self.anna.has(CURRENCY, SILVER), silver)

    def test_dark_gold_grows_by_levels_stars_and_rows(self):
        dark, = self.slots(weapons.SWORD + 7)
        self.ask(**self.about(dark, "CG_GOD_WEAPON_DARK_GOLD_UP_LEVEL", costSameTaxaItemIndex=self.slots(weapons.SWORD + 5)[:4]))
        self.assertGreater(self.weapon(dark)["darkGoldGodWeaponLevel"], 0)
        fragments = self.anna.has(ITEM, 52701)
        self.ask(**self.about(dark, "CG_GOD_WEAPON_DARK_GOLD_UP_STAR"))
        self.assertEqual(fragments - self.anna.has(ITEM, 52701), 20)
        self.assertEqual(len(weapons.filled(weapons.practice(self.weapon(dark))["practise"])), 2)

        other = self.slots(weapons.SWORD + 4)[0]
        row = weapons.filled(weapons.rows(self.weapon(other))["prop"])
        inject = self.about(dark, "CG_GOD_WEAPON_DARK_GOLD_INJECT", eatItemIndex=other, eatUuid=self.weapon(other)["uuid"])
        weapons.practice(self.weapon(dark))["practise"][0][3] = 1
        self.assertRefused(**inject)
        weapons.practice(self.weapon(dark))["practise"][0][3] = 0
        self.ask(**inject)
        self.assertEqual(weapons.filled(weapons.rows(self.weapon(dark))["prop"]), row)
        self.assertNotIn(other, self.anna.bags[weapons.BAG])
