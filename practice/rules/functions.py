"""What is open to a role, and the server's constants."""
from game import Part, tables
from rules.heroes import MOST as MOST_HEROES
from rules.role import LEVEL, VIP

# By their place; the rest are 0
NUMBERS = {
    0: 34,                                    # item that awakening takes
    1: 500, 2: 3, 3: 2,                       # founding a guild; the guild's levels that open raids and skills
    4: 1000, 5: 2,                            # the fund: gold and VIP level
    6: 20, 7: 341, 8: 342,                    # other goods in the road's shop; festival items
    9: MOST_HEROES,
    34: 5, 51: 80, 58: 1,                     # country war: action points; cards: percent for all; country war: the mine
    59: 50, 60: 50, 61: 280, 62: 240, 63: 1300,  # flag game; beasts: one and five at a time
    66: 20, 67: 100, 68: 50, 69: 1, 70: 3,    # smithy; guild's motto; smithy; this server; prayers
}
TEXTS = {0: "0,24", 1: "10,11,12", 8: ""}         # hours of guild raids; quests of the guild's city; a bonus
SWITCHES, HOLIDAY = 100, 40                   # for whole parts of the game. All are on, but there is no holiday.

MEASURES = {1: LEVEL, 2: VIP}  # of conditions


class Functions(Part):
    """The numbers of those that are open."""

    first = True

    def new(self, role):
        return [row.key for row in tables.Gamefunc_GameFuncTemplateVO.values() if is_open(role, row)]

    def wake(self, role, now):
        self.rise(role, now)

    def rise(self, role, now):
        now += [function for function in self.new(role) if function not in now]

    def tell(self, role, now):
        role.tell("GC_SYS_CONST", intConstants=[NUMBERS.get(place, 0) for place in range(max(NUMBERS) + 1)],
                  strConstants=[TEXTS.get(place, "") for place in range(max(TEXTS) + 1)])
        role.tell("GC_GAME_FUNC_LIST", funcs=[describe(row) for row in tables.Gamefunc_GameFuncTemplateVO.values()])
        role.tell("GC_OPEN_FUNC_LIST", functions=now)
        role.tell("GC_SYSTEM_FUNC_LIST", funcs=[int(switch != HOLIDAY) for switch in range(SWITCHES)])

    def tell_change(self, role, before, now):
        role.tell("GC_OPEN_NEW_FUNC_LIST", functions=now[len(before):])


def describe(row):
    return {"id": row.key, "conditions": [{"type": type, "param": param} for type, param in conditions(row)], "hide": row.hide,
            "effect": row.effect}


def conditions(row):
    return [(row.conditions_type0, row.conditions_param0), (row.conditions_type1, row.conditions_param1),
            (row.conditions_type2, row.conditions_param2)]


def is_open(role, row):
    """One of the first two is enough; the third only lets it be seen."""
    return any(type in MEASURES and role.properties[MEASURES[type]] >= param for type, param in conditions(row)[:2])
