#include "base/ReactiveTable.h"

#include <optional>

namespace {

template <class Event>
struct Listener {
    std::string path;
    ReactiveTable::Callback<Event> callback;
};

template <class Event>
using Listeners = std::vector<std::weak_ptr<Listener<Event>>>;  // they live as long as somebody keeps their binding

template <class Event>
struct Call {
    std::weak_ptr<Listener<Event>> listener;
    Event event;
};

template <class Event>
std::shared_ptr<Listener<Event>> add(Listeners<Event>& listeners, std::string path, ReactiveTable::Callback<Event> callback) {
    std::erase_if(listeners, [](const auto& listener) { return listener.expired(); });
    const auto listener = std::make_shared<Listener<Event>>(std::move(path), std::move(callback));
    listeners.push_back(listener);
    return listener;
}

template <class Event>
void run(const std::vector<Call<Event>>& calls) {
    for (const auto& [binding, event] : calls)
        if (const auto listener = binding.lock()) listener->callback(event);  // an earlier callback may have ended the binding
}

std::string_view parentOf(std::string_view path) {
    const size_t dot = path.rfind('.');
    return dot == path.npos ? "" : path.substr(0, dot);
}

std::string lastKey(std::string_view path) { return std::string(path.substr(path.rfind('.') + 1)); }

// The way from `path` on to `lower`, empty when they are the same; nothing when `lower` lies elsewhere.
std::optional<std::string_view> wayDown(std::string_view path, std::string_view lower) {
    if (lower == path) return "";
    if (lower.starts_with(path) && lower[path.size()] == '.') return lower.substr(path.size() + 1);
    return {};
}

const Value& valueAt(const Value& from, std::string_view path) {
    if (path.empty()) return from;
    const size_t dot = path.find('.');
    const Value& next = from[path.substr(0, dot)];
    return dot == path.npos ? next : valueAt(next, path.substr(dot + 1));
}

// A record or list that replaces another is a new one, whatever it holds.
bool differ(const Value& before, const Value& after) { return before.isTable() || after.isTable() || before != after; }

void compareField(TableModifyEvent& event, const std::string& key, const Value& before, const Value& after) {
    if (!differ(before, after)) return;
    auto& fields = before.isNull() ? event.insertFields : after.isNull() ? event.removeFields : event.modifyFields;
    fields.push_back({key, before, after});
}

std::vector<std::string> keysOf(const Value& table) {
    std::vector<std::string> keys;
    for (const auto& [key, value] : table.map()) keys.push_back(key);
    for (size_t i = 0; i < table.list().size(); ++i) keys.push_back(std::to_string(i));
    return keys;
}

void compareTables(TableModifyEvent& event, const Value& before, const Value& after) {
    for (const std::string& key : keysOf(after)) compareField(event, key, before[key], after[key]);
    for (const std::string& key : keysOf(before))
        if (after[key].isNull()) compareField(event, key, before[key], {});
}

bool notifying = false;  // in any table

}  // namespace

struct ReactiveTable::State {
    Value root;
    Listeners<ValueChangeEvent> valueListeners;
    Listeners<TableModifyEvent> tableListeners;

    // What the listeners are to hear of a change at `path`, where `before` stood.
    std::vector<Call<ValueChangeEvent>> valueCalls(std::string_view path, const Value& before) const {
        std::vector<Call<ValueChangeEvent>> calls;
        for (const auto& binding : valueListeners) {
            const auto listener = binding.lock();
            const auto way = listener ? wayDown(path, listener->path) : std::nullopt;
            if (!way) continue;
            const Value &oldValue = valueAt(before, *way), &newValue = valueAt(root, listener->path);
            if (differ(oldValue, newValue)) calls.push_back({listener, {newValue, oldValue, lastKey(listener->path)}});
        }
        return calls;
    }

    std::vector<Call<TableModifyEvent>> tableCalls(std::string_view path, const Value& before) const {
        std::vector<Call<TableModifyEvent>> calls;
        for (const auto& binding : tableListeners) {
            const auto listener = binding.lock();
            if (!listener) continue;
            const Value& table = valueAt(root, listener->path);
            TableModifyEvent event;
            if (const auto way = wayDown(path, listener->path))
                compareTables(event, valueAt(before, *way), table);
            else if (listener->path == parentOf(path))
                compareField(event, lastKey(path), before, valueAt(root, path));
            if (event.insertFields.empty() && event.modifyFields.empty() && event.removeFields.empty()) continue;
            event.table = table;
            event.key = lastKey(listener->path);
            calls.push_back({listener, std::move(event)});
        }
        return calls;
    }
};

ReactiveTable::ReactiveTable(Value initial) : state(std::make_shared<State>(std::move(initial))) {}

const Value& ReactiveTable::getPlainTable() const { return state->root; }

void ReactiveTable::set(std::string_view path, Value value) {
    const std::shared_ptr<State> table = state;  // a callback may replace this one
    if (!differ(valueAt(table->root, path), value)) return;
    const std::string_view parent = parentOf(path);
    auto& place = const_cast<Value&>(valueAt(table->root, parent));
    if (place.isNull() && !parent.empty()) return set(parent, Value::Map{{lastKey(path), std::move(value)}});

    const Value before = place.set(lastKey(path), std::move(value));
    if (notifying) return;
    const auto valueCalls = table->valueCalls(path, before);
    const auto tableCalls = table->tableCalls(path, before);
    const struct Notifying {
        Notifying() { notifying = true; }
        ~Notifying() { notifying = false; }
    } now;
    run(valueCalls);
    run(tableCalls);
}

ReactiveTable::Binding ReactiveTable::bindValueChange(std::string path, Callback<ValueChangeEvent> callback, bool callbackWhenBinding) {
    const auto listener = add(state->valueListeners, std::move(path), std::move(callback));
    const Value& value = valueAt(state->root, listener->path);
    if (callbackWhenBinding && !value.isNull()) listener->callback({value, {}, lastKey(listener->path)});
    return listener;
}

ReactiveTable::Binding ReactiveTable::bindTableModify(std::string path, Callback<TableModifyEvent> callback, bool callbackWhenBinding) {
    const auto listener = add(state->tableListeners, std::move(path), std::move(callback));
    const Value& table = valueAt(state->root, listener->path);
    if (callbackWhenBinding && table.isTable()) listener->callback({.table = table});
    return listener;
}
