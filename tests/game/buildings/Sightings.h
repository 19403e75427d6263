/*
 * Invents marches and monster sieges for the tests and screens of the watchtower. A march is
 * written as JSON, pushed into the shared watchtower and checked at once, while a siege is only an
 * answer that the practice server will give when asked. Times are taken from the server's clock at
 * the moment of the call, so call these just before the view or check that needs them.
 */
#pragma once

#include "engine/system/Json.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/watchtower/EnemyInfoController.h"
#include "game/models/city/BuildingInfo.h"
#include "host/server/PracticeServer.h"

#include <string>

/// What the server pushes of a march on Rowena's city that arrives in so many seconds and takes two minutes. `more` is JSON
/// that begins with a comma.
inline engine::Dictionary* sightingOf(const std::string& uuid, int type, int seconds, std::string_view more = {}) {
    int64_t now = ServerTime::now();
    // Times are in milliseconds: 90 seconds become now + 90000, while marchTime stays 120000
    // whatever `seconds` is. Doubled braces are literal ones to fmt; `more` is an argument and
    // needs no doubling.
    return engine::parseJsonDictionary(fmt::format(
        R"({{"uuid": "{}", "uid": "9656", "name": "Mordred", "abbr": "BLK", "level": 14, "type": {}, "defType": 1, "xy": 768001,
            "defXy": 769201, "createTime": {}, "arrivalTime": {}, "marchTime": 120000, "totalTroops": 1500, "power": 9000,
            "soldiers": [{{"armyId": 107001, "count": 1000}}, {{"armyId": 107015, "count": 500}}],
            "science": [{{"id": 702100, "level": 4}}]{}}})",
        uuid, type, now - 60000, now + seconds * 1000, more));
}

inline void sight(const std::string& uuid, int type, int seconds, std::string_view more = {}) {
    watchtower().pushEnemyData(sightingOf(uuid, type, seconds, more));
    watchtower().checkEnemyData();
}

constexpr auto follower =
    R"(, "team": [{"name": "Kay", "level": 9, "totalTroops": 300, "soldiers": [{"armyId": 107001, "count": 300}]}])";
constexpr auto horde = R"(, "monsterCount": 1, "team": [{"monsterId": 9656, "soldiers": [{"id": 107001, "count": 70}]}])";

inline int watchtowerKey() { return city().getMaxLvBuildByType(BuildingType::Watchtower); }

/// The third wave of monsters is next.
inline void besiege(PracticeServer& server, int secondsToWave) {
    // The time is captured once, so later answers repeat the same wave. With 3 seconds to go, the
    // wave is due after 3 seconds and stays due however often the game asks.
    server.on("monster.siege.activity.info", [now = ServerTime::now(), secondsToWave](const engine::Dictionary&, Reply& reply) {
        for (auto* key : {"activityST", "siegeST"}) reply.set(key, now - ServerTime::hour);
        for (auto* key : {"activityET", "siegeET"}) reply.set(key, now + ServerTime::hour);
        reply.set("nextRoundTime", now + secondsToWave * 1000);
        reply.set("round", 3);
    });
}
