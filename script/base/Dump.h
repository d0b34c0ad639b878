#pragma once

#include <string>

#include "base/Value.h"

std::string dumpAll(const Value::List& values);

// Writes values to the log, tables with all that is in them, and returns what it has written.
template <class... Values>
std::string dump(const Values&... values) {
    return dumpAll({Value(values)...});
}
