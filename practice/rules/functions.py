"""What is open to a role, and the server's constants."""
from game import Part, tables
from rules.role import LEVEL, VIP

CONSTANTS = {9: 300}  # the most heroes
SWITCHES = 100        # for whole parts of the game; all are on

MEASURES = {1: LEVEL, 2: VIP}  # of conditions


class Functions(Part):
    """The numbers of those that are open."""

    first = True

    def new(self, role):
        return [row.key for row in tables.Gamefunc_GameFuncTemplateVO.values() if is_open(role, row)]

    def rise(self, role, now):
        now += [function for function in self.new(role) if function not in now]

    def tell(self, role, now):
        role.tell("GC_SYS_CONST", intConstants=[CONSTANTS.get(index, 0) for index in range(100)], strConstants=[""] * 20)
        role.tell("GC_GAME_FUNC_LIST", funcs=[{"id": row.key, "conditions": [{"type": type, "param": param} for type, param in conditions(row)],
                                               "hide": row.hide, "effect": row.effect} for row in tables.Gamefunc_GameFuncTemplateVO.values()])
        role.tell("GC_OPEN_FUNC_LIST", functions=now)
        role.tell("GC_SYSTEM_FUNC_LIST", funcs=[1] * SWITCHES)

    def tell_change(self, role, before, now):
        role.tell("GC_OPEN_NEW_FUNC_LIST", functions=now[len(before):])


def conditions(row):
    return [(row.conditions_type0, row.conditions_param0), (row.conditions_type1, row.conditions_param1),
            (row.conditions_type2, row.conditions_param2)]


def is_open(role, row):
    """One of the first two is enough; the third only lets it be seen."""
    return any(type in MEASURES and role.properties[MEASURES[type]] >= param for type, param in conditions(row)[:2])
