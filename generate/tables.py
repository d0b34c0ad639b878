"""Reads the table files (*.tables): the game's tables with their columns. docs/tables.md shows the language."""
import re
from dataclasses import dataclass, field

from source import Line, Mistakes, read_text

NUMBERS = ("int", "whole")
TYPES = (*NUMBERS, "string", "lang")
# Columns that are always found together, and their type.
TOGETHER = {"bonus": ("int", "bonusType", "bonusId", "bonusCount"), "amend": ("string", "amendKey", "amendValue")}
RULES = ("range", "keys")  # that rows keep: references.py


@dataclass
class Run:
    """Columns that are numbered together: id0, count0, id1, count1 and so on."""
    kind: str  # a type, "bonus" or "amend"
    names: list
    first: int  # number
    last: int
    place: int  # of its first column

    def columns(self):
        return [f"{name}{number}" for number in range(self.first, self.last + 1) for name in self.names]


@dataclass
class Table:
    """A table, or a layout that several share."""
    name: str
    note: str
    like: str = ""
    layout: "Table" = None
    listed: bool = True  # found by its field name in l_cfg2profile
    columns: dict = field(default_factory=dict)  # its own, name: type
    runs: list = field(default_factory=list)
    targets: dict = field(default_factory=dict)  # column: what its cells point to, and the line that says so
    rules: list = field(default_factory=list)  # lines

    def all_columns(self):
        return {**self.layout.columns, **self.columns} if self.layout else self.columns

    def all_runs(self):
        return [*self.layout.runs, *self.runs] if self.layout else self.runs

    def add(self, type, names, line):
        for name in names:
            if name in self.all_columns():
                raise line.mistake(f"{self.name} has {name} twice")
            self.columns[name] = type


class Tables:
    """All tables by name, the files they stand in, and what is wrong there."""

    def __init__(self, paths):
        self.layouts, self.all, self.files, self.mistakes = {}, {}, {}, Mistakes()
        for path in sorted(paths, key=lambda path: "layout " not in read_text(path)):  # layouts first
            with self.mistakes.noted():
                self.files[path] = self.read(path)

    def read(self, path):
        found, heads = [], []  # several names may stand above the same columns
        before = 1  # how far the line before was indented; an empty one ends a table
        for number, raw in enumerate(read_text(path).splitlines(), 1):
            text, _, note = raw.partition("#")
            line = Line(path, number, text)
            with self.mistakes.noted():
                if line.text and not line.indent:
                    heads = [*([] if before else heads), self.head(line, note.strip())]
                    found.append(heads[-1])
                elif line.text and not heads:
                    raise line.mistake("columns without a table")
                elif line.text:
                    for table in heads:
                        read_columns(table, line)
            before = line.indent if line.text else 1
        return found

    def head(self, line, note):
        """NAME [like LAYOUT] [unlisted], or layout NAME"""
        found = re.fullmatch(r"(layout )?([A-Z]\w*)(?: like (\w+))?( unlisted)?", line.text)
        if not found:
            raise line.mistake("a table's name is expected, or a column with spaces before it")
        table = Table(found[2] if found[1] else f"{line.path.stem}_{found[2]}", note, found[3], listed=not found[4])
        known = self.layouts if found[1] else self.all
        if table.name in known:
            raise line.mistake(f"{table.name} stands twice")
        if table.like and table.like not in self.layouts:
            raise line.mistake(f"there is no layout {table.like}")
        table.layout = self.layouts.get(table.like)
        if table.layout:
            table.targets, table.rules = dict(table.layout.targets), list(table.layout.rules)
        else:
            table.columns["id"] = "int"
        known[table.name] = table
        return table


def read_columns(table, line):
    """TYPE NAMES, or TYPE NAMES 0..4 for numbered ones. A name that ends in _ goes before those behind it."""
    (kind, *names), targets = split_targets(line.words)
    if kind in RULES:
        table.rules.append(line)
        return
    if kind not in TYPES and kind not in TOGETHER:
        raise line.mistake(f"{kind} is none of {', '.join((*TYPES, *TOGETHER, *RULES))}")
    type, *parts = TOGETHER.get(kind, (kind,))
    numbers = re.fullmatch(r"(\d+)(?:\.\.(\d+))?", names[-1]) if names else None
    if numbers:
        names.pop()
    if names and names[0].endswith("_"):
        targets = {names[0] + name: target for name, target in targets.items()}
        names = [names[0] + name for name in names[1:]]
    if not names or not all(re.fullmatch(r"[A-Za-z]\w*", name) for name in names):
        raise line.mistake("a type, names of columns and, where they are numbered, their numbers are expected")
    if parts and not numbers:
        raise line.mistake(f"the numbers are missing: {kind} {names[0]} 0..2")
    if numbers:
        run = Run(kind, [f"{name}_{part}" for name in names for part in parts] or names, int(numbers[1]), int(numbers[2] or numbers[1]),
                  len(table.all_columns()))
        table.runs.append(run)
        names = run.columns()
        targets = {f"{name}{number}": target for name, target in targets.items() for number in range(run.first, run.last + 1)}
    if names[0] == "id":
        del table.columns["id"]  # every table has one; this says its type
    table.add(type, names, line)
    table.targets.update({column: (target, line) for column, target in targets.items()})


def split_targets(words):
    """Takes what columns point to out of a line: int raidId -> RaidTemplateVO"""
    targets = {}
    while "->" in words[2:-1]:
        at = words.index("->", 2)
        targets[words[at - 1]] = words[at + 1]
        words = words[:at] + words[at + 2:]
    return words, targets
