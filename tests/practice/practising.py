"""For tests: a practice server of their own with players who talk to it, or only its rules."""
import pathlib
import signal
import socket
import struct
import subprocess
import sys
import tempfile
import time
import unittest
from types import SimpleNamespace
from unittest import mock

ROOT = pathlib.Path(__file__).parents[2]
TABLES = ROOT / "build/test/generated/config/config.txt"
sys.path.append(str(ROOT / "practice"))
import wire  # noqa: E402
from game import Refusal, answers, load_rules, parts, shared, tables  # noqa: E402
from world import World  # noqa: E402

tables.file = TABLES
MORNING = int(time.time()) // 86400 * 86400 + 2 * 3600  # 10 o'clock in the game: no day ends while a test of the rules goes on
events = {record.number: record for record in wire.records.values() if record.kind == "event" and not record.spare}


class PracticeTest(unittest.TestCase):
    def setUp(self):
        self.folder = tempfile.TemporaryDirectory()
        self.addCleanup(self.folder.cleanup)
        self.start()

    def start(self, *commands):
        self.log = open(f"{self.folder.name}/log", "a+", encoding="utf-8")
        self.addCleanup(self.log.close)
        self.server = subprocess.Popen([sys.executable, ROOT / "practice", "--save", f"{self.folder.name}/save", "--tables", TABLES,
                                        *commands], stdin=subprocess.PIPE, stdout=subprocess.PIPE, stderr=self.log, text=True)
        self.addCleanup(self.stop)
        host, port = self.server.stdout.readline().split(":")
        self.address = host, int(port)

    def stop(self, how=signal.SIGTERM):
        if self.server.poll() is None:
            self.server.send_signal(how)
        self.server.communicate()

    def command(self, line):
        self.server.stdin.write(line + "\n")
        self.server.stdin.flush()

    def player(self, account="anna", password="secret"):
        """Somebody who has logged in."""
        player = Player(self)
        player.send("CG_HANDSHAKE")
        player.expect("GC_HANDSHAKE")
        player.send("CG_PLAYER_LOGIN", account=account, password=password)
        return player

    def role(self, account="anna"):
        """Somebody whose first role is in the game. It is made if there is none."""
        player = self.player(account)
        roles = player.expect("GC_ROLE_LIST").roleList
        if not roles:
            player.send("CG_CREATE_ROLE", id=1, countryid=2, name=account.title())
            roles = player.expect("GC_ROLE_LIST").roleList
        player.send("CG_ROLE_ENTER", roleUUID=roles[0].roleUUID)
        player.expect("GC_LOGIN_NOTIC_FINISHED")
        return player


class Player:
    def __init__(self, test):
        self.line = socket.create_connection(test.address, timeout=60)
        test.addCleanup(self.line.close)
        self.rest = b""
        self.heard = {}  # the last event of each name

    def send(self, request, /, **fields):
        self.line.sendall(wire.event(request, fields))

    def bytes(self, count):
        """The next ones; fewer when the connection ends."""
        while len(self.rest) < count and (more := self.line.recv(1 << 16)):
            self.rest += more
        taken, self.rest = self.rest[:count], self.rest[count:]
        return taken

    def listen(self):
        """The name of the next event; empty when the connection has ended."""
        header = self.bytes(4)
        if len(header) < 4:
            return ""
        length, number = struct.unpack(">HH", header)
        fields = wire.Fields(events[number].name, self.bytes(length - 4))
        self.heard[events[number].name] = fields.record(events[number])
        assert not fields.rest, events[number].name
        return events[number].name

    def expect(self, event):
        """Listens until an event of this name has come."""
        while (name := self.listen()) != event:
            assert name, f"no {event} has come"
        return self.heard[event]

    def ask(self, request, /, **fields):
        """What the server says after a request, by name of the events."""
        self.heard.clear()
        self.send(request, **fields)
        self.send("CG_PING", clientTimeStamp=0)
        self.expect("GC_PING")
        return self.heard


class RulesTest(unittest.TestCase):
    """Roles and rules, without a server between them."""

    def setUp(self):
        self.clock = mock.patch("time.time", return_value=MORNING + 0.5).start()  # the real time has fractions, too
        self.addCleanup(mock.patch.stopall)
        load_rules()
        mock.patch("rules.stages.FIRST", MORNING).start()  # or the hour would decide which stage the contest is in
        self.world = World(":memory:")
        self.addCleanup(self.world.file.close)
        self.anna = self.meet("Anna")

    def meet(self, name):
        role = self.world.create(name, name)
        role.client = SimpleNamespace(server_number=0)  # he is in the game
        role.begin()
        self.world.commit()
        for part in (*parts, *shared):
            role.show(part)
        role.events.clear()
        return role

    def ask(self, role, request, **fields):
        """Gives what the role is told: [(event, fields)]."""
        answers[request](role, SimpleNamespace(**fields))
        self.world.commit()
        return self.heard(role)

    def heard(self, role):
        events, role.events = role.events, []
        return [(name, wire.Fields(name, message[wire.HEADER:]).record(wire.records[name])) for name, message in events]

    def wait(self, seconds):
        """Time passes, and what is due happens."""
        self.clock.return_value += seconds
        for rule in self.world.due():
            try:
                rule()
                self.world.commit()
            except Refusal:
                self.world.forget()

    def told(self, request, **fields):
        return dict(self.ask(self.anna, request, **fields))

    def win(self, request, **fields):
        seed = self.told(request, **fields)["GC_BATTLE_VS_INFO"].randomSeed
        return self.told("CG_CLIENT_BATTLE_RESULT", randomSeed=seed, winSide=0, actCurHps=[1])

    def until(self, event, **fields):
        """Waits until something is told, and gives it."""
        for _ in range(3000):
            self.wait(1)
            for name, heard in self.heard(self.anna):
                if name == event and all(getattr(heard, field) == value for field, value in fields.items()):
                    return heard
        raise AssertionError(f"no {event} has come")

    def assertRefused(self, role, request, **fields):
        with self.assertRaises(Refusal):
            answers[request](role, SimpleNamespace(**fields))
        self.world.forget()

    def slot(self, bag, item):
        return next(slot for slot, there in self.anna.bags[bag].items() if there["templateId"] == item)
