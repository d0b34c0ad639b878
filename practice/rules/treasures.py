"""Pieces of treasures, who is robbed of them, and what is made of them."""
import time

from game import CURRENCY, ENERGY, ITEM, PIECE, Bonus, Goods, Part, Refusal, answer, tables
from rules import battles
from rules.people import equals
from rules.quests import TREASURES, advance

START = {302511: 2, 302512: 1, 302611: 1, 303511: 1}
PEACE = 2 * 3600  # seconds in which nobody robs a new role
RIVALS = 4        # of whom one can be robbed
COST = [Bonus(CURRENCY, ENERGY, 2)]


class Treasures(Part):
    """{piece: how many}."""

    def new(self, role):
        return {} if role.world.newcomers else dict(START)

    def tell(self, role, now):
        role.tell("GC_TREASURE_PIECES_LIST", formulas=[describe(now, row) for row in formulas(now)])
        role.tell("GC_CANT_ROB_TIME", time=int(role.about["created"]) + PEACE)

    def tell_change(self, role, before, now):
        for row in formulas(before):
            if row not in formulas(now):
                role.tell("GC_REMOVE_TREASURE_FORMULA", formulaId=row.key)
        for row in formulas(now):
            if describe(now, row) != describe(before, row):
                role.tell("GC_TREASURE_FORMULA", formula=describe(now, row))


class Robbery(Part):
    """The piece that the role is after, and who has it."""

    def new(self, role):
        return {"piece": 0, "rivals": []}


def formulas(treasures):
    """Of the simple treasures, and of those of which there is a piece."""
    return [row for row in tables.Robtreasure_TreasureFormulaTemplateVO.values()
            if row.defaultShow or any(treasures.get(piece) for piece in pieces(row))]


def pieces(row):
    return [piece for place in range(10) if (piece := getattr(row, f"pieces{place}"))]


def describe(treasures, row):
    return {"formulaId": row.key, "quality": tables.Item_ItemTemplateVO[row.targetItem].quality,
            "pieces": [{"pieceId": piece, "count": treasures.get(piece, 0)} for piece in pieces(row)]}


class Piece(Goods, kind=PIECE):
    def count(self, role, id):
        return role.treasures.get(id, 0)

    def add(self, role, id, count):
        role.treasures[id] = role.treasures.get(id, 0) + count


@answer("CG_CREATE_TREASURE")
def create(role, ask):
    row = tables.Robtreasure_TreasureFormulaTemplateVO.get(ask.formulaId)
    if not row or ask.count < 1:
        raise Refusal("Nobody knows how to make that.")
    role.pay([Bonus(PIECE, piece, ask.count) for piece in pieces(row)])
    role.tell("GC_CREATE_TREASURE_SUCC", formulaId=row.key, count=ask.count)
    role.give([Bonus(ITEM, row.targetItem, ask.count)])


@answer("CG_ROB_TREASURE_LIST")
def find(role, ask):
    if not any(ask.pieceId in pieces(row) for row in formulas(role.treasures)):
        raise Refusal("Nobody has heard of that.")
    role.robbery.update(piece=ask.pieceId, rivals=equals(role, RIVALS, but=role.friends["friends"]))
    role.tell("GC_ROB_TREASURE_LIST", pieceId=ask.pieceId, chars=[
        {"name": one["name"], "level": one["level"], "quality": one["quality"],
         "heros": [describe_hero(hero) for hero in battles.party(one["icon"])[:5]]} for one in role.robbery["rivals"]])


def describe_hero(hero):
    return {"heroId": hero, "icon": hero, "quality": int(tables.Hero_HeroTemplateVO[hero].heroQuality)}


@answer("CG_ROB_TREASURE")
def rob(role, ask):
    """Each of them can be tried once."""
    rivals, piece = role.robbery["rivals"], role.robbery["piece"]
    if ask.robIndex not in range(len(rivals)):
        raise Refusal("There is nobody to rob.")
    role.pay(COST)
    enemy = battles.stand_in(role, rivals[ask.robIndex])
    role.robbery["rivals"] = []
    battles.start(role, battles.Kind.ROB_TREASURE, enemy, lambda won: end(role, piece, won))


def end(role, piece, won):
    loot = [Bonus(PIECE, piece, 1)] if won else []
    role.add(loot)
    battles.tell_result(role, battles.Kind.ROB_TREASURE, won, loot)
    if won:
        advance(role, TREASURES)
        row = next(row for row in formulas(role.treasures) if piece in pieces(row))
        role.tell("GC_NEW_TREASURE_PIECE", formulaId=row.key, pieceId=piece, count=1)
