#pragma once

#include <string>

#include "engine/platform/Log.h"

// Takes what the log has to say of mistakes, as long as it exists.
struct ErrorLog {
    inline static std::string errors;  // a line each

    ErrorLog() {
        errors.clear();
        reportErrorsTo([](const std::string& line) { errors += line + "\n"; });
    }
    ~ErrorLog() { reportErrorsTo(nullptr); }
    ErrorLog(const ErrorLog&) = delete;
};
