"""Rare books, which take their time to be read and strengthen all heroes."""
import time

from game import ITEM, Bonus, Part, Refusal, answer, tables
from rules.heroes import gain_all, settler

STONES = {97: 600, 98: 3600, 99: 1 << 30}  # the seconds that they save
NOBODY = -1                                # reads a book now


class RareBooks(Part):
    """{book: its level, and when the next one is reached}. Stones read faster."""

    things = {**dict.fromkeys(STONES, 10), 114: 500}

    def new(self, role):
        return {book: {"level": 0, "end": NOBODY} for book in tables.Rarebook_RareBookTemplateVO}

    def tell(self, role, now):
        role.tell("GC_RARE_BOOK_PANEL",
                  rareBookInfo=[{"levelTemplateId": row(book, own["level"]).key, "levelUpCountDown": own["end"]} for book, own in now.items()])


def row(book, level):
    return next((row for row in tables.Rarebook_RareBookLevelTemplateVO.values() if (row.rareBookId, row.level) == (book, level)), None)


@answer("CG_RARE_BOOK_PANEL")
def show(role, ask):
    finish(role)
    RareBooks().tell(role, role.rarebooks)


def finish(role):
    for own in role.rarebooks.values():
        if own["end"] != NOBODY and own["end"] <= time.time():
            own.update(level=own["level"] + 1, end=NOBODY)
    settle(role)


@settler
def settle(role):
    for book, own in role.rarebooks.items():
        own["level"] = next(level for level in range(own["level"], -1, -1) if row(book, level))  # it may end earlier now
    levels = {book: own["level"] for book, own in role.rarebooks.items()}
    titles = [title for title in tables.Rarebook_RareBookMasterTemplateVO.values()
              if min(levels[title.needRareBookId0], levels[title.needRareBookId1]) >= title.level]
    gain_all(role, "books", *(row(*book).amends("effects") for book in levels.items()), *(title.amends("amendTemplates") for title in titles))


@answer("CG_RARE_BOOK_LEVEL_UP")
def read_on(role, ask):
    for book, own in role.rarebooks.items():
        now = row(book, own["level"])
        if now.key == ask.rarebookLevelId and own["end"] == NOBODY and row(book, own["level"] + 1):
            role.pay(now.bonuses("cost"))
            own["end"] = int(time.time()) + now.levelUpNeedMinutes * 60
            return role.tell("GC_RARE_BOOK_LEVEL_INFO", rarebookLevelId=now.key, levelUpCountDown=own["end"])
    raise Refusal("This book cannot be read on now.")


@answer("CG_RARE_BOOK_USE_SPEED_STONE")
def read_faster(role, ask):
    own = role.rarebooks.get(ask.rareBookId)
    if not own or own["end"] == NOBODY or ask.itemId not in STONES:
        raise Refusal("Nobody reads this book now.")
    role.pay([Bonus(ITEM, ask.itemId, 1)])
    own["end"] = max(0, own["end"] - STONES[ask.itemId])
    finish(role)
