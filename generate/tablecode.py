"""Writes what the compiler sees of the table files: a header for each, with a reader for each table, and the list of all."""
from tables import NUMBERS, TOGETHER

GETTERS = {"int": ("double", "number({})"), "whole": ("int", "static_cast<int>(number({}))"), "string": ("const std::string&", "text({})"),
           "lang": ("std::string", "lang({})")}
LISTS = {"bonus": ("std::vector<Bonus>", "bonuses"), "amend": ("std::map<std::string, double>", "amends")}


def write_readers(tables, output):
    headers = {f"{path.stem}.tables.h": header(path, own) for path, own in tables.files.items()}
    for name, text in headers.items():
        output.write(f"code/{name}", text)
    output.keep_only("code/*.tables.h", headers)
    output.write("code/Cfg2ProfileAuto.cpp", source(tables))


def header(path, own):
    bases = sorted({f'"{table.like}.tables.h"' for table in own if table.layout})
    includes = bases or ['"mvc/instance/model/cfg2profile/GameTable.h"']
    lines = [f"// Made by the build from {path}.", "#pragma once", "", *(f"#include {name}" for name in includes)]
    for table in own:
        lines += ["", *[f"// {table.note}"] * bool(table.note), *reader(table)]
    return "\n".join(lines) + "\n"


def reader(table):
    base = table.like or "GameTable"
    place = len(table.layout.columns) if table.layout else 0
    getters = [(getter(name), type, "Key key", str(place + offset)) for offset, (name, type) in enumerate(table.columns.items())]
    for run in table.runs:
        type = TOGETHER.get(run.kind, (run.kind,))[0]
        getters += [(getter(name), type, "Key key, int i", f"numbered(i, {run.first}, {run.last}, {run.place + offset}, {len(run.names)})")
                    for offset, name in enumerate(run.names)]
    calls = {(name, arguments) for name, _, arguments, _ in getters}
    lines = [f"struct {table.name} : {base} {{", f"    using {base}::{base};"]
    for name, type, arguments, column in getters:
        kind, read = GETTERS[type]
        lines.append(f"    {kind} {name}({arguments}) const {{ return {read.format(f'key, {column}')}; }}")
    for run in table.runs:
        name = getter(run.names[0].rpartition("_")[0])
        if run.kind in LISTS and (name, "Key key") not in calls:
            kind, read = LISTS[run.kind]
            lines.append(f"    {kind} {name}(Key key) const {{ return {read}(key, {run.place}, {run.last - run.first + 1}); }}")
    return [*lines, "};", *[f"extern const {table.name} {field_name(table)};"] * ("_" in table.name)]


def getter(column):
    return "get" + "".join(part[:1].upper() + part[1:] for part in column.split("_"))


def field_name(table):
    return table.name[0].lower() + table.name[1:]


def source(tables):
    lines = ["// Made by the build from the table files."]
    lines += [f'#include "{path.stem}.tables.h"' for path in sorted(tables.files)]
    lines += ["", "using Column = GameTable::Column;", ""]
    shared = {}
    for table in tables.all.values():
        columns = ", ".join(f'{{"{name}", GameTable::{"Int" if type in NUMBERS else type.title()}}}'
                            for name, type in table.all_columns().items())
        if columns not in shared:
            shared[columns] = f"columns{len(shared)}"
            lines.append(f"static constexpr Column {shared[columns]}[] = {{{columns}}};")
        lines.append(f'constinit const {table.name} {field_name(table)}{{"{table.name}", {shared[columns]}, {str(table.listed).lower()}}};')
    names = ", ".join(f"&{field_name(tables.all[name])}" for name in sorted(tables.all))
    lines += ["", "extern const GameTable* const cfg2profileAuto[];", f"const GameTable* const cfg2profileAuto[] = {{{names}, nullptr}};"]
    return "\n".join(lines) + "\n"
