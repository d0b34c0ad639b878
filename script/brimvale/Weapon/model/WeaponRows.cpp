/*
 * Reads the rows of a weapon out of its JSON extra info and turns them into coloured lines of
 * text. The constructor fills the present and the waiting lists, for refining and for practice,
 * through one reader that puts each row at its place. The length of a list matters as well as its
 * content: a place inside it without a row is open but empty, while one beyond its end is still
 * closed. The counts and the eight lines rest on that difference.
 */
#include "brimvale/Weapon/model/WeaponRows.h"

#include <algorithm>

#include "Godweapon.tables.h"
#include "base/Json.h"
#include "base/Services.h"
#include "base/util/Attribute.h"
#include "brimvale/enum/KWeaponEnum.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/language/Lang.h"
#include "network/item.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"

// Eight places are shown, while up to sixteen are read.
static constexpr int places = 8, mostPlaces = 16;

// [property, grade, value, progress]; anything else is an empty row.
static WeaponRows::List readList(const Value& list) {
    WeaponRows::List rows;
    for (const auto& [key, row] : list.pairs()) {
        const auto place = key.toInt();
        // A key outside 1 to 16 is skipped, so odd data can neither write before the list nor make
        // it grow without end.
        if (place < 1 || place > mostPlaces) continue;
        // The list grows to the highest place seen, so keys may come in any order and with gaps: 1
        // and 4 give four rows, with 2 and 3 empty. An entry that isn't a table still lengthens
        // it, which marks the place as open.
        rows.resize(std::max<size_t>(rows.size(), place));
        if (row.isTable())
            rows[place - 1] = {static_cast<int>(row[1].toInt()), static_cast<int>(row[2].toInt()), row[3].toDouble(),
                               static_cast<int>(row[4].toInt())};
    }
    return rows;
}

WeaponRows::WeaponRows(const BagItem& weapon) {
    const auto extra = json2tableOrNull(weapon.extraInfo);
    prop = readList(extra["gwSlots"]["prop"]);
    trans = readList(extra["gwSlots"]["trans"]);
    practise = readList(extra["bgSlot"]["practise"]);
    practiseTrans = readList(extra["bgSlot"]["practiseTrans"]);
    transScore = extra["transScore"].toDouble();
    bgScore = extra["bgScore"].toDouble();
}

int countFilled(const WeaponRows::List& rows) { return static_cast<int>(std::ranges::count_if(rows, &WeaponRow::isFilled)); }

// Counts only places that are open. Closed ones lie beyond the end of the list and don't appear
// here.
int countEmpty(const WeaponRows::List& rows) { return static_cast<int>(rows.size()) - countFilled(rows); }

int countHigh(const WeaponRows::List& rows) {
    // High means grade 4 or above, and the row must be filled.
    return static_cast<int>(std::ranges::count_if(rows, [](auto& row) { return row.isFilled() && row.grade >= 4; }));
}

// Lines

static WeaponLine write(const WeaponRow& row, const std::string& code, double most) {
    constexpr double tenThousandths = 10'000;
    // The row's value is divided by ten thousand where the property is a share. The most is
    // formatted below without that divisor, as the tables hold it in its final unit.
    const auto line = CommonUtil::getPropertyIntr(code, row.value, tenThousandths);
    const auto text = line.name + " " + line.valuestr();
    const auto color = kQualityFontColor3b(row.grade);
    // 0 stands both for a caller who doesn't want the most and for a table that has none. The line
    // then shows the value alone.
    if (most == 0) return {text, color};
    return {l_lang->getText("WeaponMainViewlianhuaLogic6", {text, CommonUtil::getPropertyIntr(code, most).valuestr()}), color};
}

WeaponLine writeRow(const WeaponRow& row, bool withMost) {
    if (!row.isFilled()) return {l_lang->getText("WeaponlianyijianLogic4"), KWeaponEnum::open};
    const auto& table = godweapon_GodWeaponTransmutePropertyTemplateVO;
    const bool canBeRed = l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::HONGSEJINGLIAN);
    // The ceiling depends on a system switch: the red height while red refining is open, otherwise
    // the orange one. The same row can so be shown against a different most once the switch
    // changes.
    const double most = canBeRed ? table.getRedHeight(row.property) : table.getOrangeHeight(row.property);
    return write(row, table.getAmendType(row.property), withMost ? most : 0);
}

// Practice rows have their own table and a single ceiling, so no switch is asked here.
WeaponLine writePractice(const WeaponRow& row, bool withMost) {
    if (!row.isFilled()) return {l_lang->getText("WeaponDarkgoldlianjiLogic8"), KWeaponEnum::open};
    const auto& table = godweapon_GodWeaponDarkGoldPropertyTemplateVO;
    return write(row, table.getAmendType(row.property), withMost ? table.getGoldHeight(row.property) : 0);
}

// The first three come with refining, and each stage from the first on opens one more.
std::string closedRowText(int place) {
    // Place 5 names stage 2, and place 8 names stage 5.
    return place <= 3 ? l_lang->getText("WeaponlianyijianLogic0") : l_lang->getText("WeaponMainViewdetlianhuaLogic0", {place - 3});
}

std::vector<WeaponLine> writeEightRows(const BagItem& weapon, bool withMost) {
    const auto rows = WeaponRows(weapon).prop;
    std::vector<WeaponLine> lines;
    // Always gives eight lines. With a list of five rows, places 1 to 5 show their value or the
    // text for an open row, and 6 to 8 tell what opens them. Rows beyond the eighth are left out.
    for (int place = 1; place <= places; ++place)
        lines.push_back(place <= std::ssize(rows) ? writeRow(rows[place - 1], withMost)
                                                  : WeaponLine{closedRowText(place), KWeaponEnum::normal});
    return lines;
}
