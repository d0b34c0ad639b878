"""Which pictures there are: files under image/, what the theme draws, and things by their family. docs/pictures.md tells more."""
import functools
import pathlib
import re

from source import read_text

ROOT = pathlib.Path(__file__).parents[1]
NAMES, THEME = "image/family/names.txt", "script/base/theme/Theme.cpp"
FIRST, EACH, PIECES = 10000, 100, 600000  # how Things.cpp counts


@functools.cache
def families():
    """{family: its number}"""
    return {line.split()[0]: FIRST + EACH * place for place, line in enumerate(lines("="), 1)}


@functools.cache
def words():
    """Those that a picture can be called by: of families, of what folders number, and of the theme."""
    theme = re.findall(r'^    \{"([a-z ]+)", \w+\},$', read_text(ROOT / THEME), re.MULTILINE)
    return {word for line in theme for word in line.split()} | things() | numbered()


@functools.cache
def things():
    return {word for line in lines("=") for word in line.split()}


@functools.cache
def numbered():
    found = set()
    for line in lines():
        first, _, things = line.partition(" = ")
        if things:
            word, number = re.fullmatch(r"(\D+)(\d+)", first).groups()
            found |= {f"{word}{int(number) + place}" for place in range(len(things.split()))}
    return found


def lines(without=None):
    text = read_text(ROOT / NAMES).splitlines()
    return [line for line in text if line and line[0] != "#" and (without is None or without not in line)]


def number_of(thing):
    """What stands in a table for "ring", "ring3" or "ring3_piece"; None for what has no family."""
    found = re.fullmatch(r"([a-z]+)(\d{0,2})(_piece)?", thing)
    if not found or found[1] not in families():
        return None
    return families()[found[1]] + int(found[2] or 0) + (PIECES if found[3] else 0)


def is_known(name):
    """Whether something is drawn for "image/ui/shop/potion3.png". Its folders count only when it has no words of its own."""
    path = ROOT / re.sub(r"\.(png|jpg|pvr\.ccz)$", "", name)
    if path.with_suffix(".svg").exists() or path.with_suffix(".png").exists():
        return True
    numbers = re.findall(r"\d+", path.name)
    number = int(numbers[-1]) % PIECES if numbers else 0
    if FIRST + EACH <= number < FIRST + EACH * (len(families()) + 1):
        return True
    own, folders = split(path.name), split(str(path.parent.relative_to(ROOT)))
    return any(word in words() or f"{word}{number}" in words() for word in own or folders)


def split(name):
    """As PictureName does it."""
    return [word.lower() for word in re.findall(r"[A-Z]*[a-z]+|[A-Z]+", name)]


def advice(name):
    return f"nothing is drawn for {name}: call it by one of the words in {NAMES}, or add its family there"
