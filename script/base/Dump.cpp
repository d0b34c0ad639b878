/*
 * Writes Values as readable text, nested tables indented by four spaces a level, to the log and
 * back to the caller.
 */
#include "base/Dump.h"

#include "engine/platform/Log.h"

static std::string textOf(const Value& value, int depth = 1) {
    const Value::Held& held = value.getHeld();
    if (value.isNull()) return "nil";
    if (std::holds_alternative<bool>(held)) return value.toBool() ? "true" : "false";
    if (std::holds_alternative<std::string>(held)) return '"' + value.toText() + '"';
    if (!value.isTable()) return value.toText();
    std::string text = "{\n";
    for (const auto& [key, member] : value.pairs())
        text += std::string(4 * depth, ' ') + textOf(key) + " = " + textOf(member, depth + 1) + "\n";
    return text + std::string(4 * (depth - 1), ' ') + "}";
}

std::string dumpAll(const Value::List& values) {
    // Nulls at the end are dropped, those before a value show as nil: (nil, true, nil) gives
    // "nil", a tab, "true" and a tab. With nothing left the log gets all_are_nil, the caller an
    // empty text.
    size_t count = values.size();
    while (count > 0 && values[count - 1].isNull()) --count;
    std::string text;
    for (size_t i = 0; i < count; ++i) text += textOf(values[i]) + (values[i].isTable() ? "\n\t" : "\t");
    writeInfo(count > 0 ? text : "all_are_nil");
    return text;
}
