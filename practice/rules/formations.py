"""The formation in which a role's heroes fight, and who stands where in it."""
from game import Part, Refusal, answer, tables
from rules import quests, soldierbooks, weapons
from rules.role import LEVEL

PLACES = range(9)


class Formations(Part):
    """The one in use, and {number: the columns at its places} of those that are open. Where nobody can stand, there is column 0."""

    def new(self, role):
        return {"used": 1, "orders": {row.key: usual_order(row) for row in tables.Formation_FormationTemplateVO.values()
                                      if row.unlockLevel <= role.properties[LEVEL]}}

    def arrive(self, role, now):
        count_line(role)

    def rise(self, role, now):
        now["orders"] = self.new(role)["orders"] | now["orders"]

    def tell(self, role, now):
        role.tell("GC_BATTLE_FORMATION_PANEL", inUseId=now["used"], formationList=[describe(*one) for one in now["orders"].items()])

    def tell_change(self, role, before, now):
        for number, order in now["orders"].items():
            if before["orders"].get(number) != order:
                role.tell("GC_BATTLE_FORMATION_LIST", formationInfo=describe(number, order))
        if before["used"] != now["used"]:
            role.tell("GC_BATTLE_FORMATION_ENABLED", formationId=now["used"])


def usual_order(row):
    return [int(vars(row)[f"formationArray{place}"]) for place in PLACES]


def describe(number, order):
    return {"formationId": number, "level": 1, "columnIndexs": order}


def order_of(role, formation):
    if formation not in role.formations["orders"]:
        raise Refusal("You do not know this formation yet.")
    return role.formations["orders"][formation]


def place_of(role, hero):
    """From 1"""
    return order_of(role, role.formations["used"]).index(hero["column"]) + 1


def count_line(role):
    quests.reach(role, quests.LINE, sum(hero["column"] > 0 for hero in role.heroes.values()))


def strengthen(role, hero, values):
    """Adds what the hero's place gives him."""
    row = tables.Formation_FormationLevelPropertyTemplateVO[role.formations["used"] * 1000 + 1]
    place = place_of(role, hero) - 1
    property = int(vars(row)[f"postionAmends_amendKey{place}"].rstrip("+"))
    if property in values:
        values[property] += int(vars(row)[f"postionAmends_amendValue{place}"])


@answer("CG_BATTLE_FORMATION")
def show(role, ask):
    role.show("formations")


@answer("CG_BATTLE_FORMATION_ENABLE")
def choose(role, ask):
    order_of(role, ask.formationId)
    role.formations["used"] = ask.formationId


@answer("CG_CHANGE_BATTLE_FORMATION")
def change_places(role, ask):
    order = order_of(role, ask.formationId)
    if sorted(ask.columnIndexs) != sorted(order) or any(bool(old) != bool(new) for old, new in zip(order, ask.columnIndexs)):
        raise Refusal("Nobody can stand there in this formation.")
    order[:] = ask.columnIndexs


@answer("CG_CHANGE_COLUMN_HERO")
def change_hero(role, ask):
    """Hero 0: whoever stands there leaves. A hero who fights already changes places with him."""
    order = order_of(role, ask.formationId)
    column = order[ask.positionId - 1] if ask.positionId - 1 in PLACES else 0
    if not column or tables.Hero_HeroBattleColumnTemplateVO[column].openLevel > role.properties[LEVEL]:
        raise Refusal("This place is not open yet.")
    if ask.heroId and ask.heroId not in role.heroes:
        raise Refusal("You do not have this hero.")
    other = role.heroes[ask.heroId]["column"] if ask.heroId else 0
    for number, hero in role.heroes.items():
        if hero["column"] == column:
            if number == min(role.heroes) and not other:
                raise Refusal("You lead your heroes. They do not go without you.")
            hero["column"] = other
    if ask.heroId:
        role.heroes[ask.heroId]["column"] = column
    weapons.fit(role)
    soldierbooks.fit(role)
    count_line(role)
