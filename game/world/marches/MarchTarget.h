#pragma once

#include "game/models/world/WorldCityType.h"

#include <string>

struct WorldCityInfo;

/// What the player was shown on a tile when he thought of marching there. His army goes there for that, not for whatever has come
/// since: menus, questions and screens hand it on to the order.
class MarchTarget {
public:
    MarchTarget() = default;
    /// What the map of the player's kingdom shows there now.
    MarchTarget(int index);
    explicit MarchTarget(const WorldCityInfo& tile);
    /// A monster that the map may not show.
    static MarchTarget monster(int index, const std::string& id);

    /// Whether something else stands there by now, or is somebody else's. What the map has not fetched counts as unchanged.
    bool isGone() const;
    /// Whether the target is gone, which the player is told then.
    bool tellIfGone() const;
    /// Whether a menu for it would offer other things by now, even if an army may still go there.
    bool isOtherKind() const;

    int index = 0;  // of its main tile

private:
    int m_kingdom = 0;  // 0 while nothing is known of it
    WorldCityType m_type = WorldCityType::Ground;
    std::string m_holder;
};
