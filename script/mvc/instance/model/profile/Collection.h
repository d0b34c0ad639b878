#pragma once

#include <optional>
#include <vector>

#include "base/util/CommonUtil.h"
#include "base/util/Records.h"
#include "mvc/instance/model/cfg2profile/GameTable.h"

// What wings and fashions have in common: a table lists all that there are, and the player owns some of them. These come first,
// and otherwise they stand by id. Record is what the server tells of one.
template <class Record>
class Collection {
public:
    struct Entry : Record {
        bool ishas = false;
    };
    const std::vector<Entry>& getEntries() const { return entries; }
    const Entry* find(int id) const { return findBy(entries, &Record::id, id); }  // null: there is none
    bool has(int id) const {
        const auto* entry = find(id);
        return entry && entry->ishas;
    }
    bool hasAny() const { return !entries.empty() && entries.front().ishas; }

    // The whole list. What the player doesn't own reads like the last argument.
    void fill(const GameTable& table, const std::vector<Record>& owned, const Record& other = {}) {
        entries.clear();
        for (const int64_t id : table.getKeyList()) {
            const auto* record = findBy(owned, &Record::id, id);
            entries.push_back({record ? *record : other, record != nullptr});
            entries.back().id = static_cast<int>(id);
        }
        sort();
    }
    void put(const Record& record) {
        putBy(entries, &Record::id, Entry{record, true});
        sort();
    }

private:
    void sort() { CommonUtil::tableSort(entries, CommonUtil::highFirst(&Entry::ishas), CommonUtil::lowFirst(&Record::id)); }
    std::vector<Entry> entries;
};

// Calls visit(row) for the prices of the next levels, in their order. The table has a row for each quality and level.
template <class Levels, class Visit>
void forLevels(const Levels& table, int quality, int64_t level, int64_t count, Visit visit) {
    for (const int64_t row : table.keysWith("quality", quality))
        if (level < table.getLevel(row) && table.getLevel(row) <= level + count) visit(row);
}

// Some belong together and are worth more when the player has them all.
struct Suit {
    int id = 0;
    std::vector<int> members;
};

template <class Suits>
std::vector<Suit> readSuits(const Suits& table) {
    std::vector<Suit> suits;
    for (const int64_t id : table.getKeyList()) {
        suits.push_back({static_cast<int>(id)});
        for (int place = 0; place < 4; ++place)
            if (const int member = table.getIds(id, place)) suits.back().members.push_back(member);
    }
    return suits;
}

template <class Suits>
std::optional<Suit> findSuitOf(const Suits& table, int member) {
    for (auto& suit : readSuits(table))
        if (std::ranges::count(suit.members, member)) return std::move(suit);
    return std::nullopt;
}
