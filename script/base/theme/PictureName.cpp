/*
 * Splits a picture's name into lower-case words, a number and a seed. The constructor hashes the
 * whole name, takes words and number from the part between the last slash and the next dot, and
 * puts the folders' words behind them. has searches those words, while hasWord searches a plain
 * list parted by spaces.
 */
#include "base/theme/PictureName.h"

#include <algorithm>

static bool isLetter(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c & 0x80); }
static bool isDigit(char c) { return c >= '0' && c <= '9'; }
static bool isCapital(char c) { return c >= 'A' && c <= 'Z'; }

// Ends a word before a capital that follows a small letter, and at everything that is no letter.
static void addWords(std::string_view text, std::vector<std::string>& words) {
    std::vector<std::string> found;
    bool goesOn = false;
    for (size_t at = 0; at < text.size(); ++at) {
        if (!isLetter(text[at])) {
            goesOn = false;
            continue;
        }
        // goesOn is true only after a letter, so text[at - 1] exists here. "barBack" gives bar and
        // back, "HPBar" the single word hpbar.
        if (!goesOn || (isCapital(text[at]) && !isCapital(text[at - 1]))) found.emplace_back();
        found.back() += static_cast<char>(isCapital(text[at]) ? text[at] + 32 : text[at]);
        goesOn = true;
    }
    words.insert(words.end(), found.rbegin(), found.rend());
}

static int lastNumber(std::string_view text) {
    size_t end = text.size();
    while (end > 0 && !isDigit(text[end - 1])) --end;
    int number = 0, place = 1;
    // Reads backwards and stops after nine digits, so that neither number nor place overflows an
    // int.
    for (int digits = 0; end > 0 && isDigit(text[end - 1]) && digits < 9; --end, ++digits, place *= 10)
        number += (text[end - 1] - '0') * place;
    return number;
}

// text only points to the caller's characters, which have to outlive this object.
PictureName::PictureName(std::string_view name) : text(name) {
    seed = 2166136261u;
    for (const char c : name) seed = (seed ^ static_cast<uint8_t>(c)) * 16777619u;
    seed ^= seed >> 15;

    // Without a slash rfind gives npos, and npos + 1 wraps to 0, the start of the name.
    const size_t slash = name.rfind('/') + 1, dot = name.find('.', slash);
    const std::string_view proper = name.substr(slash, dot == name.npos ? name.npos : dot - slash);
    addWords(proper, words);
    number = lastNumber(proper);
    // Has to be taken before the folders' words are added.
    folderWords = words.size();
    addWords(name.substr(0, slash), words);
}

bool PictureName::has(std::string_view word) const { return std::ranges::find(words, word) != words.end(); }

bool hasWord(std::string_view words, std::string_view word) {
    for (size_t at = words.find(word); at != words.npos; at = words.find(word, at + 1)) {
        const size_t end = at + word.size();
        if ((at == 0 || words[at - 1] == ' ') && (end == words.size() || words[end] == ' ')) return true;
    }
    return false;
}
