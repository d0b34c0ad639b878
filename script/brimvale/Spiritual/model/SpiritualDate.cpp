/*
 * Answers questions that need both the rare book tables and the player's books, such as levels and
 * titles. Nothing is kept between calls, so the answers follow the profile. The title from
 * getReachedTitle is the bound that giftsOfTitles sums up to.
 */
#include "brimvale/Spiritual/model/SpiritualDate.h"

#include <algorithm>

#include "Rarebook.tables.h"
#include "base/Services.h"
#include "engine/platform/Log.h"
#include "profile/Profile.h"
#include "profile/Profile_Lingjuege.h"

static const auto& titles = rarebook_RareBookMasterTemplateVO;
static const auto& levels = rarebook_RareBookLevelTemplateVO;

std::vector<int> SpiritualDate::getAllSpiritData() {
    const auto& books = rarebook_RareBookTemplateVO.getKeyList();
    return {books.begin(), books.end()};
}

int SpiritualDate::getMaxLevelById(int book) {
    int highest = 0;
    // Takes the maximum over the book's rows, so their order does not matter.
    for (const auto row : levels.keysWith("rareBookId", book)) highest = std::max(highest, static_cast<int>(levels.getLevel(row)));
    return highest;
}

int SpiritualDate::getLevelById(int book) {
    const auto* own = l_profile->lingjuege->getRareBookInfoByTemplateId(book);
    // The record holds a row id, which the table turns into a level; a book that the player lacks
    // has level 0.
    return own ? static_cast<int>(levels.getLevel(own->levelTemplateId)) : 0;
}

std::string SpiritualDate::pictureOf(int book) {
    return formatText("image/ui/Spiritual/%s.png", {rarebook_RareBookTemplateVO.getIconId(book)});
}

int SpiritualDate::getReachedTitle() {
    int reached = 0;
    for (const auto title : titles.getKeyList()) {
        const int first = getLevelById(titles.getNeedRareBookId(title, 0)), second = getLevelById(titles.getNeedRareBookId(title, 1));
        // The weaker of the two books decides: levels 5 and 3 miss a title that asks for 4. The
        // loop ends there, so the keys have to come in rising order.
        if (std::min(first, second) < titles.getLevel(title)) break;
        reached = static_cast<int>(title);
    }
    return reached;
}

std::vector<AttributeLine> SpiritualDate::giftsOfTitles(int last) {
    CommonUtil::Attributes sums;
    for (const auto title : titles.getKeyList())
        if (title <= last) CommonUtil::addAttributes(sums, titles.getAmendTemplates(title));
    return CommonUtil::readKeys(sums);
}
