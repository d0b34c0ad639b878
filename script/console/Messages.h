#pragma once

#include <string>

#include "base/Value.h"

// Messages by name, with their fields by name: sendByName("CG_REFRESH_SHOP", {shopType: 3}). What isn't said keeps its default. These throw
// a std::exception when there is no such name.
void sendByName(const std::string& request, const Value& fields);
void emitByName(const std::string& name, const Value& fields);  // an event, as if the server had said it, or a signal that brings nothing
