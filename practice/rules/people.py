"""The players of this world, most of whom are made up."""
import random

from game import tables
from rules.heroes import power
from rules.role import LEVEL, VIP

FIRST = 1 << 62  # number of the first who is made up: the client has such numbers as texts
NAMES = ("Maud Hollis", "Peregrine Vole", "Sister Anise", "Barnaby Quill", "Tamsin Drey", "Old Fitch", "Captain Marrow", "Linnet Crane",
         "Hob the Lesser", "Ysolde Pym", "Walter Gorse", "Nan Tuckett", "Rufus Loach", "Dame Ottoline", "Pepper Jack", "Wren Halloway",
         "Simon Burdock", "Agnes Thrupp", "The Quiet Count", "Posy Sparrow", "Abel Marsh", "Beatrix Holm", "Cuthbert Lye",
         "Dorcas Finch", "Edwin Teasel", "Frida Lockwood", "Gaffer Tull", "Hester Bane", "Ichabod Fry", "Jessamy Rook", "Kester Dunn",
         "Lavinia Plumb", "Mungo Strand", "Nettie Furlong", "Osric Blythe", "Prudence Ebb", "Quentin Ashdown", "Rosamund Tarn",
         "Silas Peat", "Thomasin Wick", "Ulric Stoat", "Verity Hobbs", "Wilfred Nettle", "Xanthe Moor", "Yorick Bramley", "Zillah Cope",
         "Ambrose Kettle", "Bridie Larkin", "Corin Mallow", "Delphine Oake", "Eustace Grubb", "Fern Widdowson", "Godfrey Sloe",
         "Harriet Minch", "Ivor Candlish", "Juniper Scrope", "Kitty Ravenhill", "Lorcan Pell", "Myrtle Osgood", "Ned Quickley",
         "Olwen Starling", "Percival Mudge", "Robin Saltash", "Sukey Trow")
WOMEN = {"Maud", "Sister", "Tamsin", "Linnet", "Ysolde", "Nan", "Dame", "Wren", "Agnes", "Posy", "Beatrix", "Dorcas", "Frida", "Hester",
         "Jessamy", "Lavinia", "Nettie", "Prudence", "Rosamund", "Thomasin", "Verity", "Xanthe", "Zillah", "Bridie", "Delphine", "Fern",
         "Harriet", "Juniper", "Kitty", "Myrtle", "Olwen", "Sukey"}


def guild_name(world, number):
    return next((guild["name"] for guild in world.guilds.values() if number in guild["members"]), "")


def person(world, number):
    """What everybody may know of a player; None: there is none."""
    guild = {"guildName": guild_name(world, number)}
    if number in range(FIRST, FIRST + len(NAMES)):
        return made_up(number) | guild
    role = world.load(number)
    return role and guild | {
        "charId": role.id, "name": role.name, "vipLevel": role.properties[VIP], "icon": role.about["hero"], "quality": 2,
        "level": role.properties[LEVEL], "firstAtk": power(role.heroes),
        "offlineTimestampSeconds": 0 if role.client else role.about["left"]}


def listed_heroes():
    """Those whom the game shows to everybody. People who are made up look like them, and bring them."""
    return [hero for hero, row in tables.Hero_HeroTemplateVO.items() if row.showInList]


def known(hero):
    """This one, or another when the game no longer has him."""
    return hero if hero in tables.Hero_HeroTemplateVO else listed_heroes()[hero % len(listed_heroes())]


def face(name, place):
    """One of the heroes who look as one expects of that name. Those with even numbers are women."""
    return known(61001 + place % 4 * 1000 + place // 4 % 5 * 2 + (name.split()[0] in WOMEN))


def made_up(number):
    place = number - FIRST
    level = 90 + place * 7 % 50
    return {"charId": number, "name": NAMES[place], "vipLevel": place % 4, "icon": face(NAMES[place], place), "quality": 1 + place % 5, "level": level,
            "firstAtk": level * level * 8}


def equals(role, count, seed=None, but=()):
    """People who are about as strong as the role, the weakest first."""
    dice = random.Random(seed)
    own = power(role.heroes)
    people = [made_up(number) for number in dice.sample([one for one in range(FIRST, FIRST + len(NAMES)) if one not in but], count)]
    return [one | {"firstAtk": int(own * (0.5 + place / count)), "level": role.properties[LEVEL]} for place, one in enumerate(people)]


def find(world, name):
    """The number of a player; 0: there is none."""
    if name in NAMES:
        return FIRST + NAMES.index(name)
    role = world.named(name)
    return role.id if role else 0
