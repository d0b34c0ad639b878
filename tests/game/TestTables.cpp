#include "TestTables.h"

#include <gtest/gtest.h>
#include <sqlite3.h>

#include <filesystem>

#include "engine/platform/Files.h"
#include "mvc/instance/model/cfg2profile/ClientDataProxy.h"

static std::string newFolder() {
    std::string folder = std::filesystem::temp_directory_path() / "tables.XXXXXX";
    return std::string(mkdtemp(folder.data())) + "/";
}

TestTables::TestTables(const std::string& sql) : folder(newFolder()) {
    if (!sql.empty()) write("config/config.txt", sql);
    files().searchPaths.insert(files().searchPaths.begin(), folder);
    readAgain();
}

TestTables::~TestTables() {
    files().searchPaths.erase(files().searchPaths.begin());
    readAgain();
    std::filesystem::remove_all(folder);
}

void TestTables::write(const std::string& file, const std::string& sql) const {
    const std::string path = folder + file;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path());
    std::filesystem::remove(path);
    sqlite3* database = nullptr;
    sqlite3_open(path.c_str(), &database);
    const std::string quickly = "pragma synchronous = off; pragma journal_mode = off;" + sql;
    ASSERT_EQ(sqlite3_exec(database, quickly.c_str(), nullptr, nullptr, nullptr), SQLITE_OK) << sqlite3_errmsg(database);
    sqlite3_close(database);
}

void TestTables::readAgain() { dataProxy = std::make_unique<ClientDataProxy>(); }
