#include "base/ServerSwitches.h"

#include <map>

bool setSwitch(std::string_view name, std::string_view value) {
    static const std::map<std::string_view, Switch*> switches = {
        {"MESSAGECRYPTO", &MESSAGECRYPTO},
        {"CLOSE_REFRESH_SWITCH", &CLOSE_REFRESH_SWITCH},
        {"SHIELDEMOJISWITCH", &SHIELDEMOJISWITCH},
        {"GOLD_COST_CONFIRM", &GOLD_COST_CONFIRM},
        {"LOCAL_PUSH_SWITCH", &LOCAL_PUSH_SWITCH},
        {"ANTIADDICTIONSWITCH", &ANTIADDICTIONSWITCH},
        {"GO_MARKET_SWITCH", &GO_MARKET_SWITCH},
        {"WEI_XIN_SHARE_SWITCH", &WEI_XIN_SHARE_SWITCH},
        {"CMB_ACTION", &CMB_ACTION},
        {"SHOW_GUIDE_BATTLE", &SHOW_GUIDE_BATTLE},
        {"CHOOSEOLDUSERSWITCH", &CHOOSEOLDUSERSWITCH},
    };
    static const std::map<std::string_view, std::string*> texts = {
        {"GAMENNOTICEURL", &GAMENNOTICEURL},
        {"WEBCHARGE", &WEBCHARGE},
        {"SHIELDDEVICELIST", &SHIELDDEVICELIST},
        {"NEEDSHIELDPLAPORMLIST", &NEEDSHIELDPLAPORMLIST},
        {"CMB_URL_STATE", &CMB_URL_STATE},
        {"CMB_URL1", &CMB_URL1},
        {"CMB_URL2", &CMB_URL2},
    };
    if (const auto found = switches.find(name); found != switches.end())
        *found->second = value.empty() ? Switch::unset : value == "0" ? Switch::off : Switch::on;
    else if (const auto text = texts.find(name); text != texts.end())
        *text->second = value;
    else if (name == "LOCAL_CHECKDOT_SWITCH")
        LOCAL_CHECKDOT_SWITCH = value == "1";
    else
        return false;
    return true;
}
