"""What the build says about lines that it can't read, in all kinds of files."""
import unittest

from generating import generate

NOT_UTF8 = "this isn't UTF-8; save the file as that"
LATIN = "\udcfc"  # becomes a byte that Latin-1 has for an umlaut


class Source(unittest.TestCase):
    def test_lines_that_cannot_be_read_are_told_with_their_place(self):
        screen, table, rows = {"A.ui": "screen A"}, {"A.tables": "HeroVO\n    string name"}, ("--rows", ".")
        for files, options, place, mistake in [
            ({"A.ui": 'screen A\ntext Txt "Gilde'}, (), "A.ui:2", "a quote is missing"),
            ({"A.ui": 'screen A\nbutton Btn Go" small'}, (), "A.ui:2", "a quote is missing"),
            ({"A.ui": 'screen A\ntext Txt "An inch: 1\\""'}, (), "", ""),
            (table | {"A_HeroVO.rows": 'key name\n5 "Bram\n6 Nell'}, rows, "A_HeroVO.rows:2", "a quote is missing"),
            ({"A.ui": f'screen A\ntext Txt "Gl{LATIN}ck"\ntext Txt2 "Two"'}, (), "A.ui:2", NOT_UTF8),
            ({"A.ui": f'# Gl{LATIN}ck\nscreen A\ntext Txt "Glück"'}, (), "", ""),
            ({"A.ui": "\ufeffscreen A"}, (), "", ""),  # as some editors begin a file
            (table | {"A_HeroVO.rows": f"key name\n5 M{LATIN}ller"}, rows, "A_HeroVO.rows:2", NOT_UTF8),
            (screen | {"A.cpp": f'LOGIC(A)\n\nsay("Gl{LATIN}ck");'}, ("--check",), "A.cpp:3", NOT_UTF8),
        ]:
            self.assertEqual(generate(files, *options)[0], mistake and f"{place}: error: {mistake}")


if __name__ == "__main__":
    unittest.main()
