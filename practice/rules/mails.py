"""Letters, from the server and between players."""
import random
import time

from game import Part, Refusal, answer
from rules.people import FIRST, find
from rules.role import LEVEL

SYSTEM, BATTLE, FRIEND, OFFICIAL = range(4)  # kinds
PLAIN = 0                                    # the texts stand there as they are
WELCOME = [
    (OFFICIAL, "Welcome to Brimvale", "The Council", "The bread is fresh, the beds are dry, and the enemy keeps office hours. Look into your bags: we have packed a few things."),
    (SYSTEM, "This is a practice server", "The Server", "It keeps your roles and forgets nothing, but it has not learned everything yet. It says so when you ask too much."),
    (BATTLE, "Somebody has looked at your treasures", "A scout", "They left again. Put the rings into another pocket all the same."),
    (FRIEND, "Tea", "Maud Hollis", "I have set a cup aside for you. It is only a little dusty.")]


class Mails(Part):
    """All letters, the newest last."""

    def new(self, role):
        return [letter(*mail) for mail in WELCOME]

    def tell_change(self, role, before, now):
        for mail in now[len(before):]:
            role.tell("GC_MAIL_UPDATE", mail=mail, extraInfo=mail["extraInfo"])


def letter(kind, title, sender, words, level=1, number=0):
    return {"uuid": f"{random.getrandbits(64):016X}", "mailType": kind, "mailLanguageType": PLAIN, "rawMail": [title, sender, words, str(level)],
            "createTime": int(time.time()), "extraInfo": {"sender": f"{number:X}"} if number else ""}


@answer("CG_OPEN_MAIL_PANEL")
def open_mails(role, ask):
    role.tell("GC_MAIL_LIST", mailInfos=role.mails)


@answer("CG_SEND_MAIL")
def send(role, ask):
    number = find(role.world, ask.recName)
    if not number or not ask.content.strip():
        raise Refusal("There is nobody of this name." if ask.content.strip() else "The letter is empty.")
    if number < FIRST:
        role.world.load(number).mails.append(letter(FRIEND, "A letter", role.name, ask.content, role.properties[LEVEL], role.id))
    else:
        role.mails.append(letter(FRIEND, "Your letter", ask.recName, "How nice to hear from you! I am made up, so there is little news.", number=number))
