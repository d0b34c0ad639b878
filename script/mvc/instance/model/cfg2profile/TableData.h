#pragma once

#include <unordered_map>

#include "mvc/instance/model/cfg2profile/TableQuery.h"
#include "mvc/instance/model/cfg2profile/TableRow.h"

// What has been read of a table. It stays for the rest of the run. A file that cannot be read counts as an empty table, and the log
// says so once.
class GameTable::Data {
public:
    explicit Data(const GameTable& t) : table(t) {}

    Row& row(Key key) {
        Row& row = rows.try_emplace(key.value, table, key.value).first->second;
        if (!row.isRead && bind()) read(row);
        return row;
    }
    std::vector<int64_t>& keyList();
    const std::vector<int64_t>& keysWith(const std::string& column, Key value);
    Row& search(const std::string& column, const Value& value);
    double max(const std::string& column, double otherwise);

    Answer answer;

private:
    using Index = std::unordered_map<int64_t, std::vector<int64_t>>;  // the keys of the rows with a value

    bool bind();  // false while no file has the table: it may still be downloaded
    void read(Row& row);
    Index readIndex(const std::string& column);
    void check(const std::string& complaint);

    const GameTable& table;
    sqlite3* database = nullptr;
    std::unique_ptr<TableQuery> byKey;
    std::vector<int> places;  // of the file's columns in the table
    std::unordered_map<int64_t, Row> rows;
    std::map<std::string, Index> indexes;  // by column
    std::vector<int64_t> keys;
    bool hasKeys = false, hasComplained = false;
};
