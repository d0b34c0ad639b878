"""A role's numbers: its level, its purses, and what grows back with time."""
import time

from game import CURRENCY, EXP, FOOD, VIP_EXP, Bonus, Goods, Part, answer, every, tables

# Numbers that the client knows by these keys
EXP_NEXT, LEVEL, ICON, VIP, HERO, VIP_EXP_NOW = 402, 403, 404, 416, 427, 444
AT_FIRST_NONE = EXP_NOW, OFFICE, MALL_BOUGHT, GIFTS_BOUGHT, FUND, TITLE = 401, 433, 441, 442, 456, 476
MOST_STARS, TEAM_HONOUR, BREACH_SCORE, CONQUEST_SCORE, CHASE_HONOUR, CHASE_SCORE = 455, 482, 487, 1303, 1308, 1309

# The purse of each currency, by the number that prices name it by
PURSES = {3: 408, 4: 412, 5: 410, 6: 432, 7: 434, 8: 435, 9: 440, 12: 429, 13: 431, 14: 460, 15: 462, 16: 466, 17: 469, 18: 471, 19: 475,
          20: 477, 21: 481, 22: 485, 23: 486, 24: 490, 25: 492, 26: 493, 27: 496, 28: 497, 29: 498, 30: 499, 31: 1304, 32: 1305, 33: 1308,
          34: 1310, 35: 1311, 36: 1312, 37: 1314, 38: 1315, 39: 1317, 40: 1318, 42: 1320, 43: 1321, 44: 1323}
GOLD_PURSES = {1: 405, 2: 406, 41: 1316}  # given, bought and a third kind; a price in gold may come out of all

# A new role is far enough for nearly everything that is built, and can pay for it. Only newcomers have the whole way before them.
START = {LEVEL: 130, VIP: 8, VIP_EXP_NOW: 65_000, GOLD_PURSES[1]: 50_000} | dict.fromkeys(PURSES.values(), 20_000) | {
    PURSES[3]: 20_000_000, PURSES[4]: 120, PURSES[5]: 30, PURSES[9]: 10}
NEWCOMER = {LEVEL: 1, GOLD_PURSES[1]: 100, PURSES[3]: 2000, PURSES[4]: 120, PURSES[5]: 30}  # who grows up in the game
GUILD_ID, GUILD_NAME, REBEL_DAMAGE = 504, 505, (510, 511)  # texts that the client knows by these keys
LARGEST = (1 << 31) - 1
SUPPER = 5  # food for each new level
OWN = 1  # the kind of role whose properties these are


class Properties(Part):
    def new(self, role):
        none = dict.fromkeys((VIP, VIP_EXP_NOW, *PURSES.values(), *GOLD_PURSES.values(), *AT_FIRST_NONE), 0)
        start = NEWCOMER if role.world.newcomers else START
        return none | start | {EXP_NEXT: experience_after(start[LEVEL]), HERO: role.about["hero"], ICON: role.about["hero"]}

    def tell(self, role, now):
        role.tell("GC_PROPERTY_CHANGED_NUMBER", roleType=OWN, roleUUID=role.id, properties=[{"key": k, "value": v} for k, v in now.items()])

    def tell_change(self, role, before, now):
        self.tell(role, dict(now.items() - before.items()))


class Texts(Part):
    """What the client keeps as texts. The role's name and power are told with its heroes."""

    def new(self, role):
        return {GUILD_ID: "0", GUILD_NAME: ""} | dict.fromkeys(REBEL_DAMAGE, "0")

    def tell(self, role, now):
        role.tell("GC_PROPERTY_CHANGED_STRING", roleType=OWN, roleUUID=role.id, properties=[{"key": k, "value": v} for k, v in now.items()])


class Currency(Goods, kind=CURRENCY):
    def count(self, role, id):
        return sum(role.properties[purse] for purse in purses(id))

    def add(self, role, id, count):
        if id in role.growth:
            grow(role, id)
        for purse in purses(id) if count < 0 else [(PURSES | GOLD_PURSES)[id]]:
            change = max(count, -role.properties[purse])
            role.properties[purse] = min(role.properties[purse] + change, LARGEST)
            count -= change


def purses(currency):
    return GOLD_PURSES.values() if currency in GOLD_PURSES else [PURSES[currency]]


class Growth(Part):
    """When each currency that grows back has last grown: {currency: time}."""

    def new(self, role):
        return dict.fromkeys(tables.Currency_CurrencyTemplateVO, int(time.time()))

    def tell(self, role, now):
        role.tell("GC_RECOVER_LIST", infos=[{"currency": currency, "lastGainTime": last} for currency, last in now.items()])

    def tell_change(self, role, before, now):
        for currency, last in now.items() - before.items():
            role.tell("GC_RECOVER_INFO", infos={"currency": currency, "lastGainTime": last})


def grow(role, currency):
    row, purse, now = tables.Currency_CurrencyTemplateVO[currency], PURSES[currency], int(time.time())
    missing = row.max - role.properties[purse]
    steps = (now - role.growth[currency]) // (row.gainCd * 60)
    if missing <= 0 or steps * row.gainCount >= missing:
        role.growth[currency] = now  # begins when some is taken
    else:
        role.growth[currency] += steps * row.gainCd * 60
    role.properties[purse] += max(0, min(steps * row.gainCount, missing))


@answer("CG_PING")
def ping(role, ask):
    role.tell("GC_PING", clientTimestamp=ask.clientTimeStamp, serverTimestamp=int(time.time()))


@every(5)
def grow_all(role):
    for currency in role.growth:
        if role.properties[PURSES[currency]] < tables.Currency_CurrencyTemplateVO[currency].max:
            grow(role, currency)


class Experience(Goods, kind=EXP):
    def add(self, role, id, count):
        properties, level = role.properties, role.properties[LEVEL]
        properties[EXP_NOW] += count
        while 0 < properties[EXP_NEXT] <= properties[EXP_NOW]:
            properties[EXP_NOW] -= properties[EXP_NEXT]
            properties[LEVEL] += 1
            properties[EXP_NEXT] = experience_after(properties[LEVEL])
        if properties[LEVEL] > level:
            role.add([Bonus(CURRENCY, FOOD, SUPPER * (properties[LEVEL] - level))])
            role.tell("GC_LEVEL_UP", newLevel=properties[LEVEL])
            role.rise()


def experience_after(level):
    """What the next level takes; 0: there is none."""
    rows = tables.Hero_HeroLevelUpTemplateVO
    return rows[level].leaderLevelUpExp if level + 1 in rows else 0


class VipExperience(Goods, kind=VIP_EXP):
    def add(self, role, id, count):
        properties = role.properties
        properties[VIP_EXP_NOW] += count
        reached = [row.vipLevel + 1 for row in tables.Vip_VipLevelTemplateVO.values() if row.vipExp <= properties[VIP_EXP_NOW]]
        level = max(reached, default=0)
        if level > properties[VIP]:
            properties[VIP] = level
            role.rise()
