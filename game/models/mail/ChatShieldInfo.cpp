/*
 * Keeps the players whose chat messages are hidden. A new array of entries replaces the old list,
 * and each entry passes the same check as a single addition, so a player's uid stands in it only
 * once. Lookups go by that uid.
 */
#include "game/models/mail/ChatShieldInfo.h"

#include "game/base/Lists.h"
#include "game/models/Fields.h"

#include <algorithm>

using namespace engine;

void ChatShieldInfo::parse(const Array* entries) {
    list.clear();
    for (auto* entry : recordsOf(entries)) addToList(entry);
}

void ChatShieldInfo::addToList(const Dictionary* entry) {
    if (isShield(entry->text("other"))) return;
    auto* player = make<ShieldInfo>();
    readAll(entry, {{"other", player->uid}, {"uuid", player->uuid}, {"picVer", player->picVer}, {"power", player->power}});
    readFilled(entry, {{"name", player->name}, {"repLevel", player->repLevel}, {"pic", player->pic}, {"abbr", player->abbr}});
    list.emplace_back(player);
}

// For an unknown uid the search gives null, which equals no held entry, so nothing is erased.
void ChatShieldInfo::removeFromList(const std::string& uid) { std::erase(list, getShieldInfo(uid)); }

ShieldInfo* ChatShieldInfo::getShieldInfo(const std::string& uid) const {
    auto found = std::ranges::find(list, uid, [](auto& player) { return player->uid; });
    return found == list.end() ? nullptr : found->get();
}

std::string ChatShieldInfo::getUuid(const std::string& uid) const {
    auto* player = getShieldInfo(uid);
    return player ? player->uuid : std::string();
}

// With a limit of 0 even an empty list has reached it: 0 >= 0.
bool ChatShieldInfo::isReachLimit() const { return int64_t(list.size()) >= limit; }
