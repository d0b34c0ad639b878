"""Somebody who grows up in the game: he comes four times a day, and uses what is open to him. Fights are decided by strength."""
from types import SimpleNamespace

from game import Refusal, answers, tables, today
from rules import arena, campaign, peerless, quests, rarebooks
from rules.heroes import power
from rules.stalls import GENERAL, PLACES

VISITS = 4        # a day
RIVAL = 1.3       # times as strong as oneself is who can just be beaten
ARENA, PEERLESS, ELITE, RARE_BOOKS, CITIES = 6, 16, 18, 20003, 20004  # functions
BOXES, DIARIES = (1, 2, 3, 20), range(231, 235)  # what using an item does, so that he uses it at once; items
PEERLESS_SHOP, PAGES = 2, 20105                  # where pages of rare books are sold


def worth(hero):
    return tables.Hero_HeroTemplateVO[hero["template"]].heroQuality, hero["level"]


class Player:
    def __init__(self, test):
        test.world.newcomers = True
        self.test, self.role = test, test.meet("Nell")

    def do(self, request, most=1, **fields):
        """As often as the rules allow. Tells how often that was."""
        for done in range(most):
            try:
                answers[request](self.role, SimpleNamespace(**fields))
                self.role.world.commit()
            except Refusal:
                self.role.world.forget()
                return done
        return most

    def fight(self, request, **fields):
        """None: it wasn't allowed."""
        self.role.events.clear()
        if not self.do(request, **fields):
            return None
        fight = dict(self.test.heard(self.role))["GC_BATTLE_VS_INFO"]
        own, other = (sum(unit.phyAtk * unit.hpMax for unit in side.battleUnits) ** 0.5 for side in fight.attackerAndDefender)
        won = own * RIVAL > other
        self.do("CG_CLIENT_BATTLE_RESULT", randomSeed=fight.randomSeed, winSide=int(not won), actCurHps=[own > other] * 6)
        return won

    def live(self, days):
        for _ in range(days):
            self.role.check_day(today())
            for _ in range(VISITS):
                for do in (self.gather, self.climb, self.travel, self.gather, self.grow):
                    do()
                self.test.wait(86400 // VISITS)

    def gather(self):
        """Rewards, heroes and what lies in boxes."""
        role = self.role
        for row in quests.rows(role.quests):
            self.do("CG_GET_QUEST_BONUS", questId=row.key)
        for table in (1, 2):
            self.do("CG_RECRUIT_TYPE", 50, recruitType=table)
        for bag, items in role.bags.items():
            for slot, item in [*items.items()]:
                if tables.Item_ItemTemplateVO[item["templateId"]].useEffectId in BOXES:
                    self.do("CG_USE_ITEM_MULTI", bagId=bag, index=slot, heroUUID=0, param="", usenum=item["count"])
        self.line_up()

    def line_up(self):
        """The best of each kind, who learn from diaries."""
        role, leader = self.role, min(self.role.heroes)
        best = {hero["template"]: number for number, hero in sorted(role.heroes.items(), key=lambda one: worth(one[1])) if number != leader}
        line = [leader, *sorted(best.values(), key=lambda number: worth(role.heroes[number]), reverse=True)[:5]]
        for place, column in enumerate(role.formations["orders"][1], 1):
            there = next((number for number, hero in role.heroes.items() if hero["column"] == column), 0)
            free = next((number for number in line if not role.heroes[number]["column"]), 0)
            if column and free and there not in line:
                self.do("CG_CHANGE_COLUMN_HERO", formationId=1, positionId=place, heroId=free)
        for number in line:
            for slot, item in [*role.bags[1].items()]:
                if item["templateId"] in DIARIES:
                    self.do("CG_USE_ITEM_MULTI", bagId=1, index=slot, heroUUID=number, param="", usenum=item["count"])

    def climb(self):
        """In the arena, and over the peerless stages."""
        role = self.role
        while ARENA in role.functions:
            rank = role.arena["rank"]
            weaker = [other for other in arena.rivals(rank) if other < rank and (other > 10 or rank <= 20)
                      and arena.describe(role.world, other)["firstAtk"] < power(role.heroes)]
            if not weaker or not self.fight("CG_CHALLENGE_BATTLE", selfRank=rank, targetRank=min(weaker)):
                break
        self.do("CG_RESET_KINGDOM")
        while PEERLESS in role.functions:
            stage = len(role.peerless["stars"]) + 1
            if role.peerless["status"] == peerless.FIGHT:
                row = tables.Kingdom_KingdomRaidTemplateVO[stage]
                star = next((star for star in (3, 2) if getattr(row, f"battles_needForce{star - 1}") < power(role.heroes)), 1)
                self.fight("CG_ATTACK_KINGDOM", id=stage, star=star)
            elif not self.do("CG_GET_CHAPTER_BONUS") and not any(self.do("CG_CHOOSE_EXTRA_PROPS", star=star) for star in (3, 2, 1)):
                break

    def travel(self):
        """On through the campaign, until somebody is too strong. Then again where it brings most."""
        role = self.role
        for kind in (campaign.NORMAL, campaign.ELITE) if ELITE in role.functions else (campaign.NORMAL,):
            won = True
            while won:
                open = [raid["id"] for chapter in campaign.chapters(role.campaign, kind) for raid in chapter["raids"]
                        if raid["status"] == campaign.OPEN]
                won = open and self.fight("CG_ATTACK_RAID", raidId=open[0])
            for row in campaign.plan(kind):
                for place in range(campaign.BOXES[kind]):
                    self.do("CG_GET_STAR_BONUS", raidType=kind, chapter=row.key, star=campaign.star_box(row, place)[0])
        for stage in sorted(role.campaign["stages"], reverse=True):
            self.do("CG_SWIPE_RAID", 10, raidId=stage, swipeCount=1)

    def grow(self):
        role = self.role
        if self.do("CG_OPEN_SHOP", shopType=GENERAL):
            for place in range(PLACES):
                self.do("CG_BUY_SHOP_ITEM", shopType=GENERAL, itemIndex=place)
        if RARE_BOOKS in role.functions:
            self.do("CG_BATTLE_SHOP_BUY_ITEM", 10, shopType=PEERLESS_SHOP, goodsId=PAGES, buyCount=1)
            self.do("CG_RARE_BOOK_PANEL")
            for book, own in role.rarebooks.items():
                self.do("CG_RARE_BOOK_LEVEL_UP", rarebookLevelId=rarebooks.row(book, own["level"]).key)
        for city in tables.City_EnfeoffsCityTemplateVO if CITIES in role.functions else ():
            if self.do("CG_SYNTHESIS_CITY", cityTemplateId=city):
                self.do("CG_ENFEOFFS_HERO", cityTemplateId=city, heroUUID=[*role.heroes][len(role.fiefs) - 1])
            self.do("CG_UPGRADE_CITY", 20, cityTemplateId=city)
