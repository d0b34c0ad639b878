from practising import PracticeTest


class BagsTest(PracticeTest):
    def find(self, player, template):
        """The bag and the slot of an item."""
        for bag in player.bags:
            for item in bag.items:
                if item.templateId == template:
                    return item
        return None

    def test_use(self):
        player = self.role()
