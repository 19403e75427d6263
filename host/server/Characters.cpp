#include "host/server/Characters.h"

#include "engine/system/Json.h"
#include "host/server/FacebookLists.h"
#include "host/server/GateVisits.h"
#include "host/server/people/Lords.h"
#include "host/server/Players.h"
#include "host/server/PracticeServer.h"
#include "host/server/world/Moves.h"

using namespace engine;

static constexpr auto page = "getserverlist.php";

Dictionary* doorOf(PracticeServer& server, const DictionaryKey& kingdom) {
    return findRecord(*server.answerTo(page)->array("serverList"), "id", kingdom);
}

Characters::Characters(PracticeServer& server) : m_server(server), m_list(server.world("characters")) {
    if (m_list.empty()) update(m_list, *copyOf(*server.answerTo(page), {"lastLoggedServer", "playerList"}));
}

Dictionary* Characters::find(const char* key, const std::string& value) const {
    for (auto& character : recordsIn(all()) | std::views::reverse)
        if (character->text(key) == value) return character;
    return nullptr;
}

Dictionary& Characters::add(const std::string& kingdom) {
    auto uid = m_server.players().addNewcomer();
    settleApart(m_server);
    auto* character = recordOf(
        {{"server", kingdom}, {"gameUid", uid}, {"gameUserLevel", 1}, {"uuid", m_server.newId("account")}});
    all().add(character);
    return *character;
}

void Characters::move(Dictionary& character, const std::string& kingdom) {
    if (!character.has("firstServer")) character.set("firstServer", character.text("server"));
    auto first = character.text("firstServer"), living = std::to_string(homeKingdom);
    bool hasGivenItsName = kingdom == first, hasTakenIt = kingdom == living;  // see `nameOfKingdom`
    character.set("server", hasGivenItsName ? living : hasTakenIt ? first : kingdom);
    offer(character);
}

void Characters::offer(Dictionary& character) {
    Ref<Dictionary> latest = &character;
    all().remove(latest);
    all().add(latest.get());
    m_list.set("lastLoggedServer", character.text("server"));
    publish();
}

bool Characters::isNewLordAwaited() const {
    bool hasPlayed = all().empty() || all().dictionary(all().size() - 1)->has("lastTime");
    return !hasPlayed && !m_server.part<GateVisits>().isSinceNewLord;
}

/// Describes a lord by his name and level, as he has them by now.
void Characters::describe(Dictionary& character) const {
    auto* players = m_server.players().state().dictionary("players");
    if (!players->has(character.text("gameUid"))) return;  // he has never played
    auto* user = players->dictionary(character.text("gameUid"))->dictionary("user");
    update(character, *recordOf({{"gameUserName", user->text("name")}, {"gameUserLevel", user->integer("level")}}));
}

/// All of the device's characters; the last is the one whom his kingdom's door leads to.
Array* Characters::withLast(Dictionary& last) const {
    auto* characters = Array::create();
    for (auto& character : recordsIn(all()))
        if (character != &last) characters->add(character);
    characters->add(&last);
    return characters;
}

void Characters::publish() const {
    for (auto& character : recordsIn(all())) describe(*character);
    auto* list = m_server.answerTo(page);
    update(*list, m_list);
    m_server.showServerList(writeJson(list));

    constexpr std::string_view network = "facebook:";
    FacebookLists::Lists bound;
    auto& bindings = m_server.world("bindings");
    for (auto& [account, owner] : bindings) {
        auto* character = find("gameUid", bindings.text(account));
        if (!character || !account.starts_with(network)) continue;
        list->set("lastLoggedServer", character->text("server"));
        list->set("playerList", withLast(*character));
        bound[account.substr(network.size())] = writeJson(list);
    }
    m_server.part<FacebookLists>().show(std::move(bound));
}
