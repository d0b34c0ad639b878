#pragma once

#include <map>

#include "base/util/Attribute.h"
#include "network/martial.h"
#include "profile/Store.h"

// The arts or the thoughts have come, an art has changed, or the free points; and after each of these, what a red dot depends on.
inline constexpr Signal<> g_signal_wuJiData_back{"wuJiData_back"};
inline constexpr Signal<> g_signal_wuXingData_back{"wuXingData_back"};
inline constexpr Signal<> g_signal_updata_wujidata{"updata_wujidata"};
inline constexpr Signal<> g_signal_updata_wuxingdian{"updata_wuxingdian"};
inline constexpr Signal<> g_signal_wujige_warn{"wujige_warn"};

struct MartialState {
    std::map<int, int> wujiData;                   // the row of martial_MartialAttributeTemplateVO that an art has reached
    std::map<int, std::map<int, int>> wuxingData;  // the level of a thought, by its group and its number
    int wuxingDian = 0;                            // points that are free for thoughts
};

// Three martial arts, raised with scrolls, and a tree of thoughts, raised with points.
class Profile_Martial : public Store<MartialState> {
public:
    Profile_Martial();

    void sendMartialMsg() {
        send(CG_MARTIAL_PAVILION_INFO{1});  // arts
        send(CG_MARTIAL_PAVILION_INFO{2});  // thoughts
    }

    const MartialState& getWujiAndWuXingData() const { return *this; }
    int getWuxingDian() const { return wuxingDian; }

    // Arts
    static constexpr int scroll = 96;  // the item that raises them
    int getArtLevel(int art) const;
    static int getMostLevel(int art);
    static int rowOf(int art, int level);  // of martial_MartialAttributeTemplateVO
    bool isArtOpen(int art) const;         // the one before it is far enough
    int getCost(int art) const;            // scrolls for its next level
    bool canRaise(int art) const;

    // Thoughts
    int getThoughtLevel(int thought) const;
    int getSpentPoints(int group) const;

    static std::vector<AttributeLine> readKeys(const CommonUtil::Attributes& attributes) { return CommonUtil::readKeys(attributes); }
    static std::string getCalculateSymbol(const std::string& code) { return CommonUtil::getPropertyIntr(code, 0).symbol; }

    // Red dots
    bool wuXingWarn() const { return wuxingDian >= 1; }
    bool wuJiWarnById(int art) const;
    bool wuJiGeWarn() const;  // any of them

private:
    static void tell(std::initializer_list<Signal<>> news);
};
