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
from roles import Roles

PATIENCE = 5  # seconds for a client to take what it is sent


def log(words):
    with contextlib.suppress(OSError):  # the disk may be full
        print(words, file=sys.stderr, flush=True)


class Client:
    """One connection."""

    def __init__(self, server, line):
        self.server, self.line = server, line
        self.frames = wire.Frames()
        self.account = self.role = None
        line.settimeout(PATIENCE)
        line.setsockopt(socket.IPPROTO_TCP, socket.TCP_NODELAY, 1)

    def tell(self, event, /, **fields):
        self.send_event(event, wire.event(event, fields))

    def send_event(self, name, message):
        if faults.is_due(self.server, name):
            self.send(message)

    def send(self, message):
        try:
            if self.line and not self.server.faults.crumbs:
                self.line.sendall(message)
            elif self.line:
                self.send_crumbs(message)
        except OSError:
            self.end("does not listen")

    def send_crumbs(self, message):
        for at in range(len(message)):
            self.line.sendall(message[at:at + 1])
            if at < wire.HEADER:
                time.sleep(0.002)  # or the client would find them together

    def receive(self):
        try:
            received = self.line.recv(1 << 16)
        except OSError:
            received = b""
        if not received:
            return self.end("has gone")
        try:
            for request, ask in self.frames.cut(received):
                if faults.is_due(self.server, request) and self.line:
                    self.answer(request, ask)
        except wire.BadBytes as fault:
            self.end(f"sends bad bytes: {fault}")

    def answer(self, request, ask):
        """A rule that refuses or fails has changed nothing."""
        roles = self.server.roles
        try:
            self.find_rule(request)(ask)
            roles.commit()
        except Refusal as refusal:
            self.refuse(str(refusal), **refusal.events)
        except wire.BadBytes:
            raise
        except Exception:  # the other players go on
            log(f"the answer to {request} fails: {traceback.format_exc()}")
            self.refuse(f"The practice server fails at {request}.")
        for role in [*roles.loaded.values()]:
            events, role.events = role.events, []
            for name, message in events:
                if role.client:  # sending may have ended it
                    role.client.send_event(name, message)

    def find_rule(self, request):
        if request in client_answers:
            return functools.partial(client_answers[request], self)
        if not self.role:
            raise wire.BadBytes(f"{request} before a role is in the game")
        if request in answers:
            return functools.partial(answers[request], self.role)
        log(f"nobody has written an answer to {request}")
        raise Refusal(f"The practice server doesn't know {request} yet.")

    def refuse(self, reason, **events):
        self.server.roles.forget()
        for event, fields in events.items():
            self.tell(event, **fields)
        self.tell("GC_FAILED_MSG", **say(reason))

    def end(self, reason="is cut off"):
        if not self.line:
            return
        log(f"{self.account or 'somebody'} {reason}")
        self.server.selector.unregister(self.line)
        self.server.clients.remove(self)
        self.line.close()
        self.line = None
        if self.role and self.role.client is self:
            self.role.client = None
            self.role.about["left"] = int(time.time())
            try:
                self.server.roles.commit()
            except sqlite3.Error as fault:  # a full disk, say
                log(f"{self.account} is not saved: {fault}")
                self.server.roles.forget()


class Server:
    def __init__(self, listener, save_file):
        self.listener, self.address = listener, listener.getsockname()
        self.selector = selectors.PollSelector()  # which can wait for files, too
        self.selector.register(listener, selectors.EVENT_READ, self.accept)
        self.clients = []
        self.faults = faults.Faults()
        self.roles = Roles(save_file)
        load_rules()

    def run(self):
        """Until standard input ends. Its lines are commands."""
        commands = open(0, "rb", buffering=0)
        self.selector.register(commands, selectors.EVENT_READ)
        while True:
            for key, _ in self.selector.select():
                if key.fileobj is commands:
                    line = commands.readline().decode(errors="replace")
                    if not line:
                        return
                    self.obey(line)
                elif key.fileobj.fileno() >= 0:  # what came before may have closed it
                    key.data()

    def obey(self, line):
        wrong = faults.obey(self, line) if line.strip() else ""
        if wrong:
            log(wrong)

    def accept(self):
        client = Client(self, self.listener.accept()[0])
        self.clients.append(client)
        self.selector.register(client.line, selectors.EVENT_READ, client.receive)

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
