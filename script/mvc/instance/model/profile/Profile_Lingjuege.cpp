#include "profile/Profile_Lingjuege.h"

#include <algorithm>

#include "Rarebook.tables.h"
#include "base/Services.h"
#include "base/util/TimeUtil.h"
#include "brimvale/Spiritual/model/SpiritualDate.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/global/model/Payment.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Log.h"

int64_t RareBookRecord::levelUpCountDown() const { return end == -1 ? -1 : std::max<int64_t>(end - TimeUtil::getNowTimeStamp(), 0); }

static int bookOf(int levelTemplateId) { return rarebook_RareBookLevelTemplateVO.getRareBookId(levelTemplateId); }

Profile_Lingjuege::Profile_Lingjuege() {
    lights(kHomeFuncWarnType::kRareBooks,
           [this] { return std::ranges::any_of(books, [this](auto& book) { return canReadOn(book.first); }); });
    on(GC_RARE_BOOK_PANEL, [this](auto& panel) {
        clearTuqianAtt();
        for (const auto& book : panel.rareBookInfo) {
            put({book.levelTemplateId, book.levelUpCountDown});
            for (const auto& line : getAttData(book.levelTemplateId)) setTuqianAtt(line.order, line.value);
        }
        watch();
        emit(lingjuege_refresh_listview);
    });
    on(GC_RARE_BOOK_LEVEL_INFO, [this](auto& info) {
        const auto book = books.find(bookOf(info.rarebookLevelId));
        if (book == books.end()) return;
        book->second.end = info.levelUpCountDown;
        watch();
        emit(lingjuege_refresh_listview);
    });
}

void Profile_Lingjuege::put(const RareBookRecord& book) {
    const int id = bookOf(book.levelTemplateId);
    if (!id) return;
    const auto before = books.find(id);
    if (hasUsedSpeedStone && before != books.end() && book.end != -1 && book.end < before->second.end) {
        const double hours = (before->second.end - book.end) / 3600.;
        alert(formatText("%s%.1f%s", {l_lang->getText("Profile_Lingjuege0"), hours, l_lang->getText("TimeUtil3")}));
        hasUsedSpeedStone = false;
    }
    const bool isSame = before != books.end() && before->second.end == book.end;
    books[id] = {book.levelTemplateId, book.end, isSame ? before->second.asked : 0};
}

static bool isRising(const std::pair<const int, RareBookRecord>& book) { return book.second.levelUpCountDown() > 0; }
static bool isDone(const std::pair<const int, RareBookRecord>& book) { return book.second.levelUpCountDown() == 0; }

void Profile_Lingjuege::watch() {
    const auto isWaiting = [](const auto& book) { return isRising(book) || (isDone(book) && !book.second.asked); };
    if (!timer.isRunning() && std::ranges::any_of(books, isWaiting)) timer.every(1, [this] { updateTime(); });
}

// When a book's time is over, and once more some seconds later
bool Profile_Lingjuege::ask() {
    constexpr int again = 5;
    bool isDue = false, isOpen = false;
    for (auto& [id, book] : books) {
        if (book.levelUpCountDown() != 0 || book.asked == 2) continue;
        isOpen = true;
        if (TimeUtil::getNowTimeStamp() - book.end < again * book.asked) continue;
        ++book.asked;
        isDue = true;
    }
    if (isDue) send(CG_RARE_BOOK_PANEL{});
    return isOpen;
}

void Profile_Lingjuege::updateTime() {
    if (!ask() && std::ranges::none_of(books, isRising)) {
        timer.stop();
        hasUsedSpeedStone = false;
    }
    if (std::ranges::any_of(books, isDone)) emit(lingjuege_refresh_listview);
}

const RareBookRecord* Profile_Lingjuege::getRareBookInfoByTemplateId(int rareBookId) const {
    const auto found = books.find(rareBookId);
    return found == books.end() ? nullptr : &found->second;
}

bool Profile_Lingjuege::canReadOn(int rareBookId) const {
    const auto* book = getRareBookInfoByTemplateId(rareBookId);
    return book && book->levelUpCountDown() == -1 && SpiritualDate::getLevelById(rareBookId) < SpiritualDate::getMaxLevelById(rareBookId) &&
           hasAll(rarebook_RareBookLevelTemplateVO.getCost(book->levelTemplateId));
}

std::vector<AttributeLine> Profile_Lingjuege::getAttData(int levelTemplateId) {
    return Profile_Equip::readKeys(rarebook_RareBookLevelTemplateVO.getEffects(levelTemplateId));
}

std::vector<AttributeLine> Profile_Lingjuege::getAttData1(int masterId) {
    return Profile_Equip::readKeys(rarebook_RareBookMasterTemplateVO.getAmendTemplates(masterId));
}
