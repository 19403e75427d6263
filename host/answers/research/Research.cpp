#include "host/server/PracticeServer.h"
#include "host/server/player/Strength.h"

using namespace engine;

namespace {

const Answers answers([](PracticeServer& server) {
    addBonusSource(server, [](PracticeServer& server, int effect) { return server.player()->dictionary("effect")->number(effect); });
    server.on("science.data.init",
              [&server](const Dictionary&, Reply& reply) { reply.set("science", server.player()->array("science")); });
});

}  // namespace
