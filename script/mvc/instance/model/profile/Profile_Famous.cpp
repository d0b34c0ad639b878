#include "profile/Profile_Famous.h"

#include "Famous.tables.h"
#include "Hero.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/language/Lang.h"
#include "mvc/instance/model/cfg2profile/FuncCfg.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Role.h"

Profile_Famous::Profile_Famous() {
    lights(kHomeFuncWarnType::kStarHero, [this] { return checkHasBonusAll(); });
    on(GC_FAMOUS_RAID_DATA, [this](auto& data) {
        for (const auto& chapter : data.chapters) chapters[chapter.id] = chapter;
    });
    on(GC_FAMOUS_CHAPTER_INFO, [this](auto& info) { chapters[info.chapter.id] = info.chapter; });
    on(GC_FAMOUS_RAID_INFO, [this](auto& info) {
        for (auto& [id, chapter] : chapters)
            if (auto* stage = findBy(chapter.raids, &FamousRaid::id, info.raid.id)) *stage = info.raid;
    });
}

std::vector<int> Profile_Famous::getSubChapterById(int chapter) {
    std::vector<int> stages;
    for (int i = 0; i < 4; ++i)
        if (const double stage = famous_FamousRaidChapterTemplateVO.getRaidIds(chapter, i)) stages.push_back(static_cast<int>(stage));
    return stages;
}

int Profile_Famous::getPreChapterDataById(int chapter, int stage) {
    int before = 0;
    for (const int other : getSubChapterById(chapter)) {
        if (other == stage) return before;
        before = other;
    }
    return 0;
}

int Profile_Famous::getBossRaidInfo(int chapter) {
    const auto& camps = famous_FamousCampTemplateVO.keysWith("preChapterId", chapter);
    return camps.empty() ? 0 : static_cast<int>(camps.front());
}

std::vector<GameTable::Row*> Profile_Famous::getChapters() {
    auto keys = famous_FamousRaidChapterTemplateVO.getKeyList();
    std::ranges::sort(keys);
    std::vector<GameTable::Row*> rows;
    for (const auto key : keys) rows.push_back(&famous_FamousRaidChapterTemplateVO.getRowData(key));
    return rows;
}

GameTable::Row& Profile_Famous::getMainChapterDataById(int chapter) { return famous_FamousRaidChapterTemplateVO.getRowData(chapter); }
GameTable::Row& Profile_Famous::getSubChapterDataById(int stage) { return famous_FamousRaidTemplateVO.getRowData(stage); }

std::vector<Profile_Famous::Gift> Profile_Famous::getNormalGifts(int stage) {
    const auto& stages = famous_FamousRaidTemplateVO;
    std::vector<Gift> gifts;
    for (int i = 0; i < 3; ++i) {
        const auto number = [](double cell) { return static_cast<int>(cell); };
        const Gift gift{number(stages.getExtralBonusType(stage, i)), number(stages.getExtralBonusId(stage, i)),
                        number(stages.getExtralBonusCountLow(stage, i)), number(stages.getExtralBonusCountHight(stage, i))};
        if (gift.type != 0) gifts.push_back(gift);
    }
    return gifts;
}

int Profile_Famous::getCoinRadio() { return hero_HeroLevelUpTemplateVO.getRaidCoin(l_profile->role->getLevel()); }
int Profile_Famous::getExpRadio() { return hero_HeroLevelUpTemplateVO.getRaidExp(l_profile->role->getLevel()); }

std::string Profile_Famous::getRaidTalkContent(int stage, int funcId) {
    const std::string text = FuncCfg::getLangStrFromTalk(funcId, stage);
    return text.empty() ? l_lang->getText("Profile_Famous0") : text;
}

const FamousChapterState* Profile_Famous::getChaptersState(int chapter) const { return findIn(chapters, chapter); }
int Profile_Famous::getBossState(int chapter) const { return valueOf(chapters, chapter).campState; }

const FamousRaid* Profile_Famous::getSubChapterStateDataById(int chapter, int stage) const {
    return findBy(valueOf(chapters, chapter).raids, &FamousRaid::id, stage);
}

int Profile_Famous::getChaptersLenth() const {
    int count = 0;
    while (chapters.contains(count + 1)) ++count;
    return count;
}

int Profile_Famous::getSPassLevel() const { return StageProgress::openStage(valueOf(chapters, getChaptersLenth()).raids); }
bool Profile_Famous::checkChapterIsPass(int chapter) const { return StageProgress::areAllPassed(valueOf(chapters, chapter).raids); }

PassBox Profile_Famous::checkChapterGiftState(int chapter) const {
    const auto& state = valueOf(chapters, chapter);
    return StageProgress::passBox(state.raids, state.boxBonusStatus);
}

static bool hasBonus(const FamousChapterState& chapter) {
    return chapter.boxBonusStatus == 0 && chapter.passState == StageProgress::PASSED;
}

bool Profile_Famous::checkHasBonusByBid(int chapter) const { return hasBonus(valueOf(chapters, chapter)); }

bool Profile_Famous::checkHasBonusAll() const {
    return l_profile->character->getMingjiangTime() > 0 ||
           std::ranges::any_of(chapters, [](const auto& chapter) { return hasBonus(chapter.second); });
}
