"""Soldier books, which heroes who fight carry, and the war souls in their holes. Two equal souls merge into one of the next level."""
from game import CURRENCY, ITEM, SILVER, Bonus, Part, Refusal, answer, tables
from rules import bags
from rules.heroes import gain
from rules.role import LEVEL

NEEDED_LEVEL = 105
SOULS, PAGES = 14, 18     # bags
PAGE = 84                 # the kind of items
HOLES, EMPTY = 10, 0
NOBODY = -1               # carries it
PER_LEVEL = 0.05          # what each level of a soul adds to its book
PAGE_WORTH, SOUL_WORTH = 200, 1000


class SoldierBooks(Part):
    """{book: who carries it, and its souls}"""

    things = {54002: 25, 54003: 20, 81111: 3, 81121: 1, 82111: 4, 83111: 2, 84111: 3, 84121: 2}

    def new(self, role):
        return {} if role.world.newcomers else {101: {"column": 1, "souls": [81111] + [EMPTY] * (HOLES - 1)}, 102: begin()}

    def arrive(self, role, now):
        fit(role)

    def tell(self, role, now):
        role.tell("GC_SOLDIER_BOOK_LIST", soldierBooks=[describe(*book) for book in now.items()])

    def tell_change(self, role, before, now):
        for number, book in now.items():
            if before.get(number) != book:
                role.tell("GC_SOLDIER_BOOK_INFO", soldierBook=describe(number, book))


def begin():
    return {"column": NOBODY, "souls": [EMPTY] * HOLES}


def describe(number, book):
    return {"id": number, "heroColumnIndex": book["column"], "warsouls": book["souls"]}


def find(role, number):
    if number not in role.soldierbooks:
        raise Refusal("You do not have this book.")
    return role.soldierbooks[number]


def fit(role):
    """A column's book strengthens the hero who stands there."""
    carried = {book["column"]: (number, book) for number, book in role.soldierbooks.items()}
    for hero in role.heroes.values():
        hero.get("gains", {}).pop("book", None)
        if hero["column"] in carried:
            number, book = carried[hero["column"]]
            strength = 1 + PER_LEVEL * sum(soul % 10 for soul in book["souls"])
            gain(hero, "book", tables.Generalbook_SoldierBookTemplateVO[number].amends("baseAttributes", strength))


@answer("CG_EQUIP_SOLDIER_BOOK")
def carry(role, ask):
    book = find(role, ask.id)
    hero = next((hero for hero in role.heroes.values() if hero["column"] and hero["column"] == ask.heroColumnIndex), None)
    if not hero or min(hero["level"], role.properties[LEVEL]) < NEEDED_LEVEL:
        raise Refusal("Only heroes of level 105 who fight can carry a book.")
    for other in role.soldierbooks.values():
        if other["column"] == ask.heroColumnIndex:
            other["column"] = NOBODY
    book["column"] = ask.heroColumnIndex if ask.equip else NOBODY
    fit(role)


@answer("CG_MERGE_SOLDIER_BOOK")
def make(role, ask):
    """Of its pages, which the request names"""
    page = tables.Item_ItemTemplateVO.get(ask.id)
    if not page or page.typeId != PAGE or page.composeTargetId in role.soldierbooks:
        raise Refusal("You cannot make this book.")
    role.pay([Bonus(ITEM, ask.id, page.composeNeedCount)])
    role.soldierbooks[int(page.composeTargetId)] = begin()


# War souls

def soul_row(soul):
    if soul not in tables.Generalbook_SoldierBookWarsoulTemplateVO:
        raise Refusal("This is no war soul.")
    return tables.Generalbook_SoldierBookWarsoulTemplateVO[soul]


def price(soul):
    """Of merging two of them"""
    if soul + 1 not in tables.Generalbook_SoldierBookWarsoulTemplateVO:
        raise Refusal("This soul has its highest level.")
    return int(soul_row(soul).silverCost)


