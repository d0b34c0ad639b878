#include "brimvale/language/Lang.h"

#include <ranges>

#include "engine/platform/Files.h"
#include "engine/platform/Log.h"
#include "engine/text/TextField.h"
#include "engine/widget/Button.h"

// Turns \n and \\ back into what they stand for. The text only gets shorter, so it stays where it is.
static std::string_view unescape(char* begin, char* end) {
    char* to = begin;
    for (char* from = begin; from != end; ++from) {
        if (*from == '\\' && from + 1 != end)
            *to++ = *++from == 'n' ? '\n' : *from;
        else
            *to++ = *from;
    }
    return {begin, to};
}

// A line holds a key, a tabulator and the text. What comes first among files may be a translation, and the others have what it lacks.
void Lang::load(const std::string& language) {
    texts.clear();
    file.clear();
    for (const std::string& folder : files().searchPaths | std::views::reverse)
        if (const auto found = files().read(folder + "/texts/" + language)) file += *found + "\n";
    if (file.empty()) printError("there are no texts in the language %s", language);
    for (size_t begin = 0, end; begin < file.size(); begin = end + 1) {
        end = std::min(file.find('\n', begin), file.size());
        const size_t tab = file.find('\t', begin);
        if (tab < end) texts[std::string_view(file).substr(begin, tab - begin)] = unescape(&file[tab + 1], &file[end]);
    }
}

std::string Lang::getText(std::string_view key) const {
    const auto text = texts.find(key);
    return std::string(text == texts.end() ? key : text->second);
}

std::vector<std::string> Lang::getTexts(const std::string& key, int first, int last) const {
    std::vector<std::string> texts;
    for (int i = first; i <= last; ++i) texts.push_back(getText(key + std::to_string(i)));
    return texts;
}

std::string Lang::getLanguageText(std::string_view key) const {
    const bool isNumber = key.find_first_not_of("0123456789") == key.npos;
    if (!isNumber || texts.contains(key)) return getText(key);
    if (key.find_first_not_of('0') != key.npos) printInfo("the server says text %s, which server.ui lacks", key);
    return "";
}

void Lang::setString(ui::Node* widget, std::string_view key) const {
    if (auto* text = dynamic_cast<ui::Text*>(widget))
        text->setString(getText(key));
    else if (auto* button = dynamic_cast<ui::Button*>(widget))
        button->setString(getText(key));
    else if (auto* field = dynamic_cast<ui::TextField*>(widget))
        field->setPlaceHolder(getText(key));
}
