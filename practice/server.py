"""Listens for clients and hands their requests to the rules."""
import contextlib
import functools
import selectors
import socket
import sqlite3
import sys
import time
import traceback

import faults
import wire
from game import Refusal, answers, client_answers, load_rules, say
from rules.later import answer_empty
from world import World

CLIENTS = 200      # at a time
UNSENT = 4 << 20   # bytes that may wait for a client
AT_ONCE = 1 << 8   # bytes of one client that are answered before others are heard: some 60 requests
PACE = 0.2         # seconds after which the server looks at the clock again


def log(words):
    with contextlib.suppress(OSError):  # the disk may be full
        print(words, file=sys.stderr, flush=True)


class Client:
    """One connection."""

    def __init__(self, server, line):
        self.server, self.line = server, line
        self.frames = wire.Frames()
        self.account = self.role = None
        self.server_number = 0  # by which the client knows this server
        self.is_heard = True
        self.unsent = b""
        self.late = []  # [(when, message)]
        line.setblocking(False)
        line.setsockopt(socket.IPPROTO_TCP, socket.TCP_NODELAY, 1)
        server.selector.register(line, selectors.EVENT_READ, self.serve)

    def tell(self, event, /, **fields):
        self.send_event(event, wire.event(event, fields))

    def send_event(self, name, message):
        if not faults.is_due(self.server, name):
            return
        if self.server.faults.late and name != "GC_PING":
            self.late.append((time.time() + faults.LATE, message))
        else:
            self.send(message)

    def send_late(self):
        while self.late and (self.late[0][0] <= time.time() or not self.server.faults.late):
            self.send(self.late.pop(0)[1])

    def send(self, message):
        if not self.server.faults.crumbs:
            return self.write(message)
        for at in range(len(message)):
            self.write(message[at:at + 1])
            if at < wire.HEADER:
                time.sleep(0.002)  # or the client would find them together

    def write(self, message):
        """Nobody waits for a client that is slow to listen."""
        if not self.line:
            return
        self.unsent += message
        try:
            self.unsent = self.unsent[self.line.send(self.unsent):]
        except BlockingIOError:
            pass
        except OSError:
            return self.end("does not listen")
        if len(self.unsent) > UNSENT:
            return self.end("does not listen")
        self.server.selector.modify(self.line, selectors.EVENT_READ | selectors.EVENT_WRITE * bool(self.unsent), self.serve)

    def serve(self, ready):
        if ready & selectors.EVENT_WRITE:
            self.write(b"")
        if ready & selectors.EVENT_READ and self.line:
            self.receive()

    def receive(self):
        try:
            received = self.line.recv(AT_ONCE)
        except OSError:
            received = b""
        if not received:
            return self.end("has gone")
        try:
            for request, ask in self.frames.cut(received):
                if faults.is_due(self.server, request) and self.line and self.is_heard:
                    self.answer(request, ask)
        except wire.BadBytes as fault:
            self.end(f"sends bad bytes: {fault}")

    def answer(self, request, ask):
        rule = functools.partial(self.find_rule(request), ask)
        feature = rule.func.__module__
        if self.server.faults.deny and request in answers:
            rule = functools.partial(faults.only_look, self.server.world, rule)
        refusal = self.server.run_rule(rule, f"the answer to {request}")
        if refusal:
            self.refuse(request, ask, refusal)
        if self.server.faults.repeat and self.role:
            self.server.run_rule(functools.partial(faults.tell_feature, self.role, feature), "telling it again")
        self.server.send_events()

    def refuse(self, request, ask, refusal):
        for event, fields in refusal.events.items():
            self.tell(event, **fields)
        event, fields = faults.denial(request, ask) if self.server.faults.deny else ("GC_FAILED_MSG", say(str(refusal)))
        self.tell(event, **fields)

    def find_rule(self, request):
        if request in client_answers:
            return functools.partial(client_answers[request], self)
        if not self.role:
            raise wire.BadBytes(f"{request} before a role is in the game")
        if request not in answers:
            return lambda ask: answer_empty(self.role, request, log)
        return functools.partial(answers[request], self.role)

    def leave_role(self):
        if self.role:
            self.role.client = None
            self.role.about["left"] = int(time.time())
            self.role = None

    def end(self, reason="is cut off"):
        if not self.line:
            return
        log(f"{self.account or 'somebody'} {reason}")
        self.server.selector.unregister(self.line)
        self.server.clients.remove(self)
        self.line.close()
        self.line = None
        self.server.run_rule(self.leave_role, "leaving")


