"""Accounts, their roles and what these share, kept in one small file."""
import hashlib
import os
import sqlite3
import sys
import time
from ast import literal_eval
from collections import Counter
from functools import partial

import wire
from game import ITEM, Bonus, Part, Refusal, Shared, goods, parts, rhythms, shared


class Kept:
    """A role, or the world: its parts are attributes, and a rule that refuses hasn't changed them."""

    def __init__(self, world, number, kinds, saved):
        self.world, self.id, self.kinds = world, number, kinds
        self.saved = saved    # {part: text}
        self.parts = {}       # as they are now
        self.touched = set()  # those that the last rule has looked at, and may have changed
        self.losses = []      # those whose text was damaged

    def __getattr__(self, part):
        kinds = self.__dict__.get("kinds", {})
        if part not in kinds:
            raise AttributeError(f"there is no {part}")
        if part not in self.parts:
            self.parts[part] = self.read(part)
        self.touched.add(part)
        self.world.looked_at.add(self)
        return self.parts[part]

    def __setattr__(self, name, value):
        if name in self.__dict__.get("kinds", {}):
            getattr(self, name)
            self.parts[name] = value
        else:
            super().__setattr__(name, value)

    def read(self, part):
        new = self.kinds[part].new(self)
        if part not in self.saved:
            return new
        try:
            saved = literal_eval(self.saved[part])
            if isinstance(saved, dict) != isinstance(new, dict):
                raise ValueError("it is of another kind")
        except (ValueError, SyntaxError, TypeError, MemoryError, RecursionError):
            print(f"{part} of {self.id} is damaged and begins anew", file=sys.stderr, flush=True)
            self.losses.append(part)
            del self.saved[part]
            return new
        missing = [key for key in new if isinstance(key, str) and key not in saved] if isinstance(new, dict) else []
        if missing:  # the game has learned them since. Who compares with what was saved finds them there, too
            saved |= {key: new[key] for key in missing}
            self.saved[part] = repr(saved)
        return saved

    def after(self, seconds, rule, *facts):
        """Runs rule(self, *facts) then. It is kept by its name, so it has one, and the facts are plain."""
        if "<" in rule.__qualname__:
            raise ValueError("what comes later needs a name of its own")
        self.world.clock.append([time.time() + seconds, self.id, rule.__module__, rule.__name__, facts])
        self.world.clock.sort(key=lambda plan: plan[0])

    def changed(self):
        """{part: text} of what isn't saved yet. Texts are as Python writes them: numbers can be keys."""
        texts = {part: repr(self.parts[part]) for part in self.kinds if part in self.touched}
        return {part: text for part, text in texts.items() if self.saved.get(part) != text}

    def keep(self, changed):
        self.saved |= changed
        self.touched = {part for part in self.touched if part not in self.saved}

    def restore(self):
        for part in self.changed():
            del self.parts[part]
        self.touched.clear()


