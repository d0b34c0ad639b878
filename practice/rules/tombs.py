"""The tomb raid: floors of six by six cells. Whoever finds key and gate has won the floor. A partner may help; he is always made up.

A cell is covered until one beside it is open. Beneath lie people who fight back (N), things (I), rewards (J), the key (K) and the gate
(M); an empty cell is a dash. Whoever fights back guards what lies beside him (X)."""
import random
import time

from game import Part, Refusal, answer, tables
from rules import people
from rules.counters import count
from rules.heroes import power
from rules.people import FIRST, made_up, person

TRIES = 113                   # counter
SIDE = 6
BANDAGES, WHISTLE = 2, 4      # things
WEAPON = 2                    # that each raider carries: the whistle
STEPS, NO_LIMIT, TURN = 5, 255, 60  # a turn's steps, and its seconds. Who is alone has no turns.
FLOORS = 10
SOON, LATER = 2, 150          # seconds until a partner comes, and until somebody asks the player


class Tombs(Part):
    """The last floor that was won, the partner, and the floor on which the role is."""

    def new(self, role):
        won = 0 if role.world.newcomers else 3
        return {"tomb": 1, "floor": won, "at": [1, 1], "partner": 0, "is_guest": False, "is_ready": False, "run": {}}

    def arrive(self, role, now):
        role.after(LATER, be_invited)

    def tell(self, role, now):
        role.tell("GC_TOMB_RAIDER_INFOS", tombInfos=[{"id": now["tomb"], "storey": now["floor"]}])

    def tell_change(self, role, before, now):
        if (before["tomb"], before["floor"]) != (now["tomb"], now["floor"]):
            self.tell(role, now)


def be_invited(role):
    one = made_up(FIRST + 3)
    role.tell("GC_TOMB_RAIDER_BE_INVENT", inventorId=one["charId"], inventorName=one["name"], inventTimeSec=int(time.time()),
              vipLevel=one["vipLevel"], battleForce=one["firstAtk"])


def describe(role, number):
    one, run = person(role.world, number), role.tombs["run"]
    is_own = number == role.id
    return {"npc": not is_own, "raiderId": number, "name": one["name"], "battleForce": one["firstAtk"], "icon": one["icon"],
            "quality": one["quality"], "curHp": max(0, run.get("health", 0)) if is_own else one["firstAtk"],
            "remainStep": run.get("steps", NO_LIMIT) if is_own else 0, "operationEndTime": run.get("ends", 0) * 1000,
            "ready": True, "maxTombId": role.tombs["tomb"], "maxStorey": role.tombs["floor"],
            "weaponsInfo": [{"weaponId": WEAPON, "weaponCount": run.get("weapons", 0) if is_own else 0}]}


# Before it begins

@answer("CG_TOMB_RAIDER_OPEN")
def open_tombs(role, ask):
    role.show("tombs")


def is_open(role, tomb, floor):
    last = following(role.tombs["tomb"], role.tombs["floor"])
    return tomb * 1000 + floor in tables.Tomb_TombRaiderMapTemplateVO and (tomb, floor) <= last


def following(tomb, floor):
    return (tomb, floor + 1) if floor < FLOORS else (tomb + 1, 1)


def next_floor(role, tomb):
    """The one that the client marks."""
    return [tomb, min(role.tombs["floor"] + 1, FLOORS) if tomb == role.tombs["tomb"] else FLOORS]


def tell_team(role):
    tomb, floor = role.tombs["at"]
    role.tell("GC_TOMB_UPDATE_ASSEMBLE_PLATFORM", id=tomb, storey=floor,
              owner=[describe(role, number) for number in (role.id, role.tombs["partner"]) if number])


@answer("CG_TOMB_RAIDER_ASSEMBLE_PLATFORM")
def assemble(role, ask):
    if not is_open(role, ask.id, ask.storey):
        raise Refusal("Win the floor above first.")
    role.tombs["at"] = [ask.id, ask.storey]
    if role.tombs["is_guest"]:
        role.tombs.update(partner=0, is_guest=False)
    role.tell("GC_TOMB_RAIDER_ASSEMBLE_PLATFORM", id=ask.id, storey=ask.storey)
    tell_team(role)


@answer("CG_TOMB_RAIDER_CHOOSE_STOREY")
def choose(role, ask):
    assemble(role, ask)
    role.tell("GC_TOMB_RAIDER_CHOOSE_STOREY", id=ask.id, storey=ask.storey)


@answer("CG_TOMB_RAIDER_INVENT_QUICK")
def invite_anybody(role, ask):
    role.after(SOON, accompany, people.equals(role, 1)[0]["charId"])


