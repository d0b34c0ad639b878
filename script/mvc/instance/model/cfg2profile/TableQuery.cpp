#include "mvc/instance/model/cfg2profile/TableQuery.h"

#include <sqlite3.h>

#include <cmath>
#include <cstdlib>

TableQuery::TableQuery(sqlite3* db, const std::string& question) : database(db) {
    isWell(sqlite3_prepare_v2(database, question.c_str(), -1, &statement, nullptr));
}

TableQuery::~TableQuery() { sqlite3_finalize(statement); }

void TableQuery::ask(int64_t value) {
    sqlite3_reset(statement);
    isWell(sqlite3_bind_int64(statement, 1, value));
}

void TableQuery::ask(const std::string& value) {
    sqlite3_reset(statement);
    const double number = numberOf(value);
    isWell(std::isnan(number) ? sqlite3_bind_text(statement, 1, value.data(), static_cast<int>(value.size()), SQLITE_TRANSIENT)
                              : sqlite3_bind_double(statement, 1, number));
}

bool TableQuery::next() { return wrong.empty() && isWell(sqlite3_step(statement)) && sqlite3_data_count(statement) > 0; }

bool TableQuery::isWell(int result) {
    if (result == SQLITE_OK || result == SQLITE_ROW || result == SQLITE_DONE) return true;
    if (wrong.empty()) wrong = std::string(sqlite3_db_filename(database, "main")) + ": " + sqlite3_errmsg(database);
    return false;
}

int TableQuery::columns() const { return sqlite3_column_count(statement); }

std::string TableQuery::name(int column) const { return sqlite3_column_name(statement, column); }

bool TableQuery::isNull(int column) const { return sqlite3_column_type(statement, column) == SQLITE_NULL; }

double TableQuery::number(int column) const {
    const int type = sqlite3_column_type(statement, column);
    return type == SQLITE_INTEGER || type == SQLITE_FLOAT ? sqlite3_column_double(statement, column) : numberOf(text(column));
}

std::string TableQuery::text(int column) const {
    const auto* letters = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
    return letters ? std::string(letters, static_cast<size_t>(sqlite3_column_bytes(statement, column))) : "";
}

double numberOf(const std::string& text) {
    char* end = nullptr;
    const double number = std::strtod(text.c_str(), &end);
    return end != text.c_str() && *end == '\0' && std::isfinite(number) ? number : NAN;
}
