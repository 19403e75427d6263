/*
 * Links accounts of other networks to the uid of the one who plays, notes the link in his user
 * record, and publishes the characters once both are written.
 */
#include "host/server/player/Bindings.h"

#include "host/server/Characters.h"
#include "host/server/player/User.h"

using namespace engine;

std::string accountIn(const Dictionary& request) {
    for (std::string network : {"facebook", "googlePlay"})
        if (auto id = request.text(network); !id.empty()) return network + ":" + id;
    return request.text("bindId").empty() ? "" : request.text("bindPf") + ":" + request.text("bindId");
}

/// Notes what the player is bound to, which the log-in tells the game.
static void noteBinding(PracticeServer& server, const Dictionary& request) {
    auto& user = userOf(server);
    user.set("bindFlag", true);
    // Asks in the same order as accountIn, so that what is noted belongs to the account that was
    // bound. The first two overwrite their fields; the last adds to a list.
    if (!request.text("facebook").empty()) update(user, *copyOf(request, {"facebook", "facebookAccountName"}));
    else if (!request.text("googlePlay").empty()) update(user, *copyOf(request, {"googlePlay", "googleAccountName"}));
    else listAt(user, "bindInfo").add(copyOf(request, {"bindPf", "bindId"}));
}

void bindAccount(PracticeServer& server, const Dictionary& request) {
    server.world("bindings").set(accountIn(request), server.uid());
    noteBinding(server, request);
    Characters(server).publish();
}