class Server:
    def __init__(self, listener, save_file):
        self.listener, self.address = listener, listener.getsockname()
        self.selector = selectors.PollSelector()  # which can wait for files, too
        self.selector.register(listener, selectors.EVENT_READ, self.accept)
        self.clients = []
        self.faults = faults.Faults()
        load_rules()
        self.world = World(save_file)

    def run(self):
        """Until standard input ends. Its lines are commands."""
        commands = open(0, "rb", buffering=0)
        self.selector.register(commands, selectors.EVENT_READ)
        while True:
            ready = self.selector.select(PACE)
            if all(key.fileobj is not commands for key, _ in ready):
                self.serve(ready)
                self.pass_time()
                continue
            line = commands.readline().decode(errors="replace")
            if not line:
                for client in [*self.clients]:
                    client.end("leaves with the server")
                return
            self.obey(line)  # which may have served the others
            self.send_events()

    @staticmethod
    def serve(ready):
        """Whether a client was among them."""
        served = False
        for key, events in ready:
            if key.data and key.fileobj.fileno() >= 0:  # what came before may have closed it
                key.data(events)
                served = True
        return served

    def let_pass(self, seconds):
        """For tests, whose time goes at its own pace: the clock stands still but for these seconds. Answers with an empty line, once all
        that clients have asked is done."""
        now = time.time() + seconds
        time.time = lambda: now
        while self.serve(self.selector.select(0)):
            pass
        self.pass_time()
        print(flush=True)

    def pass_time(self):
        try:
            for rule in self.world.due():
                self.run_rule(rule, f"{rule.func.__name__}, which was due,")
                self.send_events()
            if self.world.strict:
                self.send_events()  # what was late
            for client in [*self.clients]:
                client.send_late()
        except sqlite3.Error as fault:  # a full disk, say
            log(f"time stands still: {fault}")
            self.world.forget()

    def run_rule(self, rule, name):
        """Gives back why it refuses. A rule that refuses or fails has changed nothing."""
        if self.world.strict:
            self.world.strict.feature = getattr(rule, "func", rule).__module__
        try:
            rule()
            self.world.commit()
            return None
        except Refusal as refusal:
            self.world.forget()
            return refusal
        except Exception:  # the other players go on
            log(f"{name} fails: {traceback.format_exc()}")
            self.world.forget()
            return Refusal(f"The practice server fails: {name}.")

    def send_events(self):
        for role in [*self.world.loaded.values()]:
            events, role.events = role.events, []
            if self.world.strict:
                events = self.world.strict.sift(role, events)
            for name, message in events:
                if role.client:  # sending may have ended it
                    role.client.send_event(name, message)

    def obey(self, line):
        if line.startswith("pass "):
            return self.let_pass(float(line.split()[1]))
        wrong = faults.obey(self, line) if line.strip() else ""
        if wrong:
            log(wrong)

    def accept(self, ready):
        try:
            line, _ = self.listener.accept()
        except OSError:  # too many files, or the client has gone already
            return
        if len(self.clients) < CLIENTS:
            self.clients.append(Client(self, line))
        else:
            line.close()

    def open(self):
        if not self.listener:
            self.listener = socket.create_server(self.address)
            self.selector.register(self.listener, selectors.EVENT_READ, self.accept)

    def close(self):
        """Nobody can connect until it is opened again."""
        if self.listener:
            self.selector.unregister(self.listener)
            self.listener.close()
            self.listener = None
