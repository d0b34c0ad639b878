from practising import RulesTest
from game import ITEM
from rules import weapons
from rules.recycling import BEGIN_ANEW, LEAVE


class RecyclingTest(RulesTest):
    def test_only_free_heroes_are_recycled(self):
        anna = self.anna
        free = [number for number, hero in anna.heroes.items() if not hero["column"]]
        fighting = next(number for number, hero in anna.heroes.items() if hero["column"] and number != min(anna.heroes))
        before = len(anna.heroes)
        risen = free.pop()
        anna.heroes[risen]["growth"] = {641: 1}
        self.world.commit()
        for wrong in ([], [min(anna.heroes)], [fighting], [risen], [7], [free[0]] * 2):
            self.assertRefused(anna, "CG_REBORN_HERO_INFO", show=0, rebornType=LEAVE, heroId=wrong)
        self.ask(anna, "CG_REBORN_HERO_INFO", show=1, rebornType=LEAVE, heroId=free[:2])
        self.assertEqual(len(anna.heroes), before)
        self.ask(anna, "CG_REBORN_HERO_INFO", show=0, rebornType=LEAVE, heroId=free[:2])
        self.assertEqual(len(anna.heroes), before - 2)
        anna.heroes[free[2]]["level"] = 130
        back = self.told("CG_REBORN_HERO_INFO", show=1, rebornType=BEGIN_ANEW, heroId=free[2:3])["GC_REBORN_HERO_INFO"].rebornInfo
        self.assertLessEqual({one.bonusId for one in back}, {231, 232, 233, 234}, "diaries, as the screen says")
        self.ask(anna, "CG_REBORN_HERO_INFO", show=0, rebornType=BEGIN_ANEW, heroId=free[2:3])
        self.assertEqual(anna.heroes[free[2]]["level"], 1)

    def test_weapons_become_what_they_were_made_of(self):
        anna, sword = self.anna, weapons.SWORD + 7
        fragments = anna.has(ITEM, 52701)
        simple = self.slot(weapons.BAG, weapons.SWORD + 5)
        self.assertRefused(anna, "CG_GOD_WEAPON_REBORN", rebornItemIndex=simple, showOrConfirm=1)
        self.ask(anna, "CG_GOD_WEAPON_REBORN", rebornItemIndex=self.slot(weapons.BAG, sword), showOrConfirm=1)
        self.assertEqual(anna.has(ITEM, sword), 0)
        self.assertGreater(anna.has(ITEM, 52701), fragments)
