#pragma once

#include "QuestRow.ui.h"
#include "Rewards.ui.h"
#include "network/quest.h"

// A row for any quest of quest_QuestTemplateVO. "Go" leads where its table says; a screen may go there in its own way.
QuestRow rowOf(const QuestState& quest, const std::string& text, std::function<void(const std::string& way)> goTo = {});

// The boxes that points open. A box is a quest, too.
RewardBar barOf(const std::vector<QuestState>& boxes, int points);
