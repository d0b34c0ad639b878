"""What the build makes of the table files and the row files, and what it says about mistakes there."""
import contextlib
import sqlite3
import unittest

from generating import generate

HERO = """HeroVO
    int quality
    whole level
    lang name
    string tags 1..2
    int rates_ low high 0..1
    bonus costs 0..1
    amend props 0..1
"""


def rows_of(text):
    said, out = generate({"Hero.tables": HERO, "Hero_HeroVO.rows": text}, "--rows", ".")
    if said:
        return said
    with contextlib.closing(sqlite3.connect(out / "config/config.txt")) as database:
        database.row_factory = sqlite3.Row
        return [{name: row[name] for name in row.keys() if row[name]} for row in database.execute("select * from Hero_HeroVO")]


class Tables(unittest.TestCase):
    def test_rows_become_a_database(self):
        for text, row in [
            ("key quality name\n5 12.5 \"Bram Thorne\"", {"quality": 12.5, "name": "Bram Thorne"}),
            ("key quality name\n5 - Bram\n\nkey quality\n5 3", {"quality": 3, "name": "Bram"}),
            ("key id tags\n5 7 a,b", {"id": 7, "tags1": "a", "tags2": "b"}),
            ("key tags2 quality\n5 \"a, b\"", {"tags2": "a, b"}),
            ("key rates\n5 1:2,3:4", {"rates_low0": 1, "rates_high0": 2, "rates_low1": 3, "rates_high1": 4}),
            ("key costs\n5 money:34:5", {"costs_bonusType0": 1, "costs_bonusId0": 34, "costs_bonusCount0": 5}),
            ("key costs_bonusType1\n5 item", {"costs_bonusType1": 2}),
            ("key props\n5 301+120,306*=key/10", {"props_amendKey0": "301+", "props_amendValue0": "120",
                                                  "props_amendKey1": "306*", "props_amendValue1": "0.5"}),
            ("key quality\n5..5 =round(40*key**1.8)", {"quality": 725}),
            ("key name\n5 \"Step {key+1} of 9\"", {"name": "Step 6 of 9"}),
        ]:
            self.assertEqual(rows_of(text), [{"key": 5, "id": 5, **row}])
        self.assertEqual([row["quality"] for row in rows_of("key quality\n3..5 =key*2\n1 7")], [7, 6, 8, 10])
        self.assertEqual([(row["key"], row["quality"]) for row in rows_of("key quality\n6{1..2}0{09..10} =100*a+b")],
                         [(61009, 109), (61010, 110), (62009, 209), (62010, 210)])

    def test_mistakes_in_rows_are_told_with_their_place(self):
        for text, mistake in [
            ("5 3", '1: error: a line "key ..." that names the columns comes first'),
            ("key qualty\n5 3", "1: error: Hero_HeroVO has no column qualty"),
            ("key quality\nx 3", "2: error: x is no key"),
            ("key quality\n5 3 4", "2: error: 2 cells for 1 columns"),
            ("key quality\n5 good", "2: error: good is no number"),
            ("key level\n4 3\n5 =key/2", "3: error: 2.5 is no whole number, or too large for one"),
            ("key level\n5 2147483648", "2: error: 2147483648 is no whole number, or too large for one"),
            ("key quality\n5 3\n\n5 4", "4: error: key 5 stands twice"),
            ("key tags\n5 a,b,c", "2: error: a,b,c has more than 2 entries"),
            ("key costs\n5 item:34", "2: error: item:34 has not the parts costs_bonusType0, costs_bonusId0, costs_bonusCount0"),
            ("key props\n5 301+ten", "2: error: 301+ten has not the parts props_amendKey0, props_amendValue0"),
            ("key quality\n5 =kee", "2: error: kee cannot be worked out: name 'kee' is not defined"),
        ]:
            self.assertEqual(rows_of(text), f"Hero_HeroVO.rows:{mistake}")
        self.assertEqual(generate({"Hero_HeroVO.rows": "key\n"}, "--rows", ".")[0], "Hero_HeroVO.rows:1: error: there is no table Hero_HeroVO")

    def test_rows_keep_what_the_table_says(self):
        tables = """TeamVO
    int leader -> HeroVO
    int badge -> image/item/*.png
    int kind -> HeroVO.quality
    int list_ goodType goodId -> reward goodCount 0..1
    bonus prize 0
    int first last
    range first last kind
    string way -> module
    keys 3..

HeroVO
    int quality
"""
        hero = "key quality\n61 4\n"
        row = "key badge leader kind list prize first last way\n"
        screens = "screen Shop\nplanned Cart\n"
        for rows, mistakes in [
            ("3 sword1 61 4 money:7:1,exp:1:9 money:3:5 1 5\n4 sword{2*key} 0 4 - - 6 6\n5 sword3_piece 0 0 - - 1 9", ""),
            ("3 0", "there is no badge for image/item/*.png"),
            ("3 sward3", "sward3 is no thing: image/family/names.txt lists the families, and a number from 1 to 99 may follow"),
            ("3 7", "nothing is drawn for image/item/7.png: call it by one of the words in image/family/names.txt, or add its family there"),
            ("3 sword 62", "leader of key 3 is 62, which is no Hero_HeroVO"),
            ("3 sword - 5", "kind of key 3 is 5, which is no Hero_HeroVO.quality"),
            ("3 sword - - 99:1:1", "list_goodId0 of key 3 is 1, which is no reward"),
            ("3 sword - - - money:10:5", "prize_bonusId0 of key 3 is 10, which is no currency"),
            ("3 sword - - - - 5 4", "first of key 3 is 5, above last 4"),
            ("3 sword - - - - 1 5\n4 sword - - - - 5 6", "first of key 4 is 5, and another row goes to 5"),
            ("3 sword - - - - - - Shop,2\n4 sword - - - - - - Cart", "way of key 4 is Cart, which is no module"),
            ("3 sword\n5 sword", "the keys are 3.., but 4 is missing"),
        ]:
            said = generate({"Shop.ui": screens, "Hero.tables": tables, "Hero_HeroVO.rows": hero, "Hero_TeamVO.rows": row + rows}, "--rows", ".")[0]
            self.assertEqual(said.partition("error: ")[2], mistakes)
        said = generate({"Hero.tables": "HeroVO\n    int friend -> HeroTO"}, "--rows", ".")[0]
        self.assertEqual(said, "Hero.tables:2: error: there is no Hero_HeroTO to point to")

    def test_mistakes_in_tables_are_told_with_their_place(self):
        for text, mistake in [
            ("    int quality", "1: error: columns without a table"),
            ("HeroVO\n    number quality", "2: error: number is none of int, whole, string, lang, bonus, amend, range, keys"),
            ("HeroVO\n    int", "2: error: a type, names of columns and, where they are numbered, their numbers are expected"),
            ("HeroVO\n    bonus costs", "2: error: the numbers are missing: bonus costs 0..2"),
            ("HeroVO\n    int a b a", "2: error: Hero_HeroVO has a twice"),
            ("HeroVO like Shop", "1: error: there is no layout Shop"),
            ("HeroVO\n\nHeroVO", "3: error: Hero_HeroVO stands twice"),
            ("HeroVO hidden", "1: error: a table's name is expected, or a column with spaces before it"),
        ]:
            self.assertEqual(generate({"Hero.tables": text})[0], f"Hero.tables:{mistake}")


if __name__ == "__main__":
    unittest.main()
