/*
 * Writes a battle message to a text file in the form of a Lua table. `save` turns the message into
 * a Value, `serialize` walks that recursively, and `writeFile` puts the text on disk. On platforms
 * other than Windows, or without the download flag, `save` does nothing.
 */
#include "profile/BattleCapture.h"

#include <cstdio>

#include "base/HostConfig.h"
#include "base/Value.h"
#include "engine/platform/Device.h"
#include "engine/platform/Log.h"
#include "network/Layout.h"
#include "network/battle.h"

void BattleCapture::save(const GCBattleVsInfoMessage& info) {
    if (!hostConfig.IS_DOWNLOAD_PACKAGE || device().platform() != Platform::Windows) return;
    const std::string path = hostConfig.DOWNLOAD_PATH + "TestData" + std::to_string(device().time()) + ".txt";
    if (!writeFile(path, serialize(toValue(info)))) printInfo("cannot write %s", path);
}

static std::string quote(const std::string& text) {
    std::string quoted = "\"";
    for (const char c : text) {
        // The newline itself stays in the text, behind a backslash. Other control characters get
        // exactly three decimal digits, so a tab followed by "5" becomes \0095 and the 5 isn't
        // read as part of the code.
        if (c == '"' || c == '\\' || c == '\n')
            (quoted += '\\') += c;
        else if (static_cast<unsigned char>(c) < ' ')
            quoted += formatText("\\%03d", {c});
        else
            quoted += c;
    }
    return quoted + '"';
}

std::string BattleCapture::serialize(const Value& value, const std::string& indent) {
    const Value::Held& held = value.getHeld();
    if (std::holds_alternative<bool>(held)) return value.toBool() ? "true" : "false";
    if (std::holds_alternative<std::string>(held)) return quote(value.toText());
    if (!value.isTable()) return value.toText();
    std::string text = "{\n" + indent;
    for (const auto& [key, member] : value.pairs())
        text += formatText("[%s]=%s,\n%s", {serialize(key), serialize(member, indent + "\t"), indent});
    return text + "}";
}

bool BattleCapture::writeFile(const std::string& path, const std::string& text, const char* mode) {
    std::FILE* file = std::fopen(path.c_str(), mode);
    if (!file) return false;
    const bool written = std::fwrite(text.data(), 1, text.size(), file) == text.size();
    // `fclose` stands first so that the file is closed after a short write too. Its result counts
    // because buffered bytes may fail to reach the disk only here.
    return std::fclose(file) == 0 && written;
}
