#pragma once

#include "engine/draw/Sprite.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "game/castle/rooms/RoomPanel.h"
#include "game/models/city/BuildingInfo.h"

#include <string>

/// What keeps a room busy.
namespace RoomWork {
enum : int { Construction = 0, Upgrade = 1, Queue = 3 };
}

/// What a room holds: the building at its position, and the work that goes on there.
struct RoomOccupant {
    // Instead of a building type
    static constexpr int unknown = 0;  // not looked at yet
    static constexpr int nothing = -1;

    int position = 0;
    int buildingKey = 0;
    int level = -1;  // 0 while a new building is being built, -1 before there was one
    int buildingType = unknown;
    int workState = RoomWork::Construction;
    std::string uuid;         // of the building, or of the queue that builds it
    float remainingTime = 0;  // seconds until the work is done; 0 for no work
    float totalTime = 0;

    bool isWorking() const { return remainingTime > 0; }
    /// Whether the building itself is being built or upgraded.
    bool isUnderConstruction() const { return isWorking() && workState != RoomWork::Queue; }
    bool isTavern() const { return buildingType == BuildingType::Tavern; }
};

/// What the words on a room depend on. Second by second, they also follow the clock.
struct RoomLook {
    int64_t time = -1;
    int secondsLeft = 0;
    int level = 0, buildingType = 0, workState = 0;
    bool isSelected = false, hasGoodsReady = false;

    friend bool operator==(const RoomLook&, const RoomLook&) = default;
};

/// A room of the castle with all that is drawn in it.
struct _CASTLE_ROOM : RoomOccupant {
    engine::Vec2 place;         // of the node, in its parent
    engine::Vec2 home;          // the same place, as the castle measures
    bool isMoving = false;      // it changes places with another room
    bool isCollecting = false;  // the server has been asked for its goods
    RoomLook look;              // as written on the panel

    CCSafeObject<engine::Sprite> node;
    CCSafeObject<RoomPanel> panel;
    CCSafeObject<engine::Node> holder;  // of worker, scaffold and curtain, from the lower left corner
    CCSafeObject<engine::SkeletonAnimation> worker;
    float workerSpeed = 100;             // units a second
    CCSafeObject<engine::Sprite> light;  // shines while the room is selected
    CCSafeObject<engine::Sprite> goods;  // what can be collected, or is being made
    bool areGoodsMade = false;

    bool isSelected() const { return light != nullptr; }
    /// Whether there is something to collect, also while other work goes on.
    bool hasGoodsReady() const { return goods && areGoodsMade; }
    void setGoods(engine::Sprite* sprite) {
        goods = sprite;
        areGoodsMade = true;
        panel->setGoods(sprite);
    }
};
