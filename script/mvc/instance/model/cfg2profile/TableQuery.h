#pragma once

#include <cstdint>
#include <string>

struct sqlite3;
struct sqlite3_stmt;

// A question to the database of a table. Values are bound, never written into the question:
//
//     TableQuery cards(dataProxy->getdb("Godbook_CardVO"), "select id from Godbook_CardVO where chapterId = ?");
//     for (cards.ask(chapter); cards.next();) ids.push_back(cards.number(0));
class TableQuery {
public:
    TableQuery(sqlite3* database, const std::string& question);
    ~TableQuery();
    TableQuery(const TableQuery&) = delete;

    void ask(int64_t value);                                // once or again, with the value of the mark in the question
    void ask(const std::string& value);                     // digits count as the number that they are
    bool next();                                            // to the next row of the answer; false behind the last one
    const std::string& complaint() const { return wrong; }  // empty when all is well

    int columns() const;
    std::string name(int column) const;
    bool isNull(int column) const;
    double number(int column) const;  // NaN when the cell holds none
    std::string text(int column) const;

private:
    bool isWell(int result);

    sqlite3* database;
    sqlite3_stmt* statement = nullptr;
    std::string wrong;
};

// The number that a text is, if it is nothing else; otherwise NaN.
double numberOf(const std::string& text);
