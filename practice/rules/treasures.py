"""Pieces of treasures, and what is made of them."""
import time

from game import ITEM, PIECE, Bonus, Goods, Part, Refusal, answer, tables

START = {302511: 2, 302512: 1, 302611: 1, 303511: 1}
PEACE = 2 * 3600  # seconds in which nobody robs a new role


class Treasures(Part):
    """{piece: how many}."""

    def new(self, role):
        return dict(START)

    def tell(self, role, now):
        role.tell("GC_TREASURE_PIECES_LIST", formulas=[describe(now, row) for row in formulas(now)])
        role.tell("GC_CANT_ROB_TIME", time=max(0, role.about["created"] + PEACE - int(time.time())))

    def tell_change(self, role, before, now):
        for row in formulas(before):
            if row not in formulas(now):
                role.tell("GC_REMOVE_TREASURE_FORMULA", formulaId=row.key)
        for row in formulas(now):
            if describe(now, row) != describe(before, row):
                role.tell("GC_TREASURE_FORMULA", formula=describe(now, row))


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
