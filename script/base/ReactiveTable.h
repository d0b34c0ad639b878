#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/Value.h"

// The value at a path, before and after a change; null: there was, or is, none.
struct ValueChangeEvent {
    Value newValue, oldValue;
    std::string key;  // the last part of the path
};

// What has changed among the entries of the table at a path.
struct TableModifyEvent {
    struct Field {
        Value key, oldValue, newValue;
    };
    std::vector<Field> insertFields, modifyFields, removeFields;
    Value table;  // as it is now
    std::string key;
};

// The records that a store has from the server, for screens to follow. Whoever wants to know of changes binds a callback to
// a path, such as "baseInfo.currentScore" or "dailyData.45":
//
//     binding = store.reactiveTable.bindValueChange("baseInfo.rank", [this](const ValueChangeEvent& e) { showRank(e.newValue.toInt()); });
//
// The path need not lead anywhere yet, and a binding stays in force when records on its path are replaced. A number in a path
// is a number key, so "ranks.1" is the first of a list; a text key that looks like a number stands in quotes: "names.\"1\"".
//
// Nobody is told of what callbacks change, in any table. And a table that a callback has put somewhere knows no bindings to what
// is inside it, until a table is put beside or above it from outside.
class ReactiveTable {
public:
    // Keep it for as long as the callback is to be called: in the object that the callback belongs to.
    using Binding = std::shared_ptr<const void>;
    template <class Event>
    using Callback = std::function<void(const Event&)>;

    explicit ReactiveTable(Value initial = {});
    ReactiveTable(ReactiveTable&&) = default;
    ReactiveTable& operator=(ReactiveTable&&) = default;  // bindings stay with the table that goes

    Value operator[](const Value& key) const { return getPlainTable()[key]; }
    Value getPlainTable() const;
    ReactiveTable at(std::string_view path) const;  // whatever table is there: its paths begin at this place

    // Puts a value in place, making the tables on the way to it. Null takes it away.
    void set(std::string_view path, Value value);

    // Calls back when the value at the path becomes another. A record or list that is put there is always another one, be it
    // equal; but the numbers and texts inside it count by themselves. A value that is there already is told at once.
    [[nodiscard]] Binding bindValueChange(std::string_view path, Callback<ValueChangeEvent> callback, bool callbackWhenBinding = true);

    // Calls back once for each change of entries in the table at the path, whether one of them is set or the table is
    // replaced; not for what changes deeper inside. A table that is there already is told at once, with no fields.
    [[nodiscard]] Binding bindTableModify(std::string_view path, Callback<TableModifyEvent> callback, bool callbackWhenBinding = true);

private:
    struct State;
    ReactiveTable(std::shared_ptr<State> s, std::string p) : state(std::move(s)), place(std::move(p)) {}
    std::string fromRoot(std::string_view path) const;

    std::shared_ptr<State> state;
    std::string place;  // a path; empty: the whole
};
