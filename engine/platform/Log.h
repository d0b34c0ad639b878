#pragma once

#include <exception>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// The log, and texts made from a pattern. A pattern's marks are those of printf (%s %d %02d %.1f %%), but a
// mark takes whatever value comes: patterns also come from language files, and a wrong one must not do harm.
class FormatValue {
public:
    FormatValue(std::string_view t) : text(t), kind(Text) {}
    FormatValue(const std::string& t) : text(t), kind(Text) {}
    FormatValue(const char* t) : text(t ? t : "nil"), kind(Text) {}
    template <class T>
    requires std::is_arithmetic_v<T> || std::is_enum_v<T> FormatValue(T n) {
        if constexpr (std::is_floating_point_v<T>)
            real = n, kind = Real;
        else
            whole = static_cast<long long>(n), kind = Whole;
    }

private:
    friend std::string formatText(std::string_view, const std::vector<FormatValue>&);
    std::string_view text;
    long long whole = 0;
    double real = 0;
    enum { Text, Whole, Real } kind;
};

std::string formatText(std::string_view pattern, const std::vector<FormatValue>& values);

void writeInfo(const std::string& line);
void writeError(const std::string& line);

template <class... Values>
void printInfo(std::string_view pattern, const Values&... values) {
    writeInfo(formatText(pattern, {FormatValue(values)...}));
}

// For mistakes of the program and of its files. A crash reporter or a test may take over with reportErrorsTo.
template <class... Values>
void printError(std::string_view pattern, const Values&... values) {
    writeError(formatText(pattern, {FormatValue(values)...}));
}

using ErrorReporter = void (*)(const std::string& line);
void reportErrorsTo(ErrorReporter reporter);  // null: back to the log
std::string traceback();                      // the calls that have led here, a line each; empty where the system can't tell

// Runs a callback of the frame loop. An exception that escapes it ends this callback only and is reported.
template <class Callback>
void guarded(Callback&& callback) {
    try {
        callback();
    } catch (const std::exception& e) {
        printError("%s", e.what());
    }
}
