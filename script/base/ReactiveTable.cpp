/*
 * Keeps a tree of Values in a State that a ReactiveTable shares with those made from it by at(),
 * and tells bindings what has changed. State::set stores the value, lets passOn settle which
 * bindings still reach the new table, then tells the value listeners and after them the table
 * listeners. A change made inside such a callback is stored but told to nobody. Listeners are held
 * weakly, so a callback ends when its Binding is dropped.
 */
#include "base/ReactiveTable.h"

#include <algorithm>
#include <charconv>
#include <optional>

namespace {

// Paths

std::string_view parentOf(std::string_view path) {
    const size_t dot = path.rfind('.');
    return dot == path.npos ? "" : path.substr(0, dot);
}

// Without a dot rfind gives npos, and npos + 1 wraps to 0, so the whole path is returned.
std::string_view lastPart(std::string_view path) { return path.substr(path.rfind('.') + 1); }

// A part that is a number throughout becomes a number key: 3 is the number, while "3" in quotes is
// the text. A mixed part such as 3a stays text.
Value keyOf(std::string_view part) {
    int64_t number = 0;
    const char* end = part.data() + part.size();
    if (const auto [read, error] = std::from_chars(part.data(), end, number); read == end && error == std::errc()) return number;
    const bool quoted = part.size() > 2 && part.front() == '"' && part.back() == '"';
    return quoted ? part.substr(1, part.size() - 2) : part;
}

// The way from `path` on to `lower`, empty when they are the same; nothing when `lower` lies elsewhere.
std::optional<std::string_view> wayDown(std::string_view path, std::string_view lower) {
    // From "a.b", "a.b.c" leaves "c", but "a.bc" lies elsewhere, as the next character must be a
    // dot. That character exists: equal paths have been dealt with, so `lower` is longer.
    if (path.empty() || lower == path) return lower.substr(path.size());
    if (lower.starts_with(path) && lower[path.size()] == '.') return lower.substr(path.size() + 1);
    return {};
}

Value valueAt(const Value& table, std::string_view path) {
    if (path.empty()) return table;
    const size_t dot = path.find('.');
    const Value* next = table.find(keyOf(path.substr(0, dot)));
    if (!next || dot == path.npos) return next ? *next : Value();
    return valueAt(*next, path.substr(dot + 1));
}

void setAt(Value& table, std::string_view path, Value value) {
    const size_t dot = path.find('.');
    const Value key = keyOf(path.substr(0, dot));
    if (dot != path.npos) {
        // Each step before the last must exist, or find gives nothing to dereference; State::set
        // sees to that. The changed member is then put back into its parent, level by level.
        Value next = *table.find(key);
        setAt(next, path.substr(dot + 1), std::move(value));
        value = std::move(next);
    }
    table.set(key, std::move(value));
}

// Changes

// A record or list that replaces another is a new one, whatever it holds.
bool differ(const Value& before, const Value& after) { return before.isTable() || after.isTable() || before != after; }

void compareField(TableModifyEvent& event, const Value& key, const Value& before, const Value& after) {
    if (!differ(before, after)) return;
    auto& fields = before.isNull() ? event.insertFields : after.isNull() ? event.removeFields : event.modifyFields;
    fields.push_back({key, before, after});
}

void compareTables(TableModifyEvent& event, const Value& before, const Value& after) {
    for (const auto& [key, value] : after.pairs()) {
        const Value* old = before.find(key);
        compareField(event, key, old ? *old : Value(), value);
    }
    for (const auto& [key, value] : before.pairs())
        if (!after.find(key)) compareField(event, key, value, {});
}

// Bindings

template <class Event>
struct Listener {
    std::string path;
    ReactiveTable::Callback<Event> callback;
    size_t lost = std::string::npos;  // where on its path a callback has put a table, which doesn't know the binding
};

template <class Event>
using Listeners = std::vector<std::weak_ptr<Listener<Event>>>;  // they live as long as somebody keeps their binding

template <class Event>
std::shared_ptr<Listener<Event>> add(Listeners<Event>& listeners, std::string path, ReactiveTable::Callback<Event> callback) {
    std::erase_if(listeners, [](const auto& listener) { return listener.expired(); });
    const auto listener = std::make_shared<Listener<Event>>(std::move(path), std::move(callback));
    listeners.push_back(listener);
    return listener;
}

bool notifying = false;  // in any table

// A new table stands at the path. One from outside knows the bindings that the table around it knows, one from a callback none.
template <class Event>
void passOn(const Listeners<Event>& listeners, std::string_view path) {
    const std::string_view around = parentOf(path);
    for (const auto& binding : listeners) {
        const auto listener = binding.lock();
        if (!listener) continue;
        // If a callback puts a table at "a.b", a binding to "a.b.c" gets lost = 3 and falls
        // silent, while one to "a.b" itself goes on. Later a table set from outside at "a.b.c" has
        // "a.b" around it, and 3 isn't below 3, so the binding stays lost. One set at "a.b" has
        // "a" around it, 1 is below 3, and the binding is heard again.
        const bool isInside = listener->path != path && wayDown(path, listener->path);
        const bool isKnownAround = wayDown(around, listener->path) && around.size() < listener->lost;
        if (notifying && isInside) listener->lost = std::min(listener->lost, path.size());
        if (!notifying && isKnownAround) listener->lost = std::string::npos;
    }
}

}  // namespace

