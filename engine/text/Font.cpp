#include "engine/text/Font.h"

#include <algorithm>
#include <map>

#include "engine/platform/Files.h"

namespace ui {

namespace {

constexpr std::string_view ownFont = "image/font/font.ttf";

// The usual one, and those for the letters that it lacks: other alphabets, Chinese, emoji.
const std::vector<std::shared_ptr<Face>>& ownFaces() {
    static const auto& faces = *new std::vector<std::shared_ptr<Face>>{
        std::make_shared<Face>(files().find(ownFont)),
        std::make_shared<Face>(files().find("image/font/letters.ttf")),
        std::make_shared<Face>(files().find("image/font/chinese.ttc")),
        std::make_shared<Face>(files().find("image/font/emoji.ttf")),
    };
    return faces;
}

}  // namespace

Face& emojiFace() { return *ownFaces().back(); }

Font::Font(Name name) : faces(ownFaces()), fileName(name) {
    if (name.empty() || name.text() == ownFont) return;
    const std::string path = files().find(name.text());
    auto face = std::make_shared<Face>(path.empty() ? name.text() : path);  // the log names what is missing
    if (face->open()) faces.insert(faces.begin(), face);
}

bool Font::exists(std::string_view name) { return files().exists(name); }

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
