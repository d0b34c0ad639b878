"""Accounts and their roles, kept in one small file."""
import hashlib
import os
import sqlite3
import sys
import time
from ast import literal_eval

import wire
from game import Refusal, goods, parts


class Role:
    """One player in the world. Its parts are attributes; see game.Part."""

    def __init__(self, world, number, account, name, saved):
        self.world, self.id, self.account, self.name = world, number, account, name
        self.saved = saved  # {part: text}
        self.parts = {part: literal_eval(text) for part, text in saved.items()}
        self.client = None  # while the player is here
        self.events = []    # [(name, bytes)] to send when the rule is done
        self.battle_key = ""
        self.fights = {}    # that the client has not reported: {seed: what comes then}

    def __getattr__(self, part):
        if part not in parts:
            raise AttributeError(f"roles have no {part}")
        if part not in self.parts:
            self.parts[part] = parts[part].new(self)
        return self.parts[part]

    def tell(self, event, /, **fields):
        self.events.append((event, wire.event(event, fields)))

    def show(self, part):
        parts[part].tell(self, getattr(self, part))

    def has(self, type, id):
        return goods[type].count(self, id)

    def add(self, bonuses):
        """Rewards that something else tells of."""
        for type, id, count in bonuses:
            goods[type].add(self, id, count)

    def give(self, bonuses):
        """Rewards, which the player sees."""
        self.add(bonuses)
        self.tell("GC_GAIN_ITEM_POPUP", gainItems=bonuses)

    def pay(self, prices):
        for type, id, count in prices:
            if self.has(type, id) < count:
                raise Refusal("You do not have enough for that.")
            goods[type].add(self, id, -count)

    def rise(self):
        for name, part in parts.items():
            part.rise(self, getattr(self, name))

    def check_day(self):
        today = time.strftime("%F")
        if self.about["day"] != today:
            self.about["day"] = today
            for name, part in parts.items():
                part.begin_day(self, getattr(self, name))

    def changed(self):
        """{part: text} of what isn't saved yet. Texts are as Python writes them: numbers can be keys."""
        texts = {part: repr(state) for part, state in self.parts.items()}
        return {part: text for part, text in texts.items() if self.saved.get(part) != text}

    def restore(self):
        for part in self.changed():
            del self.parts[part]
            if part in self.saved:
                self.parts[part] = literal_eval(self.saved[part])
        self.events.clear()


TABLES = """
    pragma journal_mode = wal;
    pragma synchronous = normal;
    create table if not exists account (name text primary key, salt blob, password blob);
    create table if not exists role (id integer primary key, account text, name text unique);
    create table if not exists part (role integer, name text, state text, primary key (role, name)) without rowid;"""


def open_file(path):
    file = sqlite3.connect(path, isolation_level=None)
    file.executescript(TABLES)
    return file


def find_file(path):
    """The game goes on without its file: a damaged one makes room, and when none can be written, the roles end with the server."""
    try:
        os.makedirs(os.path.dirname(path) or ".", exist_ok=True)
        return open_file(path)
    except (OSError, sqlite3.OperationalError) as fault:
        print(f"roles are not kept: {fault}", file=sys.stderr, flush=True)
        return open_file(":memory:")
    except sqlite3.DatabaseError as fault:
        print(f"{path} is damaged and goes to {path}.damaged: {fault}", file=sys.stderr, flush=True)
        os.replace(path, path + ".damaged")
        return open_file(path)


class Roles:
    def __init__(self, path):
        self.file = find_file(path)
        self.loaded = {}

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
            saved = dict(self.file.execute("select name, state from part where role = ?", (number,)))
            self.loaded[number] = Role(self, *found, saved)
        return self.loaded[number]

    def create(self, account, name):
        number = self.file.execute("insert into role (account, name) values (?, ?)", (account, name)).lastrowid
        return self.load(number)

    def rename(self, role, name):
        self.file.execute("update role set name = ? where id = ?", (name, role.id))
        role.name = name

    def commit(self):
        """Saves what the last rule has changed, all or nothing, and tells the players about it."""
        changes = [(role, changed) for role in self.loaded.values() if (changed := role.changed())]
        if not changes:
            return
        for role, changed in changes:
            answers, role.events = role.events, []
            for part in changed:
                if part in role.saved:
                    parts[part].tell_change(role, literal_eval(role.saved[part]), role.parts[part])
            role.events += answers  # they come when the player's state is up to date
        with self.file:
            self.file.execute("begin")
            self.file.executemany("replace into part values (?, ?, ?)",
                                  [(role.id, part, text) for role, changed in changes for part, text in changed.items()])
        for role, changed in changes:
            role.saved |= changed

    def forget(self):
        """What the last rule has changed was never so."""
        for role in self.loaded.values():
            role.restore()
