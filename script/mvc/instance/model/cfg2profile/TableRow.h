#pragma once

#include <limits>
#include <memory>
#include <vector>

#include "base/Value.h"
#include "mvc/instance/model/cfg2profile/GameTable.h"

// A row of a table as a record, by column name. All who ask for the row share it, and what one writes into it stays for the others.
class GameTable::Row {
public:
    Row(const GameTable& t, int64_t k) : key(k), table(t) {}

    const int64_t key;
    bool isEmpty() const { return cells.empty() && own.isNull(); }  // there is no such row
    Value operator[](std::string_view column) const;                // null where the row says nothing
    void set(std::string_view column, Value value);                 // in a column, or in a field of the caller's own

private:
    friend class GameTable;
    friend class Data;
    struct Cell {
        double number = std::numeric_limits<double>::quiet_NaN();  // what an int column holds
        std::unique_ptr<std::string> text;                         // what any other holds, and an int column that holds no number
    };
    const GameTable& table;
    bool isRead = false;
    std::vector<Cell> cells;
    Value own;
};
