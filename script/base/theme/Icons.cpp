#include "base/theme/Drawings.h"
#include "base/theme/Painter.h"
#include "base/theme/Palette.h"

using namespace paint;

namespace drawings {

static constexpr struct {
    std::string_view words;
    char32_t emoji;
} meanings[] = {
    {"achievement rank trophy", U'🏆'},
    {"activity party", U'🎉'},
    {"arena", U'🏟'},
    {"armor martialskills", U'🥋'},
    {"army flag", U'🚩'},
    {"bag", U'🎒'},
    {"battle fight sword war", U'⚔'},
    {"bell", U'🔔'},
    {"book spiritual", U'📖'},
    {"boots", U'👢'},
    {"boss", U'👹'},
    {"bow raid", U'🏹'},
    {"box chest gift reward", U'🎁'},
    {"buff exp", U'✨'},
    {"cart", U'🛒'},
    {"chat", U'💬'},
    {"city raidcity tower tqt", U'🏯'},
    {"cloud", U'☁'},
    {"crown vip", U'👑'},
    {"dice", U'🎲'},
    {"door", U'🚪'},
    {"dragon", U'🐉'},
    {"energy lightning", U'⚡'},
    {"equip shield", U'🛡'},
    {"fire", U'🔥'},
    {"fish", U'🐟'},
    {"flower", U'🌸'},
    {"food", U'🍚'},
    {"forest", U'🌲'},
    {"friend", U'🤝'},
    {"gate temple", U'⛩'},
    {"gem", U'💎'},
    {"guild alliance", U'🏰'},
    {"hammer", U'🔨'},
    {"heart", U'❤'},
    {"helmet", U'🪖'},
    {"home house", U'🏡'},
    {"horse", U'🐎'},
    {"hour time", U'⏳'},
    {"jade", U'💚'},
    {"key", U'🔑'},
    {"king", U'🤴'},
    {"mountain", U'⛰'},
    {"letter mail", U'✉'},
    {"market shop", U'🛍'},
    {"medal gsws", U'🏅'},
    {"moon", U'🌙'},
    {"fyj notice quest scroll task", U'📜'},
    {"potion", U'🧪'},
    {"recruit wine", U'🍶'},
    {"ring", U'💍'},
    {"search", U'🔍'},
    {"seed", U'🌱'},
    {"setting settings", U'⚙'},
    {"share", U'📣'},
    {"ship", U'⛵'},
    {"skill", U'🌀'},
    {"mausoleum skull", U'💀'},
    {"soldier", U'💂'},
    {"soul", U'👻'},
    {"stone", U'🪨'},
    {"sun", U'☀'},
    {"tea", U'🍵'},
    {"ticket", U'🎫'},
    {"tiger", U'🐅'},
    {"totem", U'🗿'},
    {"tree", U'🌳'},
    {"water", U'💧'},
    {"weapon", U'🗡'},
    {"wheel", U'🎡'},
    {"wings", U'🪽'},
    {"wood", U'🪵'},
    {"world", U'🗺'},
};

char32_t emojiFor(std::string_view word) {
    for (const auto& [words, emoji] : meanings)
        if (hasWord(words, word)) return emoji;
    return 0;
}

Drawn icon(char32_t emoji, float size) {
    Painter painter({size, size});
    painter.draw(emoji, size * 0.76f, {size / 2, size / 2});
    return painter.take();
}

// What stands alone on a screen is larger than an icon.
static bool isLarge(const PictureName& name) {
    constexpr std::string_view folders = "animals city fyj god martialskills raidcity six smithy spiritual totem tqt";
    return std::ranges::any_of(name.words, [&](const std::string& word) { return hasWord(folders, word); });
}

Drawn thing(const Thing& thing, const PictureName& name) { return picture(thing, isLarge(name) ? 2 : 1); }

}  // namespace drawings
