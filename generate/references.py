"""Checks what the rows of the game's tables say of each other: what a cell points to is there, ranges don't overlap, no key is missing.
The table files tell what holds for a column. docs/tables.md shows how."""
import re

import pictures

# The kinds of rewards: how rows call them, their number, and the table whose rows they are.
KINDS = {"money": (1, "currency"), "item": (2, "Item_ItemTemplateVO"), "hero": (3, "Hero_HeroTemplateVO"), "exp": (4, None),
         "piece": (5, "Robtreasure_TreasurePieceTemplateVO"), "vipExp": (6, None), "choice": (7, "Dropgroup_CharChooseBoxTemplateVO"),
         "coins": (8, None), "fashion": (10, "Hero_TransformTemplateVO"), "pot": (13, None),
         "visa": (14, "Godbook_GodHeroBookSpiritVisaTemplateVO"), "flag": (15, "Heroflag_FlagTemplateVO"), "merit": (16, None),
         "wood": (22, None), "stone": (23, None)}
TABLES_OF_KINDS = dict(KINDS.values())
# What table files call by a word of its own: int npcArmy -> army
WORDS = {word: table for word, (_, table) in KINDS.items() if table} | {
    "army": "Npc_NpcPackageTemplateVO", "box": "Dropgroup_SingleDropBoxTemplateVO.boxId", "func": "Gamefunc_GameFuncTemplateVO",
    "skill": "Skill_SkillTemplateVO", "passive": "Skill_PassiveSkillTemplateVO", "currency": "currency", "reward": "reward", "module": "module"}
CURRENCIES = {*range(1, 10), *range(12, 45)}


def check_references(tables, rows, modules):
    """What is wrong, with file and line. rows: {table: {key: Row}}, modules: the names of those that are built"""
    found = {}  # a line that fills many rows is told of once
    known = Known(tables, rows, modules)
    for name, table in tables.all.items():
        for check in (check_targets, check_ranges, check_keys):
            for line, reason in check(table, rows.get(name, {}), known):
                found.setdefault((line.path, line.number), line.mistake(reason))
    return [*found.values()]


class Known:
    """What can be pointed to: the keys of a table, or what stands in one of its columns (TABLE.COLUMN), as texts."""

    def __init__(self, tables, rows, modules):
        self.tables, self.rows = tables, rows
        self.values = {"currency": {str(number) for number in CURRENCIES}, "reward": set(), "module": modules}

    def __contains__(self, target):
        name, _, column = target.partition(".")
        return target in self.values or name in self.tables.all and column in ("", *self.tables.all[name].all_columns())

    def has(self, target, value):
        if target not in self.values:
            name, _, column = target.partition(".")
            found = self.rows.get(name, {})
            self.values[target] = {str(row.get(column)) for row in found.values()} if column else set(map(str, found))
        return value in self.values[target]


def check_targets(table, own, known):
    for column, (target, place) in {**rewards(table), **table.targets}.items():
        if target.startswith("image/"):
            for row in own.values():
                picture = target.replace("*", str(row.get(column)))
                if not row.get(column):
                    yield row.line_of(column), f"there is no {column} for {target}"
                elif not pictures.is_known(picture):
                    yield row.line_of(column), pictures.advice(picture)
            continue
        targets = [WORDS.get(word, word if "_" in word else f"{table.name.partition('_')[0]}_{word}") for word in target.split("|")]
        yield from ((place, f"there is no {one} to point to") for one in targets if one not in known)
        kind = kind_column(table, column) if target == "reward" else None
        for key, row in own.items():
            value = str(row.get(column) or 0)
            if targets == ["module"]:
                value = value.partition(",")[0]  # what it is opened with stands behind it
            there = [TABLES_OF_KINDS.get(row.get(kind), "reward")] if kind else targets
            if value != "0" and there != [None] and not any(known.has(one, value) for one in there):
                yield row.line_of(column), f"{column} of key {key} is {value}, which is no {' or '.join(there)}"


def rewards(table):
    """Every bonusId names one, without a word in the table file."""
    columns = table.all_columns()
    return {column: ("reward", None) for column in columns if "onusId" in column and column.replace("onusId", "onusType") in columns}


def kind_column(table, column):
    """The one that says what kind of reward another names: bonusType0 for bonusId0, or else the column before."""
    columns = list(table.all_columns())
    named = re.sub(r"Id(\d*)$", r"Type\1", column)
    return named if named != column and named in columns else columns[columns.index(column) - 1]


def check_ranges(table, own, known):
    """range LOW HIGH [SAME]: rows with the same SAME share no number."""
    for rule in (line for line in table.rules if line.words[0] == "range"):
        low, high, *same = columns = rule.words[1:]
        if not all(column in table.all_columns() for column in columns):
            yield rule, "columns of the table are expected"
            continue
        highest = {}
        for first, last, key in sorted((row.get(low, 0), row.get(high, 0), key) for key, row in own.items() if row.get(high)):
            group = tuple(own[key].get(column, 0) for column in same)
            if first > last:
                yield own[key].line_of(low), f"{low} of key {key} is {first}, above {high} {last}"
            elif first <= highest.get(group, first - 1):
                yield own[key].line_of(low), f"{low} of key {key} is {first}, and another row goes to {highest[group]}"
            highest[group] = max(last, highest.get(group, last))


def check_keys(table, own, known):
    """keys 1..9, or keys 1..: none is missing."""
    for rule in (line for line in table.rules if line.words[0] == "keys" and own):
        numbers = re.fullmatch(r"keys (\d+)\.\.(\d*)", rule.text)
        if not numbers:
            yield rule, "keys 1..9 or keys 1.. is expected"
            continue
        wrong = set(range(int(numbers[1]), int(numbers[2] or max(own)) + 1)) ^ own.keys()
        if wrong:
            what = "there" if min(wrong) in own else "missing"
            yield next(iter(own.values())).line_of("id"), f"the keys are {rule.words[1]}, but {min(wrong)} is {what}"
