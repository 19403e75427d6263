#include "game/base/Settings.h"
#include "game/base/Strings.h"
#include "host/server/player/Deeds.h"
#include "host/server/PracticeServer.h"

namespace Refusal {
constexpr auto NotSigned = "110093";
}

namespace {

/// Whether the request comes from an app that shares the server's secret.
bool isSigned(const engine::Dictionary& request) {
    auto text = request.text("cmdBaseTime") + Settings::shared().loginSecret + request.text("gameUid");
    return request.text("SecurityCode") == CCCommonUtils::md5(text);
}

const Answers login([](PracticeServer& server) {
    server.on("login", [&server](const engine::Dictionary& request, Reply& reply) {
        if (!isSigned(request)) return reply.set("errorMessage", Refusal::NotSigned);
        server.changePlayer(request.text("gameUid"));
        reply.push("init", server.logInData());
    });
    server.onNewDay([](PracticeServer& server) { tellDeed(server, {Deed::LoggedIn}); });
    server.on("new_account", [&server](const engine::Dictionary&, Reply&) { server.offerServerOf("newcomer"); });
    // The push opens the way for waiting commands; the answer refreshes what a running game knows.
    server.on("login.init", [&server](const engine::Dictionary&, Reply& reply) {
        reply.params = server.logInData();
        reply.push("init", reply.params);
    });
});

}  // namespace