@answer("CG_TOMB_RAIDER_INVENT")
def invite(role, ask):
    if ask.guestId < FIRST or not person(role.world, ask.guestId):
        raise Refusal("This player stays at home.")
    role.after(SOON, accompany, ask.guestId)


def accompany(role, number):
    role.tombs["partner"] = number
    one = person(role.world, number)
    role.tell("GC_TOMB_RAIDER_INVENT_SUCCESS", isNpc=True, guestId=number, guestName=one["name"],
              **{field: one[field] for field in ("quality", "level", "firstAtk", "icon")})
    tell_team(role)


@answer("CG_TOMB_RAIDER_APPLY_INVENT")
def respond(role, ask):
    """The host leads the role to the floor that it hasn't won yet."""
    if ask.result and FIRST <= ask.inventorId and person(role.world, ask.inventorId):
        role.tombs.update(partner=ask.inventorId, is_guest=True, is_ready=False, at=next_floor(role, role.tombs["tomb"]))
        tell_team(role)


@answer("CG_TOMB_RAIDER_GUEST_READY")
def get_ready(role, ask):
    role.tombs["is_ready"] = ask.ready
    role.tell("GC_TOMB_RAIDER_GUEST_READY", ready=ask.ready)
    role.after(SOON, follow_host)


def follow_host(role):
    if role.tombs["is_guest"] and role.tombs["is_ready"]:
        role.tombs["is_ready"] = False
        role.tell("GC_TOMB_RAIDER_GUEST_READY", ready=False)  # for the floor after this one
        start(role, False)


@answer("CG_TOMB_RAIDER_REMOVE_STAGE")
def send_away(role, ask):
    role.tombs["partner"] = 0
    role.tell("GC_TOMB_RAIDER_REMOVE_STAGE", guestId=ask.guestId)
    tell_team(role)


@answer("CG_TOMB_RAIDER_BACKSPACE")
def leave_team(role, ask):
    role.tombs.update(partner=0, is_guest=False, is_ready=False)
    role.tell("GC_TOMB_RAIDER_BACKSPACE")


# On the floor

@answer("CG_TOMB_RAIDER_BEGIN")
def begin(role, ask):
    start(role, ask.single)


def start(role, is_single):
    tomb, floor = role.tombs["at"]
    if role.tombs["run"].get("at") != [tomb, floor]:  # else the connection was lost on it, and it is paid
        count(role, TRIES)
    row = tables.Tomb_TombRaiderMapTemplateVO[tomb * 1000 + floor]
    npcs = [int(npc) for place in range(7) if (npc := getattr(row, f"npcs{place}"))][:3]
    beneath = ["K", "M", f"I|{WHISTLE}", f"I|{BANDAGES}", "J", "J", *(f"N|{npc}|{npc_health(role, place)}" for place, npc in enumerate(npcs))]
    beneath += ["-"] * (SIDE * SIDE - 1 - len(beneath))
    random.shuffle(beneath)
    role.tombs["run"] = {"at": [tomb, floor], "health": power(role.heroes), "weapons": 1, "rewards": 0, "cells": ["-", *beneath], "open": [0]}
    begin_turn(role)
    role.tell("GC_TOMB_RAIDER_BEGIN", single=is_single, gatePoint={"x": 0, "y": 0}, **board(role))


def begin_turn(role):
    if role.tombs["partner"]:
        role.tombs["run"].update(steps=STEPS, ends=int(time.time()) + TURN)
        role.after(TURN, end_turn, role.tombs["run"]["ends"])


def end_turn(role, ends):
    """When its time is over, or its last step done. Then the partner lifts two slabs."""
    run = role.tombs["run"]
    if run.get("ends") == ends:
        explore(run, 2)
        begin_turn(role)
        role.tell("GC_TOMB_RAIDER_UPDATE_MAP", **board(role))


def explore(run, steps):
    within_reach = [place for place in range(SIDE * SIDE) if shown(run, place) == "1"]
    run["open"] += random.sample(within_reach, min(steps, len(within_reach)))


def npc_health(role, place):
    """Three blows at most."""
    return power(role.heroes) * (place + 1) // 3


def board(role):
    tomb, floor = role.tombs["at"]
    raiders = [describe(role, number) for number in (role.id, role.tombs["partner"]) if number]
    if role.tombs["is_guest"]:
        raiders.reverse()
    return {"id": tomb, "storey": floor, "owner": raiders[0], "guest": raiders[1] if len(raiders) > 1 else None,
            "mapClientInfo": [shown(role.tombs["run"], place) for place in range(SIDE * SIDE)]}


