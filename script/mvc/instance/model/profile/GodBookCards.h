#pragma once

#include <algorithm>
#include <array>
#include <cstdlib>
#include <string>
#include <vector>

#include "Godbook.tables.h"
#include "base/util/Attribute.h"

// What the god hero book and its legend have in common: chapters of cards, which need spirit visas. Each has tables of its own.
namespace GodBookCards {

// A card for those who show what a visa is good for.
struct VisaCardRef {
    int chapterId, cardKey;
    std::string title;
    bool isLighted;
};
struct VisaCards {
    std::vector<VisaCardRef> cards;
    int lighted = 0;
};

template <class Cards>
std::vector<int> visasOf(const Cards& table, int card) {
    std::vector<int> visas;
    for (int i = 0; const double visa = table.getNeedGodHeroSpiritVisaIds(card, i); ++i) visas.push_back(static_cast<int>(visa));
    return visas;
}

template <class Chapters, class Cards, class IsLighted>
VisaCards cardsWith(const Chapters& chapters, const Cards& table, int visa, IsLighted isLighted) {
    VisaCards found;
    for (const int64_t chapter : chapters.getKeyList())
        for (const int64_t key : table.keysWith("belongChapterId", chapter)) {
            const int card = static_cast<int>(key);
            if (!std::ranges::count(visasOf(table, card), visa)) continue;
            found.cards.push_back({static_cast<int>(chapter), card, table.getNameKey(card), isLighted(card)});
            found.lighted += found.cards.back().isLighted;
        }
    return found;
}

// A chapter opens at a level of the player, and when enough cards of the one before it are lit.
template <class Chapters>
bool isOpen(const Chapters& table, int chapter, int level, int lightedBefore) {
    return table.getNeedCharacterLevel(chapter) <= level && table.getNeedPreposeOpenCount(chapter) <= lightedBefore;
}

// Adds what a card or a visa gives at so many stars: all its attributes, or the first ones. What is listed twice counts twice.
template <class Table>
void addAttributes(CommonUtil::Attributes& sums, const Table& table, int key, int star, int count = 4) {
    constexpr std::array values{&Table::getPropertyListStar0, &Table::getPropertyListStar1, &Table::getPropertyListStar2,
                                &Table::getPropertyListStar3, &Table::getPropertyListStar4, &Table::getPropertyListStar5};
    if (star < 0 || star >= std::ssize(values)) return;
    for (int i = 0; i < count; ++i)
        if (const auto& code = table.getPropertyListAmendKey(key, i); !code.empty())
            sums[code] += std::atof((table.*values[star])(key, i).c_str());
}

// Achievements are reached in their order, and each gives something for good.
template <class Achievements>
CommonUtil::Attributes attributesUpTo(const Achievements& table, int achievement) {
    CommonUtil::Attributes sums;
    for (const int64_t key : table.getKeyList())
        if (key <= achievement) CommonUtil::addAttributes(sums, table.getProperty(key));
    return sums;
}

}  // namespace GodBookCards