class Role(Kept):
    """One player in the world. Its parts are attributes; see game.Part."""

    def __init__(self, world, number, account, name, saved):
        super().__init__(world, number, parts, saved)
        self.account, self.name = account, name
        self.client = None  # while the player is here
        self.events = []    # [(name, bytes)] to send when the rule is done
        self.battle_key = ""
        self.fights = {}    # that the client has not reported: {seed: what comes then}
        self.report = None  # what it says of the fight that ends now

    def begin(self):
        """Before each visit. Makes what the role lacks: parts that are new in the game, and their things."""
        now = {name: getattr(self, name) for name in parts}  # reads them, and finds what is damaged
        new = {name: part for name, part in now.items() if name not in self.saved}
        for name, part in parts.items():
            part.wake(self, now[name])
        for name, part in new.items():
            parts[name].arrive(self, part)
        if self.world.newcomers:
            return
        for item, count in sum((Counter(part.things) for part in parts.values()), Counter()).items():
            missing = count - self.samples.get(item, 0)
            if missing > 0:
                self.samples[item] = count
                self.add([Bonus(ITEM, item, missing)])

    def tell(self, event, /, **fields):
        self.events.append((event, wire.event(event, fields)))

    def show(self, part):
        """Tells all of a part, be it the role's or the world's."""
        owner = self if part in parts else self.world
        owner.kinds[part].tell(self, getattr(owner, part))

    def has(self, type, id):
        return goods[type].count(self, id)

    def add(self, bonuses):
        """Rewards that something else tells of. Gives back what has come of them."""
        return [got for bonus in bonuses for got in goods[bonus[0]].add(self, *bonus[1:]) or [bonus]]

    def give(self, bonuses):
        """Rewards, which the player sees."""
        self.tell("GC_GAIN_ITEM_POPUP", gainItems=self.add(bonuses))

    def pay(self, prices):
        for type, id, count in prices:
            if self.has(type, id) < count:
                raise Refusal("You do not have enough for that.")
            goods[type].add(self, id, -count)

    def rise(self):
        for name, part in parts.items():
            part.rise(self, getattr(self, name))

    def check_day(self, today):
        if self.about["day"] != today:
            for name, part in parts.items():
                part.begin_day(self, getattr(self, name))
            self.about["day"] = today


class Samples(Part):
    """{item: how many the role got only to try them}."""


class Clock(Shared):
    """What comes later, the next first: [when, whose id, module and name of the rule, what it is told]."""

    def new(self, world):
        return []


TABLES = """
    pragma locking_mode = exclusive;
    pragma journal_mode = wal;
    pragma synchronous = normal;
    create table if not exists account (name text primary key, salt blob, password blob);
    create table if not exists role (id integer primary key, account text, name text unique);
    create table if not exists part (role integer, name text, state text, primary key (role, name)) without rowid;"""
THE_WORLD = 0  # in the place of a role, for what all share
PATIENCE = 1   # seconds for another server to end: what both would write, one of them would lose


def open_file(path):
    file = sqlite3.connect(path, timeout=PATIENCE, isolation_level=None)
    try:
        file.executescript(TABLES)
        if file.execute("pragma quick_check(1)").fetchone() != ("ok",):
            raise sqlite3.DatabaseError("some of its pages make no sense")
        return file
    except sqlite3.Error:
        file.close()  # before anybody moves it
        raise


def find_file(path):
    """And what the players must know of it. The game goes on without its file: a damaged one makes room, and when none can be written,
    the roles end with the server."""
    try:
        os.makedirs(os.path.dirname(path) or ".", exist_ok=True)
        return open_file(path), ""
    except (OSError, sqlite3.OperationalError) as fault:
        print(f"roles are not kept: {fault}", file=sys.stderr, flush=True)
        if "locked" in str(fault):
            return open_file(":memory:"), "The game is open in another window, where your roles are. What you do in this one is forgotten " \
                                          "when it ends."
        return open_file(":memory:"), "The practice server can't write its file. Whatever you do now is forgotten when it ends."
    except sqlite3.DatabaseError as fault:
        print(f"{path} is damaged and goes to {path}.damaged: {fault}", file=sys.stderr, flush=True)
        for rest in ("", "-wal", "-shm"):
            if os.path.exists(path + rest):
                os.replace(path + rest, f"{path}.damaged{rest}")
        return open_file(path), "The practice server's file was damaged, so all begin anew. What was in it lies beside the new one."


