"""What all generators share: reading text files by lines, mistakes with their place, and writing only what changed."""
import contextlib
import functools
import pathlib
import re


class Mistake(Exception):
    """Something wrong in a text file. It stops the build and is shown with file and line."""

    def __init__(self, path, number, reason):
        super().__init__(f"{path}:{number}: error: {reason}")
        self.place = str(path), number


class Mistakes(list):
    """All that is wrong in the text files, to be told at once."""

    @contextlib.contextmanager
    def noted(self):
        """Ends what stands beneath `with` at a mistake. What follows goes on."""
        try:
            yield
        except Mistake as mistake:
            self.append(mistake)


class Line:
    """One line of a text file: how far it is indented, its text, and its words. A text in quotes is one word."""

    WORD = re.compile(r'"((?:[^"\\]|\\.)*)"|\S+')
    ESCAPES = {r"\n": "\n", r"\"": '"', r"\\": "\\"}

    def __init__(self, path, number, raw):
        self.path, self.number = path, number
        self.text = raw.strip()
        self.indent = len(raw) - len(raw.lstrip())
        self.has_tab = "\t" in raw[:self.indent]

    @functools.cached_property
    def words(self):
        if UNREADABLE in self.text:
            raise self.mistake(NOT_UTF8)
        if self.has_tab:  # nobody sees how far it goes
            raise self.mistake("a tab stands before this; use spaces")
        if re.sub(r"\\.", "", self.text).count('"') % 2:
            raise self.mistake("a quote is missing")
        return [word.group() for word in self.WORD.finditer(self.text)]

    def mistake(self, reason):
        return Mistake(self.path, self.number, reason)

    def moved(self, deeper, text=None):
        """The same line further to the right, or another that stands for it."""
        return Line(self.path, self.number, " " * (self.indent + deeper) + (text or self.text))

    def rest(self, after):
        """The text behind the first words."""
        return self.text.split(None, after)[after] if len(self.text.split(None, after)) > after else ""

    @classmethod
    def unquoted(cls, word):
        return re.sub(r"\\.", lambda escape: cls.ESCAPES.get(escape.group(), escape.group()), word[1:-1])


UNREADABLE, NOT_UTF8 = "\ufffd", "this isn't UTF-8; save the file as that"


def read_text(path):
    """Has UNREADABLE in place of letters that aren't UTF-8, so that a mistake can name their line."""
    return path.read_text(encoding="utf-8-sig", errors="replace")


def read_lines(path):
    """The lines of a file that say something: not the empty ones and not comments, which begin with #."""
    lines = [Line(path, number, raw) for number, raw in enumerate(read_text(path).splitlines(), 1)]
    return [line for line in lines if line.text and not line.text.startswith("#")]


class Output:
    """The folder that the build fills. A file whose content is the same keeps its time, so nothing compiles in vain."""

    def __init__(self, folder):
        self.folder = pathlib.Path(folder)

    def write(self, name, text):
        path = self.folder / name
        if path.exists() and path.read_text(encoding="utf-8") == text:
            return
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_text(text, encoding="utf-8")

    def keep_only(self, pattern, names):
        """Removes what former runs left: files like code/*.ui.h that have none of the names."""
        for path in self.folder.glob(pattern):
            if path.name not in names:
                path.unlink()
