#pragma once

#include "game/base/NotBuilt.h"
#include "game/world/map/MapPart.h"

struct MarchInfo;

/// The marches on the map.
class MarchSprites : public MapPart {
public:
    using MapPart::MapPart;

    /// Each frame: moves a march's sprite. True when it had to make one.
    bool updateMarchTarget(MarchInfo& march, double now, float seconds) { return notBuilt("move a march on the map"); }
    void removeMarchNode(int marchTag) { notBuilt("take a march off the map"); }
    /// Called only while the view's `m_needReload` is set: before the window's tiles are drawn anew, and for `redrawMarches`.
    void clearAllMarch() { notBuilt("draw all marches anew"); }
    /// The view leaves: ends the battles that are shown and deletes the armies, while the marches are still stored.
    void onLeave() { notBuilt("end the battles on the map"); }
};
