#pragma once

#include "engine/system/Json.h"
#include "game/models/State.h"
#include "game/world/map/TileReplies.h"
#include "tests/game/world/TileTaps.h"

#include <fmt/format.h>

/// The second of the map's clock that lies so far ahead.
inline int64_t secondIn(int64_t seconds) { return int64_t(mapTime() / 1000) + seconds; }

/// Draws a tile as if the server had listed it with these keys. What comes and goes stays for an hour.
inline WorldCityInfo& showTile(engine::Vec2 tile, std::string_view keys) {
    int index = world().getIndexByPoint(tile);
    auto* reply = engine::parseJsonDictionary(R"({"t": 1, "serverId": 1})");
    reply->set("points", fmt::format(R"([{{"i": {}, "rt": {}, {}}}])", index, secondIn(3600), keys));
    auto covered = asyncCityInfoParse(reply);
    for (int each : covered.value()) WorldMapView::instance()->createCity(world().tiles[each]);
    return world().tiles[index];
}

/// The times of a war that opens, begins and ends in so many hours.
inline std::string warIn(int opening, int start, int end) {
    return fmt::format(R"("opt": {}, "st": {}, "et": {})", secondIn(opening * 3600), secondIn(start * 3600),
                       secondIn(end * 3600));
}

/// Nothing grows around the throne, and this is far enough from it.
constexpr engine::Vec2 bareLand{600, 609};
