#pragma once

#include <string>

// The game's tables with rows of a test's own, as long as it lives:
//
//     TestTables tables("create table Item_ItemTemplateVO as select 7 key, 'Sword' name");
class TestTables {
public:
    explicit TestTables(const std::string& sql);
    ~TestTables();
    TestTables(const TestTables&) = delete;

    const std::string folder;  // with a slash at its end; its files come before the client's own

    void write(const std::string& file, const std::string& sql) const;  // a database
    static void readAgain();                                            // as after a new start
};
