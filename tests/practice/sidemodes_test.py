from practising import RulesTest
from game import tables


class SideModesTest(RulesTest):
    def fight(self, request, won=True, **fields):
        self.ask(self.anna, request, **fields)
        return dict(self.ask(self.anna, "CG_CLIENT_BATTLE_RESULT", randomSeed=[*self.anna.fights][0], winSide=int(not won)))

    def test_famous_heroes_are_beaten_in_order(self):
        for stage in (0, 1002, 2001):
            self.assertRefused(self.anna, "CG_ATTACK_FAMOUS_RAID", raidId=stage)
        food = self.anna.properties[412]
        self.assertNotIn("GC_FAMOUS_CHAPTER_INFO", self.fight("CG_ATTACK_FAMOUS_RAID", won=False, raidId=1001))
        self.assertEqual(self.anna.properties[412], food - 10, "also a lost fight costs something")
        for stage in range(1001, 1005):
            self.assertRefused(self.anna, "CG_GET_RAID_BOX_BONUS", chapterId=1)
            told = self.fight("CG_ATTACK_FAMOUS_RAID", raidId=stage)
        self.assertIn("GC_FAMOUS_CHAPTER_INFO", told)
        self.assertRefused(self.anna, "CG_ATTACK_FAMOUS_RAID", raidId=2001)  # that was all for today
        self.ask(self.anna, "CG_GET_RAID_BOX_BONUS", chapterId=1)
        self.assertRefused(self.anna, "CG_GET_RAID_BOX_BONUS", chapterId=1)

    def test_a_piece_is_robbed_from_each_rival_once(self):
        self.assertRefused(self.anna, "CG_ROB_TREASURE", robIndex=0)
        self.assertRefused(self.anna, "CG_ROB_TREASURE_LIST", pieceId=1)
        piece = tables.Robtreasure_TreasureFormulaTemplateVO[2].pieces1
        rivals = dict(self.ask(self.anna, "CG_ROB_TREASURE_LIST", pieceId=piece))["GC_ROB_TREASURE_LIST"].chars
        self.assertRefused(self.anna, "CG_ROB_TREASURE", robIndex=len(rivals))
        self.fight("CG_ROB_TREASURE", won=False, robIndex=0)
        self.assertNotIn(piece, self.anna.treasures)
        self.ask(self.anna, "CG_ROB_TREASURE_LIST", pieceId=piece)
        self.assertIn("GC_NEW_TREASURE_PIECE", self.fight("CG_ROB_TREASURE", robIndex=1))
        self.assertEqual(self.anna.treasures[piece], 1)
