"""Writes the messages as code: for each file a header with its records, and a source that says how they travel."""
from messages import SHARED

TYPES = {"byte": "int", "short": "int", "long": "int64_t", "string": "std::string"}  # others are called the same
NUMBERS = ("byte", "short", "int", "long")


def write_code(messages, output):
    files = messages.files
    for name, records in files.items():
        output.write(f"code/network/{name}.h", header(name, records))
        output.write(f"code/network/{name}.cpp", source(name, records))
    output.write("code/network/events.cpp", event_table(files))
    output.write("code/network/allMessages.h", all_messages(files))
    output.keep_only("code/network/*", {f"{name}{ending}" for name in [*files, "events", "allMessages"] for ending in (".h", ".cpp")})


# Headers

def header(name, records):
    lines = [f"// Made by the build from messages/{name}.msg.", "#pragma once", "",
             '#include "network/Message.h"' if name == SHARED else f'#include "network/{SHARED}.h"']
    for record in records:
        lines += ["", *struct(record, record.kind == "request")]
        if record.kind == "event":
            lines.append(f"inline constexpr Event<{type_name(record)}> {record.name};")
    return "\n".join(lines) + "\n"


def struct(record, request):
    lines = [f"struct {type_name(record)} {{"]
    for item in record.fields:
        if item.record and item.record.kind == "field":
            lines += ["    " + line for line in struct(item.record, request)]
        lines.append(f"    {member(item, request)};")
    if record.number:
        lines += [f"    static constexpr int messageType = {record.number};",
                  f'    static constexpr const char* messageName = "{message_name(record)}";']
    return [*lines, f"    static const {layout_type(record)} layout;", "};"]


def member(item, request):
    name = TYPES.get(item.type, item.type)
    if item.list:
        return f"std::vector<{name}> {item.name}"
    if request and item.type in NUMBERS:
        return f"RequestNumber {item.name}"
    if request and item.type == "string":
        return f'std::string {item.name} = "nil"'
    return f"{name} {item.name}" + ("" if item.record or item.type == "string" else "{}")


def message_name(record):
    direction, *words = record.name.split("_")
    return direction + "".join(word.capitalize() for word in words) + "Message"


def type_name(record):
    return message_name(record) if record.kind == "event" else record.name


def layout_type(record):
    return {"request": "RequestLayout", "event": "EventLayout"}.get(record.kind, "Layout")


# Sources

def source(name, records):
    lines = [f"// Made by the build from messages/{name}.msg.", f'#include "network/{name}.h"', "",
             *(['#include "network/ByteArray.h"'] if name == SHARED else []), '#include "network/Layout.h"']
    for record in records:
        for part, path in with_inner(record, type_name(record)):
            lines += ["", *fields(part, path, record.kind == "request")]
            shared = name == SHARED and part is record
            lines += [*(reader(record) if shared else []), layout(part, path, [f"read{record.name}"] if shared else [])]
    return "\n".join(lines) + "\n"


def with_inner(record, path):
    """A record behind those that belong to its fields, each with the name that it has outside."""
    for item in record.fields:
        if is_inner(item):
            yield from with_inner(item.record, f"{path}::{item.type}")
    yield record, path


def is_inner(item):
    return item.record and item.record.kind == "field"


def fields(record, path, request):
    lines = [f"static constexpr Field {array(path)}[] = {{"]
    for item in record.travels:
        wire = "Record" if item.record else item.type.capitalize()
        holder = "List" if item.list else "Required" if request and item.type in NUMBERS else "Value"
        inner = f", &{path + '::' if is_inner(item) else ''}{item.type}::layout" if item.record else ""
        lines.append(f'    {{"{item.name}", offsetof({path}, {item.name}), Wire::{wire}, Holder::{holder}{inner}}},')
    return [*lines, "};"] if record.travels else []


def array(path):
    return path.replace("::", "_") + "_fields"


def layout(record, path, reader):
    kind = layout_type(record)
    marks = "{" + ", ".join(f".{mark} = true" for mark in record.marks if mark in ("quiet", "secret", "spare", "bursts")) + "}"
    arguments = [array(path) if record.travels else "{}", str(record.least_bytes), *reader, *([marks] if marks != "{}" else [])]
    return f"constinit const {kind} {path}::layout = make{kind}<{path}>({', '.join(arguments)});"


def reader(record):
    """Straight code for the shared records, which come by the thousand: twice as fast as going by the fields."""
    return [f"static void read{record.name}(ByteWindow& in, void* record) {{", f"    auto& r = *static_cast<{record.name}*>(record);",
            *reading(record, "r", "    "), "}"]


def reading(record, place, indent):
    for item in record.travels:
        target = f"{place}.{item.name}"
        if item.list:
            yield f"{indent}in.readList({target}, {item.value_bytes}, [&](auto&& e) {{"
            yield from reading_value(item, "e", indent + "    ")
            yield f"{indent}}});"
        else:
            yield from reading_value(item, target, indent)


def reading_value(item, place, indent):
    if item.record:
        yield from reading(item.record, place, indent)
    else:
        yield f"{indent}{place} = in.read{item.type.capitalize()}();"


def event_table(files):
    """By their numbers. Of two with one number first the usual one: in doubt it is that."""
    events = sorted((record.number, record.spare, type_name(record)) for records in files.values()
                    for record in records if record.kind == "event")
    lines = ["// Made by the build from the message files.", '#include "network/Layout.h"', '#include "network/allMessages.h"', "",
             "static constexpr const EventLayout* events[] = {"]
    lines += [f"    &{name}::layout," for *_, name in events]
    return "\n".join([*lines, "};", "const std::span<const EventLayout* const> eventLayouts = events;"]) + "\n"


def all_messages(files):
    """For the tables of events and for tests; the client's sources include the files that they need."""
    lines = ["// Made by the build from the message files.", "#pragma once", "", *(f'#include "network/{name}.h"' for name in sorted(files)),
             "", "#define FOR_EACH_MESSAGE(ACTION) \\"]
    names = sorted(type_name(record) for records in files.values() for record in records if record.number)
    return "\n".join(lines + [f"    ACTION({name}) \\" for name in names]) + "\n\n"
