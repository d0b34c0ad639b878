"""What a role has set, and its name."""
from game import ITEM, Bonus, Part, answer
from rules.heroes import tell_texts
from rules.login import check_name

DEED = 305  # item that pays for another name


class Settings(Part):
    """Flags that only the client understands, and the steps of the guide that are done."""

    def new(self, role):
        return {"flags": [], "guide": ""}

    def tell(self, role, now):
        role.tell("GC_CHAR_CONFIG", flagArr=now["flags"])
        role.tell("GC_CLIENT_GUIDE_INFO", guildInfo=now["guide"])

    def tell_change(self, role, before, now):
        """The client knows."""


@answer("CG_CHAR_CONFIG")
def set_flags(role, ask):
    role.settings["flags"] = ask.flagArr


@answer("CG_CLIENT_GUIDE_INFO")
def keep_guide(role, ask):
    role.settings["guide"] = ask.guidInfo


@answer("CG_CHANGE_ROLE_NAME")
def rename(role, ask):
    name = check_name(role.world, ask.newName)
    role.pay([Bonus(ITEM, DEED, 1)])
    role.world.rename(role, name)
    tell_texts(role)
