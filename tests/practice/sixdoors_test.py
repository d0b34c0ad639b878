from practising import RulesTest
from game import ITEM

BELL, CLOCK, CROWN = 101, 102, 201  # red, dark golden, red


class SixDoorsTest(RulesTest):
    def star(self, treasure, chosen=None, counts=None):
        pieces = {600_000 + piece: count for piece, count in (chosen or {}).items()}
        return {"role": self.anna, "request": "CG_UP_STAR_SIX_DOOR_TREASURE", "treasureTemplateId": treasure,
                "costItemTemplateIds": [*pieces], "costItemCounts": counts or [*pieces.values()]}

    def test_a_treasure_is_taken_and_gets_stars(self):
        self.assertRefused(**self.star(BELL))
        self.ask(self.anna, "CG_ACTIVATION_SIX_DOOR_TREASURE", treasureTemplateId=BELL)
        self.assertRefused(self.anna, "CG_ACTIVATION_SIX_DOOR_TREASURE", treasureTemplateId=BELL)
        told = dict(self.ask(**self.star(BELL)))
        self.assertEqual(told["GC_UPDATE_SIX_DOOR_TREASURE_INFO"].sixDoorInfo.star, 1)
        self.assertTrue(all(hero["shared"]["treasures"]["301+"] == 120 for hero in self.anna.heroes.values()))

        pieces = self.anna.has(ITEM, 600_201)
        for wrong in ({}, {CROWN: 4}, {CROWN: 6}, {CLOCK: 5}, {CROWN: 6, BELL: -1}):
            self.assertRefused(**self.star(BELL, wrong))
        self.assertRefused(**self.star(BELL, {CROWN: 5}, [5, 5]))
        self.ask(**self.star(BELL, {CROWN: 5}))
        self.assertEqual(pieces - self.anna.has(ITEM, 600_201), 5)
        self.assertEqual(self.anna.sixdoors[BELL], 2)
