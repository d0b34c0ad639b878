"""Reads the layout texts (control/*.ui) into modules with their widgets. docs/screens.md shows the language."""
import functools
import pathlib
import re
from dataclasses import dataclass, field
from itertools import takewhile

import pictures
from source import Line, Mistake, Mistakes, read_lines, read_text

# kind of widget: its class
KINDS = {
    "node": "ui::Panel", "panel": "ui::Panel", "image": "ui::ImageView", "text": "ui::Text", "button": "ui::Button", "check": "ui::CheckBox",
    "bar": "ui::LoadingBar", "field": "ui::TextField", "list": "ui::ListView", "scroll": "ui::ScrollView", "pages": "ui::PageView",
    "row": "ui::Box", "column": "ui::Box", "grid": "ui::Box",
}
BOXES = ("row", "column", "grid")
EDGES = ("left", "right", "top", "bottom")
FLAGS = ("fill", "hidden", "click", "touch", "off", "through", "clip", "later")
NAME = re.compile(r"[A-Za-z_]\w*")
NUMBER = r"-?\d+(?:\.\d+)?"
SIZE = r"\d+(?:\.\d+)?x\d+(?:\.\d+)?"
PLACE_WORD, SIZE_WORD = re.compile(f"{NUMBER},{NUMBER}"), re.compile(SIZE)

# word: (what follows it, the kinds that know it; all when none are named)
VALUES = {
    "margin": (rf"{NUMBER}(,{NUMBER})?",), "scale": (rf"{NUMBER}(,{NUMBER})?",), "anchor": (f"{NUMBER},{NUMBER}",), "turn": (NUMBER,),
    "z": (r"-?\d+",), "opacity": (r"\d+",), "gap": (NUMBER, *BOXES, "list"), "columns": (r"\d+", "grid"),
    "align": ("left|center|right", "text"), "content": (SIZE, "scroll"), "percent": (NUMBER, "bar"), "max": (r"\d+", "field"),
    "around": (rf"{NUMBER}(,{NUMBER})?", "image"), "color": (r"[0-9a-f]{8}", "panel"),
}
KIND_FLAGS = {"across": ("list", "scroll"), "password": ("field",), "ticked": ("check",), "cover": ("image",)}

PICTURES = {"image": "raid/plate", "bar": "raid/bar"}  # those that need one, with an example
# names of the control itself
TAKEN = ("logic", "update", "bind", "tapped", "as", "fieldNames")

MODULE_KINDS = ("screen", "dialog", "cell", "background")
PLANNED = "planned"  # has no widgets yet; code may open it all the same
LAYERS = ("bg", "head", "ui", "top", "left", "right", "uiSecond", "uiThird", "window", "windowTop", "tips", "lvUp", "loading", "attrFloat",
          "guide", "animation", "adjust")
BACKGROUNDS = ("none", "tree", "stone", "transparent", "full", "notclose")
PANELS = ("alert", "full", "top", "bottom", "between")
CHOICES = {"layer": LAYERS, "back": BACKGROUNDS, "opens": PANELS}


@dataclass
class Widget:
    line: Line
    kind: str
    name: str = ""
    twins: frozenset = frozenset()  # places of the modules that have it; none: all
    words: dict = field(default_factory=dict)
    caption: str | None = None
    children: list = field(default_factory=list)
    closes: bool = False  # when it is tapped; no logic has to answer

    @property
    def is_answered(self):
        return "click" in self.words and not self.closes


HOUSE_PLACES = ("home", "heroes", "fights", "guild", "market", "events")
HOUSE_WORDS = ("function", "switch", "while", "dot", "with", "news", "first")


@dataclass
class House:
    """A way from the home screen to a module: a house in one of the town's districts, or a button beside the player."""
    place: str
    key: str      # of its name
    picture: str
    words: dict   # what HOUSE_WORDS say of it


