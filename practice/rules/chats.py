"""What players say to each other."""
import time

from game import Refusal, Shared, answer
from rules.guilds import guild_of, number_of
from rules.people import FIRST, find, person

EVERYBODY, GUILD, COUNTRY, PRIVATE = 1, 2, 4, 8  # who hears it
KEPT = 30     # of each circle
LONGEST = 300  # bytes of a line
SAID = ("Has anybody seen my left boot?", "Which one is the left one again?", "The baker at the bridge has warm buns until dusk.",
        "Who fights the ladder tonight? I bring tea.")


class Chats(Shared):
    """{(who hears it, their guild, country or number): what was said there, the oldest first}"""

    def new(self, world):
        return {(EVERYBODY, 0): [line(person(world, FIRST + place), words) for place, words in enumerate(SAID)]}


def line(player, words):
    return {"fromRole": player, "content": words, "sendTimestampSecond": int(time.time()), "chatLink": ""}


def circle(role, scope):
    """Who hears the role there."""
    places = {EVERYBODY: 0, GUILD: number_of(role), COUNTRY: role.about["country"], PRIVATE: role.id}
    if scope not in places:
        raise Refusal("Nobody is there.")
    return scope, places[scope]


def keep(world, place, said):
    world.chats[place] = [*world.chats.get(place, []), said][-KEPT:]


@answer("CG_CACHE_CHATS")
def remember(role, ask):
    role.tell("GC_CACHE_CHATS", scope=ask.scope, chatInfos=role.world.chats.get(circle(role, ask.scope), []))


@answer("CG_REQUEST_CHAT_PLAYER_INFO")
def look_up(role, ask):
    role.tell("GC_CHAT_PLAYER_INFO_RESULT", findRoleUUID=find(role.world, ask.playerName), findRoleName=ask.playerName)


@answer("CG_CHAT_MSG")
def speak(role, ask):
    words = ask.content.strip()
    if not words or len(words.encode()) > LONGEST:
        raise Refusal("Nobody listens to that.")
    said = line(person(role.world, role.id), words)
    if ask.scope == PRIVATE:
        return whisper(role, ask.destRoleUUID, said)
    if ask.scope == GUILD:
        guild_of(role)
    place = circle(role, ask.scope)
    keep(role.world, place, said)
    for other in role.world.here():
        if circle(other, ask.scope) == place:
            other.tell("GC_CHAT_MSG", scope=ask.scope, **said)


def whisper(role, number, said):
    other = person(role.world, number)
    if not other or number == role.id:
        raise Refusal("You only talk to yourself.")
    hear(role, said, other)
    if number < FIRST:
        return hear(role.world.load(number), said, other)
    hear(role, line(other, "How nice to hear from you! I am only made up."), person(role.world, role.id))


def hear(role, said, to):
    keep(role.world, (PRIVATE, role.id), said)
    role.tell("GC_CHAT_MSG", scope=PRIVATE, toRole=to, **said)
