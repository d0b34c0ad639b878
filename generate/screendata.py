"""Writes what the client reads of the layout texts at run time: a file for each module, and the texts."""
from screens import BOXES, MODULE_KINDS

# how a widget looks whose line doesn't say it
STANDARD = {"text": {"look": "text"}, "field": {"look": "text"}, "button": {"look": "plain"},
            "check": {"look": "common/frame", "size": "36x36"}}


def write_data(screens, output):
    for name, module in screens.modules.items():
        twin = module.names.index(name) + 1
        lines = [words_of(module.kind, module.words), *widget_lines(screens, module.widgets, twin, 0)]
        output.write(f"layout/{name}", "\n".join(lines) + "\nend\n")  # without its end the client takes a file for broken
    output.keep_only("layout/*", screens.modules)
    texts = [f"{key}\t{escaped(text)}" for key, (text, _) in sorted(screens.texts.items())]
    output.write("texts/en", "\n".join(texts) + "\n")


def widget_lines(screens, widgets, twin, depth, parent=""):
    """A widget a line: how deep it lies, kind, name or -, and its words as word=value."""
    for widget in widgets:
        if widget.twins and twin not in widget.twins:
            continue
        words = STANDARD.get(widget.kind, {}) | widget.words
        if widget.kind in screens.modules and parent not in BOXES and not words.keys() & {"at", "edge", "fill"}:
            own = screens.modules[widget.kind].words  # a module may say itself where it stands, and how large it is
            words = {word: own[word] for word in ("at", "edge", "fill", "size", "margin", "anchor") if word in own} | words
        elif widget.kind in screens.modules and parent not in BOXES and not set("lr") & set(words.get("edge", "")):
            own = screens.modules[widget.kind].words
            words = {word: own[word] for word in ("anchor",) if word in own} | words  # it grows to both sides
        if widget.caption is not None:
            words["caption"] = None
        kind = widget.kind
        if kind == "node" and parent in BOXES and "size" not in words:
            kind = "row"  # a holder among others is as large as what it holds
        yield f"{depth} {kind} {widget.name or '-'} {words_of(kind, words)}".rstrip()
        yield from widget_lines(screens, widget.children, twin, depth + 1, kind)


def words_of(kind, words):
    kept = [word if value is None else f"{word}={value}" for word, value in words.items() if word not in ("layer", "back", "opens", "hides")]
    return " ".join([kind] * (kind in MODULE_KINDS) + kept)


def escaped(text):
    return text.replace("\\", "\\\\").replace("\n", "\\n")