@dataclass
class Module:
    """One or several modules that share a layout, a control and a logic: the first gives these its name."""
    line: Line
    kind: str
    names: list
    words: dict = field(default_factory=dict)
    sheets: list = field(default_factory=list)
    arguments: list = field(default_factory=list)  # (type, name, default)
    samples: dict = field(default_factory=dict)  # for one of the twins; 0: for all others
    calls: list = field(default_factory=list)
    bases: list = field(default_factory=list)
    houses: list = field(default_factory=list)
    district: str = ""  # of the town, in whose colour it is held
    room: str = ""      # that lies behind it, if it isn't the district's usual one
    widgets: list = field(default_factory=list)
    fields: list = field(default_factory=list)

    @property
    def name(self):
        return self.names[0]

    @property
    def needs_logic(self):
        """Whether somebody must fill it in or answer taps and calls. A module that only shows its texts does without."""
        return bool(self.arguments or self.calls or self.bases) or any(widget.is_answered for widget in self.fields)


@dataclass
class Screens:
    """All that the layout texts say."""
    files: dict = field(default_factory=dict)    # path: (includes, modules)
    modules: dict = field(default_factory=dict)  # name: module
    texts: dict = field(default_factory=dict)    # key: (text, line)
    planned: dict = field(default_factory=dict)  # the same for those that code may open before they are there

    def with_logic(self):
        """Each module once, but for backgrounds and planned ones, with its file."""
        return [(path, module) for path, (_, modules) in self.files.items() for module in modules
                if module.kind not in ("background", PLANNED)]

    def add_text(self, key, text, line):
        known = self.texts.setdefault(key, (text, line))
        if known[0] != text:
            raise line.mistake(f'{key} has another text at {known[1].path}:{known[1].number}: "{known[0]}"')


THEME = pathlib.Path(__file__).parents[1] / "script/base/theme"  # knows how texts look, and what can stand on a button


@functools.cache
def text_looks():
    return re.findall(r'\{"(\w+)", \{\w+, ', read_text(THEME / "Styles.cpp"))


@functools.cache
def button_words():
    styles, signs = [read_text(THEME / name) for name in ("Styles.cpp", "Buttons.cpp")]
    text = styles.partition("ButtonStyle buttonStyle")[2] + signs
    return {word for words in re.findall(r'"([a-z ]+)"', text) for word in words.split()} | pictures.things()


