"""Boxes that the server has for players, behind a button of their own."""
import time

from game import CURRENCY, GOLD, ITEM, Bonus, Part, Refusal, answer, text

WEEK = 7 * 86400


class Gifts(Part):
    """{(number, kind): what is in it, why, and since when}."""

    def new(self, role):
        return {(1, 1): {"bonuses": [(CURRENCY, GOLD, 50), (ITEM, 324, 1)], "why": "For finding the way here.", "since": int(time.time())}}

    def tell(self, role, now):
        if now:
            role.tell("GC_SYS_BONUS_ADD")
        tell_boxes(role)

    def tell_change(self, role, before, now):
        for number, kind in before.keys() - now.keys():
            role.tell("GC_SYS_BONUS_REMOVE", bonusId=number, bonusType=kind)


@answer("CG_SYS_BONUS_INFO")
def open_gifts(role, ask):
    tell_boxes(role)


def tell_boxes(role):
    role.tell("GC_SYS_BONUS_INFO", boxList=[
        {"bonusId": number, "bonusType": kind, "createSeconds": gift["since"], "expireSeconds": gift["since"] + WEEK,
         "bonusList": [Bonus(*bonus) for bonus in gift["bonuses"]], "bonusLang": [text(gift["why"])],
         "extraInfo": {"1": gift["why"]}}
        for (number, kind), gift in role.gifts.items()])


@answer("CG_SYS_BONUS_GAIN")
def take_gift(role, ask):
    gift = role.gifts.pop((ask.bonusId, ask.bonusType), None)
    if not gift:
        raise Refusal("You have taken this already.")
    role.give([Bonus(*bonus) for bonus in gift["bonuses"]])
