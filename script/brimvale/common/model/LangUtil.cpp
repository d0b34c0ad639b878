#include "brimvale/common/model/LangUtil.h"

#include "base/Json.h"
#include "base/Services.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Log.h"
#include "network/shared.h"

namespace LangUtil {

std::string resolveLangBuilder(const std::vector<LangBuilder>& builders, const std::string& extraInfo) {
    std::string text;
    for (const auto& builder : builders) text += resolveSingleLangBuilder(builder, extraInfo);
    return text;
}

std::string resolveSingleLangBuilder(const LangBuilder& builder, const std::string& extraInfo) {
    if (builder.langs.empty()) return "";
    const std::string text = resolveSingleLang(builder.langs[0]);
    if (builder.langs.size() == 1) return text;

    const Value extra = json2tableOrNull(extraInfo);
    std::vector<std::string> values;
    for (size_t i = 1; i < builder.langs.size(); ++i) values.push_back(extra[builder.langs[i]].toText());
    return formatText(text, {values.begin(), values.end()});
}

std::string resolveSingleLang(int id) { return l_lang->getLanguageText(std::to_string(id)); }

}  // namespace LangUtil
