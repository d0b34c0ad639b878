"""What the build says about mistakes in layout texts and in the names that sources use."""
import unittest

from generating import generate


class Screens(unittest.TestCase):
    def test_mistakes_are_told_with_their_place(self):
        for line, mistake in [
            ("text Txt smal", "a text has no smal; its look is one of banner, title, heading, number, text, value, small"),
            ("button Btn red golden", "a button has no golden"),
            ("image Img", "an image needs a picture, as in: raid/plate"),
            ("imge Img raid/plate", "there is no kind of widget and no module named imge"),
            ("image Img raid/plate clik", "an image has no clik"),
            ("button Btn arrow_left clik", "a button has no clik"),
            ("button Btn clik", "a button has no clik"),
            ("panel Panel_1 10x10 z front", "z wants a value, as in: z 10"),
            ("panel 100,50", "a panel needs a name"),
            ("row\n  text Txt 5,5 text", "a row places what it holds; leave out 5,5"),
            ("text Txt text\ntext Txt text", "Txt stands in line 2 already"),
            ("row\n\ttext Txt text", "a tab stands before this; use spaces"),
            ("district harbour", "the districts are heroes, fights, guild, market, events"),
           ("arg int", '"int" is no argument: write a type and a name'),
            ('house market "Orchard" pear', "there is no picture pear: image/family/names.txt lists them"),
            ("arg const Hero* hero", "what hero points to may be gone before the screen is: take a copy"),
            ('text Key = unquoted', 'a text for code is written: text KEY = "..."'),
            ('text A_Txt = "Two"\ntext Txt text "One"', 'A_Txt has another text at A.ui:2: "Two"'),
        ]:
            said, _ = generate({"A.ui": f"screen A\n{line}\n"})
            place = 1 + len(line.split("\n"))
            self.assertEqual(said, f"A.ui:{place}: error: {mistake}")

    def test_screens_and_records_have_names_of_their_own(self):
        said, _ = generate({"A.ui": "screen City", "a.msg": "record City\n    int id\n"})
        self.assertEqual(said, "A.ui:1: error: City is a record of the messages already: give the screen another name")

    def test_planned_modules_have_arguments_and_no_widgets(self):
        said, folder = generate({"A.ui": "planned A\narg int id = 3\nplanned B C"})
        self.assertEqual(said, "")
        self.assertIn("    int id = 3;\n    static constexpr const char* module = \"A\";\n}", (folder / "code/A.ui.h").read_text())
        for more, mistake in [("text Txt", "A.ui:2: error: A is only planned; write screen, dialog or cell when it gets its widgets"),
                              ("screen A", "A.ui:1: error: A is there now: take along what is said of it here, and delete this"),
                              ("planned B\nplanned C B", "A.ui:3: error: there is a B already")]:
            self.assertEqual(generate({"A.ui": f"planned A\n{more}"})[0], mistake)

    def test_a_title_makes_the_frame_of_a_screen(self):
        bars = "cell GlobalHeadUP\ncell ButtonBack\n"
        long = ('GlobalHeadUP Node_Head\n  text Title left margin 76 banner "One"\n  row right margin 16 gap 24\n    text Txt\n'
                'ButtonBack Node_BtnBack')
        said, folder = generate({"A.ui": bars + 'screen A\ntitle "One"\n  text Txt\ntext Last'})
        self.assertEqual(said, "")
        short = (folder / "layout/A").read_text()
        self.assertEqual(short, (generate({"A.ui": f"{bars}screen A\n{long}\ntext Last"})[1] / "layout/A").read_text())
        self.assertIn("a title is a text", generate({"A.ui": f"{bars}screen A\ntitle One"})[0])

    def test_sheets_suit_their_module(self):
        for short, long in [
            ('screen A\nsheet right 700x0\n  rows List_a 38,86\nfoot\n  text Txt\n',
             'screen A\nimage Sheet common/sheet bottom fill margin 16,84 right 700x0\n  panel Rows bottom fill margin 0,38\n'
             '    list List_a top fill margin 8,86 common/stripe\nimage Foot common/foot bottom fill 0x84 margin 8,0\n  text Txt\n'),
            ('dialog A 9x9\nhouse market "Shop" cart\nsheet "One"\n  text Txt\n',
             'dialog A 9x9\nimage Sheet common/panel around 36,38\n  column gap 18\n    text Txt\n    row 97x0\n'
             '  image Ribbon common/market_ribbon top margin -22 around 36,8\n    text Title heading "One"\n'),
            ('dialog A 9x9\nhouse market "Shop" cart\nsheet won "One"\n  text Txt\n',
             'dialog A 9x9\nimage Dusk common/mask 3000x2000\nimage Rays common/beams 960x960\ncolumn gap 20\n'
             '  image Ribbon common/market_ribbon around 64,16\n    text Title banner "One"\n  text Txt\n'),
        ]:
            said, folder = generate({"A.ui": short})
            self.assertEqual(said, "")
            self.assertEqual((folder / "layout/A").read_text(), (generate({"A.ui": long})[1] / "layout/A").read_text())
        for line, mistake in [('sheet right 700x0 "One"', "only a dialog has its title on the sheet"), ("rows", "rows need a name")]:
            self.assertIn(mistake, generate({"A.ui": f"screen A\n{line}"})[0])

    def test_a_dialog_has_a_cross_unless_a_paper_button_closes_it(self):
        """What such a button does otherwise, only its logic knows."""
        for button, has_cross in [('paper "Close"', False), ('paper "Answer" click', True), ('golden "Go" click', True)]:
            said, folder = generate({"A.ui": f"cell ButBack 52x52\ndialog A 9x9 back transparent\nsheet\n  button Btn {button}\n"})
            self.assertEqual(said, "")
            self.assertEqual("Way_out" in (folder / "layout/A").read_text(), has_cross)
            closes = "void onBtnClick() final { close(); }" in (folder / "code/A.ui.h").read_text()
            self.assertEqual(closes, not has_cross)

    def test_a_module_is_as_large_as_its_host_says(self):
        said, folder = generate({"A.ui": "cell Row 0x98 anchor 0.5,0.5\ncell A 300x98\npanel Panel_a 270x76\n  Row Row_a 270x76\n"})
        self.assertEqual(said, "")
        self.assertRegex((folder / "layout/A").read_text(), "Row Row_a .*size=270x76")

    def test_a_pair_is_a_caption_and_its_value(self):
        cells = ('cell A\npair Txt_a "Power" Txt_b heading\npair Txt_c "Rank" Txt_d below left\n',
                 'cell A\nrow gap 8\n  text Txt_a small "Power"\n  text Txt_b heading later\n'
                 'column left gap 4\n  text Txt_c small "Rank"\n  text Txt_d later\n')
        short, long = [(generate({"A.ui": cell})[1] / "layout/A").read_text() for cell in cells]
        self.assertEqual(short, long)
        self.assertIn("a pair is a caption and a value", generate({"A.ui": "cell A\npair Txt_a Txt_b"})[0])

    def test_names_in_sources_must_exist(self):
        layout = 'screen A\ntext Txt text "One"\ntext Key1 = "1"\nplanned B\n'
        for line, mistake in [
            ('getText("Key1")', ""), ('alert("A_Txt")', ""), ('getText("Key" + std::to_string(n))', ""), ('open("B")', ""),
            ('getText("Key2")', "there is no text Key2"),
            ('help({"Key1", late ? "Key3" : "Key1"})', "there is no text Key3"),
            ('alert(formatText(l_lang->getText("Key4"), {"free"}))', "there is no text Key4"),
            ('getText("Kee" + std::to_string(n))', "there is no text Kee..."),
            ('const char* names[] = {"Key1", "Key7", "A7"}', "there is no text Key7"),
            ('load("image/ui/shop/potion3.png")', ""), ('load("image/ui/flask" + std::to_string(n))', ""),
            ('load("image/ui/potoin%d.png")',
             "nothing is drawn for image/ui/potoin1.png: call it by one of the words in image/family/names.txt, or add its family there"),
            ('l_command->createModule("C")', "there is no module C; if it is still to come, a layout text says: planned C"),
        ]:
            said, _ = generate({"A.ui": layout, "A.cpp": f"LOGIC(A)\nl_lang->{line};" if line.startswith("get") else f"LOGIC(A)\n{line};"},
                               "--check")
            self.assertEqual(said, mistake and f"A.cpp:2: error: {mistake}")

    def test_what_must_be_filled_in_or_answer_needs_a_logic(self):
        for line, needs in [('text Txt "One"', False), ('button Btn "Go" click', True), ('button Btn "No" paper', False), ("arg int number", True), ("call stop()", True)]:
            said, _ = generate({"A.ui": f"cell A\n{line}\n"}, "--check")
            self.assertEqual(said, "A.ui:1: error: A has no logic: no source says LOGIC(A)" if needs else "")
        said, _ = generate({"A.ui": "cell A", "A.cpp": "class ALogic : public ABase {};"}, "--check")
        self.assertIn("no source says LOGIC(A)", said)  # it was forgotten

    def test_all_mistakes_are_told_at_once(self):
        said, _ = generate({
            "A.ui": 'screen A back open\narg int\ntxt Txt_1 "One"\nimage Img\nimage Img2 raid/plate clik\nbutton Btn "Go" click',
            "B.ui": 'text Key = unquoted\ndialog B 9x9\ntext A "1"\ntext A "2"',
            "A.cpp": 'LOGIC(A)\nopen("B"); alert("A_Txt_1");\nopen("C");',
        })
        self.assertEqual([mistake.split(": ")[0] for mistake in said.split("\n")],
                         ["A.cpp:3", "A.ui:1", "A.ui:2", "A.ui:3", "A.ui:4", "A.ui:5", "B.ui:1", "B.ui:4"])

    def test_moving_a_widget_changes_no_code(self):
        def code(text):
            return (generate({"A.ui": text})[1] / "code/A.ui.h").read_text().split("\n", 1)[1]

        before = code('screen A\ntext Txt 5,5 text "One"\nbutton Btn golden "Go" click\n')
        self.assertEqual(before, code('screen A\nrow\n  button Btn red small "Stop" click\n  text Txt value\n'))
        self.assertNotEqual(before, code('screen A\ntext Txt 5,5 text "One"\nbutton Btn golden "Go"\n'))


if __name__ == "__main__":
    unittest.main()
