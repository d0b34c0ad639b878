from unittest import mock

from practising import RulesTest
from game import CURRENCY, ENERGY, EXP, FOOD, GOLD, ITEM, SILVER, Bonus, tables, today
from rules import activities, arena, battlefield, campaign, chronicle, countrywar, guildwar, quests, stages, terrace
from rules.activities import midnight
from rules.guilds import number_of
from rules.people import NAMES
from world import World

CLOVER, DIARY, SPLINTER, OIL = 52, 231, 52401, 40
TUFTS = 450001, 450002
FREE_CITY = 13


class QuestsTest(RulesTest):
    """Somebody who has grown up does what quests ask for, as a day allows it."""

    def setUp(self):
        mock.patch.object(World, "newcomers", True).start()
        super().setUp()
        self.begin_day()
        self.anna.add([Bonus(EXP, 0, 10 ** 9), Bonus(CURRENCY, GOLD, 100_000), Bonus(CURRENCY, SILVER, 10 ** 7)])
        self.ask(self.anna, "CG_APPLY_GUILD", guildId=[*self.world.guilds][1])
        self.wait(60)

    def begin_day(self):
        self.clock.return_value = midnight(today() + 1)
        self.anna.check_day(today())

    def test_each_quest_can_be_done_and_each_box_be_opened(self):
        for deeds in (self.fight, self.gather_heroes, self.keep_beasts, self.shape_a_weapon, self.meet_people, self.visit_the_fair,
                      self.visit_heroes_and_altars, self.help_the_guild, self.go_to_war):
            deeds()
        self.assertEqual([row.title for row in self.unfinished() if row.type != quests.MAIN], [])
        event = terrace.event
        self.assertEqual([terrace.tasks[number].desc for number in event.targets
                          if event.state(self.anna.activities, number) == activities.UNFINISHED], [])
        for _ in range(10):
            self.begin_day()
            self.visit_heroes_and_altars()
        self.assertEqual([row.title for row in self.unfinished() if row.type == quests.MAIN], [])
        rows = tables.History_FengyunQuestTemplateVO
        self.assertEqual([rows[quest].desc for quest, status, _ in chronicle.states(self.anna.chronicle) if status != chronicle.DONE], [])

    def unfinished(self):
        """After all rewards were taken, which bring new quests."""
        while ready := self.quests_that_are(quests.REACHED):
            for row in ready:
                self.ask(self.anna, "CG_GET_QUEST_BONUS", questId=row.key)
        return self.quests_that_are(quests.UNDER_WAY)

    def quests_that_are(self, status):
        own = self.anna.quests
        return [row for row in (*quests.rows(own), *quests.city_rows(own)) if quests.describe(own, row)["status"] == status]

    def many(self, times, request, **fields):
        for _ in range(times):
            self.ask(self.anna, request, **fields)

    def eat(self):
        self.anna.add([Bonus(CURRENCY, FOOD, 50), Bonus(CURRENCY, ENERGY, 10)])

    def fight(self):
        for stage in [stage for row in campaign.plan(campaign.NORMAL) for stage in campaign.stages_of(row)]:
            self.eat()
            self.win("CG_ATTACK_RAID", raidType=campaign.NORMAL, raidId=stage)
        for stage in range(1, 22):
            self.win("CG_ATTACK_KINGDOM", id=stage, star=3)
            if stage % 3 == 0:
                self.ask(self.anna, "CG_GET_CHAPTER_BONUS")
                self.ask(self.anna, "CG_CHOOSE_EXTRA_PROPS", star=1)
        while (rank := self.anna.arena["rank"]) > 100:
            self.eat()
            self.win("CG_CHALLENGE_BATTLE", selfRank=rank, targetRank=min(other for other in arena.rivals(rank) if other > 10))

        for piece in (302511, 302512):
            self.ask(self.anna, "CG_ROB_TREASURE_LIST", pieceId=piece)
            self.win("CG_ROB_TREASURE", robIndex=0)

    def gather_heroes(self):
        self.many(50, "CG_RECRUIT_TYPE", recruitType=1)
        self.anna.add([Bonus(ITEM, DIARY, 10)])
        for place, hero in zip((1, 3, 4, 6, 7, 9), self.anna.heroes):
            self.ask(self.anna, "CG_CHANGE_COLUMN_HERO", formationId=1, positionId=place, heroId=hero)
        self.many(10, "CG_USE_ITEM", bagId=1, index=self.slot(1, DIARY), heroUUID=hero)

    def keep_beasts(self):
        self.anna.add([Bonus(ITEM, tuft, 20) for tuft in TUFTS] + [Bonus(ITEM, CLOVER, 10)])
        for tuft in TUFTS:
            self.ask(self.anna, "CG_COMPOSITION_BEAST", itemId=tuft)
        self.many(10, "CG_BEAST_LEVEL_UP", beastTemplateId=501, expItem=CLOVER, itemCount=1)

    def shape_a_weapon(self):
        self.anna.add([Bonus(ITEM, SPLINTER, 30), Bonus(ITEM, OIL, 50)])
        self.ask(self.anna, "CG_GOD_WEAPON_DARK_GOLD_COMPOSITION", itemIndex=self.slot(21, SPLINTER))
        slot, weapon = next(iter(self.anna.bags[11].items()))
        self.many(10, "CG_GOD_WEAPON_TRANSMUTATION", itemIndex=slot, uuid=weapon["uuid"], lockedIndex=[])

    def meet_people(self):
        self.ask(self.anna, "CG_APPLY_ADD_FRIEND", name=NAMES[-1])
        for friend in [*self.anna.friends["friends"]]:
            self.ask(self.anna, "CG_SEND_ENERGY_DAN", targetUuuid=friend)
        self.ask(self.anna, "CG_OPEN_SHOP", shopType=1)
        self.ask(self.anna, "CG_BUY_SHOP_ITEM", shopType=1, itemIndex=0)
        self.ask(self.anna, "CG_CHARGE_EXCHANGE", chargeID=1)

    def visit_the_fair(self):
        self.many(10, "CG_START_RICH_ROULETTE", rouletteType=1, count=1)
        self.many(10, "CG_START_RICH_TRAVEL", travelType=1, chooseMove=0)

    def visit_heroes_and_altars(self):
        self.ask(self.anna, "CG_GUILD_PRAY", prayType=1)
        for _ in range(5):
            self.eat()
            self.win("CG_ATTACK_FAMOUS_RAID", raidId=1001)

    def help_the_guild(self):
        for stage in (201, 201, 202):
            self.win("CG_START_CHALLENGE", missionId=stage)
        for _ in range(4):
            self.wait(60)
            for yard in (2, 3, 4):
                self.ask(self.anna, "CG_ERCEIVE_BUILDING_PRODUCT", id=yard)

    def go_to_war(self):
        self.until("GC_GUILD_WAR_ACT_STATUS", actStatus=guildwar.BATTLE)
        enemy = next(guild for guild in guildwar.war_of(self.anna)["guilds"] if guild != number_of(self.anna))
        for _ in range(3):
            guards = self.told("CG_VIEW_GUILD_WAR_DETAIL", guildId=enemy)["GC_VIEW_GUILD_WAR_DETAIL"].walls[1].defencers
            guard = next(guard for guard in guards if guard.defTimes)
            self.win("CG_GUILD_WAR_ATTACK", guildId=enemy, wallId=2, roleId=guard.character.charId)

        self.ask(self.anna, "CG_REQ_OTHER_PLAYER_INFO", charId=self.anna.id)
        for kind, count in ((battlefield.DRILL, 2), (battlefield.TRIAL, 1)):
            for _ in range(count):
                self.win("CG_ATTACK_TARGET_POSITION", battleType=battlefield.NPC, consumeType=0, paramId=1, npcBattleType=kind)

        for city in range(1, 5):
            self.ask(self.anna, "CG_ZHU_LU_MOVE", fromCityId=city, toCityId=city + 1)
            self.win("CG_ATTACK_ZHU_LU_POSITION", id=city, positionIndex=3, offerReward=False)

        while self.world.countrywar["phase"] != countrywar.WAR:
            self.wait(20)
        self.ask(self.anna, "CG_CHOOSE_COUNTRY", country=1)
        self.ask(self.anna, "CG_REQUEST_MOVE", passByCities=[2], targetCityId=FREE_CITY)
        for _ in range(3):
            self.win("CG_DETECT_CITY", cityId=FREE_CITY)
        self.world.countrywar["cities"][FREE_CITY]["country"] = countrywar.NOBODY  # whoever was faster
        while self.world.countrywar["cities"][FREE_CITY]["country"] != 1:
            self.win("CG_ATTACK_CITY", cityId=FREE_CITY)

        while stages.current()[1] != stages.SCORE_MATCH:
            self.wait(20)
        self.ask(self.anna, "CG_CONTEND_CHOOSE_COUNTRY", country=1)
        for _ in range(2):
            self.ask(self.anna, "CG_CONTEND_ENTER_SCORE_MATCH")
            for place in (1, 2, 3):
                self.win("CG_CONTEND_ATTACK_SCORE_MATCH_OPPONENT", index=place)
