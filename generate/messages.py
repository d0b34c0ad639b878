"""Reads the message files (*.msg): what the client and the game server tell each other. docs/messages.md shows the language."""
import re
from dataclasses import dataclass, field
from itertools import takewhile

from source import Mistakes, read_lines

LEAST_BYTES = {"byte": 1, "bool": 1, "short": 2, "int": 4, "long": 8, "float": 4, "double": 8, "string": 2}
MARKS = {"request": ("bare", "quiet", "secret"), "event": ("bare", "spare", "bursts")}
SHARED = "shared"  # the file whose records all others may use


@dataclass
class Field:
    name: str
    type: str  # one of LEAST_BYTES, or the name of a record
    list: bool = False
    record: object = None

    @property
    def least_bytes(self):
        return LEAST_BYTES["short"] if self.list else self.value_bytes

    @property
    def value_bytes(self):
        """The least that one of its values takes."""
        return self.record.least_bytes if self.record else LEAST_BYTES[self.type]


@dataclass
class Record:
    kind: str  # record, request or event; field: it has no name of its own
    name: str
    number: int = 0
    marks: list = ()  # words behind the number
    fields: list = field(default_factory=list)
    travels: list = field(default_factory=list)  # fields, in the order in which they travel

    @property
    def spare(self):
        return "spare" in self.marks

    @property
    def least_bytes(self):
        return sum(item.least_bytes for item in self.travels)


class Messages:
    """All that the message files say."""

    def __init__(self, paths):
        self.files = {}  # name: records
        self.mistakes = Mistakes()
        self.claimed = {}  # names, and numbers of requests and of the events that are heard: the line
        shared = {}
        for path in sorted(paths, key=lambda path: (path.stem != SHARED, path)):
            known = dict(shared)
            self.files[path.stem] = records = []
            for line, below in blocks(read_lines(path)):
                with self.mistakes.noted():
                    records.append(self.read_record(line, below, known))
            if path.stem == SHARED:
                shared = known

    def read_record(self, line, below, known):
        found = re.fullmatch(r"record ([A-Z]\w+)|(request|event) ((?:CG|GC)_[A-Z0-9_]+) (\d+)((?: \w+)*)", plain(line))
        if not found:
            raise line.mistake("this is no record, request or event, as in: request CG_PING 508")
        record = Record(found[2] or "record", found[1] or found[3], int(found[4] or 0), (found[5] or "").split())
        for mark in record.marks:
            if mark not in MARKS[record.kind]:
                raise line.mistake(f"behind the number of this {record.kind} may stand: {', '.join(MARKS[record.kind])}")
        self.claim(line, record.name)
        if record.number and not record.spare:
            self.claim(line, record.number, record.kind)
        if record.number >= 1 << 15:
            raise line.mistake("numbers are below 32768")
        known[record.name] = record
        self.read_fields(record, below, known, "bare" in record.marks)
        return record

    def claim(self, line, *what):
        other = self.claimed.setdefault(what, line)
        if other is not line:
            raise line.mistake(f"{what[0]} is taken at {other.path}:{other.number}")

    def read_fields(self, record, lines, known, bare=False):
        extra = Field("extraInfo", "string")
        fields = {extra.name: extra}
        for line, below in blocks(lines):
            with self.mistakes.noted():
                self.read_field(record, fields, line, below, known)
        if not bare:
            record.travels.append(extra)
            record.fields = [*record.fields, extra]

    def read_field(self, record, fields, line, below, known):
        found = re.fullmatch(r"again (\w+)|(local )?(\w+)(\[\])? (\w+)", plain(line))
        if not found:
            raise line.mistake("this is no field, as in: int count")
        again, local, kind, many, name = found.groups()
        if again:
            if again not in fields:
                raise line.mistake(f"there is no {again} above")
            record.travels.append(fields[again])
            return
        if name in fields:
            raise line.mistake(f"there is a {name} already")
        item = fields[name] = Field(name, kind, bool(many))
        if kind == "record":
            item.type = name[0].upper() + name[1:]
            item.record = Record("field", item.type)
            self.read_fields(item.record, below, known)
        elif kind not in LEAST_BYTES:
            if kind not in known or known[kind].kind != "record":
                raise line.mistake(f"there is no {kind} above or in {SHARED}.msg")
            item.record = known[kind]
        if item.record and record.kind == "request":
            raise line.mistake("requests have no records beneath them")
        record.fields.append(item)
        if not local:
            record.travels.append(item)


def plain(line):
    """What a line says, without the comment."""
    return " ".join(takewhile(lambda word: word != "#", line.words))


def blocks(lines):
    """Each outermost line with those beneath it."""
    while lines:
        below = [*takewhile(lambda line: line.indent > lines[0].indent, lines[1:])]
        yield lines[0], below
        lines = lines[1 + len(below):]
