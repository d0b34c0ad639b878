#include "mvc/instance/model/cfg2profile/Cfg2Profile_Common.h"

#include "base/Services.h"
#include "brimvale/language/Lang.h"
#include "mvc/instance/model/cfg2profile/Cfg2Profile.h"
#include "mvc/instance/model/cfg2profile/TableRow.h"

const std::vector<int64_t>& Cfg2Profile_Common::getKeyList(std::string_view table) const {
    static const std::vector<int64_t> none;
    const GameTable* found = l_cfg2profile->find(table);
    return found ? found->getKeyList() : none;
}

GameTable::Row* Cfg2Profile_Common::getTableByRowKey(std::string_view table, GameTable::Key key) const {
    const GameTable* found = l_cfg2profile->find(table);
    return found ? &found->getRowData(key) : nullptr;
}

Value Cfg2Profile_Common::getValueByRowKey(std::string_view table, GameTable::Key key, std::string_view column) const {
    const GameTable::Row* row = getTableByRowKey(table, key);
    return row ? (*row)[column] : Value();
}

double Cfg2Profile_Common::getIntValueByRowKey(std::string_view table, GameTable::Key key, std::string_view column,
                                               double otherwise) const {
    const Value cell = getValueByRowKey(table, key, column);
    return cell.isNull() ? otherwise : cell.toDouble();
}

std::string Cfg2Profile_Common::getStringByRowKey(std::string_view table, GameTable::Key key, std::string_view column,
                                                  const std::string& otherwise) const {
    const Value cell = getValueByRowKey(table, key, column);
    return cell.isNull() ? otherwise : cell.toText();
}

std::string Cfg2Profile_Common::getLangStringByRowKey(std::string_view table, GameTable::Key key, std::string_view column,
                                                      const std::string& otherwise) const {
    return l_lang->getText(getStringByRowKey(table, key, column, otherwise));
}

double Cfg2Profile_Common::getMaxValueColumn(std::string_view table, const std::string& column, double otherwise) const {
    const GameTable* found = l_cfg2profile->find(table);
    return found ? found->getMaxValueColumn(column, otherwise) : otherwise;
}
