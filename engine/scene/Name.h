#pragma once

#include <string>
#include <string_view>

namespace ui {

// A text kept once for the whole process, so that comparing two names compares two pointers.
// Screens seek hundreds of widgets by name, each time through a whole tree.
class Name {
public:
    Name() = default;
    Name(std::string_view text);
    Name(const char* text) : Name(std::string_view(text)) {}
    Name(const std::string& text) : Name(std::string_view(text)) {}
    const std::string& text() const;
    bool empty() const { return !kept; }
    friend bool operator==(Name, Name) = default;

private:
    const std::string* kept = nullptr;
};

}  // namespace ui
