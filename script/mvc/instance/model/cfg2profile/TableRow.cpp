#include "mvc/instance/model/cfg2profile/TableRow.h"

#include <cmath>

Value GameTable::Row::operator[](std::string_view column) const {
    if (column == "key" && !isEmpty()) return key;
    const int place = table.findColumn(column);
    if (place < 0 || cells.empty()) return own[column];
    const Cell& cell = cells[place];
    if (cell.text) return *cell.text;
    return std::isnan(cell.number) ? Value() : Value(cell.number);
}

void GameTable::Row::set(std::string_view column, Value value) {
    const int place = table.findColumn(column);
    if (place < 0) {
        own.set(column, std::move(value));
        return;
    }
    cells.resize(table.columns.size());
    cells[place] = {};
    if (table.columns[place].type == Int)
        cells[place].number = value.toDouble();
    else
        cells[place].text = std::make_unique<std::string>(value.toText());
}
