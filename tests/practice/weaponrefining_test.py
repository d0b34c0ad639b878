from practising import RulesTest
from game import CURRENCY, GOLD, ITEM
from rules import achievements, weapons


class WeaponRefiningTest(RulesTest):
    def weapon(self, slot):
        return self.anna.bags[weapons.BAG][slot]

    def prop(self, slot):
        return weapons.rows(self.weapon(slot))["prop"]

    def about(self, slot, request, **more):
        return {"role": self.anna, "request": request, "itemIndex": slot, "uuid": self.weapon(slot)["uuid"], **more}

    def test_a_result_waits_and_locked_rows_stay(self):
        dark, oil, gold = self.slot(weapons.BAG, weapons.SWORD + 7), self.anna.has(ITEM, 40), self.anna.has(CURRENCY, GOLD)
        before = [list(row) for row in self.prop(dark)]
        for locked in (range(8), [9]):
            self.assertRefused(**self.about(dark, "CG_GOD_WEAPON_TRANSMUTATION", lockedIndex=list(locked)))
        self.assertRefused(**self.about(dark, "CG_GOD_WEAPON_TRANSMUTATION_REPLACE"))
        told = dict(self.ask(**self.about(dark, "CG_GOD_WEAPON_TRANSMUTATION", lockedIndex=[0, 3])))
        self.assertEqual(told["GC_DAILY_ACHIEVEMENT_BONUS_INFO"].dailyAchType, achievements.WEAPONS)
        self.assertEqual((oil - self.anna.has(ITEM, 40), gold - self.anna.has(CURRENCY, GOLD)), (5, 100))
        waiting = weapons.rows(self.weapon(dark))["trans"]
        self.assertEqual((self.prop(dark), [waiting[0], waiting[3]]), (before, [before[0], before[3]]))
        self.ask(**self.about(dark, "CG_GOD_WEAPON_TRANSMUTATION_REPLACE"))
        self.assertEqual(self.prop(dark), waiting)
        self.assertFalse(weapons.rows(self.weapon(dark))["trans"])

    def test_casting_fills_a_row(self):
        plain, fine = self.slot(weapons.BAG, weapons.SWORD + 2), self.slot(weapons.BAG, weapons.SWORD + 4)
        self.assertRefused(**self.about(plain, "CG_GOD_WEAPON_CAST"))
        ore = self.anna.has(ITEM, 30)
        self.ask(**self.about(fine, "CG_GOD_WEAPON_CAST"))
        self.assertEqual((len(weapons.filled(self.prop(fine))), ore - self.anna.has(ITEM, 30)), (2, 25))

    def test_single_rows(self):
        dark, fine = self.slot(weapons.BAG, weapons.SWORD + 7), self.slot(weapons.BAG, weapons.SWORD + 4)
        for slot, type, row in ((fine, 1, 3), (fine, 3, 0), (fine, 1, 99)):
            self.assertRefused(**self.about(slot, "CG_GOD_WEAPON_REFINE_ROW", refineType=type, rowIndex=row))
        self.ask(**self.about(dark, "CG_GOD_WEAPON_REFINE_ROW", refineType=2, rowIndex=1))
        differing = [old != new for old, new in zip(self.prop(dark), weapons.rows(self.weapon(dark))["trans"])]
        self.assertFalse(differing[0] or any(differing[2:]))

        self.assertRefused(**self.about(fine, "CG_GOD_WEAPON_RED_REFINE", rowIndex=0))
        told = dict(self.ask(**self.about(dark, "CG_GOD_WEAPON_RED_REFINE", rowIndex=1)))
        self.assertIn("GC_GOD_WEAPON_RED_REFINE", told)
        self.assertEqual(self.prop(dark)[1][1], weapons.RED)

    def test_rows_to_practise(self):
        bright, dark = self.slot(weapons.BAG, weapons.SWORD + 8), self.slot(weapons.BAG, weapons.SWORD + 7)
        self.assertRefused(**self.about(bright, "CG_GOD_WEAPON_DARK_GOLD_TRANSMUTATION", refineType=1, rowIndex=4))
        feed = {"costItemTemplateIds": 52701, "rowIndex": 0}
        self.ask(**self.about(bright, "CG_GOD_WEAPON_COLORED_GOLD_TRANSMUTATION_UP", uplevel=60, **feed))
        for slot, more in ((bright, {"uplevel": 41}), (bright, {"uplevel": 0}), (bright, {"uplevel": 1, "costItemTemplateIds": 31}),
                           (dark, {"uplevel": 1})):
            self.assertRefused(**self.about(slot, "CG_GOD_WEAPON_COLORED_GOLD_TRANSMUTATION_UP", **{**feed, **more}))
        self.ask(**self.about(bright, "CG_GOD_WEAPON_DARK_GOLD_TRANSMUTATION", refineType=2, rowIndex=0))
        new = weapons.practice(self.weapon(bright))["practiseTrans"][0]
        self.ask(**self.about(bright, "CG_GOD_WEAPON_DARK_GOLD_TRANSMUTATION_CONFIRM", rowIndex=0))
        self.assertEqual(weapons.practice(self.weapon(bright))["practise"][0], [*new[:3], 60])
        self.assertRefused(**self.about(bright, "CG_GOD_WEAPON_DARK_GOLD_TRANSMUTATION_CONFIRM", rowIndex=0))
