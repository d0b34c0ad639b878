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

static char32_t pick(std::u32string_view emojis, uint32_t seed) { return emojis[seed % emojis.size()]; }

// The one with the last two digits of the name's number.
static char32_t pick(std::u32string_view emojis, const PictureName& name) {
    const size_t number = name.number % 100;
    return number >= 1 && number <= emojis.size() ? emojis[number - 1] : pick(emojis, name.seed);
}

Drawn thing(const Thing& thing) {
    ui::Brush brush({80, 80});
    {
        const auto there = brush.at({40, 40});
        draw(brush, thing);
    }
    return brush.take();
}

Drawn feature(const PictureName& name) {
    return icon(pick(U"🏯🏹⚔🛡🎁🏆🐉🐯🗺🎲🎪🏮🔨📜🧧🎯⛩🚩👑🍶", name.seed), 80);
}

Drawn country(const PictureName& name) {
    constexpr std::u32string_view signs = U"🛡🌊🔥🌲";
    return icon(name.number >= 1 && name.number <= 4 ? signs[name.number - 1] : U'🏯', 80);
}

// So it is with beasts: 1 a stag, 2 an otter, 3 a fox, 4 a wren, 5 what lives in the lake, 6 a hound; from 7 on, what lives in caves.
Drawn beast(const PictureName& name) {
    return icon(pick(U"🦌🦦🦊🐦🐉🐺🦇👻🦀🍄🐙🐻🐅🐎🐂🦅🐢🐘🦁🐒🦚🐍🐗", name), 160);
}

}  // namespace drawings
