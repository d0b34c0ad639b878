#include "engine/text/Font.h"

#include <map>

#include "engine/platform/Files.h"

namespace ui {

namespace {

// The client's own fonts: Latin, Chinese, emoji.
const std::vector<std::shared_ptr<Face>>& ownFaces() {
    static const auto& faces = *new std::vector<std::shared_ptr<Face>>{
        std::make_shared<Face>("/usr/share/fonts/truetype/open-sans/OpenSans-Semibold.ttf"),
        std::make_shared<Face>("/usr/share/fonts/truetype/wqy/wqy-microhei.ttc"),
        std::make_shared<Face>("/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf"),
    };
    return faces;
}

// What texts ask for when nobody chose a font. Where nobody provides that file, the client's own fonts do.
constexpr const char* usualFont = "image/font/font.ttf";

}  // namespace

Face& emojiFace() { return *ownFaces().back(); }

Font::Font(Name name) : faces(ownFaces()), fileName(name) {
    if (name.empty()) return;
    const std::string path = files().find(name.text());
    if (path.empty() && name == Name(usualFont)) return;
    auto face = std::make_shared<Face>(path.empty() ? name.text() : path);
    if (face->open()) faces.insert(faces.begin(), face);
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
