"""Letters, from the server and between players."""
import random
import time

from game import Part, Refusal, answer
from rules.people import FIRST, find, person
from rules.role import LEVEL

FROM_SERVER, FRIEND = 0, 2  # kinds of letters; 1: about battles, 3: official
PLAIN = 0   # the texts stand there as they are
MOST = 50   # that a role keeps
LONGEST = 1000  # bytes of a letter: all that are kept fit into one message
# Kind, the function of the game that it leads to, title, sender, words, and the level of a player
WELCOME = """
3|0|Welcome to Brimvale|The Council|The bread is fresh, the beds are dry, and the enemy keeps office hours. Look into your bags.
0|0|A practice server|The Server|It keeps your roles and forgets nothing, but it has yet to learn a lot. It says so when you ask too much.
1|27|Your treasures|A scout|Somebody has looked at them and left again. Put the rings into another pocket all the same.
2|0|Tea|Maud Hollis|I have set a cup aside for you. It is only a little dusty.|90
"""


class Mails(Part):
    """The last letters, the newest at the end."""

    def new(self, role):
        letters = [letter(int(kind), *texts) | {"mailJumpFuncType": int(function)}
                   for kind, function, *texts in (line.split("|") for line in WELCOME.strip().splitlines())]
        return letters[:1] if role.world.newcomers else letters

    def tell(self, role, now):
        if now and now[-1]["uuid"] != role.about["letter"]:
            role.tell("GC_HAS_NEW_MAIL")

    def tell_change(self, role, before, now):
        for mail in now:
            if mail not in before:
                role.tell("GC_HAS_NEW_MAIL")
                role.tell("GC_MAIL_UPDATE", mail=mail, extraInfo=mail["extraInfo"])


def letter(kind, title, sender, words, level=1, number=0):
    """The client can drop letters by the number of who wrote them."""
    return {"uuid": f"{random.getrandbits(64):016X}", "mailType": kind, "mailLanguageType": PLAIN, "createTime": int(time.time()),
            "rawMail": [title, sender, words, str(level)], "extraInfo": {"sender": f"{number:X}"} if number else ""}


def post(role, mail):
    role.mails.append(mail)
    del role.mails[:-MOST]


@answer("CG_OPEN_MAIL_PANEL")
def open_mails(role, ask):
    role.about["letter"] = role.mails[-1]["uuid"] if role.mails else ""
    role.tell("GC_MAIL_LIST", mailInfos=role.mails)


@answer("CG_SEND_MAIL")
def send(role, ask):
    number, content = find(role.world, ask.recName), ask.content.strip()
    if not number:
        raise Refusal("Nobody has this name.")
    if not content:
        raise Refusal("A letter needs words, and somebody to read them.")
    if len(content.encode()) > LONGEST:
        raise Refusal("Nobody reads a letter as long as that.")
    if number < FIRST:
        post(role.world.load(number), letter(FRIEND, "A letter", role.name, content, role.properties[LEVEL], role.id))
    else:
        level = person(role.world, number)["level"]
        post(role, letter(FRIEND, "Your letter", ask.recName, "How nice to hear from you! I am only made up.", level, number))
