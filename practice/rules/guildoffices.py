"""What the officers of a guild do besides taking in members: its two notices, and visits that win somebody for it."""
from game import CURRENCY, GOLD, Bonus, Refusal, answer
from rules.guilds import has_place, members_here, number_of
from rules.guildnews import report
from rules.membership import officer_of, seekers, take

NOTICES = ("inner", 60), ("outer", 20)  # by their number, and how long they can be
VISIT = 500                             # gold


@answer("CG_CHANGE_ANNOUNCE")
def write_notice(role, ask):
    guild = officer_of(role)
    if ask.announceType not in range(len(NOTICES)):
        raise Refusal("There is no such notice.")
    notice, longest = NOTICES[ask.announceType]
    guild[notice] = ask.content[:longest]
    report(role.world, number_of(role), f"{role.name} has written a new notice.")
    for member in members_here(guild, role.world):
        member.tell("GC_ANNOUNCE_CHANGE", announceType=ask.announceType, content=guild[notice])


@answer("CG_VISIT")
def visit(role, ask):
    guild, number = officer_of(role), number_of(role)
    if not has_place(guild):
        raise Refusal("Your guild is full.")
    people = seekers(role.world, number)
    if not people:
        raise Refusal("Nobody is at home.")
    role.pay([Bonus(CURRENCY, GOLD, VISIT)])
    take(role.world, number, people[0])
    role.tell("GC_VISIT")
