"""What the game's rules are written with. Each file in rules/ is one feature and joins by itself:

    class Fountain(Part):
        things = {COIN: 3}                     # items that are in each role's bags, so that it can try the feature

        def new(self, role):                   # what a role begins with; roles made before the feature was get it, too
            return {"coins": 0}

        def tell(self, role, fountain):        # at login and whenever a rule has changed it
            role.tell("GC_FOUNTAIN", coins=fountain["coins"])

    @answer("CG_THROW_COIN")
    def throw_coin(role, ask):
        role.pay([Bonus(ITEM, COIN, 1)])       # refuses when there is none
        role.fountain["coins"] += 1
        if role.properties[LEVEL] >= 10:       # from rules.role
            role.fountain["coins"] += 1
        if role.has(ITEM, COIN) == 0:          # how many he has
            role.give([Bonus(CURRENCY, SILVER, 50)])

    @answer("CG_LOOK_AT_FOUNTAIN")
    def look(role, ask):
        role.show("fountain")                  # tells it again, though nothing has changed

A rule that refuses has changed nothing. What a rule has changed is on the disk before the player hears of it.

What players share is kept in the same way, as world.<name of the class>. All who are there are told of a change:

    class Square(Shared):
        def new(self, world):
            return {"pigeons": 12}

        def tell(self, role, square):
            role.tell("GC_SQUARE", pigeons=square["pigeons"])

Time passes, too. What is to happen later is kept like the rest, and a rule that refuses has not asked for it:

    role.after(20, rise, 3)                    # rise(role, 3) in 20 seconds, whether the player is there or not
    role.world.after(60, feed)                 # feed(world) in a minute

    @every(5)                                  # for each role that is in the game
    def splash(role):
        ..."""
import importlib
import pathlib
import sqlite3
import time
from collections import defaultdict, namedtuple
from functools import cache

answers = {}         # of requests in the game, by name: rule(role, ask)
client_answers = {}  # of those that come before a role is in the game: rule(client, ask)
parts = {}           # of roles, by name: Part. What a file imports comes before what it has itself, and is told before it.
shared = {}          # of the world: Shared
rhythms = {}         # rules that come again and again: how many seconds lie between

Bonus = namedtuple("Bonus", "bonusType bonusId bonusCount")  # a reward or a price
CURRENCY, ITEM, HERO, EXP, PIECE, VIP_EXP = range(1, 7)  # kinds of them
GOLD, SILVER, FOOD, ENERGY, MEDALS = 1, 3, 4, 5, 19  # currencies


def times(bonuses, count):
    return [bonus._replace(bonusCount=bonus.bonusCount * count) for bonus in bonuses]


def load_rules():
    for file in sorted(pathlib.Path(__file__).with_name("rules").glob("*.py")):
        importlib.import_module(f"rules.{file.stem}")


class Refusal(Exception):
    """Tells the player why not, and by events what he didn't know: Refusal("Too late.", GC_FOUNTAIN={"coins": 0})"""

    def __init__(self, reason, **events):
        super().__init__(reason)
        self.events = events


def answer(request, rules=answers):
    def keep(rule):
        if request in rules:
            raise ValueError(f"{request} has two answers")
        rules[request] = rule
        return rule
    return keep


def answer_client(request):
    return answer(request, client_answers)


def every(seconds):
    def keep(rule):
        rhythms[rule] = seconds
        return rule
    return keep


def is_over(end, seconds):
    """Whether something that lasts so long has ended. If more than that is left of it, the machine's clock has gone back."""
    return not 0 < end - time.time() <= seconds


def today():
    """Counts the days, which begin at midnight in UTC+8, as the client's do."""
    return (int(time.time()) + 8 * 3600) // 86400


def week(day):
    """Begins on Monday."""
    return (day + 3) // 7


# The client looks up what the server says by number. The practice server's texts are English and come whole, as the value of a text
# that is nothing else (brimvale/language/server.ui).
ANY_TEXT, OKAY = 2000000001, 2000000002


def text(words):
    return {"langs": [ANY_TEXT, 1], "extraInfo": {"1": words}}


def say(words, field="msg", **extra):
    """The fields of an event that says something. These have the values in the event's own extraInfo."""
    return {field: [text(words)] if field == "content" else text(words), "extraInfo": {"1": words, **extra}}


class Part:
    """A part of each role: plain dictionaries, lists, numbers and texts, found as role.<name of the class>."""

    first = False  # told before the others at login
    things = {}    # {item: how many}. Roles from before these were written here get them, too.

    def __init_subclass__(cls):
        parts[cls.__name__.lower()] = cls()

    def new(self, role):
        """Keys that are texts are fields: roles from before one was written here get it, too."""
        return {}

    def arrive(self, role, now):
        """The role comes into the game, for the first time with this part. All its other parts are there."""

    def wake(self, role, now):
        """The role comes into the game, each time. What was saved may no longer fit: the game has changed, or what others have."""

    def tell(self, role, now):
        """Sends the whole part. Telling changes nothing."""

    def tell_change(self, role, before, now):
        """Sends what a rule has changed. A part with much in it sends less than all."""
        self.tell(role, now)

    def rise(self, role, now):
        """The role has reached a new level or VIP level."""

    def begin_day(self, role, now):
        """The role is here on another day than the last time, which is role.about["day"]."""


class Shared:
    """A part of the world, which all roles share."""

    def __init_subclass__(cls):
        shared[cls.__name__.lower()] = cls()

    def new(self, world):
        return {}

    def tell(self, role, now):
        """At login, after the role's own parts."""

    def tell_change(self, role, before, now):
        """To each role that is in the game, also to those whom it doesn't concern."""
        self.tell(role, now)


class Goods:
    """A kind of bonus. Kinds that nobody pays with have no count. Those without a class of their own are told, but not kept."""

    def __init_subclass__(cls, kind):
        goods[kind] = cls()

    def count(self, role, id):
        return 0

    def add(self, role, id, count):
        """Takes some when the count is negative; they are there. May give back a list of what the role has got instead."""


goods = defaultdict(Goods)  # what can be given and paid, by its kind


# The game's tables

class Row:
    """A row of a table: its columns are attributes. Numbers that nobody has written are 0."""

    def __init__(self, cursor, values):
        self.__dict__ = {column[0]: value for column, value in zip(cursor.description, values)}

    def bonuses(self, name):
        """Rewards or prices that stand in numbered columns."""
        columns = vars(self)
        run = []
        while (kind := columns.get(f"{name}_bonusType{len(run)}")):
            run.append(Bonus(kind, *(columns[f"{name}_bonus{part}{len(run)}"] for part in ("Id", "Count"))))
        return run

    def amends(self, name, times=1):
        """What numbered columns add to heroes: {"301+": 40, "303*": 0.05}"""
        columns, all = vars(self), {}
        for place in range(10):
            key = columns.get(f"{name}_amendKey{place}")
            if key:
                all[key] = all.get(key, 0) + float(columns[f"{name}_amendValue{place}"]) * times
        return all


class Tables:
    file = None  # the database that the build makes for the client, too

    @cache
    def __getattr__(self, name):
        """All rows of a table, by key."""
        with sqlite3.connect(f"file:{self.file}?mode=ro", uri=True) as database:
            database.row_factory = Row
            return {row.key: row for row in database.execute(f'select * from "{name}"')}


tables = Tables()
