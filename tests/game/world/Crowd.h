#pragma once

#include "host/server/Records.h"
#include "tests/game/world/ShownTiles.h"

constexpr engine::Vec2 crowdedLand{400, 400};

/// Shows a stranger's march of which the server knows nothing. Unless the keys say otherwise, it set out a minute ago and has as
/// long to go.
inline MarchInfo& showMarch(const std::string& uuid, engine::Vec2 from, engine::Vec2 to, std::string_view keys = "") {
    auto* march = engine::parseJsonDictionary(fmt::format(
        R"({{"uuid": "{}", "o": "Kay", "oType": 2, "sp": {}, "dp": {}, "st": {:.0f}, "et": {:.0f},
             "army": [{{"armId": 0, "total": 600}}]}})",
        uuid, world().getIndexByPoint(from), world().getIndexByPoint(to), mapTime() - 60'000, mapTime() + 60'000));
    for (auto& [key, value] : *engine::parseJsonDictionary(fmt::format("{{{}}}", keys))) march->set(key, value.get());
    auto* list = engine::Array::create();
    list->add(march);
    world().initMarchInfo(list);
    return world().marches.at(uuid);
}

/// Armies that cross the crowded land from all sides, and stay in sight for half an hour.
inline void addCrowd(int count) {
    for (int number = 0; number < count; ++number) {
        engine::Vec2 middle = crowdedLand + engine::Vec2{float(number % 5 - 2), float(number / 5 % 5 - 2)};
        engine::Vec2 reach{std::round(9 * std::cos(float(number))), std::round(9 * std::sin(float(number)))};
        showMarch(fmt::format("crowd_{}", number), middle - reach, middle + reach,
                  fmt::format(R"("oType": {}, "st": {}000, "et": {}000)", 1 + number % 2, secondIn(-20'000), secondIn(20'000)));
    }
}

/// From now on the server has a monster, a resource point or a village on every tile.
inline void fillEveryTile(PracticeServer& server) {
    server.on("world.get", [](const engine::Dictionary& request, Reply& reply) {
        constexpr const char* kinds[] = {R"("t": 9, "t1": "9703", "mmhp": 1, "mchp": 1)", R"("t": 3, "t1": "3", "l": 7, "v": 1)",
                                         R"("t": 24, "l": 2, "o": "Kay")", R"("t": 3, "t1": "0", "l": 2, "v": 1)"};
        std::string points;
        for (int index : world().getCurrentTile({float(request.integer("x")), float(request.integer("y"))}))
            points += fmt::format(R"({}{{"i": {}, "rt": {}, {}}})", points.empty() ? "" : ",", index, secondIn(3600),
                                  kinds[index % 4]);
        reply.params = copyOf(request, {"timeStamp", "x", "y", "serverId"});
        reply.set("points", "[" + points + "]");
    });
}
