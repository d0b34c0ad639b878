#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>

using SettingValues = std::map<std::string, std::string, std::less<>>;

// Small values that outlast the run, by key. Until a file is opened they live in memory only, so tests leave no traces.
class Settings {
public:
    // Reads the file and keeps the values there from now on. A missing file is a first start; a damaged one is named in
    // the log, and what cannot be read has its default again. The file itself then stays beside the new one.
    void open(const std::string& path);

    long long integer(std::string_view key, long long standard = 0) const;
    bool boolean(std::string_view key, bool standard = false) const;
    std::string text(std::string_view key, std::string_view standard = "") const;

    void setInteger(std::string_view key, long long value) { set(key, std::to_string(value)); }
    void setBoolean(std::string_view key, bool value) { set(key, value ? "true" : "false"); }
    void add(std::string_view key, long long amount);  // to a number; one that a damaged file made too large begins anew
    void setText(std::string_view key, std::string_view value) { set(key, std::string(value)); }

    void flush();  // writes the changes; a crash at any moment leaves the old values or the new ones

private:
    void set(std::string_view key, std::string value);
    const std::string* find(std::string_view key) const;
    SettingValues values;
    std::set<std::string, std::less<>> changed;  // since the last flush
    std::string file;
};

Settings& settings();
