#include "brimvale/common/model/LangUtil.h"

#include "base/Json.h"
#include "base/Services.h"
#include "base/widget/RichText.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Log.h"
#include "network/shared.h"

namespace LangUtil {

// What the gaps of a text are filled with.
using Clean = std::string (*)(const std::string& value);

static std::string resolve(const LangBuilder& builder, const std::string& extraInfo, Clean clean) {
    if (builder.langs.empty()) return "";
    const std::string text = resolveSingleLang(builder.langs[0]);
    if (builder.langs.size() == 1) return text;

    const Value extra = json2tableOrNull(extraInfo);
    std::vector<std::string> values;
    for (size_t i = 1; i < builder.langs.size(); ++i) values.push_back(clean(extra[builder.langs[i]].toText()));
    return formatText(text, {values.begin(), values.end()});
}

static std::string asItIs(const std::string& value) { return value; }

// Players choose their names, and one with a tag in it would change the rest of the line.
static std::string withoutTags(const std::string& value) {
    std::string text;
    for (const RichSegment& segment : parseRichText(value, {})) text += segment.text;
    std::erase_if(text, [](char letter) { return letter == '[' || letter == '#'; });
    return text;
}

static std::string resolveAll(const std::vector<LangBuilder>& builders, const std::string& extraInfo, Clean clean) {
    std::string text;
    for (const auto& builder : builders) text += resolve(builder, extraInfo, clean);
    return text;
}

std::string resolveLangBuilder(const std::vector<LangBuilder>& builders, const std::string& extraInfo) {
    return resolveAll(builders, extraInfo, asItIs);
}

std::string resolveRichText(const std::vector<LangBuilder>& builders, const std::string& extraInfo) {
    return resolveAll(builders, extraInfo, withoutTags);
}

std::string resolveSingleLangBuilder(const LangBuilder& builder, const std::string& extraInfo) {
    return resolve(builder, extraInfo, asItIs);
}

std::string orUnknown(const std::string& text) { return text.empty() ? l_lang->getText("UnknownToClient") : text; }

std::string resolveSingleLang(int id) { return l_lang->getLanguageText(std::to_string(id)); }

}  // namespace LangUtil
