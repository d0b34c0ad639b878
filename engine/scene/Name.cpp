/*
 * Keeps each text in a set whose elements stay in place when it grows, so the pointers in names
 * remain valid.
 */
#include "engine/scene/Name.h"

#include <unordered_set>

namespace ui {

struct TextHash {
    using is_transparent = void;
    size_t operator()(std::string_view t) const { return std::hash<std::string_view>()(t); }
};

Name::Name(std::string_view text) {
    if (text.empty()) return;
    static auto& names = *new std::unordered_set<std::string, TextHash, std::equal_to<>>;  // outlives every static node
    // The lookup takes the view itself; a string is made just for a new text.
    const auto found = names.find(text);
    kept = found != names.end() ? &*found : &*names.emplace(text).first;
}

const std::string& Name::text() const {
    static const std::string none;
    return kept ? *kept : none;
}

}  // namespace ui
