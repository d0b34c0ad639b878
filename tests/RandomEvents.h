#pragma once

#include <ctime>
#include <random>

#include "Currency.tables.h"
#include "Hero.tables.h"
#include "Item.tables.h"
#include "Quest.tables.h"
#include "Title.tables.h"
#include "base/Services.h"
#include "mvc/framework/Framework.h"
#include "network/ByteArray.h"
#include "network/EventRecord.h"
#include "network/Layout.h"

// What a server might say: well-formed events that somebody listens to, with numbers and texts as they come in the game, and some
// that don't.
class RandomEvents {
public:
    explicit RandomEvents(std::mt19937& r) : random(r) {}
    EventRecord make();

private:
    template <class List>
    const auto& pick(const List& list) {
        return list[random() % std::size(list)];
    }
    int64_t number() {
        static const int64_t odd[] = {-1, 100, 1000000, std::time(nullptr), INT32_MAX, INT32_MIN, INT64_MAX};
        const std::vector<int64_t>* const keys[] = {
            // anew: another test may have changed the tables
            &item_ItemTemplateVO.getKeyList(),         &hero_HeroTemplateVO.getKeyList(),   &quest_QuestTemplateVO.getKeyList(),
            &currency_CurrencyTemplateVO.getKeyList(), &title_TitleTemplateVO.getKeyList(),
        };
        const int chance = static_cast<int>(random() % 20);
        return chance < 13 ? random() % 12 : chance < 16 ? random() % 1500 : chance < 19 ? pick(*pick(keys)) : pick(odd);
    }
    std::string text() {
        static const char* const some[] = {"",
                                           "Anna",
                                           "7",
                                           "1,2,3",
                                           "1:2;3:4",
                                           "{",
                                           "%s%d%n",
                                           "\xff\xc3",
                                           "<b>",
                                           "000a",
                                           "2026-12-23 03:00:00",
                                           "[fontSize=30]x[/fontSize]",
                                           "[image=image/x.png][/image]",
                                           "-1"};
        return random() % 3 == 0 ? json(0) : pick(some);
    }
    // With names that stores and screens look for.
    std::string json(int depth) {
        static const char* const names[] = {"1",       "2",     "3",          "atk",        "battleKey",     "bgSlot",
                                            "bonuses", "count", "critTime",   "data",       "duKangCount",   "extra",
                                            "gwSlots", "id",    "killCount",  "leveUpTime", "maxLevelId",    "merit",
                                            "myStage", "next",  "position",   "practise",   "practiseTrans", "prop",
                                            "raidId",  "rank",  "resultType", "schedule",   "sender",        "state",
                                            "status",  "trans", "transScore", "type",       "uuid"};
        std::string members;
        const bool isList = random() % 3 == 0;
        for (size_t count = random() % 5; count > 0; --count) {
            if (!members.empty()) members += ',';
            if (!isList) members += '"' + std::string(pick(names)) + "\":";
            const int kind = static_cast<int>(random() % 8);
            members += kind < 2 && depth < 3 ? json(depth + 1)
                       : kind == 7           ? "null"
                       : kind == 6           ? "true"
                       : kind == 5           ? '"' + std::to_string(number()) + '"'
                                             : std::to_string(number());
        }
        return isList ? '[' + members + ']' : '{' + members + '}';
    }

    void write(ByteArray& out, const Layout& layout) {
        for (const Field& field : layout.fields) {
            size_t count = 1;
            if (field.holder == Holder::List) out.writeShort(static_cast<int>(count = random() % 4));
            for (; count > 0; --count) write(out, field);
        }
    }
    void write(ByteArray& out, const Field& field) {
        switch (field.wire) {
            case Wire::Byte:
            case Wire::Bool: return out.writeByte(static_cast<int>(random() % 3));
            case Wire::Short: return out.writeShort(static_cast<int>(number()));
            case Wire::Int: return out.writeInt(number());
            case Wire::Long: return out.writeLong(number());
            case Wire::Float: return out.writeFloat(static_cast<float>(number()));
            case Wire::Double: return out.writeDouble(static_cast<double>(number()));
            case Wire::String: return out.writeString(text());
            case Wire::Record: return write(out, *field.record);
        }
    }

    std::mt19937& random;
};

inline EventRecord RandomEvents::make() {
    const auto isHeard = [](const EventLayout& event) {
        return !l_framework->getSignalsByKey(SignalKey(event.messageType, event.type)).empty();
    };
    const EventLayout* layout = pick(eventLayouts);
    while (!isHeard(*layout)) layout = pick(eventLayouts);
    ByteArray out;
    write(out, *layout);
    return *readEvent(layout->messageType, ByteWindow(out.bytes));
}
