#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Value.h"
#include "mvc/instance/model/cfg2profile/GameTable.h"

// Cells by the names of their table and column, each with what counts where there is none (l_cfg2profile->common). For callers that
// learn these names only when the game runs, and for a default other than 0 or "".
class Cfg2Profile_Common {
public:
    const std::vector<int64_t>& getKeyList(std::string_view table) const;
    GameTable::Row* getTableByRowKey(std::string_view table, GameTable::Key key) const;  // null: there is no such table
    GameTable::Row* getDataByKey(std::string_view table, GameTable::Key key) const { return getTableByRowKey(table, key); }
    Value getValueByRowKey(std::string_view table, GameTable::Key key, std::string_view column) const;  // null where there is none

    double getIntValueByRowKey(std::string_view table, GameTable::Key key, std::string_view column, double otherwise = 0) const;
    double getFloatValueByRowKey(std::string_view table, GameTable::Key key, std::string_view column, double otherwise = 0) const {
        return getIntValueByRowKey(table, key, column, otherwise);
    }
    std::string getStringByRowKey(std::string_view table, GameTable::Key key, std::string_view column,
                                  const std::string& otherwise = "") const;
    std::string getLangStringByRowKey(std::string_view table, GameTable::Key key, std::string_view column,
                                      const std::string& otherwise = "") const;
    double getMaxValueColumn(std::string_view table, const std::string& column, double otherwise) const;
};