class Reader:
    """Reads all files in two passes, since a widget may be a module of any file."""

    def __init__(self):
        self.screens = Screens()
        self.file_names = {}
        self.mistakes = Mistakes()

    def read(self, paths):
        bodies = []
        for path in paths:
            with self.mistakes.noted():
                bodies += self.read_modules(path)
        self.find_districts([module for module, _ in bodies])
        for module, lines in bodies:
            with self.mistakes.noted():
                self.read_widgets(module, lines)
        for name in self.screens.modules.keys() & self.screens.planned.keys():
            self.mistakes.append(self.screens.planned[name].line.mistake(f"{name} is there now: take along what is said of it here, and delete this"))
        return self.screens

    # The first pass: modules and texts

    def read_modules(self, path):
        """The modules of a file, each with the lines of its widgets."""
        bodies, includes, modules = [], [], []
        if self.file_names.setdefault(path.name, path) != path:
            raise Mistake(path, 1, f"{self.file_names[path.name]} has the same file name")
        self.screens.files[path] = (includes, modules)
        for line in read_lines(path):
            with self.mistakes.noted():
                first = line.words[0]
                if line.indent == 0 and first in (*MODULE_KINDS, PLANNED):
                    modules.append(Module(line, first, self.read_names(line)))
                    bodies.append((modules[-1], []))
                    self.read_header(modules[-1])
                elif first == "include":
                    includes.append(line.rest(1))
                elif first == "text" and line.words[2:3] == ["="]:
                    if len(line.words) != 4 or line.words[3][0] != '"':
                        raise line.mistake('a text for code is written: text KEY = "..."')
                    self.screens.add_text(line.words[1], Line.unquoted(line.words[3]), line)
                elif not modules:
                    raise line.mistake(f"{first} stands before any screen, dialog or cell")
                elif not self.read_detail(modules[-1], line):
                    bodies[-1][1].append(line)
        return bodies

    def read_names(self, line):
        names = list(takewhile(lambda word: NAME.fullmatch(word) and not self.is_word(word), line.words[1:]))
        if not names:
            raise line.mistake(f"{a(line.words[0])} needs a name")
        return names

    def read_header(self, module):
        line = module.line
        known = self.screens.planned if module.kind == PLANNED else self.screens.modules
        for name in module.names:
            if known.setdefault(name, module) is not module or name in KINDS:
                raise line.mistake(f"there is a {name} already")
        rest = line.words[1 + len(module.names):]
        if "sheets" in rest:
            at = rest.index("sheets")
            module.sheets, rest = rest[at + 1:], rest[:at]
        self.read_words(line, module.kind, rest, module.words)
        if module.kind in ("screen", "background"):  # places count on this size, however large the screen is
            module.words = {"size": "960x540", "fill": None} | module.words

    def read_detail(self, module, line):
        word, rest = line.words[0], line.rest(1)
        if word == "arg":
            module.arguments += [self.read_argument(line, part) for part in split_outside_brackets(rest)]
        elif word == "sample":
            value, _, twin = rest.rpartition(" @") if re.search(r" @\d+$", rest) else (rest, "", 0)
            module.samples[int(twin)] = value.strip()
        elif word == "call":
            module.calls.append(rest if re.match(r"\w+\(", rest) is None else "void " + rest)
        elif word == "is":
            module.bases.append(rest)
        elif word == "district":
            module.district, _, module.room = rest.partition(" ")
            if module.district not in HOUSE_PLACES[1:]:
                raise line.mistake(f'the districts are {", ".join(HOUSE_PLACES[1:])}')
        elif word == "house":
            self.read_house(module, line)
        else:
            return False
        return True

    def read_house(self, module, line):
        place, name, picture, *rest = [*line.words[1:], "", "", ""][:max(3, len(line.words) - 1)]
        if place not in HOUSE_PLACES or name[:1] != '"' or not picture:
            raise line.mistake(f'a house has a place ({", ".join(HOUSE_PLACES)}), a name and a picture, as in: house fights "Arena" points')
        if picture not in pictures.things():
            raise line.mistake(f"there is no picture {picture}: {pictures.NAMES} lists them")
        if len(rest) % 2 or not set(rest[::2]) <= set(HOUSE_WORDS):
            raise line.mistake(f"a house has, each with a value: {', '.join(HOUSE_WORDS)}")
        if module.kind == PLANNED:
            return  # nobody can enter yet
        words = dict(zip(rest[::2], rest[1::2]))
        key = f"House_{module.name}" + (f"_{words['with']}" if "with" in words else "")
        self.screens.add_text(key, Line.unquoted(name), line)
        if "news" in words:
            self.screens.add_text(f"{key}_news", Line.unquoted(words["news"]), line)
        module.houses.append(House(place, key, picture, words))

    @staticmethod
    def read_argument(line, text):
        found = re.fullmatch(r"\s*(.+?[\s&*>])(\w+)\s*(?:=\s*(.+?))?\s*", text)
        if not found:
            raise line.mistake(f'"{text.strip()}" is no argument: write a type and a name')
        if re.search(r"\*$|\*>", found[1].strip()):
            raise line.mistake(f"what {found[2]} points to may be gone before the screen is: take a copy")
        return found[1].strip(), found[2], found[3]

    @staticmethod
    def find_districts(modules):
        """A module belongs to the district that it names or where its house stands, or else to that of a neighbour in the same folder."""
        def own(module):
            return module.district or next((house.place for house in module.houses if house.place != "home"), "")

        neighbours, rooms = {}, {}
        for module in modules:
            folder = module.line.path.parent.parent
            neighbours[folder] = neighbours.get(folder) or own(module)
            rooms[folder] = rooms.get(folder) or module.room
        for module in modules:
            folder = module.line.path.parent.parent
            module.district, module.room = own(module) or neighbours[folder], module.room or rooms[folder]

    # The second pass: widgets

    def read_widgets(self, module, lines):
        if module.kind == PLANNED and lines:
            raise lines[0].mistake(f"{module.name} is only planned; write screen, dialog or cell when it gets its widgets")
        lines = with_sheets(with_title(with_pairs(numbered(lines))), module)
        module.widgets, rest = self.read_children(module, lines, lines[0].indent if lines else 0, module.kind)
        if rest:
            raise rest[0].mistake("this line is indented less than those before it")
        module.fields = self.collect_fields(module)

    def read_children(self, module, lines, indent, parent):
        widgets = []
        while lines and lines[0].indent >= indent:
            if lines[0].indent > indent:
                raise lines[0].mistake("this line is indented more than those it belongs to")
            widget = Widget(lines[0], "node")
            with self.mistakes.noted():
                self.read_widget(widget, parent)
            lines = lines[1:]
            if lines and lines[0].indent > indent:
                widget.children, lines = self.read_children(module, lines, lines[0].indent, widget.kind)
            widgets.append(widget)
        return widgets, lines

    def read_widget(self, widget, parent):
        line = widget.line
        kind, rest = line.words[0], line.words[1:]
        if rest and NAME.fullmatch(rest[0]) and not (kind in BOXES and self.is_word(rest[0])):
            widget.name, rest = rest[0], rest[1:]
        widget.twins = frozenset(int(word[1:]) for word in rest if word[0] == "@" and word[1:].isdigit())
        widget.caption = next((Line.unquoted(word) for word in rest if word[0] == '"'), None)
        if kind not in KINDS and kind not in self.screens.modules:
            raise line.mistake(f"there is no kind of widget and no module named {kind}")
        widget.kind = kind
        if not widget.name and kind not in BOXES:
            raise line.mistake(f"{a(kind)} needs a name")
        if widget.name in TAKEN:
            raise line.mistake(f"the control has a {widget.name} of its own; take another name")
        self.read_words(line, kind, [word for word in rest if word[0] not in '"@'], widget.words)
        if is_way_out(line) and kind == "button":
            widget.closes, widget.words["click"] = True, None
        self.check_widget(widget, parent)

    @staticmethod
    def is_word(word):
        return word in VALUES or word in FLAGS or word in EDGES or word in CHOICES or word in KIND_FLAGS or word in ("sheets", "hides")

    def read_words(self, line, kind, words, into):
        words = list(words)
        while words:
            word = words.pop(0)
            if PLACE_WORD.fullmatch(word):
                into["at"] = word
            elif SIZE_WORD.fullmatch(word):
                into["size"] = word
            elif word in VALUES and kind in (VALUES[word][1:] or (kind,)):
                if not words or not re.fullmatch(VALUES[word][0], words[0]):
                    raise line.mistake(f"{word} wants a value, as in: {word} {EXAMPLES.get(word, 10)}")
                into[word] = words.pop(0)
            elif word in EDGES:
                into["edge"] = into.get("edge", "") + word[0]
            elif word in FLAGS or kind in KIND_FLAGS.get(word, ()) or (word == "hides" and kind in (*MODULE_KINDS, PLANNED)):
                into[word] = None
            elif word in CHOICES and kind in (*MODULE_KINDS, PLANNED):
                if not words or words[0] not in CHOICES[word]:
                    raise line.mistake(f"{word} is one of: {', '.join(CHOICES[word])}")
                into[word] = words.pop(0)
            elif not self.add_look(kind, word, into):
                looks = f"; its look is one of {', '.join(text_looks())}" if kind in ("text", "field") else ""
                raise line.mistake(f"{a(kind)} has no {word}{looks}")

    def add_look(self, kind, word, into):
        """A widget has one look, but a button may also be small. False: the word is none, or one too many."""
        known = into.get("look")
        if not self.is_look(kind, word) or (known and (kind != "button" or [known, word].count("small") != 1)):
            return False
        into["look"] = "_".join(sorted({known or word, word}, key="small".__ne__))
        return True

    def is_look(self, kind, word):
        if kind in ("text", "field"):
            return word in text_looks()
        if kind in ("image", "bar", "check", "list"):
            return "/" in word
        return kind == "button" and button_words().intersection(re.split(r"[\W\d_]+", word))

    def check_widget(self, widget, parent):
        line, words = widget.line, widget.words
        if parent in (*BOXES, "list", "pages") and words.keys() & {"at", "fill"}:
            raise line.mistake(f"a {parent} places what it holds; leave out {words.get('at', 'fill')}")
        if widget.kind in PICTURES and "look" not in words:
            raise line.mistake(f"{a(widget.kind)} needs a picture, as in: {PICTURES[widget.kind]}")
        if widget.caption is not None and widget.kind in KINDS and widget.kind not in ("text", "field", "button"):
            raise line.mistake(f"{a(widget.kind)} shows no text")

    def collect_fields(self, module):
        """The named widgets of all twins, sorted by name, so that moving a line changes no code. Keeps their captions."""
        found = {}
        for twin, name in enumerate(module.names, 1):
            seen = {}
            for widget in walk(module.widgets, twin):
                if widget.name:
                    with self.mistakes.noted():
                        self.collect_field(widget, name, seen, found)
        return [found[name] for name in sorted(found)]

    def collect_field(self, widget, module, seen, found):
        name, line = widget.name, widget.line
        if seen.setdefault(name, line) is not line:
            raise line.mistake(f"{name} stands in line {seen[name].number} already")
        known = found.setdefault(name, widget)
        if known.kind != widget.kind:
            raise line.mistake(f"{name} is a {known.kind} in line {known.line.number}")
        if "click" in widget.words:
            found[name] = widget
        if widget.caption is not None:
            self.screens.add_text(f"{module}_{name}", widget.caption, line)


