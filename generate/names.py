"""Finds names in the sources that nobody has: text keys, modules, pictures, and layouts without a logic. A mistyped one would only
show when a player gets there."""
import re

import pictures
from source import NOT_UTF8, UNREADABLE, Mistake, read_text

# Those behind -> are asked of a service, the others of a screen's own base.
CALL = re.compile(r"""(?: -> (?:(getText|setString) | createModule|destoryModule|getModuleByName|pushModule|isOpen)
                        | (?<![\w.:>]) (?:(alert|help) | open|close|create|isOpen) )\(""", re.VERBOSE)
TOKEN = re.compile(r'"((?:[^"\\\n]|\\.)*)"|[^"]')
NUMBERED = re.compile(r'"(\w*[A-Za-z_])\d+"')
PICTURE = re.compile(r'"(image/[^"]*?)(\.png|\.jpg|(?<=\w)"(?=\s*\+))')  # the last kind is followed by a number


def check_names(screens, paths):
    logics, begun = set(), set()
    for path in paths:
        text = read_text(path)
        logics.update(re.findall(r"^LOGIC\((\w+)\)", text, re.MULTILINE))
        begun.update(re.findall(r": public (\w+)Base\b", text))
        if "tests" in path.parts:
            continue  # they make up names of their own
        found = [*find_in_calls(screens, text), *find_in_lists(screens, text), *find_pictures(text)]
        found += [(letter.start(), NOT_UTF8) for letter in re.finditer(UNREADABLE, text)]
        missing = {(text.count("\n", 0, at) + 1, reason) for at, reason in found}
        yield from (Mistake(path, line, reason) for line, reason in missing)
    for _, module in screens.with_logic():
        yield from find_looks(module.widgets)
        if (module.needs_logic or module.name in begun) and module.name not in logics:
            yield module.line.mistake(f"{module.name} has no logic: no source says LOGIC({module.name})")


def find_twins(screens, messages):
    """Both become structs. The linker would take one for the other."""
    records = {record.name for file in messages.files.values() for record in file if record.kind == "record"}
    for module in screens.modules.values():
        if module.name in records:
            yield module.line.mistake(f"{module.name} is a record of the messages already: give the screen another name")


def find_in_calls(screens, text):
    """What is missing, with its place in the source."""
    modules = screens.modules.keys() | screens.planned.keys()
    for call in CALL.finditer(text):
        is_text = call[1] or call[2]
        known = screens.texts if is_text else modules
        if call[1] == "setString" and not text.endswith("l_lang", 0, call.start()):
            continue  # a widget's own, which takes any text
        for at, name, goes_on in literals(text, call.end()):
            if name and name not in known and not (goes_on and any(other.startswith(name) for other in known)):
                hint = "" if is_text else f"; if it is still to come, a layout text says: planned {name}"
                yield at, f"there is no {'text' if is_text else 'module'} {name}{'...' if goes_on else ''}{hint}"


def find_in_lists(screens, text):
    """Texts whose keys the code picks from a list: "CommonUtil34" is one wherever it stands, since there is a CommonUtil33."""
    series = {key.rstrip("0123456789") for key in screens.texts}
    for found in NUMBERED.finditer(text):
        name = found.group().strip('"')
        if found[1] in series and name not in screens.texts and name not in screens.modules:
            yield found.start(), f"there is no text {name}"


def find_pictures(text):
    for found in PICTURE.finditer(text):
        if found[1].rpartition("/")[2] in ("%d", "%s"):
            continue  # a table says which, and is checked
        name = re.sub(r"%\w+", "1", found[1]) + (found[2] if found[2][0] == "." else "1.png")
        if not pictures.is_known(name):
            yield found.start(), pictures.advice(name)


def find_looks(widgets):
    for widget in widgets:
        name = f"image/ui/{widget.words.get('look')}.png"
        if widget.kind in ("image", "bar", "check") and "look" in widget.words and not pictures.is_known(name):
            yield widget.line.mistake(pictures.advice(name))
        yield from find_looks(widget.children)


def literals(text, at):
    """The texts given to a call itself, not to calls within it: the place of each, and whether something is added behind it."""
    depth, found, behind_plus = 1, [], False
    while depth > 0 and (token := TOKEN.match(text, at)):
        at = token.end()
        letter = token.group()
        if token[1] is not None:
            if depth == 1 and not behind_plus:
                found.append((token.start(), token[1], text[at:].lstrip().startswith("+")))
        elif letter in "()":
            depth += 1 if letter == "(" else -1
        if not letter.isspace():
            behind_plus = letter == "+"
    return found
