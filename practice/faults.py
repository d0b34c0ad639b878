"""How the server misbehaves when it is told to."""
import random
import time
from dataclasses import dataclass, field
from functools import partial

import wire
from game import EXP, OKAY, Bonus, Refusal, parts, say, shared
from rules.role import EXP_NEXT, EXP_NOW

LOGIN_ALERT = 1  # the kind of alert box that ends the game
NONSENSE = random.Random(1).randbytes(30)
LATE = 1                  # seconds
NEW_TEXT = 2_000_000_999  # a number that the client has no text for


@dataclass
class Faults:
    silent: bool = False
    crumbs: bool = False
    full: bool = False
    repeat: bool = False
    late: bool = False
    deny: bool = False
    waiting: dict = field(default_factory=dict)  # message: the command to obey when it is due


def cut(server):
    for client in [*server.clients]:
        client.end()


def switch_on(fault):
    return lambda server: setattr(server.faults, fault, True)


def behave(server):
    server.faults = Faults()
    for client in [*server.clients]:
        client.send_late()
    server.open()


def refuse(server):
    server.close()
    cut(server)


def junk(server):
    unknown = max(record.number for record in wire.records.values()) + 1
    for client in [*server.clients]:
        client.send(wire.pack(unknown, b"?"))
        for name in ("GC_ROLE_LIST", "GC_BAG_UPDATE", "GC_SYSTEM_NOTICE"):
            client.send(wire.pack(wire.records[name].number, NONSENSE))


def noise(server):
    for client in [*server.clients]:
        client.send(b"\0\3" + NONSENSE)


def kick(server):
    for client in [*server.clients]:
        kick_out(client)


def grow(server):
    for role in server.world.here():
        server.run_rule(partial(reach_next_level, role), "growing")


def reach_next_level(role):
    role.add([Bonus(EXP, 0, role.properties[EXP_NEXT] - role.properties[EXP_NOW])])


def tell_feature(role, feature):
    """All parts that a file of the rules has."""
    for name, part in (parts | shared).items():
        if type(part).__module__ == feature:
            role.show(name)


def only_look(world, rule):
    """Lets a rule say what it says and plan what comes later, but change nothing."""
    rule()
    if any(one.changed().keys() - {"clock"} for one in world.looked_at):
        raise Refusal("The server denies it.")


def denial(request, ask):
    """In the answer itself where that can say so."""
    answer = wire.records.get(request.replace("CG", "GC", 1))
    fields = {field.name: field.type for field in answer.travels} if answer else {}
    for verdict in ("result", "succ"):
        if fields.get(verdict) == "bool":
            return answer.name, {name: value for name, value in vars(ask).items() if name in fields} | {verdict: False}
    return "GC_FAILED_MSG", {"msg": {"langs": [NEW_TEXT]}}


def kick_out(client):
    message = say("Your account is used elsewhere.", "content", extra="kicked")
    client.tell("GC_ALERT_BOX", alertType=LOGIN_ALERT, mainButtontText=OKAY, **message)
    client.is_heard = False
    client.leave_role()


COMMANDS = {
    "cut": (cut, "end all connections"),
    "refuse": (refuse, "the same, and accept no new ones"),
    "silent": (switch_on("silent"), "answer nothing"),
    "crumbs": (switch_on("crumbs"), "send each byte by itself"),
    "full": (switch_on("full"), "let nobody log in"),
    "repeat": (switch_on("repeat"), "tell all of a feature again with each answer"),
    "late": (switch_on("late"), "answer a second late"),
    "deny": (switch_on("deny"), "refuse whatever changes something, in the answer itself or by a text that no client has"),
    "kick": (kick, "throw the players out"),
    "junk": (junk, "send messages that make no sense"),
    "noise": (noise, "send bytes that are no messages, so that only a new connection helps"),
    "behave": (behave, "stop all that"),
    "grow": (grow, "give each player the experience for the next level"),
}
HELP = "\n".join(f"  {word:8}{does}" for word, (_, does) in COMMANDS.items())


def obey(server, line):
    """COMMAND or COMMAND MESSAGE: now, or once when that message is due. Gives back what is wrong with it."""
    command, *messages = line.split()
    if command not in COMMANDS:
        return f"there is no command {command}. There are:\n{HELP}"
    if not messages:
        COMMANDS[command][0](server)
    elif messages[0] not in wire.records:
        return f"there is no message {messages[0]}"
    else:
        server.faults.waiting[messages[0]] = command
    return ""


def is_due(server, message):
    """Whether a message is to come through, after what has waited for it."""
    if message in server.faults.waiting:
        COMMANDS[server.faults.waiting.pop(message)][0](server)
    return not server.faults.silent
