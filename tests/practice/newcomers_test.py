"""How the game goes for those who grow up in it, and stay."""
from practising import TABLES, PracticeTest, RulesTest
from playing import Player
from game import EXP, HERO, ITEM, Bonus, load_rules, tables
from rules import campaign, chronicle, guilds, weapons
from rules.bags import put
from rules.heroes import MOST, add
from rules.mails import FRIEND, LONGEST, letter, post
from rules.mails import MOST as MOST_LETTERS
from rules.role import EXP_NEXT, EXP_NOW, GOLD_PURSES, LEVEL, PURSES
from world import World

COME_BACK = [PURSES[currency] for currency in (4, 5, 9)]


def grow(role):
    """By a level."""
    role.add([Bonus(EXP, 0, role.properties[EXP_NEXT] - role.properties[EXP_NOW])])


class GrowingUpTest(RulesTest):
    def newcomer(self, level):
        self.world.newcomers = True
        role = self.meet("Nell")
        while role.properties[LEVEL] < level:
            grow(role)
        self.world.commit()
        return role

    def test_an_hour_of_nothing_gives_nothing(self):
        """But food and energy. Who is there takes part in all that goes on by itself."""
        nell = self.newcomer(70)
        guilds.join(nell, guilds.FIRST)
        self.world.commit()

        def wealth(role):
            purses = {purse: role.properties[purse] for purse in (*PURSES.values(), *GOLD_PURSES.values()) if purse not in COME_BACK}
            return repr((purses, role.bags, role.treasures, len(role.heroes), len(role.mails)))
        before = {role: wealth(role) for role in (nell, self.anna)}
        for _ in range(720):
            self.wait(5)
        for role, had in before.items():
            self.assertEqual(wealth(role), had, role.name)

    def test_something_new_waits_every_few_levels(self):
        """And the first evening, which ends on about level 15, is full of it."""
        levels = {int(row.conditions_param0) for row in tables.Gamefunc_GameFuncTemplateVO.values() if not row.hide}
        levels |= {int(row.openLevel) for row in tables.Hero_HeroBattleColumnTemplateVO.values()}
        steps = sorted(level for level in levels if level < 90)  # months later
        self.assertEqual([(before, after) for before, after in zip(steps, steps[1:]) if after - before > (3 if before < 15 else 6)], [])
        fights = sum(row.leaderLevelUpExp / row.raidExp for level, row in tables.Hero_HeroLevelUpTemplateVO.items() if level < 15)
        self.assertTrue(40 < fights < 60, fights)

    def test_the_first_day_leads_far_and_two_weeks_not_to_the_end(self):
        """Whatever makes heroes stronger: those whom they meet have to be a match for them."""
        nell = Player(self)
        nell.live(1)
        self.assertGreater(len(nell.role.campaign["stages"]), 30)
        nell.live(14)
        self.assertFalse(campaign.is_passed(nell.role.campaign, campaign.plan(campaign.NORMAL)[-1]))
        self.assertGreater(nell.role.arena["rank"], 10)

    def test_chapters_of_the_chronicle_are_done_when_they_have_opened(self):
        nell = self.newcomer(14)
        rows, chapters = tables.History_FengyunQuestTemplateVO, tables.History_FengyunTemplateVO
        nell.chronicle["done"] = dict.fromkeys(rows, 1000)
        for level in (14, 15):
            done = {rows[quest].typeId for quest, status, _ in chronicle.states(nell.chronicle) if status == chronicle.DONE}
            self.assertEqual(done, {key for key, row in chapters.items() if row.openLevel <= level})
            grow(nell)

    def test_events_of_the_arena_begin_when_it_opens(self):
        nell = self.newcomer(9)
        self.heard(nell)
        grow(nell)
        self.world.commit()
        begun = {one.actName for name, event in self.heard(nell) if name == "GC_ACTIVITY_LIST" for one in event.activityTempList}
        self.assertLessEqual({"Days of the arena", "Race of the arena"}, begun)

    def test_the_arena_pays_only_who_may_enter(self):
        nell = self.newcomer(9)
        points = []
        for _ in range(2):
            self.wait(86400)
            points.append(nell.properties[PURSES[12]])
            grow(nell)
        self.assertEqual(points, [0, 300])

    def test_who_signs_twice_leaves_keepsakes(self):
        """Whatever gives them."""
        heroes, keepsakes = len(self.anna.heroes), self.anna.has(ITEM, 62001)
        self.anna.give([Bonus(HERO, 62001, 2)])
        told = next(event for name, event in self.heard(self.anna) if name == "GC_GAIN_ITEM_POPUP")
        self.assertEqual([one.bonusType for one in told.gainItems], [HERO, ITEM])
        self.assertEqual(len(self.anna.heroes), heroes + 1)
        self.assertGreater(self.anna.has(ITEM, 62001), keepsakes)
        for _ in range(len(self.anna.heroes), MOST):
            add(self.anna.heroes, 61010)
        self.world.commit()
        self.assertRefused(self.anna, "CG_BATCH_COMPOSITION_HERO", itemId=61001, count=1)

    def test_a_hero_takes_no_more_books_than_he_can_use(self):
        number, hero = [*self.anna.heroes.items()][1]
        hero |= {"level": 30, "exp": 0}
        self.anna.properties[LEVEL] = 31
        needed, worth = tables.Hero_HeroLevelUpTemplateVO[30].redLevelUpExp, tables.Item_ItemTemplateVO[231].useEffectParam0
        self.ask(self.anna, "CG_USE_ITEM_MULTI", bagId=1, index=self.slot(1, 231), heroUUID=number, param="", usenum=50)
        self.assertEqual((hero["level"], 50 - self.anna.has(ITEM, 231)), (31, -(-needed // worth)))


class RichRoleTest(PracticeTest):
    def test_a_rich_role_comes_in(self):
        self.role("anna")
        self.stop()
        tables.file = TABLES
        load_rules()
        world = World(f"{self.folder.name}/save")
        anna = world.named("Anna")
        for _ in range(400):
            add(anna.heroes, 61001, 50)
        put(anna.bags, weapons.SWORD + 9, 300)
        for _ in range(MOST_LETTERS):
            post(anna, letter(FRIEND, "A letter", "Bert", "y" * LONGEST))
        world.commit()
        expected = len(anna.heroes), len(anna.bags[weapons.BAG])
        world.file.close()

        self.start()
        anna = self.player("anna")
        anna.send("CG_ROLE_ENTER", roleUUID=anna.expect("GC_ROLE_LIST").roleList[0].roleUUID)
        heroes, items = set(), set()
        while (event := anna.listen()) != "GC_LOGIN_NOTIC_FINISHED":
            self.assertTrue(event, "the server has hung up")
            if event == "GC_HERO_LIST":
                heroes |= {hero.heroUUID for hero in anna.heard[event].heros}
            if event in ("GC_BAG_UPDATE", "GC_BAG_UPDATE_EXTRA") and anna.heard[event].bagId == weapons.BAG:
                items |= {item.index for item in anna.heard[event].items}
        self.assertEqual((len(heroes), len(items)), expected)
        self.assertEqual(len(anna.ask("CG_OPEN_MAIL_PANEL")["GC_MAIL_LIST"].mailInfos), MOST_LETTERS)
