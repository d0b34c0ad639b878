/*
 * Fetches the list of areas, then the server list of each area, and publishes the server that
 * suits the player best in l_global->server. The answers come one by one and in any order, so the
 * choice is made anew after each. The settings "serverId" and "serverArea" hold the player's own
 * server and outrank the defaults of the lists. changeServer publishes a server directly and makes
 * it his own.
 */
#include "network/LoginProxy.h"

#include <algorithm>
#include <pugixml.hpp>

#include "base/GlobalConfig.h"
#include "base/HostConfig.h"
#include "base/ServerSwitches.h"
#include "base/Services.h"
#include "base/Value.h"
#include "base/util/StringUtil.h"
#include "engine/platform/Http.h"
#include "engine/platform/Log.h"
#include "engine/platform/Settings.h"

namespace LoginProxy {

// Selections, getAreaData and getServerList point into this. A new list of areas or servers
// replaces what they point to, so they are for use at once, not for keeping.
std::vector<Area> AREA_DATA;

// Calls the reader with each element of a list. One that lacks something is left out.
template <class Item>
static std::vector<Item> readList(const std::string& xml, bool (*read)(const pugi::xml_node& element, Item& item)) {
    std::vector<Item> list;
    pugi::xml_document document;
    document.load_buffer(xml.data(), xml.size());
    // An empty body has no root element, which gives an empty list rather than an error.
    for (const pugi::xml_node& element : document.document_element().children()) {
        Item item;
        // Text between the elements is a node too, but no entry.
        if (element.type() != pugi::node_element) continue;
        if (read(element, item))
            list.push_back(std::move(item));
        else
            printInfo("an entry of the server list is incomplete: %s", element.attribute("name").value());
    }
    return list;
}

// Tells whether the attribute is there, not whether it says something: pugixml's empty() means a
// missing attribute, so name="" counts as present.
static bool read(const pugi::xml_node& element, const char* name, std::string& text) {
    const pugi::xml_attribute attribute = element.attribute(name);
    text = attribute.value();
    return !attribute.empty();
}

// Only "1" is true; "true" or "yes" are read as false, yet count as present.
static bool read(const pugi::xml_node& element, const char* name, bool& flag) {
    std::string text;
    const bool there = read(element, name, text);
    flag = text == "1";
    return there;
}

static bool readArea(const pugi::xml_node& element, Area& area) {
    for (const pugi::xml_node& child : element.children())
        if (child.type() == pugi::node_element) area.more[child.name()] = child.child_value();
    // An area without this child gets an empty address here, but isn't left out for it.
    area.serverlist = area.more["serverlist"];
    return read(element, "id", area.id) && read(element, "name", area.name) && read(element, "default", area.isDefault);
}

static bool readServer(const pugi::xml_node& element, Server& server) {
    // The result is ignored because a server may come without a port; the attributes below are
    // required.
    read(element, "port", server.port);
    return read(element, "id", server.id) && read(element, "name", server.name) && read(element, "url", server.url) &&
           read(element, "status", server.status) && read(element, "default", server.isDefault);
}

static std::string withoutScheme(const std::string& url) {
    const size_t scheme = url.find("://");
    return scheme == std::string::npos ? url : url.substr(scheme + 3);
}

static void publish(const Server& server, const Area* area) {
    GlobalConfig::Server& chosen = l_global->server;
    // Without an area, the name of the current one and the switches stay as they were.
    if (area) chosen.currentArea = area->name;
    if (area)
        for (const auto& [name, value] : area->more) setSwitch(name, value);
    chosen.currentServer = chosen.name = server.name;
    chosen.serverId = static_cast<int>(Value(server.id).toInt());
    chosen.serverIndex = server.id;
    chosen.status = static_cast<int>(Value(server.status).toInt());
    chosen.httpServer = server.url + "/";
    chosen.serverIp = withoutScheme(server.url);
    chosen.ports = StringUtil::numbers(server.port);
    // A port in use is kept if the new server has it, too: 7002 stays with "7001,7002", but
    // becomes 7005 with "7005". Without ports in the list, the old one stays.
    if (!chosen.ports.empty() && !std::ranges::count(chosen.ports, chosen.port)) chosen.port = chosen.ports.front();
}

std::string serverID() { return settings().text("serverId"); }

void keepServer(const std::string& id, const std::string& area) {
    settings().setText("serverId", id);
    settings().setText("serverArea", area);
}

// How well a server suits the player: his own, the one of that number in another area, the default one, any.
static int suits(const Server& server, const Area& area) {
    // 4 needs the kept area to match as well, since areas may use the same server number; choose()
    // relies on that exact value.
    if (server.id == serverID()) return area.name == settings().text("serverArea", area.name) ? 4 : 3;
    return area.isDefault && server.isDefault ? 2 : 1;
}

static Selection bestServer() {
    Selection selected;
    int best = 0;
    for (const Area& area : AREA_DATA)
        for (const Server& server : area.servers) {
            const int fits = suits(server, area);
            // Only a better score replaces the selection, so among equals the first in list order
            // wins.
            if (fits > best) selected = {&server, &area};
            best = std::max(best, fits);
        }
    return selected;
}

Selection getSelectServer() {
    const Selection best = bestServer();
    // A match by number in another area, a score of 3, is enough here.
    return best.server && best.server->id == serverID() ? best : Selection();
}

// The player's server keeps its place while its list is still to come: he may be playing there.
static void choose() {
    const auto [server, area] = bestServer();
    // True once the published server has the player's number. Then only a score of 4 replaces it:
    // if 12 is his and published, the default server of a list that comes first, with its 2,
    // changes nothing. Without a setting the texts differ, and the best server is published.
    const bool hasOwn = serverID() == std::to_string(l_global->server.serverId);
    if (server && (suits(*server, *area) == 4 || !hasOwn)) publish(*server, area);
}

static void receiveServerList(size_t area, const std::string& xml) {
    if (area >= AREA_DATA.size()) return;  // the list of areas has come anew
    AREA_DATA[area].servers = readList(xml, readServer);
    choose();
    emit(g_signal_Load_ServerList_Finish);
}

static void receiveAreaList(const std::string& xml) {
    std::vector<Area> areas = readList(xml, readArea);
    if (areas.empty()) return;  // the service is out of order, and the areas that we know still serve
    AREA_DATA = std::move(areas);
    // The answer gets the index, not a pointer, because AREA_DATA may have been replaced by the
    // time it comes.
    for (size_t i = 0; i < AREA_DATA.size(); ++i)
        httpGet(AREA_DATA[i].serverlist, [i](const HttpAnswer& answer) { receiveServerList(i, answer.body); });
}

void requestAreaList() {
    if (hostConfig.AREA_LIST_URL.empty()) return;  // the host has chosen the server
    httpGet(hostConfig.AREA_LIST_URL, [](const HttpAnswer& answer) { receiveAreaList(answer.body); });
}

bool hasServer() { return hostConfig.AREA_LIST_URL.empty() || !l_global->server.name.empty() || l_global->server.serverId; }

void changeServer(const Server& server) {
    // Compares all members, so a copy of a listed server finds its area, but one with another
    // status doesn't.
    const auto has = [&](const Area& area) { return std::ranges::count(area.servers, server) > 0; };
    const auto area = std::ranges::find_if(AREA_DATA, has);
    publish(server, area == AREA_DATA.end() ? nullptr : &*area);
    // Has to follow publish, which sets currentArea. For a server that no area lists, the area
    // from before is kept with it.
    keepServer(server.id, l_global->server.currentArea);
    settings().flush();
}

const Area* getAreaData() {
    for (const Area& area : AREA_DATA)
        if (area.isDefault) return &area;
    return AREA_DATA.empty() ? nullptr : &AREA_DATA.front();
}

const std::vector<Server>& getServerList() {
    // Static, so that the reference stays good after the return.
    static const std::vector<Server> none;
    const Area* area = getAreaData();
    return area ? area->servers : none;
}

void requestNetResConfig(VersionReceiver done) {
    httpGet(hostConfig.resourceServerIP1 + "config.xml", [done](const HttpAnswer& answer) {
        pugi::xml_document document;
        document.load_buffer(answer.body.data(), answer.body.size());
        // Takes the first entry under "ios" as the newest. If any step is missing, pugixml hands
        // on null nodes, whose attributes read as empty texts, so `done` needs no case of its own.
        const pugi::xml_node newest = document.document_element().child("ios").first_child();
        done(newest.attribute("version").value(), newest.attribute("resource_version").value());
    });
}

}  // namespace LoginProxy
