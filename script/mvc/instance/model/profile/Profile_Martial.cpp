#include "profile/Profile_Martial.h"

#include <algorithm>

#include "Martial.tables.h"
#include "base/Json.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"

static constexpr int levelsOfArt = 1000;  // a row's number is that of the art and the level
static constexpr int mostLevels[] = {150, 200, 240};

static int toNumber(const Value& value) { return static_cast<int>(value.toInt()); }

Profile_Martial::Profile_Martial() {
    lights(kHomeFuncWarnType::kMartialSkills, [this] { return wuJiGeWarn(); });
    enum { art = 1, thought };
    on(GC_MARTIAL_PAVILION_INFO, [this](auto& info) {
        const Value told = json2tableOrNull(info.martialJsonStr);
        if (info.operationType == art) {
            if (told.isTable()) wujiData.clear();
            for (const auto& [id, row] : told.pairs()) wujiData[toNumber(id)] = toNumber(row);
            tell({g_signal_wuJiData_back});
        }
        if (info.operationType == thought) {
            if (told.isTable()) wuxingData.clear();
            for (const auto& [group, members] : told.pairs())
                for (const auto& [id, level] : members.pairs()) wuxingData[toNumber(group)][toNumber(id)] = toNumber(level);
            const Value points = json2tableOrNull(info.extraInfo)["intelligentNum"];
            if (!points.isNull()) wuxingDian = toNumber(points);
            tell({g_signal_wuXingData_back, g_signal_updata_wuxingdian});
        }
    });
    on(GC_UPDATE_MARTIAL, [this](auto& update) {
        const bool isArt = update.operationType == art;
        (isArt ? wujiData : wuxingData[update.templateId / 100])[update.templateId] = update.upgrateLevel;
        tell({isArt ? g_signal_updata_wujidata : g_signal_wuXingData_back, g_signal_updata_wuxingdian});
    });
    on(GC_UPDATE_INTELLIGENT_NUM, [this](auto& update) {
        wuxingDian = update.intelligentNum;
        tell({g_signal_updata_wuxingdian});
    });
}

void Profile_Martial::tell(std::initializer_list<Signal<>> news) {
    for (const auto signal : news) emit(signal);
    emit(g_signal_wujige_warn);
}

int Profile_Martial::getMostLevel(int art) { return art >= 1 && art <= std::ssize(mostLevels) ? mostLevels[art - 1] : 0; }

int Profile_Martial::getArtLevel(int art) const { return std::max(0, valueOf(wujiData, art)) % levelsOfArt; }

int Profile_Martial::rowOf(int art, int level) { return art * levelsOfArt + level; }

bool Profile_Martial::isArtOpen(int art) const { return art == 1 || getArtLevel(art - 1) >= martial_MartialTemplateVO.getOpenLevel(art); }

int Profile_Martial::getCost(int art) const {
    return static_cast<int>(martial_MartialAttributeTemplateVO.getPerfectBonusBonusCount0(rowOf(art, getArtLevel(art))));
}

bool Profile_Martial::canRaise(int art) const {
    return getArtLevel(art) < getMostLevel(art) && l_profile->bag->getItemCount(scroll) >= getCost(art);
}

int Profile_Martial::getThoughtLevel(int thought) const { return valueOf(valueOf(wuxingData, thought / 100), thought); }

int Profile_Martial::getSpentPoints(int group) const {
    int sum = 0;
    for (const auto& [thought, level] : valueOf(wuxingData, group)) sum += level;
    return sum;
}

bool Profile_Martial::wuJiWarnById(int art) const { return canRaise(art) || (wujiData.contains(art) && wuXingWarn()); }

bool Profile_Martial::wuJiGeWarn() const {
    bool isAllMastered = true, isOneLit = wuXingWarn();
    for (int art = 1; art <= std::ssize(mostLevels); ++art) {
        const int level = getArtLevel(art);
        isAllMastered &= level >= getMostLevel(art);
        isOneLit |= (isArtOpen(art) || level > 0) && canRaise(art);
    }
    return isOneLit && !isAllMastered;
}
