/*
 * Writes log lines to the console, keeps a copy of them in memory while one is wanted, and fills
 * patterns with typed values. Once a reporter is set, errors go to it and no longer to stderr.
 * formatText never passes a pattern on to printf: readMark collects the flags, width and
 * precision, the kind of the value decides the type, and print formats that single value. So a
 * letter that does not suit its value cannot make printf read the wrong type.
 */
#include "engine/platform/Log.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <memory>
#include <mutex>
#include <utility>
#if __has_include(<execinfo.h>)
#include <execinfo.h>
#endif

#include "engine/platform/LogCopy.h"

static ErrorReporter errorReporter = nullptr;

void reportErrorsTo(ErrorReporter reporter) { errorReporter = reporter; }

std::string traceback() {
    std::string lines;
#if __has_include(<execinfo.h>)
    void* calls[64];
    const int count = backtrace(calls, std::size(calls));
    const std::unique_ptr<char*, decltype(&std::free)> names(backtrace_symbols(calls, count), &std::free);
    // Starts at 1 to leave out this function itself. The names lie in one block with their table,
    // so a single free is enough, and the table is null when there was no memory.
    for (int i = 1; names && i < count; ++i) lines += names.get()[i] + std::string("\n");
#endif
    return lines;
}

// Texts of the server come along, and a terminal obeys what control characters say.
static std::string harmless(std::string line) {
    for (size_t at = 0; at < line.size(); ++at) {
        const auto c = static_cast<unsigned char>(line[at]);
        // In UTF-8 the controls U+0080 to U+009F are C2 followed by 80 to 9F. The same second byte
        // after another first one belongs to an ordinary letter and stays.
        const bool isSecond = at > 0 && line[at - 1] == '\xC2';  // then it is one of another 32 of them
        if ((c < ' ' && c != '\n' && c != '\t') || c == 127 || (isSecond && c >= 0x80 && c < 0xA0)) line[at] = '?';
    }
    return line;
}

static struct {
    std::mutex access;
    bool isWanted = false;
    std::string lines;
} copied;

void copyLog(bool isWanted) {
    const std::lock_guard lock(copied.access);
    copied.isWanted = isWanted;
    // Cleared when switched on as well as off, so a new copy never begins with old lines.
    copied.lines.clear();
}

std::string takeLogCopy() {
    const std::lock_guard lock(copied.access);
    return std::exchange(copied.lines, {});
}

static void copy(const std::string& line) {
    constexpr size_t most = 1 << 20;
    const std::lock_guard lock(copied.access);
    if (!copied.isWanted) return;
    copied.lines += line + "\n";
    // Drops the oldest bytes: at 1048600 the first 24 go and 1048576 stay. The cut may fall inside
    // a line.
    if (copied.lines.size() > most) copied.lines.erase(0, copied.lines.size() - most);
}

void writeInfo(const std::string& line) {
    copy(line);
    std::fprintf(stdout, "%s\n", harmless(line).c_str());
}

void writeError(const std::string& line) {
    copy("error: " + line);
    if (errorReporter) return errorReporter(line);
    std::fprintf(stderr, "error: %s\n", harmless(line).c_str());
}

// The flags, width and precision of a mark, read here so that printf only ever sees marks of our own making.
static std::string readMark(std::string_view pattern, size_t& at) {
    const auto isOneOf = [&](std::string_view set) { return at < pattern.size() && set.find(pattern[at]) != set.npos; };
    std::string mark = "%";
    while (isOneOf("-+ 0#")) mark += pattern[at++];
    // Digits beyond the third are read but not kept, so "%12345d" has a width of 123. This bounds
    // how much text one mark can produce.
    for (int digits = 0; isOneOf("0123456789"); ++at)
        if (++digits <= 3) mark += pattern[at];
    if (!isOneOf(".")) return mark;
    mark += pattern[at++];
    for (int digits = 0; isOneOf("0123456789"); ++at)
        if (++digits <= 2) mark += pattern[at];
    return mark;
}

template <class T>
static std::string print(const std::string& mark, T value) {
    // The first call only measures, the second writes. The extra byte is for the closing zero, for
    // which a string has room behind its end.
    const int length = std::snprintf(nullptr, 0, mark.c_str(), value);
    std::string out(length > 0 ? length : 0, '\0');
    std::snprintf(out.data(), out.size() + 1, mark.c_str(), value);
    return out;
}

// As near as a whole number can be.
static long long toWhole(double real) {
    // Just below 2^63, about 9.223e18; converting a real beyond the range of long long is
    // undefined. NaN has to be caught before, since clamp lets it through.
    constexpr double most = 9.2e18;
    return std::isnan(real) ? 0 : static_cast<long long>(std::clamp(real, -most, most));
}

std::string formatText(std::string_view pattern, const std::vector<FormatValue>& values) {
    std::string out;
    size_t next = 0;
    for (size_t at = 0; at < pattern.size();) {
        if (pattern[at] != '%') {
            out += pattern[at++];
            continue;
        }
        const size_t start = at++;
        if (at < pattern.size() && pattern[at] == '%') {
            out += pattern[at++];
            continue;
        }
        const std::string mark = readMark(pattern, at);
        // "%5y" stays as it is and uses up no value: "%5" is added here, and the next round adds
        // the y.
        if (at == pattern.size() || next == values.size() || std::string_view("sdiufgxX").find(pattern[at]) == std::string_view::npos) {
            out += pattern.substr(start, at - start);  // no mark of ours, or no value for it: show it as it stands
            continue;
        }
        const char conversion = pattern[at++];
        const FormatValue& v = values[next++];
        const bool asReal = conversion == 'f' || conversion == 'g';
        // A text is shown as text whatever the letter: "%5d" with "ab" gives "   ab". It is copied
        // first because a view need not end in a zero. A whole number under %s is printed as %d. A
        // real under %s gets up to 14 significant digits unless the mark has a precision, so 2.0
        // gives "2"; under %d it loses its fraction, so 2.7 gives "2" as well.
        if (v.kind == FormatValue::Text)
            out += print((mark + "s"), std::string(v.text).c_str());
        else if (asReal)
            out += print(mark + conversion, v.kind == FormatValue::Real ? v.real : static_cast<double>(v.whole));
        else if (v.kind == FormatValue::Whole)
            out += print(mark + "ll" + (conversion == 's' ? 'd' : conversion), v.whole);
        else if (conversion == 's')
            out += print(mark + (mark.find('.') == mark.npos ? ".14g" : "g"), v.real);
        else
            out += print(mark + "ll" + conversion, toWhole(v.real));
    }
    return out;
}
