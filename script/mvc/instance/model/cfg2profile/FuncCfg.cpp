#include "mvc/instance/model/cfg2profile/FuncCfg.h"

#include "Talk.tables.h"
#include "base/Services.h"
#include "brimvale/language/Lang.h"

std::string FuncCfg::getLangStrFromTalk(int funcId, int param) {
    const auto& talks = talk_TalkTempalteVO;
    for (const auto key : talks.getKeyList())
        if (talks.getFuncId(key) == funcId && talks.getParam(key) == param) return talks.getContentId(key);
    return l_lang->getText("");
}
