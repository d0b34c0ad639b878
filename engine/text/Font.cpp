#include "engine/text/Font.h"

#include <algorithm>
#include <map>

#include "engine/platform/Files.h"

namespace ui {

namespace {

// What texts ask for, and the client's own font for it. A file of that name takes its place.
struct OwnFont {
    std::string_view name;
    const char* file;
};
constexpr OwnFont ownFonts[] = {
    {"image/font/font.ttf", "/usr/share/fonts/opentype/cabin/Cabin-SemiBold.otf"},
    {"image/font/strong.ttf", "/usr/share/fonts/opentype/cabin/Cabin-Bold.otf"},
    {"image/font/title.ttf", "/usr/share/fonts/truetype/averia-gwf/AveriaSerifGWF-Bold.ttf"},
};

// The usual one, and those for the letters that it lacks: other alphabets, Chinese, emoji.
const std::vector<std::shared_ptr<Face>>& ownFaces() {
    static const auto& faces = *new std::vector<std::shared_ptr<Face>>{
        std::make_shared<Face>(ownFonts[0].file),
        std::make_shared<Face>("/usr/share/fonts/truetype/open-sans/OpenSans-Semibold.ttf"),
        std::make_shared<Face>("/usr/share/fonts/truetype/wqy/wqy-microhei.ttc"),
        std::make_shared<Face>("/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf"),
    };
    return faces;
}

}  // namespace

Face& emojiFace() { return *ownFaces().back(); }

Font::Font(Name name) : faces(ownFaces()), fileName(name) {
    if (name.empty()) return;
    const std::string path = files().find(name.text());
    std::string file = path.empty() ? name.text() : path;
    for (const auto& own : ownFonts)
        if (path.empty() && file == own.name) file = own.file;
    if (file == ownFonts[0].file) return;
    auto face = std::make_shared<Face>(file);
    if (face->open()) faces.insert(faces.begin(), face);
}

bool Font::exists(std::string_view name) {
    return std::ranges::find(ownFonts, name, &OwnFont::name) != std::end(ownFonts) || files().exists(name);
}

Font& Font::get(Name name) {
    static auto& fonts = *new std::map<const std::string*, std::unique_ptr<Font>>;
    auto& font = fonts[name.empty() ? nullptr : &name.text()];
    if (!font) font.reset(new Font(name));
    return *font;
}

const Font::Letter& Font::letter(char32_t character) {
    const auto [found, isNew] = letters.try_emplace(character);
    Letter& letter = found->second;
    if (!isNew) return letter;
    for (auto& face : faces) {
        const unsigned index = face->indexOf(character);
        if (index == 0) continue;
        return letter = {face.get(), index, face->advance(index)};
    }
    return letter;
}

}  // namespace ui
