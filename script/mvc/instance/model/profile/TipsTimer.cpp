/*
 * Gathers waiting tips into one text of a few lines and shows it. Two signals start a timer, whose
 * ticks call showWaiting; this puts it off while the list is empty or the screen is covered, and
 * stops the timer once it has shown something. linesOf groups tips that are alike, and lineFor
 * words each group.
 */
#include "profile/TipsTimer.h"

#include <algorithm>
#include <cstdlib>
#include <iterator>

#include "base/Services.h"
#include "base/TagEnum.h"
#include "base/theme/Palette.h"
#include "brimvale/language/Lang.h"
#include "mvc/framework/Tips.h"
#include "mvc/instance/command/InFront.h"
#include "network/hero.h"

TipsTimer::TipsTimer() {
    on(GC_HERO_SNAP_FINISH, [this] { start(); });
    on(g_signal_Show_Tips_Event, [this](ShowTips how) {
        if (how == ShowTips::isForcibly) showWaiting();
        start();
    });
}

void TipsTimer::start() {
    // A running timer isn't started again, otherwise a steady flow of tips would put off the
    // display each time.
    if (!timer.isRunning()) timer.every(0.5, [this] { showWaiting(); });
}

using Tips = std::vector<CommonUtil::Tip>;

static std::string lineFor(const Tips& heroes) {
    if (heroes.size() == 1) return heroes[0].text;
    const auto size = [](const CommonUtil::Tip& tip) { return std::abs(tip.change); };
    // Sizes are compared without their sign. Changes of 20, 50 and 50 give TipsTimer2 with 3
    // heroes and the amount of a 50; three equal ones give TipsTimer1.
    const auto [least, most] = std::ranges::minmax_element(heroes, {}, size);
    const char* key = size(*least) == size(*most) ? "TipsTimer1" : "TipsTimer2";
    const ui::Color color = most->change > 0 ? palette::green : palette::red;
    return CommonUtil::colored(color, l_lang->getText(key, {heroes.size(), most->what, most->amount}));
}

// What strengthens many heroes is one line, not one for each.
static std::vector<std::string> linesOf(Tips tips) {
    std::vector<std::string> lines;
    while (!tips.empty()) {
        // Holds a copy of the first tip, because erase_if below moves the elements of tips.
        const auto isAlike = [first = tips[0]](const CommonUtil::Tip& tip) {
            return !first.what.empty() && tip.what == first.what && (tip.change > 0) == (first.change > 0);
        };
        Tips alike;
        std::ranges::copy_if(tips, std::back_inserter(alike), isAlike);
        // A tip with an empty what is alike to none, not even itself. It gets a line alone and is
        // erased by hand below, or the loop wouldn't end.
        if (alike.empty()) alike.push_back(tips[0]);
        lines.push_back(lineFor(alike));
        std::erase_if(tips, isAlike);
        if (alike[0].what.empty()) tips.erase(tips.begin());
    }
    return lines;
}

void TipsTimer::showWaiting() {
    constexpr size_t most = 6;
    const bool isCurtainDown = isCovered(TagEnum::lvUpTag);  // they couldn't be read behind it
    if (CommonUtil::showTipList.empty() || isCurtainDown) return;
    const auto lines = linesOf(CommonUtil::showTipList);
    std::string text;
    for (size_t i = 0; i < std::min(lines.size(), most); ++i) text += (i ? "#" : "") + lines[i];
    // Of eight lines six are shown, and this one says that 2 more exist.
    if (lines.size() > most) text += "#" + CommonUtil::colored(palette::white, l_lang->getText("TipsTimer0", {lines.size() - most}));
    CommonUtil::showTips(text);
    timer.stop();
}
