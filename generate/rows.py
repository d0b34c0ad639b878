"""Makes the client's database of the row files (config/<table>.rows). docs/tables.md shows how they are written."""
import functools
import itertools
import math
import os
import re
import sqlite3

import pictures
from references import KINDS, check_references
from source import Line, Mistake, Mistakes, read_lines
from tables import NUMBERS

FUNCTIONS = {name: getattr(math, name) for name in ("floor", "ceil", "sqrt")} | {"round": round, "min": min, "max": max}


def write_database(tables, paths, modules, path):
    """Returns what is wrong in the row files, which may name these modules. Tables without one are there, and empty."""
    rows, mistakes = {}, Mistakes()
    for file in paths:
        with mistakes.noted():
            if file.stem not in tables.all:
                raise Mistake(file, 1, f"there is no table {file.stem}")
            rows[file.stem] = read_rows(tables.all[file.stem], file, mistakes)
    mistakes = mistakes or [*check_references(tables, rows, modules)]
    if mistakes:
        return mistakes
    path.parent.mkdir(parents=True, exist_ok=True)
    draft = path.with_suffix(".new")
    draft.unlink(missing_ok=True)
    database = sqlite3.connect(draft)
    database.execute("pragma synchronous = off")
    for name, table in tables.all.items():
        fill(database, name, table.all_columns(), rows.get(name, {}))
    database.commit()
    database.close()
    os.replace(draft, path)
    return []


def fill(database, table, columns, rows):
    """Numbers that no row file tells are 0."""
    empty = {column: 0 if type in NUMBERS else None for column, type in columns.items()}
    names = ", ".join(f'"{column}"' for column in columns)
    database.execute(f'create table "{table}" (key integer primary key, {names})')
    database.executemany(f'insert into "{table}" values (?{", ?" * len(columns)})',
                         [(key, *(empty | row).values()) for key, row in sorted(rows.items())])


class Row(dict):
    """{column: value}, and which line said what."""

    def __init__(self, **values):
        super().__init__(values)
        self.said = []

    def line_of(self, column):
        return next((line for line, columns in self.said if column in columns), self.said[0][0])


def read_rows(table, path, mistakes):
    """{key: {column: value}}. What a file says of a key in several places is one row."""
    rows, fields = {}, None
    for line in read_lines(path):
        first, *cells = line.words
        if first == "key":
            fields = [find_field(table, name, line) for name in cells]
            continue
        if fields is None:
            raise line.mistake('a line "key ..." that names the columns comes first')
        with mistakes.noted():
            add_rows(rows, table, fields, line)
    return rows


def add_rows(rows, table, fields, line):
    first, *cells = line.words
    if len(cells) > len(fields):
        raise line.mistake(f"{len(cells)} cells for {len(fields)} columns")
    for numbers in read_keys(first, line):
        key = numbers["key"]
        row = {}
        for field, cell in zip(fields, cells):
            if cell != "-":
                row |= read_cell(table, field, cell, numbers, line)
        known = rows.setdefault(key, Row(id=key if table.all_columns()["id"] in NUMBERS else str(key)))
        if row.keys() & known.keys() - {"id"}:
            raise line.mistake(f"key {key} stands twice")
        known.update(row)
        known.said.append((line, row))


def find_field(table, name, line):
    """The columns that a name stands for, entry by entry: one, or all that are numbered together. And the kind of these."""
    if name in table.all_columns():
        return "", [[name]]
    for run in table.all_runs():
        if name == (run.names[0] if len(run.names) == 1 else run.names[0].rpartition("_")[0]):
            columns = run.columns()
            return run.kind, [columns[at:at + len(run.names)] for at in range(0, len(columns), len(run.names))]
    raise line.mistake(f"{table.name} has no column {name}")


def read_keys(word, line):
    """The keys that 5, 1..60 or 6{1..4}0{01..10} stands for. With each, as a and b, the numbers in its braces."""
    word = f"{{{word}}}" if re.fullmatch(r"\d+\.\.\d+", word) else word
    if not re.fullmatch(r"(\d|{\d+\.\.\d+})+", word):
        raise line.mistake(f"{word} is no key")
    parts = re.findall(r"(\d+)|{(\d+)\.\.(\d+)}", word)
    choices = [[digits] if digits else [str(number).zfill(len(first)) for number in range(int(first), int(last) + 1)]
               for digits, first, last in parts]
    for chosen in itertools.product(*choices):
        in_braces = [int(digits) for digits, (fixed, *_) in zip(chosen, parts) if not fixed]
        yield {"key": int("".join(chosen)), **dict(zip("abcdef", in_braces))}


def read_cell(table, field, cell, numbers, line):
    kind, entries = field
    text = Line.unquoted(cell) if cell.startswith('"') else cell
    given = text.split(",") if kind else [text]
    if len(given) > len(entries):
        raise line.mistake(f"{text} has more than {len(entries)} entries")
    row = {}
    for columns, entry in zip(entries, given):
        parts = split(kind, entry) if len(columns) > 1 else [entry]
        if len(parts) != len(columns):
            raise line.mistake(f"{entry} has not the parts {', '.join(columns)}")
        for column, part in zip(columns, parts):
            type = table.all_columns()[column]
            if type in NUMBERS and table.targets.get(column, [""])[0].startswith("image/"):
                part = thing(part, numbers, line)
            row[column] = value(part, type, numbers, line)
    return row


def thing(text, numbers, line):
    """The number of a picture that is called by its family: "ring3", or "ring{a}"."""
    text = re.sub(r"{([^{}]+)}", lambda found: work_out(found[1], numbers, line), text)
    if not text[0].isalpha():
        return text
    number = pictures.number_of(text)
    if number is None:
        raise line.mistake(f"{text} is no thing: {pictures.NAMES} lists the families, and a number from 1 to 99 may follow")
    return number


def split(kind, entry):
    if kind == "amend":  # 301+120
        found = re.fullmatch(r"(\d+[+*])(=.+|-?\d+(?:\.\d+)?)", entry)
        return found.groups() if found else []
    return entry.split(":")


def value(text, type, numbers, line):
    """What is to stand in a cell. "=key*50" is worked out, and so is what stands in braces in a text: "Floor {key}"."""
    text = str(text)
    if text.startswith("="):
        text = work_out(text[1:], numbers, line)
    if type not in NUMBERS:
        return re.sub(r"{([^{}]+)}", lambda found: work_out(found[1], numbers, line), text)
    if text in KINDS:
        return KINDS[text][0]
    if not re.fullmatch(r"-?\d+(\.\d+)?", text):
        raise line.mistake(f"{text} is no number")
    if type == "whole" and ("." in text or abs(int(text)) >= 2**31):
        raise line.mistake(f"{text} is no whole number, or too large for one")
    return float(text) if "." in text else int(text)


def work_out(formula, numbers, line):
    try:
        number = round(eval(parsed(formula), {"__builtins__": FUNCTIONS}, numbers), 6)
    except Exception as reason:
        raise line.mistake(f"{formula} cannot be worked out: {reason}") from reason
    return str(int(number) if number == int(number) else number)


@functools.cache
def parsed(formula):
    return compile(formula, formula, "eval")
