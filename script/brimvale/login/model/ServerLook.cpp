#include "brimvale/login/model/ServerLook.h"

#include "base/Services.h"
#include "base/theme/Palette.h"
#include "brimvale/enum/kServerStatus.h"
#include "brimvale/language/Lang.h"

ServerLook serverLook(int status) {
    switch (status) {
        case kServerStatus::kFull: return {palette::red, l_lang->getText("ServerLook2")};
        case kServerStatus::kBusy: return {palette::orange, l_lang->getText("ServerLook1")};
        default: return {palette::green, l_lang->getText("ServerLook0")};
    }
}