EXAMPLES = {"anchor": "0,0.5", "align": "center", "scale": "0.8", "content": "960x1200", "color": "000000a0"}


def a(word):
    return ("an " if word[0] in "aeiouAEIOU" else "a ") + word


def walk(widgets, twin):
    """The widgets that one of the twins has, each before its children."""
    for widget in widgets:
        if not widget.twins or twin in widget.twins:
            yield widget
            yield from walk(widget.children, twin)


def numbered(lines):
    """Writes runs out: "3 text Txt_#" becomes Txt_1, Txt_2 and Txt_3, each with what stands beneath the line."""
    result, at = [], 0
    while at < len(lines):
        head = lines[at]
        below = list(takewhile(lambda line: line.indent > head.indent, lines[at + 1:]))
        at += 1 + len(below)
        count = int(head.words[0]) if head.words[0].isdigit() else 0
        below = numbered(below)
        if not count:
            result += [head, *below]
        for number in range(1, count + 1):
            for line in [head, *below]:
                text = line.rest(1) if line is head else line.text
                result.append(line.moved(0, text.replace("#", str(number))))
    return result


def with_title(lines):
    """Writes a title out: the upper bar with its text, what is indented in a row at the right, and the way out."""
    result, at = [], 0
    while at < len(lines):
        line = lines[at]
        below = list(takewhile(lambda other: other.indent > line.indent, lines[at + 1:])) if line.words[0] == "title" else []
        at += 1 + len(below)
        if line.words[0] != "title":
            result.append(line)
            continue
        caption = line.rest(1) or "later"
        if caption != "later" and not (len(line.words) == 2 and caption[0] == '"'):
            raise line.mistake('a title is a text, as in: title "Arena", or nothing when the logic fills it in')
        parts = [(0, "GlobalHeadUP Node_Head"), (1, f"text Title left margin 76 banner {caption}"), (1, "row right margin 16 gap 24"),
                 (0, "ButtonBack Node_BtnBack")]
        bar, text, row, way_out = [line.moved(deeper, words) for deeper, words in parts]
        for other in below:
            other.indent += 1  # they lie in the row
        result += [bar, text, *([row] if below else []), *below, way_out]
    return result


