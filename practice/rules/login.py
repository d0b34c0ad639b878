"""The way into the game: handshake, login, the account's roles, a new one, and all that a role knows when it enters."""
import random
import time

from faults import kick_out
from game import CURRENCY, GOLD, OKAY, Bonus, Part, Refusal, answer, answer_client, every, parts, say, shared, tables, today
from rules import battles
from rules.people import NAMES
from rules.role import LEVEL

FIGURES = {1: 1001, 2: 1002}  # what a new role can look like, and the hero that it then is
MAN = 1
PLAIN_ALERT = 0  # a box that only tells something
COUNTRIES = range(1, 5)
ROLES = 4      # of an account
WELCOME = 100  # gold for those who join the recommended country

WOMEN = "Ada Bess Clara Dora Edda Flora Gwen Hilda Ivy Joan Kitty Lotte Mabel Nora Olive Prue Rosa Sally Thea Una Vera Wilma".split()
MEN = "Alf Ben Clem Dan Emmet Frank Gil Hugh Ivo Jack Kit Leo Max Noel Otto Paul Ralph Sam Tom Ulf Vince Will".split()
FAMILIES = "Ash Birch Brook Cotter Dale Elder Fern Gale Heath Knoll Larch Moss North Oakes Pike Reeve Stone Thorn Vale Wold".split()


class About(Part):
    """What a role was created with, when it was here last, and the last letter that it has seen."""

    def new(self, role):
        return {"hero": FIGURES[1], "country": 1, "created": int(time.time()), "day": today(), "left": 0, "letter": ""}


@answer_client("CG_HANDSHAKE")
def shake_hands(client, ask):
    client.tell("GC_HANDSHAKE")


@answer_client("CG_PLAYER_LOGIN")
def log_in(client, ask):
    if client.server.faults.full:
        return client.tell("GC_LOGIN_FAILED", errorMessage="The server is full. Please come back later.")
    if not ask.account or not client.server.world.admits(ask.account, ask.password):
        return client.tell("GC_LOGIN_FAILED", errorMessage="Account and password do not match.")
    client.account, client.server_number = ask.account, ask.serverId
    tell_roles(client)


def tell_roles(client):
    client.tell("GC_ROLE_LIST", roleList=[describe(role) for role in client.server.world.of(client.account)])


def describe(role):
    hero = role.about["hero"]
    return {"roleUUID": role.id, "name": role.name, "level": role.properties[LEVEL], "icon": hero, "hairImg": hero,
            "country": role.about["country"]}


@answer_client("CG_LOGIN_GET_NAME")
def suggest_name(client, ask):
    name = f"{random.choice(MEN if ask.sex == MAN else WOMEN)} {random.choice(FAMILIES)}"
    while client.server.world.named(name):
        name += "son"
    client.tell("GC_LOGIN_GET_NAME", name=name)


@answer_client("CG_INITROLE_TEMPLATE")
def offer_figures(client, ask):
    figures = [{"id": id, "hairImg": hero, "sex": tables.Hero_HeroTemplateVO[hero].sex} for id, hero in FIGURES.items()]
    client.tell("GC_INITROLE_TEMPLATE", initRoleList=figures, recommendCountry=recommended(client.server.world), reward=WELCOME,
                currencyType=GOLD)


def recommended(world):
    countries = [role.about["country"] for role in world.all()]
    return min(COUNTRIES, key=countries.count)


@answer_client("CG_CREATE_ROLE")
def create_role(client, ask):
    world = client.server.world
    try:
        name = check_name(world, ask.name)
        if not client.account or ask.id not in FIGURES or ask.countryid not in COUNTRIES:
            raise Refusal("There is no such hero or country.")
        if len(world.of(client.account)) >= ROLES:
            raise Refusal(f"An account has {ROLES} roles at most.")
    except Refusal:
        client.tell("GC_CREATE_ROLE_RESULT", success=False)
        raise
    welcome = WELCOME * (ask.countryid == recommended(world))
    role = world.create(client.account, name)
    role.about.update(hero=FIGURES[ask.id], country=ask.countryid)
    role.give([Bonus(CURRENCY, GOLD, welcome)])
    client.tell("GC_CREATE_ROLE_RESULT", success=True)
    tell_roles(client)


def check_name(world, name):
    name = name.strip()
    if not 2 <= len(name) <= 16:
        raise Refusal("Names have 2 to 16 letters.")
    if world.named(name) or name in NAMES:
        raise Refusal("Somebody has this name already.")
    return name


@answer_client("CG_ROLE_ENTER")
def enter(client, ask):
    role = client.server.world.load(ask.roleUUID)
    if not role or role.account != client.account:
        raise Refusal("This role is not yours.")
    if role.client and role.client is not client:
        kick_out(role.client)
    if client.role is not role:
        client.leave_role()
    role.begin()
    role.check_day(today())
    client.server.world.commit()
    role.events.clear()  # all is told now
    client.role, role.client = role, client
    if role.world.strict:
        role.world.strict.waiting.pop(role, None)  # it was for the connection before
    role.tell("GC_CHARACTER_DETAIL_INFO", characterInfo=describe(role), extraInfo={
        "characterId": role.id, "userId": role.account, "createTime": role.about["created"] * 1000, "comment": 1, "rank": 0})
    strict = role.world.strict
    for part in (*sorted(parts, key=lambda part: not parts[part].first), *shared):
        if not strict or strict.tells_at_login(part):
            role.show(part)
    role.tell("GC_LOGIN_NOTIC_FINISHED", extraInfo={"battleKey": battles.new_key(role)})
    tell_troubles(role)


def tell_troubles(role):
    """What isn't kept, or is lost: nobody should learn it the next day."""
    troubles = [role.world.trouble] if role.world.trouble else []
    losses = role.losses + role.world.losses
    if losses:
        troubles.append(f"Some of what was saved is damaged, and begins anew: {', '.join(losses)}.")
        role.losses.clear()
    if troubles:
        role.tell("GC_ALERT_BOX", alertType=PLAIN_ALERT, mainButtontText=OKAY, **say(" ".join(troubles), "content"))


@answer("CG_ENTER_GAME")
def enter_game(role, ask):
    role.tell("GC_ENTER_GAME")


@every(1)
def pass_midnight(role):
    role.check_day(today())
