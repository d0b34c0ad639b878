"""Codes that players get somewhere and redeem here, each once."""
from game import CURRENCY, GOLD, ITEM, Bonus, Part, Refusal, answer

CODES = {"WELCOME": [Bonus(CURRENCY, GOLD, 100), Bonus(ITEM, 302, 1)]}


class GiftCodes(Part):
    """Those that were redeemed."""

    def new(self, role):
        return []


@answer("CG_EXCHANGE_GIFT")
def redeem(role, ask):
    code = ask.code.upper()
    if code not in CODES or code in role.giftcodes:
        raise Refusal("This code brings nothing." if code not in CODES else "You have redeemed this code already.")
    role.giftcodes.append(code)
    role.give(CODES[code])
