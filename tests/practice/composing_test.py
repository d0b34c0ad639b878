from practising import RulesTest
from game import ITEM

HERO, HELM = 61001, 40412


class ComposingTest(RulesTest):
    def test_fragments_become_whole(self):
        heroes, pieces = len(self.anna.heroes), self.anna.has(ITEM, HERO)
        self.ask(self.anna, "CG_BATCH_COMPOSITION_HERO", itemId=HERO, count=2)
        self.assertEqual(len(self.anna.heroes) - heroes, 2)
        self.assertLess(self.anna.has(ITEM, HERO), pieces)

        helm = self.slot(3, HELM)
        self.ask(self.anna, "CG_BATCH_EQUIP_COMPOSITION", itemIndex=helm, count=2)
        self.assertEqual((self.anna.has(ITEM, HELM), self.anna.has(ITEM, HELM - 20000)), (20, 2))
        for count in (0, -1, 2):
            self.assertRefused(self.anna, "CG_BATCH_EQUIP_COMPOSITION", itemIndex=helm, count=count)
        self.assertRefused(self.anna, "CG_BATCH_COMPOSITION_HERO", itemId=HELM, count=1)