def shown(run, place):
    if place in run["open"]:
        cell = run["cells"][place]
        is_guarded = cell[0] in "KMIJ" and any(run["cells"][other][0] == "N" and other in run["open"] for other in beside(place))
        return f"X|{cell[0]}" if is_guarded else cell
    return "1" if any(other in run["open"] for other in beside(place)) else "*"


def beside(place):
    row, column = divmod(place, SIDE)
    return [other_row * SIDE + other for other_row, other in ((row - 1, column), (row + 1, column), (row, column - 1), (row, column + 1))
            if other_row in range(SIDE) and other in range(SIDE)]


@answer("CG_TOMB_RAIDER_OPERATOR")
def act(role, ask):
    run, place = role.tombs["run"], ask.x * SIDE + ask.y
    if not run:
        return role.tell("GC_TOMB_RAIDER_ESCAPE")  # it is over, but the player hasn't heard of it
    if ask.x not in range(SIDE) or ask.y not in range(SIDE) or shown(run, place) == "*":
        raise Refusal("You cannot get there.")
    if shown(run, place)[0] == "X":
        raise Refusal("It is guarded.")
    if place not in run["open"]:
        run["open"].append(place)
    else:
        kind, *values = run["cells"][place].split("|")
        ACTS[kind](role, run, place, values, ask.itemTempId)
    if not role.tombs["run"]:
        return
    if "steps" in run:
        run["steps"] -= 1
    role.tell("GC_TOMB_RAIDER_UPDATE_MAP", **board(role))
    if run["health"] <= 0:
        go_down(role)
    elif run.get("steps") == 0:
        end_turn(role, run["ends"])


def go_down(role):
    """A host's partner plays on alone for a while."""
    run, is_followed = role.tombs["run"], role.tombs["partner"] and not role.tombs["is_guest"]
    for _ in range(6 if is_followed else 0):
        explore(run, 1)
        role.tell("GC_TOMB_RAIDER_UPDATE_MAP", **board(role))
    end(role, bool(is_followed) and all(place in run["open"] for place, cell in enumerate(run["cells"]) if cell[0] in "KM"))


def attack(role, run, place, values, weapon):
    """Who still stands hits back. The weapon is used up."""
    left = int(values[1]) - power(role.heroes) // 3
    if weapon == WEAPON and run["weapons"]:
        run["weapons"] -= 1
        left = 0
    run["cells"][place] = f"N|{values[0]}|{left}" if left > 0 else "-"
    run["health"] -= power(role.heroes) // 10 if left > 0 else 0


def take_thing(role, run, place, values, weapon):
    run["cells"][place] = "-"
    if values == [str(BANDAGES)]:
        run["health"] = power(role.heroes)
    else:
        run["weapons"] += 1


def take_reward(role, run, place, values, weapon):
    run["cells"][place] = "-"
    run["rewards"] += 1


def take_key(role, run, place, values, weapon):
    gate = run["cells"].index("M")
    if gate not in run["open"]:
        raise Refusal("Find the gate first.")
    run["cells"][place], run["cells"][gate] = "-", "M|K"


def leave_by_gate(role, run, place, values, weapon):
    if values != ["K"]:
        raise Refusal("The gate needs a key.")
    end(role, True)


ACTS = {"N": attack, "I": take_thing, "J": take_reward, "K": take_key, "M": leave_by_gate, "-": lambda *_: None}


def end(role, won):
    tomb, floor = role.tombs["at"]
    rewards = tables.Tomb_TombRaiderBonusTemplateVO[tomb * 1000 + floor].bonuses("raiderBonus") if won else []
    found = [row for row in tables.Tomb_TombRaiderMapBonusTemplateVO.values() if row.key // 10 == tomb][:role.tombs["run"]["rewards"]]
    rewards += [bonus for row in found for bonus in row.bonuses("bonusInfo")]
    rewards = [bonus._replace(bonusCount=int(bonus.bonusCount)) for bonus in rewards]
    role.add(rewards)
    if won and (tomb, floor) > (role.tombs["tomb"], role.tombs["floor"]):
        role.tombs.update(tomb=tomb, floor=floor)
    if won:
        role.tombs["at"] = next_floor(role, tomb)
    role.tombs["run"] = {}
    role.tell("GC_TOMB_RAIDER_SUCCESS_PANEL", win=won, finishBonus=rewards)


@answer("CG_TOMB_RAIDER_ESCAPE")
def escape(role, ask):
    role.tombs.update(run={}, partner=0, is_guest=False)
    role.tell("GC_TOMB_RAIDER_ESCAPE")
