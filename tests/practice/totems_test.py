from practising import RulesTest
from game import CURRENCY, ITEM, SILVER
from rules import totems
from rules.totems import FREE, STONE

BOAR = 91000  # counts twice in the first slot of the first totem


class TotemsTest(RulesTest):
    def place(self, pattern):
        return self.slot(totems.BAG, pattern)

    def ask_for(self, request, **fields):
        self.ask(self.anna, request, **fields)

    def power(self):
        return sum(hero["shared"].get("totems", {}).get("301+", 0) for hero in self.anna.heroes.values())

    def test_totems_open_one_after_another(self):
        stones = self.anna.has(ITEM, STONE)
        for wrong in (1, 3, 99):
            self.assertRefused(self.anna, "CG_ACTIVATE_TOTEM", tempId=wrong)
        self.ask_for("CG_ACTIVATE_TOTEM", tempId=2)
        self.assertEqual(self.anna.totems[2], [FREE] * 3)
        self.assertLess(self.anna.has(ITEM, STONE), stones)

    def test_patterns_strengthen_heroes_and_come_back(self):
        self.ask_for("CG_EQUIP_BATTLE_PATTERN", totemId=1, slotIndex=1, bagIndex=self.place(BOAR + 4))
        once = self.power()
        self.ask_for("CG_EQUIP_BATTLE_PATTERN", totemId=1, slotIndex=0, bagIndex=-1)
        self.ask_for("CG_EQUIP_BATTLE_PATTERN", totemId=1, slotIndex=1, bagIndex=-1)
        self.assertEqual(self.power(), 0)
        self.assertEqual(self.anna.has(ITEM, BOAR + 4), 2)
        self.ask_for("CG_EQUIP_BATTLE_PATTERN", totemId=1, slotIndex=0, bagIndex=self.place(BOAR + 4))
        self.assertGreater(self.power(), once, "its own kind of slot")
        self.ask_for("CG_BATTLE_PATTERN_LEVEL", totemId=1, slotIndex=0)
        self.assertEqual(self.anna.totems[1][0], BOAR + 5)
        self.assertRefused(self.anna, "CG_BATTLE_PATTERN_LEVEL", totemId=1, slotIndex=2)
        self.assertRefused(self.anna, "CG_EQUIP_BATTLE_PATTERN", totemId=1, slotIndex=3, bagIndex=self.place(BOAR))

    def test_what_becomes_of_patterns(self):
        stones, silver = self.anna.has(ITEM, STONE), self.anna.has(CURRENCY, SILVER)
        self.ask_for("CG_BATTLE_PATTERN_REBORN", bagIndex=self.place(BOAR + 4), count=2)
        self.assertEqual(self.anna.has(ITEM, STONE) - stones, 2 * (4 + 8 + 16 + 32))
        self.assertEqual(silver - self.anna.has(CURRENCY, SILVER), 100)
        self.assertEqual(self.anna.has(ITEM, BOAR), 4)
        self.assertRefused(self.anna, "CG_BATTLE_PATTERN_REBORN", bagIndex=self.place(BOAR), count=1)

        slots = [self.place(BOAR), self.place(BOAR + 1000)]
        self.assertRefused(self.anna, "CG_BATCH_BATTLE_PATTERN_DECOMPOSE", bagIndexes=[])
        self.ask_for("CG_BATCH_BATTLE_PATTERN_DECOMPOSE", bagIndexes=slots)
        self.assertFalse(set(slots) & self.anna.bags[totems.BAG].keys())

        stones = self.anna.has(ITEM, STONE)
        self.ask_for("CG_BURIN_DECOMPOSE", tempId=83, count=30)
        self.assertEqual(self.anna.has(ITEM, STONE) - stones, 150)
        for burin, count in ((83, 1), (84, 0), (81, 1)):
            self.assertRefused(self.anna, "CG_BURIN_DECOMPOSE", tempId=burin, count=count)
