/*
 * Asks for the list of servers, reads the answer and works out which server and character the next
 * log-in takes. `read` fills the servers and characters on which the other methods work. The order
 * of `characters` carries the preference: `characterOn` searches from the end, and `prefer` and
 * `goOnWith` move a character there. `choose` then stores the result on the device and directs the
 * next connection.
 */
#include "game/login/ServerList.h"

#include "engine/system/Clock.h"
#include "engine/system/HttpClient.h"
#include "engine/system/Json.h"
#include "game/base/java/CCDevice.h"
#include "game/base/Lists.h"
#include "game/base/Settings.h"
#include "game/base/text/Strings.h"
#include "game/login/ServerAccount.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/texts/Login.h"

#include <algorithm>
#include <ranges>

using namespace engine;

void logoServerListInfo::parse(const Dictionary* data) {
    readAll(data, {{"id", id},
                   {"name", name},
                   {"ip", ip},
                   {"port", port},
                   {"zone", zone},
                   {"repairMessage", repairMessage},
                   {"state", state}});
    // A repair message outweighs whatever state the server sent.
    if (!repairMessage.empty()) state = "repair";
    // Set before the optional read, so that an entry without "ipv6" falls back to `ip`.
    ipv6 = ip;
    data->readIfPresent("ipv6", ipv6);
}

void logoPlayerListInfo::parse(const Dictionary* data) {
    readAll(data, {{"server", server},
                   {"gameUid", gameUid},
                   {"gameUserName", name},
                   {"gameUserLevel", level},
                   {"lastTime", lastTime},
                   {"uuid", uuid}});
}

std::string ServerList::page() {
    return fmt::format("http://{}:{}/gameservice/getserverlist.php", state().getServerIp(), Settings::shared().serverListPort);
}

std::string ServerList::address(std::string_view socialId) {
    auto uuid = CCDevice::getDeviceUid();
    auto time = std::to_string(Clock::shared().wallTime() / 1000);
    auto address = page() + "?loginFlag=1";
    // Values are escaped, as a "&" or "=" in one of them would otherwise break up the query.
    auto add = [&](const char* key, std::string_view value) { address += fmt::format("&{}={}", key, escapeForUrl(value)); };
    add("version", state().version);
    add("uuid", uuid);
    add("mac", CCDevice::getMacId());
    // The platform's account takes precedence: with it, `socialId` is not sent even if given.
    if (state().isPlatForm()) {
        add("pfId", state().platformUID);
        add("pf", state().platform);
        add("token", state().platformToken);
    } else if (!socialId.empty()) {
        add("fbid", socialId);
    }
    add("country", state().fromCountry);
    add("t", time);
    // The hash is taken over the unescaped uuid followed by the same time string that goes out as
    // "t"; reading the clock a second time could make the two differ.
    add("sig", CCCommonUtils::md5(uuid + time));
    return address;
}

void ServerList::logFailure(const HttpAnswer& answer) {
    logWarning("response failed!\nerror buffer: {}", answer.error);
    logWarning("{}: status {}", page(), answer.status);
}

bool ServerList::read(std::string_view answer) {
    Ref<Object> parsed = parseJson(answer);
    auto* reply = dynamic_cast<Dictionary*>(parsed.get());
    // An unreadable answer empties `lastServer` too, but leaves the servers and characters of
    // earlier answers.
    lastServer = reply ? reply->text("lastLoggedServer") : "";
    if (!reply) return false;

    for (auto* entry : recordsOf(reply->array("serverList"))) {
        logoServerListInfo server;
        server.parse(entry);
        // Answers are merged by id: a known server is overwritten, and one that the new answer
        // leaves out stays.
        servers[server.id] = server;
    }
    if (reply->has("playerList")) characters.clear();  // they may be another account's
    for (auto* entry : recordsOf(reply->array("playerList"))) characters.emplace_back().parse(entry);
    return true;
}

const logoServerListInfo* ServerList::find(const std::string& id) const { return findIn(servers, id); }

// The pointer leads into `characters` and holds only until that list is changed.
const logoPlayerListInfo* ServerList::characterOn(const std::string& server) const {
    for (auto& character : characters | std::views::reverse)
        if (character.server == server) return &character;
    return nullptr;
}

void ServerList::prefer(const std::string& gameUid) {
    // Moves the match behind all others and keeps their order: preferring A in A, B, C gives B, C,
    // A. An unknown uid changes nothing.
    std::ranges::stable_partition(characters, [&](auto& character) { return character.gameUid != gameUid; });
}

void ServerList::goOnWith(const ServerAccount& account) {
    bool isListed = std::ranges::count(characters, account.gameUid, &logoPlayerListInfo::gameUid) > 0;
    auto home = std::ranges::find_if(servers, [&](auto& entry) { return entry.second.zone == account.zone; });
    // A character who is neither listed nor in the zone of a known server can't be placed, so
    // everything stays as it was.
    if (!isListed && home == servers.end()) return;
    if (!isListed) characters.push_back({.server = home->first, .gameUid = account.gameUid, .uuid = account.uuid});
    prefer(account.gameUid);
    // `prefer` has just moved him to the end, so the last entry is his.
    lastServer = characters.back().server;
}

std::string ServerList::refusal(const std::string& id) const {
    auto* server = find(id);
    if (!server) return Text::kingdomCannotBeEntered;
    // Goes by the state as the account finds it: a "hot" server with a character on it turns
    // "busy" and is not refused.
    auto state = stateOf(*server);
    return state == "repair" ? Text::kingdomUnderRepair : state == "hot" ? Text::onlyResidentsMayEnter : "";
}

std::map<std::string, logoServerListInfo> ServerList::choice() const {
    // Works on a copy, so that `servers` keeps the states as they were sent and `stateOf` can
    // judge them anew when the characters change.
    auto choice = servers;
    for (auto& [id, server] : choice) server.state = stateOf(server);
    return choice;
}

std::string ServerList::stateOf(const logoServerListInfo& server) const {
    return server.state == "hot" && characterOn(server.id) ? "busy" : server.state;
}

void ServerList::choose(const std::string& id) const {
    auto* server = find(id);
    if (!server) return;
    // Without a character there, `uuid` and `gameUid` stay empty and overwrite the stored ones, so
    // the log-in doesn't name a character from another server.
    ServerAccount account{.serverId = id, .ip = server->ip, .zone = server->zone, .port = intOf(server->port)};
    if (auto* character = characterOn(id)) {
        account.uuid = character->uuid;
        account.gameUid = character->gameUid;
    }
    account.moveThere();
}