def with_sheets(lines, module):
    """Writes sheets of paper out. That of a dialog is as large as the column on it and has its title on a ribbon; that of a screen lies
    below the upper bar and reaches down to the edge. On it lie rows, a list of which every other item is tinted, with room above and
    below them; and a foot over it, for what is the player's own. What was won needs no paper: it stands in rays of light."""
    ribbon = "_".join(filter(None, (module.district, "ribbon")))
    result, at = [], 0
    while at < len(lines):
        line = lines[at]
        kind, words = line.words[0], line.rest(1)
        below = list(takewhile(lambda other: other.indent > line.indent, lines[at + 1:])) if kind == "sheet" else []
        at += 1 + len(below)
        parts = [line]
        if kind == "foot":
            parts = [line.moved(0, f"image Foot common/foot bottom fill 0x84 margin 8,0 {words}")]
        elif kind == "rows":
            if len(line.words) == 1:
                raise line.mistake("rows need a name, as in: rows ListView_rank")
            name, room = [*line.words[1:], "8,0"][:2]
            above, _, under = room.partition(",")
            parts = [line.moved(0, f"panel Rows bottom fill margin 0,{above}"),
                     line.moved(1, f"list {name} top fill margin 8,{under} common/stripe")]
        elif kind == "sheet" and words.startswith("won "):
            parts = [line.moved(0, "image Dusk common/mask 3000x2000"), line.moved(0, "image Rays common/beams 960x960"),
                     line.moved(0, "column gap 20"), line.moved(2, f"image Ribbon common/{ribbon} around 64,16"),
                     line.moved(3, f"text Title banner {words[4:]}"), *with_sheets(below, module)]
        elif kind == "sheet" and module.kind == "dialog":
            parts = [line.moved(0, f"image Sheet common/panel around 36,{38 if words else 32}"), line.moved(1, "column gap 18"),
                     *(other.moved(1) for other in with_sheets(below, module))]
            if words:
                letters = len(Line.unquoted(words)) if words[0] == '"' else 0
                parts += [line.moved(3, f"row {11 * letters + 64}x0"),  # paper is wider than its ribbon
                          line.moved(1, f"image Ribbon common/{ribbon} top margin -22 around 36,8"),
                          line.moved(2, f"text Title heading {words}")]
            if module.words.get("back") in ("transparent", "none") and not any(map(is_way_out, lines)):
                parts.append(line.moved(1, "ButBack Way_out top right margin -12,-10 scale 0.8"))
        elif kind == "sheet":
            if '"' in words:
                raise line.mistake('only a dialog has its title on the sheet; on a screen write: title "Arena"')
            parts = [line.moved(0, f"image Sheet common/sheet bottom fill margin 16,84 {words}"), *with_sheets(below, module)]
        result += parts
    return result


