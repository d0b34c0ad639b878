from practising import RulesTest
from rules.guilds import number_of


class RedPacketsTest(RulesTest):
    def test_a_share_is_taken_once_and_a_packet_costs_its_item(self):
        gold = self.anna.has(1, 1)
        self.ask(self.anna, "CG_RED_PACKET_PICKUP", readPacketIndex=1)
        self.assertTrue(25 <= self.anna.has(1, 1) - gold <= 50)
        for wrong in (1, 99):
            self.assertRefused(self.anna, "CG_RED_PACKET_PICKUP", readPacketIndex=wrong)

        self.ask(self.anna, "CG_RED_PACKET_SEND", redPacketId=3)
        self.assertEqual(self.world.packets[number_of(self.anna)][3]["sender"], "Anna")
        self.assertRefused(self.anna, "CG_RED_PACKET_SEND", redPacketId=3)
