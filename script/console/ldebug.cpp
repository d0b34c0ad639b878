#include "console/ldebug.h"

#include <fstream>

#include "base/GlobalConfig.h"
#include "base/ServerSwitches.h"
#include "base/Services.h"
#include "base/util/Uri.h"
#include "brimvale/guide/model/GuideModel.h"
#include "brimvale/language/Lang.h"
#include "console/Console.h"
#include "engine/platform/Device.h"
#include "engine/platform/Http.h"
#include "engine/platform/Log.h"
#include "engine/platform/Settings.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile.h"
#include "profile/Profile_Role.h"
#include "sdk/SdkManager.h"

static Console* console = nullptr;  // stays, once it was started

// Past the log, which others may read.
static bool tellInTerminal(const std::string& text) {
    std::ofstream terminal("/dev/tty");
    return static_cast<bool>(terminal << text << std::endl);
}

static void showAlert(const std::string& text) { l_sdk->showAlert(l_lang->getText("ldebug0"), text, l_lang->getText("LoginModel5")); }

bool ldebug::start(const Options& options) {
    if (!options.ip.empty() && options.ip != "127.0.0.1" && options.ip != "localhost") {
        printError("the console is for this machine only, not for %s", options.ip);
        return false;
    }
    if (!console) console = new Console;
    if (!console->listen(options.port)) {
        printError("the console can't have port %d", options.port);
        return false;
    }
    const auto& terminal = console->terminal;
    const std::string text = l_lang->getText("ldebug1", {terminal.getPort(), terminal.getKey()});
    if (device().isPhone()) {
        showAlert(text);
    } else if (!tellInTerminal(text)) {
        console->stop();
        printError("the console has no terminal in which to show its key");
        return false;
    }
    printInfo("Server Start 127.0.0.1:%d", terminal.getPort());
    l_guideModel->guideOpen = false;
    report();
    l_command->destoryModule("Guide");
    return true;
}

void ldebug::probe(std::source_location place) {
    if (!console || !console->terminal.isConnected()) return;
    const std::string file = place.file_name();
    console->probe(formatText("%s:%d", {file.substr(file.rfind('/') + 1), place.line()}), traceback());
}

std::optional<std::string> ldebug::readline() { return console ? console->terminal.readLine() : std::nullopt; }

void ldebug::report() {
    if (!BEFORECHARGE.starts_with("https://")) return;  // nobody on the way may read this
    const auto& role = *l_profile->role;
    const auto textOf = [](int64_t number) { return number ? std::to_string(number) : ""; };
    const std::pair<const char*, std::string> fields[] = {
        {"bid", l_sdk->getBundleID()}, {"idfa", device().advertisingId()},
        {"mac", l_sdk->getMAC()},      {"roleid", textOf(role.getRoleCharacterId())},
        {"rolename", role.getName()},  {"serverid", textOf(l_global->server.serverId)},
        {"imei", l_sdk->getIMEI()},
    };
    std::string query;
    for (const auto& [name, value] : fields) query += (query.empty() ? "?" : "&") + std::string(name) + "=" + encodeURI(value);
    httpGet(BEFORECHARGE + query, [](auto&) {});
}

void ldebug::chooselogin() {
    if (CHOOSEOLDUSERSWITCH != Switch::on) return;
    showAlert(l_lang->getText("ldebug2"));
    settings().setBoolean("fluser", true);
    settings().flush();
}
