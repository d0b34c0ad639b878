#include "engine/text/Font.h"

#include <algorithm>
#include <map>

#include "engine/platform/Files.h"

namespace ui {

namespace {

constexpr const char* ownFont = "image/font/font.ttf";

std::shared_ptr<Face> faceOf(const std::string& name) {
    const std::string path = files().find(name);
    return std::make_shared<Face>(path.empty() ? name : path);  // the log names what is missing
}

// The usual one, and those for the letters that it lacks: other alphabets, Chinese, emoji.
const std::vector<std::shared_ptr<Face>>& ownFaces() {
    static const auto& faces = *new std::vector<std::shared_ptr<Face>>{
        faceOf(ownFont),
        faceOf("image/font/letters.ttf"),
        faceOf("image/font/chinese.ttc"),
        faceOf("image/font/emoji.ttf"),
    };
    return faces;
}

}  // namespace

Face& emojiFace() { return *ownFaces().back(); }

Font::Font(Name name) : faces(ownFaces()), fileName(name) {
    if (name.empty() || name.text() == ownFont) return;
    auto face = faceOf(name.text());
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
