#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/platform/Log.h"

namespace ui {
class Node;
}

// The texts of the player's language, by key (l_lang). The layout texts hold them: a widget's own text has the key
// "<Module>_<Widget>", those for code have keys like "ArenaMainLogic0".
class Lang {
public:
    Lang() { load("en"); }
    void load(const std::string& language);

    // A text that is no key comes back as it is, so what is a text already may be asked for again.
    std::string getText(std::string_view key) const;
    // With values in its gaps, as in getText("HomeMainViewLogic1", {level}).
    std::string getText(std::string_view key, const std::vector<FormatValue>& values) const { return formatText(getText(key), values); }
    // Those of numbered keys, as in getTexts("Profile_GuildGranary", 0, 13): the lines of a GlobalHelp.
    std::vector<std::string> getTexts(const std::string& key, int first, int last) const;
    // For a text that the server names by key or number. A number that we have no text for gives none.
    std::string getLanguageText(std::string_view key) const;
    // The edition's own version of a text: this one has none.
    std::string getClientText(std::string_view text) const { return std::string(text); }
    // Shows a text on a label, a button or, as its hint, in a text field.
    void setString(ui::Node* widget, std::string_view key) const;
    // Each text passes through here before it is shown, whoever wrote it. English changes nothing.
    std::string_view replaceStr(std::string_view text) const { return text; }

private:
    std::string file;  // the table points into it
    std::unordered_map<std::string_view, std::string_view> texts;
};
