#pragma once

#include "base/Value.h"

struct EventRecord;

// What any event says, by the names of its fields.
Value fieldsOf(const EventRecord& event);
