#include "mvc/instance/model/cfg2profile/TableData.h"

#include <cmath>
#include <utility>

#include "engine/platform/Log.h"
#include "mvc/instance/model/cfg2profile/ClientDataProxy.h"

bool GameTable::Data::bind() {
    if (byKey) return true;
    database = dataProxy->getdb(table.name);
    if (!database) {
        check("there is neither config/config.txt nor a file of its own");
        return false;
    }
    byKey = std::make_unique<TableQuery>(database, formatText("select * from \"%s\" where key = ? limit 1", {table.name}));
    for (int column = 0; column < byKey->columns(); ++column) places.push_back(table.findColumn(byKey->name(column)));
    check(byKey->complaint());
    return true;
}

void GameTable::Data::check(const std::string& complaint) {
    if (complaint.empty() || std::exchange(hasComplained, true)) return;
    printError("table %s cannot be read: %s", table.name, complaint);
}

void GameTable::Data::read(Row& row) {
    row.isRead = true;
    byKey->ask(row.key);
    const bool isThere = byKey->next();
    check(byKey->complaint());
    if (!isThere) return;
    row.cells.resize(table.columns.size());
    for (int column = 0; column < byKey->columns(); ++column) {
        if (places[column] < 0 || byKey->isNull(column)) continue;
        Row::Cell& cell = row.cells[places[column]];
        if (table.columns[places[column]].type == Int) cell.number = byKey->number(column);
        if (std::isnan(cell.number)) cell.text = std::make_unique<std::string>(byKey->text(column));
    }
}

std::vector<int64_t>& GameTable::Data::keyList() {
    if (hasKeys || !bind()) return keys;
    hasKeys = true;
    TableQuery query(database, formatText("select key from \"%s\"", {table.name}));
    while (query.next()) keys.push_back(static_cast<int64_t>(query.number(0)));
    check(query.complaint());
    return keys;
}

const std::vector<int64_t>& GameTable::Data::keysWith(const std::string& column, Key value) {
    static const std::vector<int64_t> none;
    if (!indexes.contains(column)) {
        if (!bind()) return none;
        indexes[column] = readIndex(column);
    }
    const Index& index = indexes[column];
    const auto found = index.find(value.value);
    return found == index.end() ? none : found->second;
}

GameTable::Data::Index GameTable::Data::readIndex(const std::string& column) {
    if (table.findColumn(column) < 0) printError("table %s has no column %s", table.name, column);
    Index index;
    TableQuery query(database, formatText("select key, \"%s\" from \"%s\"", {column, table.name}));
    while (query.next()) index[Key(query.number(1)).value].push_back(static_cast<int64_t>(query.number(0)));
    check(query.complaint());
    index.erase(Key::none);
    return index;
}

GameTable::Row& GameTable::Data::search(const std::string& column, const Value& value) {
    if (!bind() || table.findColumn(column) < 0) return row(Key::none);
    TableQuery query(database, formatText("select key from \"%s\" where \"%s\" = ? limit 1", {table.name, column}));
    query.ask(value.toText());
    const int64_t key = query.next() ? static_cast<int64_t>(query.number(0)) : Key::none;
    check(query.complaint());
    return row(key);
}

double GameTable::Data::max(const std::string& column, double otherwise) {
    if (!bind() || table.findColumn(column) < 0) return otherwise;
    TableQuery query(database, formatText("select max(\"%s\") from \"%s\"", {column, table.name}));
    const double found = query.next() ? query.number(0) : NAN;
    check(query.complaint());
    return std::isnan(found) ? otherwise : found;
}
