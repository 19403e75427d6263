#include "engine/system/Clock.h"
#include "host/server/PracticeServer.h"

namespace {

/// The player's data as they are now, with the server's clock.
engine::Dictionary* logInData(PracticeServer& server) {
    auto* player = server.player();
    player->set("db_timezone_offset", engine::Clock::shared().wallTime() / 1000);
    return player;
}

const Answers login([](PracticeServer& server) {
    server.on("login", [&server](const engine::Dictionary& request, Reply& reply) {
        server.changePlayer(request.text("gameUid"));
        reply.push("init", logInData(server));
    });
    // The push opens the way for waiting commands; the answer refreshes what a running game knows.
    server.on("login.init", [&server](const engine::Dictionary&, Reply& reply) {
        reply.params = logInData(server);
        reply.push("init", logInData(server));
    });
});

}  // namespace
