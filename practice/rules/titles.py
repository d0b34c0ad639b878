"""Titles, which players activate with items and wear one at a time."""
import time

from game import ITEM, Bonus, Part, Refusal, answer, every, tables
from rules.heroes import gain_all, settler
from rules.role import TITLE

ROAD = {1: 301, 4: 302, 8: 303}  # the titles of the road, by the chapters of the campaign that it takes


class Titles(Part):
    """{title: when it ends}; 0: never."""

    def tell(self, role, now):
        role.tell("GC_TITLE_ACTIVATE_STATUS_LIST", inUseTitleId=role.properties[TITLE],
                  titleInfo=[{"titleId": title, "remainTimeSec": end} for title, end in now.items()])


@answer("CG_TITLE_ACTIVATE")
def activate(role, ask):
    row = tables.Title_TitleTemplateVO.get(ask.titleId)
    if not row or not row.costItemId:
        raise Refusal("This title has to be earned.")
    role.pay([Bonus(ITEM, row.costItemId, 1)])
    earn(role, row.key)
    role.tell("GC_TITLE_ACTIVATE_SUCCESS", titleInfo={"titleId": row.key, "remainTimeSec": role.titles[row.key]})


def earn(role, title):
    days = tables.Title_TitleTemplateVO[title].duration
    role.titles[title] = int(time.time()) + days * 86400 if days else 0


def travel(role, chapters):
    """So many are finished."""
    for needed, title in ROAD.items():
        if chapters >= needed and title not in role.titles:
            earn(role, title)


@answer("CG_TITLE_STAR_USE")
def wear(role, ask):
    end = role.titles.get(ask.titleId)
    if end is None or 0 < end < time.time():
        raise Refusal("You do not have this title.")
    put_on(role, ask.titleId)


@answer("CG_TITLE_UNLOAD")
def take_off(role, ask):
    put_on(role, 0)


def put_on(role, title):
    """0: none"""
    role.properties[TITLE] = title
    settle(role)


@settler
def settle(role):
    """The title that is worn strengthens all heroes."""
    row = tables.Title_TitleTemplateVO.get(role.properties[TITLE])
    gain_all(role, "title", row.amends("addonAttributes") if row else {})


@every(5)
def end(role):
    if 0 < role.titles.get(role.properties[TITLE], 0) < time.time():
        put_on(role, 0)