@answer("CG_EQUIP_SOLDIER_BOOK_SOUL")
def set_soul(role, ask):
    book = find(role, ask.id)
    row = tables.Generalbook_SoldierBookTemplateVO[ask.id]
    if ask.index not in range(int(row.slotsCount)):
        raise Refusal("This book has no such hole.")
    before = book["souls"][ask.index]
    book["souls"][ask.index] = EMPTY
    if ask.soulId > 0:
        country = int(vars(row)[f"slotsCountry{ask.index}"])
        if country and country != tables.Item_ItemTemplateVO[soul_row(ask.soulId).key].typeId:
            raise Refusal("This hole takes the souls of another country.")
        if soul_row(ask.soulId).heroId in [soul_row(soul).heroId for soul in book["souls"] if soul]:
            raise Refusal("The book has a soul of this kind already.")
        role.pay([Bonus(ITEM, ask.soulId, 1)])
        book["souls"][ask.index] = ask.soulId
    if before:
        role.add([Bonus(ITEM, before, 1)])
    fit(role)


@answer("CG_MERGE_WARSOUL")
def merge(role, ask):
    """In a book, its soul rises with another one of the storage."""
    if ask.bookId > 0:
        souls = find(role, ask.bookId)["souls"]
        if ask.id not in souls:
            raise Refusal("The book does not have this soul.")
        role.pay([Bonus(CURRENCY, SILVER, price(ask.id)), Bonus(ITEM, ask.id, 1)])
        souls[souls.index(ask.id)] = ask.id + 1
        return fit(role)
    if ask.targetCount < 1:
        raise Refusal("Choose how many souls you want.")
    role.pay([Bonus(CURRENCY, SILVER, price(ask.id) * ask.targetCount), Bonus(ITEM, ask.id, 2 * ask.targetCount)])
    role.give([Bonus(ITEM, ask.id + 1, ask.targetCount)])


def merge_all(role):
    """What is used up, what comes of it, and the silver that it takes"""
    before = {}
    for item in role.bags[SOULS].values():
        before[item["templateId"]] = before.get(item["templateId"], 0) + item["count"]
    after, silver = dict(before), 0
    for soul in sorted(tables.Generalbook_SoldierBookWarsoulTemplateVO):
        pairs = after.get(soul, 0) // 2
        if pairs and soul + 1 in tables.Generalbook_SoldierBookWarsoulTemplateVO:
            silver += price(soul) * pairs
            after[soul] -= 2 * pairs
            after[soul + 1] = after.get(soul + 1, 0) + pairs
    changes = {soul: count - before.get(soul, 0) for soul, count in after.items()}
    return ([Bonus(ITEM, soul, -change) for soul, change in changes.items() if change < 0],
            [Bonus(ITEM, soul, change) for soul, change in changes.items() if change > 0], silver)


@answer("CG_BATCH_MERGE_WARSOUL_PREVIEW")
def preview(role, ask):
    _, made, silver = merge_all(role)
    role.tell("GC_BATCH_MERGE_WARSOUL_PREVIEW", items=made, costSilver=silver)


@answer("CG_BATCH_MERGE_WARSOUL")
def merge_batch(role, ask):
    used, made, silver = merge_all(role)
    if not made:
        raise Refusal("There are no equal souls to merge.")
    role.pay([Bonus(CURRENCY, SILVER, silver), *used])
    role.give(made)


# Selling what isn't needed

@answer("CG_WARSOUL_DECOMPOSE")
def sell_souls(role, ask):
    soul_row(ask.id)
    if ask.count < 1:
        raise Refusal("Choose how many.")
    role.pay([Bonus(ITEM, ask.id, ask.count)])
    role.give([Bonus(CURRENCY, SILVER, SOUL_WORTH * 2 ** (ask.id % 10) * ask.count)])


@answer("CG_DECOMPOSE_ITEM")
def sell_pages(role, ask):
    item = bags.find(role, ask.bagId, ask.index, ask.useCount)
    if ask.bagId != PAGES:
        raise Refusal("Nobody would buy that.")
    bags.take_from(role.bags[PAGES], ask.index, ask.useCount)
    role.give([Bonus(CURRENCY, SILVER, PAGE_WORTH * int(tables.Item_ItemTemplateVO[item["templateId"]].quality) * ask.useCount)])
