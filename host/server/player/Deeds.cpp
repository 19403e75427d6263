/*
 * Hands each deed to the functions given to onDeed, in the order they were added.
 */
#include "host/server/player/Deeds.h"

#include "host/server/PracticeServer.h"

namespace {

struct DeedCounters : std::vector<std::function<void(PracticeServer&, const Deed&)>> {};

}  // namespace

void tellDeed(PracticeServer& server, const Deed& deed) {
    if (deed.amount <= 0) return;
    // A counter must not call onDeed from here: a growing vector invalidates this loop's
    // iterators.
    for (auto& count : server.part<DeedCounters>()) count(server, deed);
}

void onDeed(PracticeServer& server, std::function<void(PracticeServer&, const Deed&)> count) {
    server.part<DeedCounters>().push_back(std::move(count));
}
