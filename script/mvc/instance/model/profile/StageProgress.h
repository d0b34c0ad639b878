#pragma once

#include <algorithm>

// The box at the end of a chapter.
enum class PassBox { READY = 1, LOCKED, TAKEN };

// What is said alike of all chapters of stages: those of the campaign, of the elite campaign and of the famous generals.
namespace StageProgress {

enum Status { LOCKED, OPEN, PASSED };

// The place of the stage that is to be won next, from 1 on. 0: there is none.
template <class Stages>
int openStage(const Stages& stages) {
    const auto found = std::ranges::find_if(stages, [](const auto& stage) { return stage.status == OPEN; });
    return found == stages.end() ? 0 : static_cast<int>(found - stages.begin()) + 1;
}

// For chapters of four stages.
template <class Stages>
bool areAllPassed(const Stages& stages) {
    return std::ranges::count_if(stages, [](const auto& stage) { return stage.status == PASSED; }) == 4;
}

template <class Stages>
PassBox passBox(const Stages& stages, int bonusStatus) {
    if (!areAllPassed(stages)) return PassBox::LOCKED;
    return bonusStatus == 0 ? PassBox::READY : PassBox::TAKEN;
}

}  // namespace StageProgress
