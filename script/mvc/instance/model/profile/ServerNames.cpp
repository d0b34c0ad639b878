/*
 * Tells what a server is called, first from the areas of the login screen, else from an XML list
 * that is fetched over HTTP. A question the areas can't answer is queued, and the first such
 * question starts the fetch. answerAll empties the queue once the list is read or the hosts have
 * run out. The state goes from noCache through caching to cached and never back, so later
 * questions are answered from the map.
 */
#include "profile/ServerNames.h"

#include <pugixml.hpp>
#include <utility>

#include "base/HostConfig.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Http.h"
#include "engine/platform/Log.h"
#include "network/LoginProxy.h"

std::string CommonUtil::getServerName(int index) {
    for (const auto& area : LoginProxy::AREA_DATA)
        if (const auto* server = findBy(area.servers, &LoginProxy::Server::id, std::to_string(index))) return server->name;
    return "";
}

void ServerNames::get(int serverId, const Receiver& done) {
    const std::string listed = serverId == 0 ? "" : CommonUtil::getServerName(serverId);
    if (serverId == 0 || !listed.empty()) return guarded([&] { done(listed); });
    // Queued before the fetch starts, since fetch(0) answers at once when there are no hosts.
    questions.push_back({serverId, done});
    if (state == noCache) fetch(0);
    if (state == cached) answerAll();
}

void ServerNames::fetch(size_t host) {
    state = host < hostConfig.HOSTS.size() ? caching : cached;
    if (state == cached) return answerAll();  // no host has the list
    const std::string address = hostConfig.HOSTS[host] + "/serverlist_com.tn.varlo.android-all_" + hostConfig.LOCALETYPE + ".xml";
    httpGet(address, [this, host](const HttpAnswer& answer) {
        // With two hosts that both fail, fetch(2) ends the search, and the receivers get the
        // substitute text from find.
        if (answer.status != 200) return nextHost.once(0.1, [this, host] { fetch(host + 1); });
        read(answer.body);
        state = cached;
        answerAll();
    });
}

void ServerNames::read(const std::string& xml) {
    pugi::xml_document document;
    if (!document.load_buffer(xml.data(), xml.size())) return;
    // emplace keeps the first name if an index comes twice.
    for (const pugi::xml_node& server : document.document_element().children())
        if (server.first_attribute()) names.emplace(server.attribute("index").as_int(), server.attribute("name").value());
}

void ServerNames::answerAll() {
    // The queue is emptied before the calls, so a receiver may ask again without changing the
    // vector this loop walks through.
    for (const auto& [serverId, done] : std::exchange(questions, {})) guarded([&] { done(find(serverId)); });
}

std::string ServerNames::find(int serverId) const {
    const auto server = names.find(serverId);
    return server == names.end() ? l_lang->getText("Profile_ASG6", {serverId}) : server->second;
}
