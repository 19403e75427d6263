/*
 * Answers searches for alliances and for lords, one page at a time. A search gathers its
 * candidates, drops those that do not match the "key", sorts the rest and hands answerPage a
 * function that yields the entry at an index. The commands differ in whom they admit beforehand
 * and in the size of their pages.
 */
#include "game/alliance/commands/SearchCommands.h"
#include "host/answers/alliance/Roster.h"

#include <cstring>

using namespace engine;

namespace {

constexpr size_t alliancesOnPage = 10, lordsToInviteOnPage = 8, foundOnPage = 20;
constexpr int mostFound = 100;  // the game asks for no pages beyond that

// Ignores case. An empty part is found in any text, so an empty "key" matches everything.
bool contains(const std::string& text, const std::string& part) { return strcasestr(text.c_str(), part.c_str()) != nullptr; }

/// A search for a text finds all; the other lists are for joining.
bool isListed(PracticeServer& server, const Dictionary& alliance, int kind) {
    if (kind == GetAllianceListCommand::ByText) return true;
    return isInOwnKingdom(server, alliance) && (kind != GetAllianceListCommand::Recommended || hasRoom(server, alliance));
}

/// Answers with the alliances that have a name or a tag like the "key": in the asked language first, the strong before the weak.
void answerWithAlliances(PracticeServer& server, const Dictionary& request, Reply& reply, int kind, size_t onPage) {
    auto key = request.text("key");
    std::vector<Dictionary*> found;
    for (auto& alliance : recordsIn(server.world("alliances"))) {
        if (!contains(alliance->text("alliancename"), key) && !contains(alliance->text("abbr"), key)) continue;
        // The sort below reads "language" and "fightpower" from these descriptions, not from the
        // stored records.
        if (isListed(server, *alliance, kind)) found.push_back(describeAlliance(server, *alliance));
    }
    // Pairs compare the language first: an alliance of power 5 in the asked language stands before
    // one of power 900 in another. Equals keep their stored order.
    std::ranges::stable_sort(found, std::greater(), [&](auto* alliance) {
        return std::pair(alliance->text("language") == request.text("language"), alliance->integer64("fightpower"));
    });
    answerPage(request, reply, found.size(), onPage, [&](size_t index) { return found[index]; });
}

// Takes the lords by value, because it filters and sorts them in place.
void answerWithLords(PracticeServer& server, std::vector<Lord> lords, const Dictionary& request, Reply& reply, size_t onPage) {
    auto key = request.text("key");
    std::erase_if(lords, [&](auto& lord) { return !contains(lord.name, key); });
    std::ranges::stable_sort(lords, std::greater(), &Lord::power);
    // Sorting needs just the power, so a lord is described when the page asks for him.
    answerPage(request, reply, lords.size(), onPage, [&](size_t index) { return describeLord(server, lords[index]); });
}

const Answers answers([](PracticeServer& server) {
    server.on("al.search", [&server](const Dictionary& request, Reply& reply) {
        answerWithAlliances(server, request, reply, request.integer("type"), alliancesOnPage);
    });
    server.on("search.alliance", [&server](const Dictionary& request, Reply& reply) {
        answerWithAlliances(server, request, reply, GetAllianceListCommand::ByText, foundOnPage);
        reply.set("max", mostFound);
    });
    server.on("al.searchuser", [&server](const Dictionary& request, Reply& reply) {
        auto lords = allLords(server);
        // Whoever is in an alliance already cannot be invited.
        std::erase_if(lords, [](auto& lord) { return !lord.allianceId.empty(); });
        answerWithLords(server, std::move(lords), request, reply, lordsToInviteOnPage);
    });
    server.on("search.player", [&server](const Dictionary& request, Reply& reply) {
        answerWithLords(server, allLords(server), request, reply, foundOnPage);
        reply.set("max", mostFound);
    });
});

}  // namespace
