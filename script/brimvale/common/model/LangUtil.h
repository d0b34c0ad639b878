#pragma once

#include <string>
#include <vector>

struct LangBuilder;

// Texts that the server builds from ours: it sends a text's number, and where the values for its gaps stand in a JSON text.
namespace LangUtil {

std::string resolveLangBuilder(const std::vector<LangBuilder>& builders, const std::string& extraInfo);  // one behind the other
std::string resolveRichText(const std::vector<LangBuilder>& builders, const std::string& extraInfo);     // the same for a RichLabel
std::string resolveSingleLangBuilder(const LangBuilder& builder, const std::string& extraInfo);
std::string resolveSingleLang(int id);
std::string orUnknown(const std::string& text);  // for what the player has to hear: never empty

}  // namespace LangUtil
