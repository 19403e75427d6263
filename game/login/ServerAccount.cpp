/*
 * Keeps the server address and the character in the device's store, and hands the address to the
 * transport. `stored` and `store` must use the same keys.
 */
#include "game/login/ServerAccount.h"

#include "game/base/DeviceStore.h"
#include "game/net/NetController.h"

ServerAccount ServerAccount::stored() {
    auto& store = deviceStore();
    auto gameUid = store.text("game_uid");
    return {.serverId = store.text("server_id"),
            .ip = store.text("account_ip"),
            .zone = store.text("account_zone"),
            .port = store.integer("account_port"),
            .uuid = store.text("account_uuid"),
            .gameUid = gameUid,
            .isChosen = !gameUid.empty() && gameUid == store.text("chosen_uid")};
}

void ServerAccount::store() const {
    auto& store = deviceStore();
    store.set("server_id", serverId);
    store.set("account_ip", ip);
    store.set("account_zone", zone);
    store.set("account_port", port);
    store.set("account_uuid", uuid);
    store.set("game_uid", gameUid);
    // An account that isn't chosen leaves the old mark in place. With "7" marked and "8" stored
    // now, `stored` finds them different and reports `isChosen` as false.
    if (isChosen) store.set("chosen_uid", gameUid);
    store.flush();
}

void ServerAccount::use() const { transport().moveTo(ip, port, zone); }

void ServerAccount::moveThere() const {
    store();
    use();
}

void ServerAccount::forgetCharacter() {
    auto& store = deviceStore();
    // An empty uid also makes `isChosen` false on the next read; the server's address stays.
    store.set("game_uid", "");
    store.set("account_uuid", "");
    store.flush();
}
