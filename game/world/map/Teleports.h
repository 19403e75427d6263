#pragma once

#include "engine/scene/Node.h"
#include "game/models/world/WorldCityType.h"
#include "game/world/map/MapPart.h"

#include <string>
#include <vector>

enum class BatchTagType : int;

/// Lets cities, villages and the buildings of alliances fade out of their tiles and into them.
class Teleports : public MapPart {
public:
    struct Move {
        int index;
        bool arrives, isVillage = false;
        std::vector<int> tiles;  // drawn anew when the move ends
        float lingers = 2;       // seconds before what leaves begins to fade
        bool refetches = false;  // whether the map is fetched anew when the move ends
    };

    using MapPart::MapPart;

    /// Shows how a city or a village arrives or leaves. `kind` is what arrives, or `Ground` where something leaves. `name` is its
    /// holder's.
    void doTeleport(WorldCityType kind, int index, const std::string& name);
    /// Lets something fade out of or into tiles that have been changed already. The picture stands where the thing does.
    void play(const Move& move, engine::Node* picture);
    bool isRunningAt(int index) const;
    void clear();

private:
    void storeTiles(const Move& move, const std::string& name);
    void arrive(const Move& move, engine::Node* picture);
    void depart(const Move& move, engine::Node* picture);
    void addParticles(std::string_view series, int first, int last, engine::Vec2 place, BatchTagType kind, int index);
    void addCityMoveParticle(const Move& move);
    void finishTeleport(const Move& move);
    engine::Vec2 placeOf(int index) const;
};
