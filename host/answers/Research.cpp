/*
 * Answers the request for science data with the player's `science` list as it stands.
 */
#include "host/server/PracticeServer.h"

using namespace engine;

namespace {

const Answers answers([](PracticeServer& server) {
    server.on("science.data.init",
              [&server](const Dictionary&, Reply& reply) { reply.set("science", server.player()->array("science")); });
});

}  // namespace
