"""Awakening items that players have marked as wanted."""
from game import Part, Refusal, answer

MOST = 20


class Marks(Part):
    def new(self, role):
        return []

    def tell(self, role, now):
        role.tell("GC_AWAKE_ITEM_MARK_LIST", itemTemplateIds=now)

    def tell_change(self, role, before, now):
        """The client knows."""


@answer("CG_AWAKE_ITEM_ADD_MARK")
def mark(role, ask):
    if ask.itemTempateId in role.marks or len(role.marks) >= MOST:
        raise Refusal("You cannot mark any more.")
    role.marks.append(ask.itemTempateId)


@answer("CG_AWAKE_ITEM_ERASURE_MARK")
def unmark(role, ask):
    if ask.itemTempateId in role.marks:
        role.marks.remove(ask.itemTempateId)
