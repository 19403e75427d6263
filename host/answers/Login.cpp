#include "engine/system/Clock.h"
#include "game/base/Settings.h"
#include "game/base/Strings.h"
#include "host/server/PracticeServer.h"

namespace {

/// The player's data as they are now, with the server's clock.
engine::Dictionary* logInData(PracticeServer& server) {
    auto* player = server.player();
    player->set("db_timezone_offset", engine::Clock::shared().wallTime() / 1000);
    return player;
}

/// Whether the request comes from an app that shares the server's secret.
bool isSigned(const engine::Dictionary& request) {
    auto text = request.text("cmdBaseTime") + Settings::shared().loginSecret + request.text("gameUid");
    return request.text("SecurityCode") == CCCommonUtils::md5(text);
}

const Answers login([](PracticeServer& server) {
    server.on("login", [&server](const engine::Dictionary& request, Reply& reply) {
        if (!isSigned(request)) return reply.set("errorMessage", "110093");
        server.changePlayer(request.text("gameUid"));
        reply.push("init", logInData(server));
    });
    server.on("new_account", [&server](const engine::Dictionary&, Reply&) { server.offerServerOf("newcomer"); });
    // The push opens the way for waiting commands; the answer refreshes what a running game knows.
    server.on("login.init", [&server](const engine::Dictionary&, Reply& reply) {
        reply.params = logInData(server);
        reply.push("init", logInData(server));
    });
});

}  // namespace
