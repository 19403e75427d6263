#include "host/server/PracticeServer.h"

using namespace engine;

namespace {

const Answers answers([](PracticeServer& server) {
    server.on("al.helpall",
              [&server](const Dictionary&, Reply&) { server.player()->dictionary("alliance")->set("helpcount", 0); });
});

}  // namespace
