#include "host/server/PracticeServer.h"

namespace {

const Answers login([](PracticeServer& server) {
    server.on("login", [](const engine::Dictionary&, Reply& reply) { reply.push("init"); });
    // The push opens the way for waiting commands; the answer refreshes what a running game knows.
    server.on("login.init", [&server](const engine::Dictionary&, Reply& reply) {
        reply.params = server.answerTo("init");
        reply.push("init");
    });
});

}  // namespace
