/*
 * Lets players find a moderator by language, pays moderators, and lets a senior moderator look
 * players up and appoint others. Appointing writes the world's "moderators", which the lists and
 * the choice by language read; the time of the last pay is in the player's own kept "moderator".
 * Lords are looked up by uid for each answer, and an entry without a lord is passed over when
 * moderators are named or listed.
 */
#include "game/lord/LordLevels.h"
#include "game/models/city/ResourceInfo.h"
#include "host/server/people/Lords.h"
#include "host/server/player/Rewards.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;

// The world's "moderators" hold the language of each by his uid.

namespace {

constexpr int dailyPay = 200, mostModerators = 10;

// Writes the refusal itself, so a caller has only to return when this is false.
bool checkSenior(PracticeServer& server, Reply& reply) {
    if (gradeOf(server) != PlayerGrade::SeniorModerator) reply.refuse(Refusal::NotAllowed);
    return !reply.isRefusal();
}

Dictionary* cardOf(PracticeServer& server, const Lord& lord) {
    auto* card = describeLord(server, lord);
    card->set("maxExp", LordLevels::rowOf(lord.level).integer64("exp"));
    return card;
}

void listLanguages(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto& moderators = server.world("moderators");
    // The set joins moderators of one language and sorts them: "en", "de", "en" become "de", "en".
    std::set<std::string> languages;
    for (auto& [uid, language] : moderators) languages.insert(moderators.text(uid));
    for (auto& language : languages) listAt(*reply.params, "langlist").add(recordOf({{"lang", language}}));
}

/// Names a moderator who speaks the language that the player has chosen.
void nameModerator(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto& moderators = server.world("moderators");
    for (auto& [uid, language] : moderators) {
        auto lord = lordOf(server, uid);
        // The first that fits is named, so of two moderators with the same language the second is
        // reached only if the first has no lord.
        if (!lord || moderators.text(uid) != request.text("lang")) continue;
        reply.params = recordOf({{"uid", uid}, {"name", lord->name}, {"lang", request.text("lang")}});
        return;
    }
    reply.refuse(Refusal::NotFound);
}

void tellPay(PracticeServer& server, const Dictionary&, Reply& reply) {
    reply.set("modGoldAmount", dailyPay);
    reply.set("modGoldGetTimeInterval", ServerTime::day);
    reply.set("lastModGoldGetTime", server.kept("moderator").integer64("paid"));
}

void pay(PracticeServer& server, const Dictionary&, Reply& reply) {
    if (!PlayerGrade::isModerator(gradeOf(server))) return reply.refuse(Refusal::NotAllowed);
    // The day runs from the last pay and not from midnight: who was paid at 18:00 can be paid
    // again from 18:00 the next day.
    if (server.kept("moderator").integer64("paid") + ServerTime::day > ServerTime::now()) return reply.refuse(Refusal::NotYet);
    server.kept("moderator").set("paid", ServerTime::now());
    grant(server, *listOf({rewardOf(Resource::Gold, dailyPay)}));
    // Read after the grant, so the sum already has the pay in it.
    reply.set("gold", ServerCity(server).gold());
}

void listModerators(PracticeServer& server, const Dictionary& request, Reply& reply) {
    // For another kingdom the reply stays empty without a refusal, whereas the search for a player
    // answers NotFound.
    if (!checkSenior(server, reply) || request.integer("serverId") != homeKingdom) return;
    for (auto& [uid, language] : server.world("moderators"))
        if (auto lord = lordOf(server, uid)) listAt(*reply.params, "result").add(cardOf(server, *lord));
}

void findPlayer(PracticeServer& server, const Dictionary& request, Reply& reply) {
    if (!checkSenior(server, reply)) return;
    // Kept in a variable because `found` points into it until the card is made.
    auto lords = allLords(server);
    auto found = std::ranges::find(lords, request.text("name"), &Lord::name);
    if (found == lords.end() || request.integer("serverId") != homeKingdom) return reply.refuse(Refusal::NotFound);
    reply.params = cardOf(server, *found);
}

void appointModerator(PracticeServer& server, const Dictionary& request, Reply& reply) {
    if (!checkSenior(server, reply)) return;
    auto& moderators = server.world("moderators");
    auto lord = lordOf(server, request.text("uid"));
    if (!lord) return reply.refuse(Refusal::NotFound);
    // With nine appointed, a tenth is let in and "remain" becomes 0; after that the request is
    // refused.
    if (moderators.size() >= mostModerators) return reply.refuse(Refusal::LimitReached);
    // The entry keeps the language the lord has at this moment, and the choice by language
    // compares this entry and not the lord.
    moderators.set(lord->uid, lord->language);
    reply.set("remain", mostModerators - int(moderators.size()));
}

const Answers answers([](PracticeServer& server) {
    server.on("modlang.list.get", listLanguages);
    server.on("mod.choose", nameModerator);
    server.on("mod.get.gold.info", tellPay);
    server.on("mod.get.gold", pay);
    server.on("mod.search.mod", listModerators);
    server.on("mod.search.user", findPlayer);
    server.on("mod.set", appointModerator);
});

}  // namespace
