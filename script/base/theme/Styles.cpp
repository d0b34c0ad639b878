#include "base/theme/Styles.h"

#include <charconv>
#include <utility>

#include "base/theme/Palette.h"

static constexpr std::pair<std::string_view, ui::Color> textColors[] = {
    {"white", palette::white}, {"grey", palette::grey}, {"gold", palette::gold},     {"dark", palette::ink},      {"red", palette::red},
    {"green", palette::green}, {"blue", palette::blue}, {"purple", palette::purple}, {"orange", palette::orange},
};

std::optional<TextStyle> textStyle(std::string_view name) {
    const size_t digits = name.find_first_of("0123456789");
    if (digits == std::string_view::npos) return {};
    int size = 0;
    const char* end = name.data() + name.size();
    const auto [read, error] = std::from_chars(name.data() + digits, end, size);
    if (error != std::errc() || read != end || size <= 0) return {};
    for (const auto& [word, color] : textColors)
        if (name.substr(0, digits) == word) return TextStyle{color, static_cast<float>(size)};
    return {};
}

ButtonStyle buttonStyle(std::string_view name) {
    const std::string picture = "image/ui/button/" + std::string(name) + ".png";
    if (name.starts_with("small")) return {picture, {112, 42}, {palette::white, 16}};
    if (name == "tab") return {"image/ui/common/tab.png", {130, 44}, {palette::white, 16}, "image/ui/common/tab_on.png"};
    for (const std::string_view wide : {"yellow", "red", "blue", "green", "grey"})
        if (name == wide) return {picture, {150, 52}, {palette::white, 20}};
    if (name.starts_with("feature/")) return {picture, {72, 72}, {palette::white, 16}, "", 46};
    if (name.starts_with("place/")) return {picture, {112, 136}, {palette::white, 16}, "", 34, 104};
    return {picture, {52, 52}, {palette::white, 16}, "", 36};
}
