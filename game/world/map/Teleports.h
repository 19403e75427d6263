#pragma once

#include "engine/scene/Node.h"
#include "game/world/map/MapPart.h"
#include "game/world/WorldCityType.h"

#include <string>
#include <vector>

enum class BatchTagType : int;

/// Lets cities and villages fade out of one tile and into another.
class Teleports : public MapPart {
public:
    using MapPart::MapPart;

    /// `kind` is what arrives, or `Ground` where something leaves. `name` is its holder's.
    void doTeleport(WorldCityType kind, int index, const std::string& name);
    bool isRunningAt(int index) const;
    void clear();

private:
    struct Move {
        int index;
        bool arrives, isVillage;
        std::vector<int> tiles;
    };

    void storeTiles(const Move& move, const std::string& name);
    void arrive(const Move& move, engine::Node* picture);
    void depart(const Move& move, engine::Node* picture);
    void addParticles(std::string_view series, int first, int last, engine::Vec2 place, BatchTagType kind, int index);
    void addCityMoveParticle(const Move& move);
    void finishTeleport(const Move& move);
    void showVillageMarkers(int index, bool visible);
    engine::Vec2 placeOf(int index) const;
};