struct ReactiveTable::State {
    Value root;
    Listeners<ValueChangeEvent> valueListeners;
    Listeners<TableModifyEvent> tableListeners;

    void set(std::string_view path, Value value);
    // Of a change at the path, where `before` stood.
    void tell(const Listener<ValueChangeEvent>& listener, std::string_view path, const Value& before) const;
    void tell(const Listener<TableModifyEvent>& listener, std::string_view path, const Value& before) const;
    template <class Event>
    void tellAll(Listeners<Event> listeners, std::string_view path, const Value& before) const {  // a copy: callbacks may bind
        // The locked pointer keeps a listener alive through its own call, even if the callback
        // drops the binding.
        for (const auto& binding : listeners)
            if (const auto listener = binding.lock(); listener && listener->lost == std::string::npos) tell(*listener, path, before);
    }
};

void ReactiveTable::State::set(std::string_view path, Value value) {
    if (!differ(valueAt(root, path), value)) return;
    // Missing parents are made by wrapping the value and moving the change up. Setting "a.b.c" to
    // 1 in an empty table becomes {c = 1} at "a.b", then {b = {c = 1}} at "a". The loop ends
    // because the root is a table. A plain value that stands in the way is replaced.
    for (; !valueAt(root, parentOf(path)).isTable(); path = parentOf(path)) value = Value::Map{{keyOf(lastPart(path)), std::move(value)}};

    const Value before = valueAt(root, path);
    const bool isTable = value.isTable();
    setAt(root, path, std::move(value));
    // This must come before the return below, since tables set by callbacks are the ones that make
    // bindings lost.
    if (isTable) {
        passOn(valueListeners, path);
        passOn(tableListeners, path);
    }
    if (notifying) return;
    // The destructor clears the flag even when a callback throws; otherwise no table would notify
    // again.
    const struct Notifying {
        Notifying() { notifying = true; }
        ~Notifying() { notifying = false; }
    } now;
    tellAll(valueListeners, path, before);
    tellAll(tableListeners, path, before);
}

void ReactiveTable::State::tell(const Listener<ValueChangeEvent>& listener, std::string_view path, const Value& before) const {
    const auto way = wayDown(path, listener.path);
    if (!way) return;
    // A binding hears of changes at its path or above it, not beneath. The new value is read from
    // the root at this moment, so it includes what earlier callbacks have stored.
    const Value oldValue = valueAt(before, *way), newValue = valueAt(root, listener.path);
    if (differ(oldValue, newValue)) listener.callback({newValue, oldValue, std::string(lastPart(listener.path))});
}

void ReactiveTable::State::tell(const Listener<TableModifyEvent>& listener, std::string_view path, const Value& before) const {
    TableModifyEvent event{.table = valueAt(root, listener.path), .key = std::string(lastPart(listener.path))};
    // When the table or something above it was replaced, all fields are compared; when one direct
    // field was set, only that one. Changes deeper down are not reported.
    if (const auto way = wayDown(path, listener.path))
        compareTables(event, valueAt(before, *way), event.table);
    else if (listener.path == parentOf(path))
        compareField(event, keyOf(lastPart(path)), before, valueAt(root, path));
    if (event.insertFields.empty() && event.modifyFields.empty() && event.removeFields.empty()) return;
    listener.callback(event);
}

ReactiveTable::ReactiveTable(Value initial) : state(std::make_shared<State>()) {
    // State::set relies on the root being a table, so any other initial value gives way to an
    // empty one.
    state->root = initial.isTable() ? std::move(initial) : Value::Map{};
}

std::string ReactiveTable::fromRoot(std::string_view path) const {
    if (place.empty() || path.empty()) return place + std::string(path);
    return place + "." + std::string(path);
}

Value ReactiveTable::getPlainTable() const { return valueAt(state->root, place); }

ReactiveTable ReactiveTable::at(std::string_view path) const { return {state, fromRoot(path)}; }

void ReactiveTable::set(std::string_view path, Value value) {
    const std::shared_ptr<State> table = state;  // a callback may replace this one
    table->set(fromRoot(path), std::move(value));
}

ReactiveTable::Binding ReactiveTable::bindValueChange(std::string_view path, Callback<ValueChangeEvent> callback,
                                                      bool callbackWhenBinding) {
    const auto listener = add(state->valueListeners, fromRoot(path), std::move(callback));
    const Value value = valueAt(state->root, listener->path);
    // This first call comes directly, without setting `notifying`, so outside of other callbacks a
    // change it makes is told to the bindings.
    if (callbackWhenBinding && !value.isNull()) listener->callback({value, {}, std::string(lastPart(listener->path))});
    return listener;
}

ReactiveTable::Binding ReactiveTable::bindTableModify(std::string_view path, Callback<TableModifyEvent> callback,
                                                      bool callbackWhenBinding) {
    const auto listener = add(state->tableListeners, fromRoot(path), std::move(callback));
    const Value table = valueAt(state->root, listener->path);
    // Only the table is filled in: the key and the three lists of fields stay empty.
    if (callbackWhenBinding && table.isTable()) listener->callback({.table = table});
    return listener;
}
