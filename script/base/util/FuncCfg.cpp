/*
 * Gives the text of the first talk that matches both funcId and param, or that of an empty key.
 */
#include "base/util/FuncCfg.h"

#include "base/Services.h"
#include "base/util/Lookups.h"
#include "brimvale/language/Lang.h"

std::string FuncCfg::getLangStrFromTalk(int funcId, const std::string& param) {
    for (const auto& talk : lookups.talks)
        if (talk.funcId == funcId && talk.param == param) return l_lang->getText(talk.contentId);
    return l_lang->getText("");
}