class World(Kept):
    newcomers = False  # new roles begin at level 1, with next to nothing
    strict = None      # or a Strict, which says how little is told

    def __init__(self, path):
        self.file, self.trouble = find_file(path)
        self.loaded = {}
        self.looked_at = set()  # by the last rule: whose parts may have changed
        self.rhythm = dict.fromkeys(rhythms, time.time())  # when each rule that comes again has last come
        super().__init__(self, THE_WORLD, shared, self.read_parts(THE_WORLD))

    # Accounts and roles

    def admits(self, account, password):
        """The first login of an account sets its password."""
        known = self.file.execute("select salt, password from account where name = ?", (account,)).fetchone()
        salt = known[0] if known else os.urandom(16)
        digest = hashlib.scrypt(password.encode(), salt=salt, n=1 << 12, r=8, p=1)
        if not known:
            self.file.execute("insert into account values (?, ?, ?)", (account, salt, digest))
        return not known or known[1] == digest

    def of(self, account):
        return self.find("account = ?", account)

    def all(self):
        return self.find("true")

    def here(self):
        """The roles whose players are in the game."""
        return [role for role in self.loaded.values() if role.client]

    def find(self, condition, *values):
        return [self.load(number) for number, in self.file.execute(f"select id from role where {condition} order by id", values).fetchall()]

    def named(self, name):
        """None: nobody has this name."""
        return next(iter(self.find("name = ?", name)), None)

    def load(self, number):
        """None: there is no such role."""
        if number not in self.loaded:
            found = self.file.execute("select id, account, name from role where id = ?", (number,)).fetchone()
            if not found:
                return None
            self.loaded[number] = Role(self, *found, self.read_parts(number))
        return self.loaded[number]

    def read_parts(self, number):
        return dict(self.file.execute("select name, state from part where role = ?", (number,)))

    def create(self, account, name):
        number = self.file.execute("insert into role (account, name) values (?, ?)", (account, name)).lastrowid
        return self.load(number)

    def rename(self, role, name):
        self.file.execute("update role set name = ? where id = ?", (name, role.id))
        role.name = name

    # What rules do

    def due(self):
        """Rules whose time has come. Each is run by itself, as an answer is."""
        now = time.time()
        while self.clock and self.clock[0][0] <= now:
            plan = self.clock.pop(0)
            _, number, module, name, facts = plan
            whose = self.load(number) if number != THE_WORLD else self
            rule = getattr(sys.modules.get(module), name, None)  # the game may have changed since
            if whose and rule:
                yield partial(rule, whose, *facts)  # is saved together with the plan's end
            if plan in self.clock:
                self.clock.remove(plan)  # it has had its time, also if it refuses
            self.commit()
        for rule, seconds in rhythms.items():
            if abs(now - self.rhythm[rule]) >= seconds:  # the clock may have gone back
                self.rhythm[rule] = now
                yield from [partial(rule, role) for role in self.here()]

    def commit(self):
        """Saves what the last rule has changed, all or nothing, and tells the players about it."""
        changes = [(one, changed) for one in sorted(self.looked_at, key=lambda one: one is self) if (changed := one.changed())]
        if changes:
            self.tell_changes(changes)
            with self.file:
                self.file.execute("begin")
                self.file.executemany("replace into part values (?, ?, ?)",
                                      [(one.id, part, text) for one, changed in changes for part, text in changed.items()])
        changes = dict(changes)
        for one in self.looked_at:
            one.keep(changes.get(one, {}))
        self.looked_at = {one for one in self.looked_at if one.touched}

    def tell_changes(self, changes):
        """The rule's own words come last, when the player's state is up to date."""
        listeners = {role for role, _ in changes if role is not self}.union(self.here())
        words = {role: role.events for role in listeners}
        for role in listeners:
            role.events = []
        for one, changed in changes:
            concerned = self.here() if one is self else [one]
            for part in changed:
                if part in one.saved and concerned and (not self.strict or self.strict.tells_change(part)):
                    before, now = literal_eval(one.saved[part]), one.parts[part]
                    for role in concerned:
                        one.kinds[part].tell_change(role, before, now)
        for role in listeners:
            role.events = self.strict.mix(role.events, words[role]) if self.strict else role.events + words[role]

    def forget(self):
        """What the last rule has changed was never so."""
        for one in self.looked_at:
            one.restore()
        self.looked_at.clear()
        for role in self.loaded.values():
            role.events.clear()
