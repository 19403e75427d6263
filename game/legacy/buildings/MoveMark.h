#pragma once

#include "engine/draw/Sprite.h"
#include "game/base/CCSafeObject.h"

class BuildingGround;
class BuildingNode;

/// The frame around a place while the player moves buildings: green where one may be moved from or to, red when it is chosen.
class MoveMark : public engine::Object {
public:
    MoveMark(const BuildingNode& node, const BuildingGround& ground, bool isLarge);

    engine::Sprite* frame() const { return m_frame; }

private:
    /// Offers or marks the place, or hides its frame, as the player chooses. `place` is what he has chosen; below 0 he has only
    /// begun.
    void onMoveBuild(int place);
    void onCancelLastMoveBuild(int place);
    void hide();
    void offer();
    bool takesPart() const;

    const BuildingNode& m_node;
    const BuildingGround& m_ground;
    CCSafeObject<engine::Sprite> m_frame;
};
