#pragma once

#include <memory>
#include <unordered_map>

#include "engine/scene/Name.h"
#include "engine/text/Face.h"

namespace ui {

// What texts are written in: a font file, and others for the letters that it lacks. image/font/font.ttf is the client's own for
// texts, strong.ttf for what weighs more, and title.ttf for places, titles and buttons.
class Font {
public:
    // A name is a font file, or empty for the client's own font. There is always a font: for one that is
    // missing or broken the client's own stands in.
    static Font& get(Name name);
    static bool exists(std::string_view name);  // to be asked about a name that a server has sent: each Name stays for ever

    struct Letter {
        Face* face = nullptr;  // null: no font has it, and nothing is shown
        unsigned index = 0;
        float advance = 0;  // at a font size of 1
    };
    const Letter& letter(char32_t character);
    float ascent() { return main().ascent(); }
    float descent() { return main().descent(); }
    Name name() const { return fileName; }

private:
    explicit Font(Name name);
    Face& main() { return *faces.front(); }
    std::vector<std::shared_ptr<Face>> faces;  // the first that has a letter draws it
    std::unordered_map<char32_t, Letter> letters;
    Name fileName;
};

Face& emojiFace();

}  // namespace ui