def is_way_out(line):
    """What closes by itself. Nobody but its author knows what a button with a `click` of its own does."""
    return line.words[0] == "ButBack" or line.words[0] == "button" and "paper" in line.words and "click" not in line.words


def with_pairs(lines):
    """Writes pairs out: a caption, and the value that the logic fills in, beside or below it."""
    result = []
    for line in lines:
        if line.words[0] != "pair":
            result.append(line)
            continue
        if len(line.words) < 4 or line.words[2][0] != '"':
            raise line.mistake('a pair is a caption and a value, as in: pair Text_power "Power" Text_number')
        _, name, caption, value, *words = line.words
        sides = " ".join(word for word in words if word in ("left", "right"))
        look = " ".join(word for word in words if word not in ("below", "left", "right"))
        parts = [(0, f"column {sides} gap 4" if "below" in words else f"row {sides} gap 8"), (2, f"text {name} small {caption}"),
                 (2, f"text {value} {look} later")]
        result += [line.moved(deeper, words) for deeper, words in parts]
    return result


def split_outside_brackets(text):
    parts, depth, start = [], 0, 0
    for at, letter in enumerate(text):
        depth += (letter in "([{<") - (letter in ")]}>")
        if letter == "," and depth == 0:
            parts.append(text[start:at])
            start = at + 1
    return [*parts, text[start:]]
