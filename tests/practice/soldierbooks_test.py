from practising import RulesTest
from game import ITEM
from rules.soldierbooks import NOBODY

SOUL, OTHER_KIND, OTHER_COUNTRY = 81111, 81121, 82111


class SoldierBooksTest(RulesTest):
    def set(self, hole, soul):
        self.ask(self.anna, "CG_EQUIP_SOLDIER_BOOK_SOUL", id=101, index=hole, soulId=soul)

    def attributes(self):
        return self.anna.heroes[min(self.anna.heroes)]["gains"].get("book", {})

    def test_a_book_strengthens_who_carries_it(self):
        anna = self.anna
        with_soul = self.attributes()["303+"]
        self.set(0, -1)
        self.assertLess(self.attributes()["303+"], with_soul)
        self.ask(anna, "CG_EQUIP_SOLDIER_BOOK", id=102, heroColumnIndex=1, equip=True)
        self.assertEqual(anna.soldierbooks[101]["column"], NOBODY)
        self.ask(anna, "CG_EQUIP_SOLDIER_BOOK", id=102, heroColumnIndex=1, equip=False)
        self.assertFalse(self.attributes())
        for wrong in ({"id": 104, "heroColumnIndex": 1}, {"id": 102, "heroColumnIndex": 0}, {"id": 102, "heroColumnIndex": 9}):
            self.assertRefused(anna, "CG_EQUIP_SOLDIER_BOOK", equip=True, **wrong)

    def test_holes_take_souls_that_fit(self):
        had = self.anna.has(ITEM, SOUL)
        for hole, soul in (0, OTHER_COUNTRY), (1, SOUL), (9, OTHER_KIND), (1, 54001):
            self.assertRefused(self.anna, "CG_EQUIP_SOLDIER_BOOK_SOUL", id=101, index=hole, soulId=soul)
        self.set(0, OTHER_KIND)
        self.assertEqual(self.anna.has(ITEM, SOUL), had + 1, "the old one comes back")
        self.set(2, OTHER_COUNTRY)

    def test_two_souls_become_one(self):
        anna = self.anna
        had = anna.has(ITEM, OTHER_COUNTRY)
        self.ask(anna, "CG_MERGE_WARSOUL", id=OTHER_COUNTRY, targetCount=1, bookId=-1)
        self.assertEqual((anna.has(ITEM, OTHER_COUNTRY), anna.has(ITEM, OTHER_COUNTRY + 1)), (had - 2, 1))
        for wrong in ({"id": OTHER_COUNTRY, "targetCount": 99, "bookId": -1}, {"id": OTHER_COUNTRY, "targetCount": 0, "bookId": -1},
                      {"id": OTHER_COUNTRY, "targetCount": 0, "bookId": 101}, {"id": 82118, "targetCount": 1, "bookId": -1}):
            self.assertRefused(anna, "CG_MERGE_WARSOUL", **wrong)
        self.ask(anna, "CG_BATCH_MERGE_WARSOUL")
        self.assertRefused(anna, "CG_BATCH_MERGE_WARSOUL")
