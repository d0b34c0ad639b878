"""Martial arts, whose levels grant points, and the thoughts on which these are spent."""
from game import Part, Refusal, answer, tables
from rules.heroes import gain

ARTS, THOUGHTS = 1, 2  # what the client asks for and is told


class Arts(Part):
    """{art: its row}, {thought: its level}, and the free points"""

    things = {96: 500}

    def new(self, role):
        return {"arts": {art: art * 1000 for art in tables.Martial_MartialTemplateVO}, "thoughts": {}, "points": 0}

    def tell(self, role, now):
        role.tell("GC_MARTIAL_PAVILION_INFO", operationType=ARTS, martialJsonStr={str(art): row for art, row in now["arts"].items()})
        tell_thoughts(role, now)

    def tell_change(self, role, before, now):
        for art, row in now["arts"].items():
            if row != before["arts"].get(art):
                role.tell("GC_UPDATE_MARTIAL", operationType=ARTS, templateId=art, upgrateLevel=row)
        if before["thoughts"].keys() - now["thoughts"].keys():
            return tell_thoughts(role, now)
        for thought, level in now["thoughts"].items():
            if level != before["thoughts"].get(thought):
                role.tell("GC_UPDATE_MARTIAL", operationType=THOUGHTS, templateId=thought, upgrateLevel=level)
        if now["points"] != before["points"]:
            role.tell("GC_UPDATE_INTELLIGENT_NUM", intelligentNum=now["points"])


def tell_thoughts(role, now):
    groups = {str(group): {} for group in tables.Martial_IntelligentTemplateVO}
    for thought, level in now["thoughts"].items():
        groups[str(thought // 100)][str(thought)] = level
    role.tell("GC_MARTIAL_PAVILION_INFO", operationType=THOUGHTS, martialJsonStr=groups, extraInfo={"intelligentNum": now["points"]})


def strengthen(role):
    """The arts help all heroes."""
    arts = [tables.Martial_MartialAttributeTemplateVO[row].amends("attributeList") for row in role.arts["arts"].values()]
    thoughts = [tables.Martial_IntelligentAttributeTemplateVO[thought].amends("attributeList", level)
                for thought, level in role.arts["thoughts"].items()]
    for hero in role.heroes.values():
        gain(hero, "arts", *arts, *thoughts)


@answer("CG_MARTIAL_PAVILION_INFO")
def show(role, ask):
    role.show("arts")


def learn_art(role, art):
    rows, row = tables.Martial_MartialAttributeTemplateVO, role.arts["arts"].get(art)
    if not row or row + 1 not in rows:
        raise Refusal("There is nothing more to learn here.")
    if art > 1 and role.arts["arts"][art - 1] % 1000 < tables.Martial_MartialTemplateVO[art].openLevel:
        raise Refusal("Learn the art before this one first.")
    role.pay(rows[row].bonuses("perfectBonus"))
    role.arts["arts"][art] = row + 1
    role.arts["points"] += int(rows[row + 1].intelligentNum)
    strengthen(role)


def think(role, thought):
    row, level = tables.Martial_IntelligentAttributeTemplateVO.get(thought), role.arts["thoughts"].get(thought, 0)
    before = sum(level for other, level in role.arts["thoughts"].items() if other // 100 == thought // 100 - 1)
    if not row or level >= row.levelCeiling or before < tables.Martial_IntelligentTemplateVO[thought // 100].numericalValue:
        raise Refusal("You are not ready for this thought.")
    if not role.arts["points"]:
        raise Refusal("You have no points left.")
    role.arts["points"] -= 1
    role.arts["thoughts"][thought] = level + 1
    strengthen(role)


@answer("CG_UPGRADE_MARTIAL")
def learn(role, ask):
    (learn_art if ask.operationType == ARTS else think)(role, ask.templateId)


@answer("CG_UPGRADE_MARTIAL_OR_INTELLIGENT")
def learn_either(role, ask):
    (learn_art if ask.type == ARTS else think)(role, ask.templateId)


@answer("CG_UPGRADE_INTELLIGENT_ATTRIBUTE")
def learn_thought(role, ask):
    think(role, ask.intelligentAttributeId)


@answer("CG_RESET_INTELLIGENT_NUM")
def forget(role, ask):
    role.arts["points"] += sum(role.arts["thoughts"].values())
    role.arts["thoughts"] = {}
    strengthen(role)
    role.tell("GC_RESET_INTELLIGENT_NUM")
