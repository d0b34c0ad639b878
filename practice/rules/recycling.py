"""Heroes and god weapons that a role doesn't need any more, and what it gets back for them."""
from game import ITEM, Bonus, Refusal, answer, tables
from rules import weapons
from rules.bags import TRAINS, merge
from rules.heroes import describe, exp_to_next

LEAVE, BEGIN_ANEW = 1, 2
BOOK = 11  # kind of item


@answer("CG_REBORN_HERO_INFO")
def recycle_heroes(role, ask):
    chosen = set(ask.heroId)
    if not chosen or len(chosen) != len(ask.heroId) or not chosen <= role.heroes.keys() or ask.rebornType not in (LEAVE, BEGIN_ANEW):
        raise Refusal("Choose heroes whom you have.")
    heroes = [role.heroes[number] for number in ask.heroId]
    if min(role.heroes) in chosen or any(hero["column"] for hero in heroes):
        raise Refusal("One of these heroes is still needed.")
    if any(any(hero.get("growth", {}).values()) for hero in heroes):
        raise Refusal("Who has risen beyond red stays as he is.")
    back = diaries(sum(learned(hero) for hero in heroes))
    if ask.rebornType == LEAVE:
        rows = [tables.Hero_HeroTemplateVO[hero["template"]] for hero in heroes]
        back = merge([bonus for row in rows for bonus in row.bonuses("decomposeBonusList")] + back)
    if ask.show:
        return role.tell("GC_REBORN_HERO_INFO", rebornType=ask.rebornType, rebornInfo=back)
    for number, hero in zip(ask.heroId, heroes):
        if ask.rebornType == LEAVE:
            del role.heroes[number]
        else:
            hero |= {"level": 1, "exp": 0}
            role.tell("GC_HERO_UPDATE", hero=describe(role, number, hero))
    role.give(back)
    role.tell("GC_REBORN_HERO_RESULT", resultInfo=1)


def learned(hero):
    return hero["exp"] + sum(exp_to_next(hero, level) for level in range(1, hero["level"]))


def diaries(exp):
    """The largest first; what is too little for the smallest is lost."""
    worth = {key: int(row.useEffectParam0) for key, row in tables.Item_ItemTemplateVO.items()
             if (row.useEffectId, row.typeId) == (TRAINS, BOOK)}
    back = []
    for diary in sorted(worth, key=worth.get, reverse=True):
        count, exp = divmod(exp, worth[diary])
        back += [Bonus(ITEM, diary, int(count))] if count else []
    return back


@answer("CG_GOD_WEAPON_REBORN")
def take_weapon_apart(role, ask):
    weapon = role.bags[weapons.BAG].get(ask.rebornItemIndex)
    if not weapon or weapon["quality"] < weapons.DARK_GOLD:
        raise Refusal("Only weapons of dark gold can be taken apart.")
    row = tables.Item_ItemTemplateVO[weapon["templateId"]]
    fragment, stars = int(row.compositionNeedItemIds), tables.Godweapon_GodWeaponDarkGoldStarTemplateVO
    used = sum(stars[weapon["quality"] * 100 + star].needFragmentCount for star in range(1, weapon["starLv"] + 1))
    back = [Bonus(ITEM, fragment, int(tables.Item_ItemTemplateVO[fragment].composeNeedCount + used))]
    if not ask.showOrConfirm:
        return role.tell("GC_GOD_WEAPON_REBORN", rebornGive=back)
    weapons.use_up(role, [ask.rebornItemIndex])
    role.give(back)
