"""What travels between client and server, as bytes. All numbers are big-endian.

A message is a frame: its length in two bytes (they count, too), its number in two, then its fields in the order of the message files
(script/network/messages). The client may number its frames; then each has, before the fields, a check byte and four bytes that count
the frames from 0. The first frame of a connection is a bare CG_HANDSHAKE, whose length tells whether it does."""
import json
import pathlib
import re
import struct
import sys
from types import SimpleNamespace

ROOT = pathlib.Path(__file__).parents[1]
MESSAGES = ROOT / "script/network/messages"
sys.path.append(str(ROOT / "generate"))
from messages import Messages  # noqa: E402: the generator reads the files for the client, too

NUMBERS = {"byte": "B", "bool": "?", "short": "h", "int": "i", "long": "q", "float": "f", "double": "d"}
HEADER, CHECK = 4, 5  # bytes before the fields
ROOMY = 60_000        # bytes of a list that leave room for the other fields; a message has 65,535 at most


class BadBytes(Exception):
    """A frame that the client must not send."""


records = {record.name: record for file in Messages(MESSAGES.glob("*.msg")).files.values() for record in file}
requests = {record.number: record for record in records.values() if record.kind == "request"}


def read_check_bytes():
    lines = (MESSAGES / "checkBytes.inc").read_text(encoding="utf-8").splitlines()
    return bytes(int(number) for line in lines if not line.startswith("//") for number in re.findall(r"\d+", line))


check_bytes = read_check_bytes()


# Events

def event(name, fields):
    return pack(records[name].number, encode(records[name], fields))


def pack(number, body):
    return struct.pack(">HH", HEADER + len(body), number) + body


def portions(record, values):
    """Cuts a list into some that fit into one message each. There is always one."""
    lists, room = [[]], ROOMY
    for value in values:
        length = len(encode(records[record], value))
        if length > room:
            lists.append([])
            room = ROOMY
        lists[-1].append(value)
        room -= length
    return lists


def encode(record, fields):
    """Takes dictionaries and named tuples. Fields that aren't given are 0, false, empty texts and empty lists."""
    fields = fields if isinstance(fields, dict) else fields._asdict()
    for name in fields.keys() - {field.name for field in record.travels}:
        raise KeyError(f"{record.name} has no {name}")
    return b"".join(encode_field(field, fields.get(field.name)) for field in record.travels)


def encode_field(field, value):
    if not field.list:
        return encode_value(field, value)
    return struct.pack(">h", len(value or ())) + b"".join(encode_value(field, one) for one in value or ())


def encode_value(field, value):
    if field.record:
        return encode(field.record, value or {})
    if field.type != "string":
        return struct.pack(">" + NUMBERS[field.type], value or 0)
    text = (value if isinstance(value, str) else json.dumps(value) if value else "").encode()
    return struct.pack(">h", len(text)) + text


# Requests

class Frames:
    """Cuts what one client sends into requests, and finds fault with it."""

    def __init__(self):
        self.rest = b""
        self.numbered = None  # not known before the first frame
        self.count = 0

    def cut(self, received):
        """Gives (name, fields) for each frame that is complete."""
        self.rest += received
        while len(self.rest) >= HEADER:
            length, number = struct.unpack_from(">HH", self.rest)
            if length < HEADER:
                raise BadBytes(f"a frame of {length} bytes")
            if len(self.rest) < length:
                return
            whole, self.rest = self.rest[:length], self.rest[length:]
            if number not in requests:
                raise BadBytes(f"there is no request {number}")
            yield requests[number].name, self.read(requests[number], whole)

    def read(self, request, whole):
        if self.numbered is None:
            self.numbered = len(whole) != HEADER
            if request.name != "CG_HANDSHAKE":
                raise BadBytes(f"{request.name} came before the handshake")
        if self.numbered:
            self.check(request, whole)
        fields = Fields(request.name, whole[HEADER + CHECK * self.numbered:])
        values = fields.record(request)
        if fields.rest:
            raise BadBytes(f"{request.name} is {len(fields.rest)} bytes too long")
        return values

    def check(self, request, whole):
        """The client counts a frame that it gives up, so numbers may be left out."""
        if len(whole) < HEADER + CHECK:
            raise BadBytes(f"{request.name} has no number")
        check, count = struct.unpack_from(">BI", whole, HEADER)
        if check != check_bytes[sum(whole[7:]) & 255]:
            raise BadBytes(f"{request.name} has a wrong check byte")
        if count < self.count:
            raise BadBytes(f"{request.name} has the number {count} after {self.count - 1}")
        self.count = (count + 1) & 0x7FFFFFFF


class Fields:
    """Reads the fields of a request."""

    def __init__(self, request, rest):
        self.request, self.rest = request, rest

    def record(self, record):
        return SimpleNamespace(**{field.name: self.field(field) for field in record.travels})

    def field(self, field):
        return [self.value(field) for _ in range(self.number("h"))] if field.list else self.value(field)

    def value(self, field):
        if field.record:
            return self.record(field.record)
        return self.number(NUMBERS[field.type]) if field.type != "string" else self.text()

    def text(self):
        try:
            return self.take(self.number("h")).decode()
        except UnicodeDecodeError as fault:
            raise BadBytes(f"{self.request} has a text that is none") from fault

    def number(self, code):
        return struct.unpack(">" + code, self.take(struct.calcsize(">" + code)))[0]

    def take(self, count):
        if not 0 <= count <= len(self.rest):
            raise BadBytes(f"{self.request} ends too early")
        taken, self.rest = self.rest[:count], self.rest[count:]
        return taken
