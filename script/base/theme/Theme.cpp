/*
 * Chooses the drawing for a picture's name. Names with "button" or "bar" in them come first, then
 * things in the icon and item folders; after that the words are tried one by one against the rules
 * and the known things. What is left is an effect, chosen by its first folder, or an unknown
 * picture, which is logged if its path starts with "image/".
 */
#include "base/theme/Theme.h"

#include <algorithm>

#include "base/theme/Drawings.h"
#include "base/theme/Things.h"
#include "base/theme/town/TownPictures.h"
#include "engine/platform/Log.h"

using namespace drawings;

static Drawn inTown(const PictureName& name) { return town::drawPicture(name.text); }

// Each rule's words; the first rule that knows a word of the name draws it.
static constexpr struct {
    std::string_view words;
    Drawn (*draw)(const PictureName&);
} rules[] = {
    {"sz", digits},
    {"valley street landmark building wayfarer signboard halo padlock lantern pennant road", inTown},
    {"panel window dialog popup inner board", panel},
    {"sheet", sheet},
    {"inside", inside},
    {"foot", sheetFoot},
    {"stripe", stripe},
    {"winner", winner},
    {"row cell list entry", row},
    {"input", input},
    {"plate note label strip tip", plate},
    {"bubble", bubble},
    {"title header banner ribbon", title},
    {"tab", tab},
    {"progress", bar},
    {"line divider", line},
    {"fade", fade},
    {"mask black dark", shade},
    {"frame border quality", frame},
    {"button btn arrow close help plus minus", button},
    {"level badge", badge},
    {"shadow", shadow},
    {"light glow effect", light},
    {"block", block},
    {"garden", garden},
    {"sectors", sectors},
    {"sand", sand},
    {"sky", sky},
    {"maps", meadow},
    {"waiting", waiting},
    {"empty none transparent", nothing},
    {"map", country},
    {"bg background scene back", landscape},
    {"head portrait avatar", head},
    {"halfbody body", body},
    {"figure", figure},
};

static bool isIn(std::string_view folders, const PictureName& name) {
    // Skips the words of the name proper, which stand before folderWords.
    return std::any_of(name.words.begin() + name.folderWords, name.words.end(), [&](const auto& word) { return hasWord(folders, word); });
}

Drawn drawPicture(std::string_view text) {
    const PictureName name(text);
    // has looks at folders as well, so what lies in a button folder is drawn as a button whatever
    // its own name says.
    if (name.has("button")) return button(name);
    // Has to come before the words are tried: in "bar_back" the last word, back, would get a
    // landscape.
    if (name.has("bar")) return bar(name);
    if (isIn("icon item", name))  // whatever else its words mean
        for (const std::string& word : name.words)
            if (const auto found = thingOf(word, name.number)) return picture(*found);
    for (const std::string& word : name.words) {
        // The words are the outer loop, so the word nearest the name's end wins even if an earlier
        // one has a rule higher up in the table.
        for (const auto& rule : rules)
            if (hasWord(rule.words, word)) return rule.draw(name);
        if (const auto found = thingOf(word, name.number)) return picture(*found);
    }
    // A folderWords of 0 means that the name proper has no letters.
    const bool effect = name.folderWords == 0 && !text.starts_with("image/");  // its frames are numbers in a sheet, as in "4005/B/0001.png"
    if (!effect) {
        if (text.starts_with("image/")) printError("nothing is drawn for %s", text);
        return unknown(name);
    }
    const std::string_view sheet = text.substr(0, text.find('/'));
    return sheet == "22" ? glow(name) : sheet == "41" ? aura(name) : light(name);
}
