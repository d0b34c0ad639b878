import time

from practising import RulesTest
from game import ITEM


class RareBooksTest(RulesTest):
    def test_a_book_is_read_in_its_time_or_faster(self):
        self.assertRefused(self.anna, "CG_RARE_BOOK_USE_SPEED_STONE", rareBookId=1, itemId=97)
        self.ask(self.anna, "CG_RARE_BOOK_LEVEL_UP", rarebookLevelId=1000)
        self.assertRefused(self.anna, "CG_RARE_BOOK_LEVEL_UP", rarebookLevelId=1000)
        self.assertEqual(self.anna.rarebooks[1]["end"], int(time.time()) + 60)
        self.wait(61)
        told = dict(self.ask(self.anna, "CG_RARE_BOOK_PANEL"))["GC_RARE_BOOK_PANEL"]
        self.assertEqual([book.levelTemplateId for book in told.rareBookInfo], [1001, 2000])

        for level in range(1, 10):
            self.ask(self.anna, "CG_RARE_BOOK_LEVEL_UP", rarebookLevelId=1000 + level)
            if level == 9:
                self.ask(self.anna, "CG_RARE_BOOK_USE_SPEED_STONE", rareBookId=1, itemId=98)
                self.assertEqual(self.anna.rarebooks[1]["level"], 10)
            self.wait(1 << 20)
            self.ask(self.anna, "CG_RARE_BOOK_PANEL")
        self.assertEqual(self.anna.has(ITEM, 98), 9)
        self.assertTrue(all(hero["shared"]["books"]["301+"] == 80 for hero in self.anna.heroes.values()))
