#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <map>
#include <span>
#include <string>
#include <string_view>
#include <vector>

class Value;

// A table of the game: heroes, prices, rewards. The build makes a reader for each from the table files (*.tables), with a getter
// for every column:
//
//     #include "Hero.tables.h"
//     label->setString(hero_HeroTemplateVO.getName(heroId));
//
// A row is read when it is first asked for and then kept, so asking again costs nothing. Whatever is missing reads as 0 or "".
class GameTable {
public:
    // What a row is found by: a number or its digits. Anything else finds no row.
    class Key {
    public:
        Key(std::integral auto number) : value(static_cast<int64_t>(number)) {}
        Key(double number);
        Key(std::convertible_to<std::string_view> auto const& digits) : Key(parse(digits)) {}
        const int64_t value;
        static constexpr int64_t none = INT64_MIN;

    private:
        static double parse(std::string_view digits);
    };

    class Row;      // TableRow.h
    struct Bonus {  // a reward, or a price
        int type, id;
        double count;
    };

    // All keys, in the order of the file. Everyone gets the same list: who sorts it, sorts it for all.
    std::vector<int64_t>& getKeyList() const;
    // The keys of the rows that have a number in a column: skills.keysWith("heroId", hero). Quicker than a walk over all.
    const std::vector<int64_t>& keysWith(const std::string& column, Key value) const;
    // The whole row by column name. Everyone gets the same one.
    Row& getRowData(Key key) const;
    // The first row that has the value in a column, or an empty one. Searches the file each time.
    Row& searchRowByKeyValue(const std::string& column, const Value& value) const;
    double getMaxValueColumn(const std::string& column, double otherwise) const;

    // Getters by name, for callers that make the name up: get("getStar" + star, key). Null when there is no such getter.
    Value get(std::string_view getter, Key key) const;
    bool has(std::string_view getter) const;

    // Lets another module answer for some rows, whoever asks: it gets the column's name and gives null where the table shall answer.
    // It is asked for numbers and for texts of the player's language.
    using Answer = std::function<Value(std::string_view column, Key key)>;
    void answerInstead(Answer answer) const;

    // What the build fills in.
    enum Type : char { Int, String, Lang };
    struct Column {
        const char* name;
        Type type;
    };
    constexpr GameTable(const char* n, std::span<const Column> c, bool l) : name(n), columns(c), listed(l) {}
    const char* const name;
    const std::span<const Column> columns;
    const bool listed;  // found by its field name in l_cfg2profile

protected:
    // For the getters. A column below 0 is none.
    double number(Key key, int column) const;
    const std::string& text(Key key, int column) const;
    std::string lang(Key key, int column) const;
    std::vector<Bonus> bonuses(Key key, int column, int count) const;  // without the empty ones
    std::map<std::string, double> amends(Key key, int column, int count) const;
    static constexpr int numbered(int number, int first, int last, int column, int step) {
        return number < first || number > last ? -1 : column + (number - first) * step;
    }

private:
    friend class ClientDataProxy;
    class Data;  // TableData.h
    Data& open() const;
    int findColumn(std::string_view column) const;  // -1: there is none

    mutable Data* data = nullptr;  // what has been read
};
