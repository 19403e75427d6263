/*
 * Builds one entry of the server list in a single read, combining the server's address, its marks
 * in the list and the player's character on it.
 */
#include "game/models/world/ServerInfo.h"

#include "game/models/Fields.h"

ServerInfo::ServerInfo(const engine::Dictionary* data) {
    readFilled(data, {{"id", id},
                      {"name", name},
                      {"bRecommend", bRecommend},
                      {"bNew", bNew},
                      {"zone", zone},
                      {"ip", ip},
                      {"port", port},
                      {"platformId", platformId},
                      {"nickName", nickName},
                      {"level", level},
                      {"gameUid", gameUid}});
}
