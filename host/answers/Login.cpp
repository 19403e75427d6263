#include "game/base/Settings.h"
#include "game/base/text/Strings.h"
#include "host/server/Characters.h"
#include "host/server/Downloads.h"
#include "host/server/GateVisits.h"
#include "host/server/people/Offices.h"
#include "host/server/player/Bindings.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/User.h"
#include "host/server/player/Works.h"
#include "host/server/PracticeServer.h"
#include "host/server/world/Moves.h"
#include "host/server/world/Settlements.h"

using namespace engine;

namespace Refusal {
constexpr auto NotSigned = "110093";
constexpr auto UnknownAccount = "E001";
}  // namespace Refusal

namespace {

/// Whether the request comes from an app that shares the server's secret.
bool isSigned(const Dictionary& request) {
    auto text = request.text("cmdBaseTime") + Settings::shared().loginSecret + request.text("gameUid");
    return request.text("SecurityCode") == CCCommonUtils::md5(text);
}

/// Names the one living kingdom, which all doors lead to, after the door that the player has chosen, or as a king has called it
/// there. Notes what the player's native kingdom is called, too.
void nameKingdom(PracticeServer& server, const std::string& door) {
    auto& kingdom = server.world("kingdom");
    if (kingdom.text("door") != door) {
        auto& names = recordAt(kingdom, "names");
        names.set(kingdom.text("door"), kingdom.text("kingdomName"));
        if (names.has(door)) kingdom.set("kingdomName", names.text(door));
        else if (auto* listed = doorOf(server, door)) kingdom.set("kingdomName", listed->text("name"));
        kingdom.set("door", door);
    }
    figuresOf(server).set("serverName", nameOfKingdom(server, nativeKingdomOf(*server.player())));
}

/// Has the list of servers tell of the one who plays, and lead to him. The kingdom takes the name by which he knows it.
void remember(PracticeServer& server) {
    Characters characters(server);
    auto* character = characters.find("gameUid", server.uid());
    if (!character) return;
    character->set("lastTime", ServerTime::now() / ServerTime::second);
    if (characters.isNewLordAwaited()) characters.publish();
    else characters.offer(*character);
    nameKingdom(server, character->text(character->has("firstServer") ? "firstServer" : "server"));
}

/// Who names only a kingdom is his character there, or a new one; who names nothing is the one who played last.
std::string whoLogsIn(PracticeServer& server, const Dictionary& request) {
    if (auto uid = request.text("gameUid"); !uid.empty()) return uid;
    auto kingdom = request.text("serverId");
    if (kingdom.empty()) return server.uid();
    Characters characters(server);
    auto* known = characters.find("server", kingdom);
    return (known ? *known : characters.add(kingdom)).text("gameUid");
}

/// Binds the player's lord to the Facebook account by which he has come, so that he finds him there again, unless one of the two
/// is bound already.
void bindFacebook(PracticeServer& server, const Dictionary& request) {
    auto* account = recordOf({{"facebook", request.text("fbId")}, {"facebookAccountName", request.text("fbName")}});
    bool isBound = server.world("bindings").has(accountIn(*account)) || !userOf(server).text("facebook").empty();
    if (!request.text("fbId").empty() && !isBound) bindAccount(server, *account);
}

bool isTester(PracticeServer& server) { return gradeOf(server) == PlayerGrade::Tester; }

/// Whether somebody who is no tester wants to step from his own account into another.
bool isIntruder(PracticeServer& server, const Dictionary& request) {
    auto uid = request.text("gameUid");
    return request.flag("gmLogin") && !uid.empty() && uid != server.uid() && !isTester(server);
}

void logIn(PracticeServer& server, const Dictionary& request, Reply& reply) {
    if (!isSigned(request)) return reply.set("errorMessage", Refusal::NotSigned);
    if (isIntruder(server, request)) return reply.set("errorMessage", Refusal::UnknownAccount);
    if (!server.changePlayer(whoLogsIn(server, request))) return reply.set("errorMessage", Refusal::UnknownAccount);
    settleApart(server);
    remember(server);
    bindFacebook(server, request);
    server.part<Downloads>().announce(*reply.params);
    reply.push("init", logInDataAfterAbsence(server));
}

/// Puts a new character in the player's place in his kingdom. The old one stays saved.
void beginAnew(PracticeServer& server, const Dictionary& request, Reply& reply) {
    if (!request.flag("confirm")) return reply.refuse(Refusal::NotYet);  // the game warns the player, and asks again
    Characters characters(server);
    auto* old = characters.find("gameUid", server.uid());
    characters.offer(characters.add(old ? old->text("server") : "1"));
    server.part<GateVisits>().isSinceNewLord = false;
}

void listPacks(PracticeServer& server, const Dictionary&, Reply& reply) {
    reply.set("drconfig", server.part<Downloads>().commonPacks());
}

const Answers answers([](PracticeServer& server) {
    server.on("login", logIn);
    server.on("new_account", beginAnew);
    server.on("gm.ch.sv", [&server](const Dictionary&, Reply& reply) {
        if (!isTester(server)) reply.refuse(Refusal::NotAllowed);
    });
    server.on("drconfig.get", listPacks);
    // The push opens the way for waiting commands; the answer refreshes what a running game knows.
    server.on("login.init", [&server](const Dictionary&, Reply& reply) {
        reply.params = server.logInData();
        reply.push("init", reply.params);
    });
    server.onLogIn([](PracticeServer& server, Dictionary& data) {
        recordAt(data, "user").set("deviceBindTimes", Characters(server).count());
    });
    server.onNewDay([](PracticeServer& server) { tellDeed(server, {Deed::LoggedIn}); });
    onDeed(server, [](PracticeServer& server, const Deed& deed) {
        if (deed.kind == Deed::LordLevelGained) remember(server);
    });
});

}  // namespace
