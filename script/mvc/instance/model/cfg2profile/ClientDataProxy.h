#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

struct sqlite3;

// Finds and opens the files that hold the game's tables. The client brings all of them in one, "config/config.txt"; a client that
// downloads its files may have newer ones of single tables, "config/<table>.txt". All are SQLite databases, and are only read.
class ClientDataProxy {
public:
    ~ClientDataProxy();

    // The database that serves a table, for the rest of the run; null while no file does. For queries of a caller's own, too.
    sqlite3* getdb(const std::string& table);

    // On Android, says in the log whether the copy of the shared file is still as it was made; for a table that it serves and that
    // the game's servers list. Says nothing more once it has changed.
    void checkBaseConfig(const std::string& table);

private:
    using Database = std::unique_ptr<sqlite3, int (*)(sqlite3*)>;

    sqlite3* choose(const std::string& name);
    sqlite3* open(const std::string& path);
    void copyFromPackage();
    void checkDownConfig(const std::string& name);

    std::map<std::string, sqlite3*> db;  // by table
    std::vector<Database> opened;
    sqlite3* config = nullptr;  // the shared one
    std::string configmd5;      // of its copy, when it was made
    bool tryToChangeLocalConfig = false;
    std::string modifyConfig;  // what the log is to say of a copy that was changed between two runs
};

// A new one starts afresh: no table has been read.
extern std::unique_ptr<ClientDataProxy> dataProxy;
