from types import SimpleNamespace

from practising import RulesTest
from game import answers
from rules import battlefield, guilds
from rules.battlefield import FALLEN, MOVES, PAY, PLAYER


class BattlefieldTest(RulesTest):
    def setUp(self):
        super().setUp()
        self.ask(self.anna, "CG_REQ_OTHER_PLAYER_INFO", charId=self.anna.id)

    def attack(self, target, won=True):
        self.ask(self.anna, "CG_ATTACK_TARGET_POSITION", battleType=PLAYER, consumeType=0, paramId=target, npcBattleType=0)
        answers["CG_CLIENT_BATTLE_RESULT"](self.anna, SimpleNamespace(randomSeed=[*self.anna.fights][0], winSide=int(not won)))
        self.world.commit()

    def test_a_move_takes_a_free_place(self):
        places = self.world.battlefield["places"]
        taken = next(place for number, place in places.items() if number != self.anna.id)
        for x, y in (taken, [-1, 1], [16, 1], [3, 1]):
            self.assertRefused(self.anna, "CG_MOVE_GROUND", moveType=PLAYER, positionX=x, positionY=y)
        for _ in range(MOVES):
            x, y = battlefield.free_places(self.anna)[0]
            self.ask(self.anna, "CG_MOVE_GROUND", moveType=PLAYER, positionX=x, positionY=y)
        self.assertEqual(self.world.battlefield["places"][self.anna.id], [x, y])
        x, y = battlefield.free_places(self.anna)[0]
        self.assertRefused(self.anna, "CG_MOVE_GROUND", moveType=PLAYER, positionX=x, positionY=y)

    def test_who_loses_all_soldiers_goes_elsewhere(self):
        target = battlefield.rivals(self.anna)[0]
        before, pay = self.world.battlefield["places"][target], self.anna.troops["pay"]
        self.attack(target, won=False)
        self.assertNotIn(target, self.world.battlefield["lost"])
        for _ in range(4):
            self.attack(target)
        self.assertNotEqual(self.world.battlefield["places"][target], before)
        self.assertGreaterEqual(self.anna.troops["pay"], pay + 4 * PAY)
        mate = next(iter(guilds.guild_of(self.anna)["members"]))
        self.assertRefused(self.anna, "CG_ATTACK_TARGET_POSITION", battleType=PLAYER, consumeType=0, paramId=mate, npcBattleType=0)

    def test_a_player_hears_who_has_attacked_him(self):
        ben = self.meet("Ben")
        guilds.leave(ben)
        guilds.join(ben, [*self.world.guilds][-1])
        self.ask(ben, "CG_REQ_OTHER_PLAYER_INFO", charId=ben.id)
        soldiers = ben.troops["soldiers"]
        self.attack(ben.id)
        self.assertEqual(ben.troops["soldiers"], soldiers - FALLEN)
        self.assertIn("GC_NEW_BATTLE_LOGS", dict(self.heard(ben)))
        logs = [event for name, event in self.ask(ben, "CG_BATTLE_LOG_INFO") if name == "GC_BATTLE_LOG_INFO"]
        self.assertEqual(logs[-1].defenceLog[0].charName, "Anna")

    def test_a_founded_guild_has_a_place_until_it_is_dissolved(self):
        guilds.leave(self.anna)
        self.ask(self.anna, "CG_CREATE_GUILD", name="Lamplighters", icon=1)
        own = guilds.number_of(self.anna)
        detail = dict(self.ask(self.anna, "CG_GET_ALLIANCE_DETAIL", guildId=own))["GC_GET_ALLIANCE_DETAIL"].allianceDetail
        self.assertEqual((detail.allianceName, detail.name), ("Lamplighters", "Anna"))
        self.ask(self.anna, "CG_DISMISS_GUILD")
        guilds.join(self.anna, guilds.FIRST + 1)
        shown = dict(self.ask(self.anna, "CG_ENTER_MAP"))["GC_ENTER_MAP_INFO"].alliance
        self.assertEqual({one.guildId for one in shown}, {*self.world.guilds})
        self.assertNotIn(own, battlefield.rivals(self.anna))

    def test_only_members_of_a_guild_fight(self):
        guilds.leave(self.anna)
        self.world.commit()
        self.assertRefused(self.anna, "CG_ATTACK_TARGET_POSITION", battleType=3, consumeType=0, paramId=1, npcBattleType=1)
        self.assertRefused(self.anna, "CG_ATTACK_BATTLEFIELD_BOSS", bossTemplateId=1)
        self.wait(200)

    def test_holdings_and_skills_are_paid(self):
        self.ask(self.anna, "CG_ALLIANCE_DEVELOP_LEVEL_UP", templateId=101)
        self.assertEqual(self.anna.troops["pay"], 400)
        for wrong in (101, 103, 901):
            self.assertRefused(self.anna, "CG_ALLIANCE_DEVELOP_LEVEL_UP", templateId=wrong)
        for wrong in (0, -5, 801):
            self.assertRefused(self.anna, "CG_ALLIANCE_SKILLS_LEVEL_UP", templateId=101, warStore=wrong)
        self.ask(self.anna, "CG_ALLIANCE_SKILLS_LEVEL_UP", templateId=101, warStore=500)
        self.assertEqual(battlefield.holdings(self.anna)["skills"][1], [2, 0])

    def test_weapons_use_up_their_pieces(self):
        self.assertRefused(self.anna, "CG_WEAPON_DEPOT_ASSEMBLE", templateId=1, count=3)
        self.ask(self.anna, "CG_WEAPON_DEPOT_ASSEMBLE", templateId=1, count=2)
        self.assertEqual(self.anna.depot["weapons"][1], [1, 40])
        for weapon, count in ((1, 1), (1, -1), (9, 1)):
            self.assertRefused(self.anna, "CG_WEAPON_DEPOT_ASSEMBLE", templateId=weapon, count=count)
