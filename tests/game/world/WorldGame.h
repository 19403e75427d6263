#pragma once

#include "engine/scene/Director.h"
#include "game/models/State.h"
#include "game/world/WorldController.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/ui/Reading.h"

#include <fmt/format.h>

/// Rowena in no scene, with no march out. Her city stands at (560, 640).
class WorldGame : public RunningGame {
protected:
    WorldGame() {
        logInWithoutScene();
        forgetMarches();
        sent.clear();
        posted.clear();
    }

    static double now() { return mapTime(); }
    static int indexOf(float x, float y) { return world().getIndexByPoint({x, y}); }

    static void forgetMarches() {
        world().clearMarchInfo();
        WorldMarches::removeAllQueue();
    }
    /// Moves the clock, without a frame.
    static void wait(double seconds) { engine::Clock::shared().step(seconds); }

    /// Adds a march of Rowena's. Unless the keys say otherwise, it set out a minute ago and arrives now.
    static MarchInfo& addMarch(const std::string& uuid, std::string_view keys = "") {
        auto* march = json(fmt::format(R"({{"uuid": "{}", "o": "Rowena", "sp": {}, "dp": {}, "st": {:.0f}, "et": {:.0f}}})", uuid,
                                       indexOf(560, 640), indexOf(550, 640), now() - 60'000, now()));
        for (auto& [key, value] : *json(fmt::format("{{{}}}", keys))) march->set(key, value.get());
        auto* list = engine::Array::create();
        list->add(march);
        world().initMarchInfo(list);
        return world().marches.at(uuid);
    }

    /// Adds a tile with the keys by which the server lists it.
    static WorldCityInfo& addTile(int index, std::string_view keys) {
        auto& tile = world().tiles[index];
        tile.setInfo(json(fmt::format(R"({{"i": {}, {}}})", index, keys)), false, 1);
        return tile;
    }

    /// Whether a banner or dialog says this.
    static testing::AssertionResult shows(std::string_view text) {
        auto lines = textsOn(scenes().getRootScene());
        bool isThere = std::ranges::any_of(lines, [&](auto& line) { return line.find(text) != std::string::npos; });
        return testing::AssertionResult(isThere) << "the screen says " << testing::PrintToString(lines);
    }
};
