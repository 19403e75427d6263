/*
 * Sends the game the player's goods as they stand at the moment of the call, so a change has to be
 * made before its push.
 */
#include "host/server/player/Goods.h"

#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;

void pushResources(PracticeServer& server) { server.push("push.city.refresh", ServerCity(server).resources()); }

void pushGold(PracticeServer& server) { server.push("push.sync.gold", recordOf({{"gold", ServerCity(server).gold()}})); }

void pushItem(PracticeServer& server, const Dictionary& item) { server.push("push.item.add", copyOf(item)); }

Dictionary& giveItem(PracticeServer& server, int itemId, int count) {
    auto& item = ServerCity(server).addItem(itemId, count);
    // Sends the item's record, not the number added.
    pushItem(server, item);
    return item;
}
