#include "mvc/instance/model/cfg2profile/GameTable.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "base/Services.h"
#include "brimvale/language/Lang.h"
#include "mvc/instance/model/cfg2profile/TableData.h"

GameTable::Key::Key(double number)
    : value(std::trunc(number) == number && std::fabs(number) < 1e15 ? static_cast<int64_t>(number) : none) {}

double GameTable::Key::parse(std::string_view digits) { return numberOf(std::string(digits)); }

GameTable::Data& GameTable::open() const {
    if (!data) data = new Data(*this);  // the access object takes it away again
    return *data;
}

std::vector<int64_t>& GameTable::getKeyList() const { return open().keyList(); }
const std::vector<int64_t>& GameTable::keysWith(const std::string& column, Key value) const { return open().keysWith(column, value); }
GameTable::Row& GameTable::getRowData(Key key) const { return open().row(key); }
GameTable::Row& GameTable::searchRowByKeyValue(const std::string& column, const Value& value) const { return open().search(column, value); }
double GameTable::getMaxValueColumn(const std::string& column, double otherwise) const { return open().max(column, otherwise); }
void GameTable::answerInstead(Answer answer) const { open().answer = std::move(answer); }

int GameTable::findColumn(std::string_view column) const {
    const auto found = std::ranges::find(columns, column, &Column::name);
    return found == columns.end() ? -1 : static_cast<int>(found - columns.begin());
}

// "getCostBonusId0" is the getter of "cost_bonusId0".
static bool isGetter(std::string_view getter, std::string_view column) {
    if (!getter.starts_with("get")) return false;
    getter.remove_prefix(3);
    for (bool begins = true; const char letter : column) {
        if (letter != '_') {
            if (getter.empty() || getter[0] != (begins && letter >= 'a' && letter <= 'z' ? letter - 'a' + 'A' : letter)) return false;
            getter.remove_prefix(1);
        }
        begins = letter == '_';
    }
    return getter.empty();
}

bool GameTable::has(std::string_view getter) const {
    return std::ranges::any_of(columns, [&](const Column& column) { return isGetter(getter, column.name); });
}

Value GameTable::get(std::string_view getter, Key key) const {
    const auto found = std::ranges::find_if(columns, [&](const Column& column) { return isGetter(getter, column.name); });
    if (found == columns.end()) return {};
    const int column = static_cast<int>(found - columns.begin());
    if (found->type == Int) return number(key, column);
    return found->type == Lang ? lang(key, column) : text(key, column);
}

double GameTable::number(Key key, int column) const {
    if (column < 0) return 0;
    Data& known = open();
    if (known.answer)
        if (const Value other = known.answer(columns[column].name, key); !other.isNull()) return other.toDouble();
    const Row& row = known.row(key);
    return row.cells.empty() || std::isnan(row.cells[column].number) ? 0 : row.cells[column].number;
}

const std::string& GameTable::text(Key key, int column) const {
    static const std::string none;
    const Row& row = open().row(key);
    return column < 0 || row.cells.empty() || !row.cells[column].text ? none : *row.cells[column].text;
}

std::string GameTable::lang(Key key, int column) const {
    if (const Data& known = open(); known.answer && column >= 0)
        if (const Value other = known.answer(columns[column].name, key); !other.isNull()) return other.toText();
    return l_lang->getText(text(key, column));
}

std::vector<GameTable::Bonus> GameTable::bonuses(Key key, int column, int count) const {
    std::vector<Bonus> found;
    for (const int end = column + count * 3; column < end; column += 3) {
        const Bonus bonus{static_cast<int>(number(key, column)), static_cast<int>(number(key, column + 1)), number(key, column + 2)};
        if (bonus.type != 0) found.push_back(bonus);
    }
    return found;
}

// An attribute that a row names twice counts twice, for all tables alike.
std::map<std::string, double> GameTable::amends(Key key, int column, int count) const {
    std::map<std::string, double> sums;
    for (const int end = column + count * 2; column < end; column += 2)
        if (!text(key, column).empty()) sums[text(key, column)] += std::strtod(text(key, column + 1).c_str(), nullptr);
    return sums;
}
