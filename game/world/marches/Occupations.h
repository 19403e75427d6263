#pragma once

#include "engine/base/Geometry.h"

class WorldMapView;
struct MarchInfo;

/// What marches do to the tiles that they hold, and the flags that they put up there.
class Occupations {
public:
    explicit Occupations(WorldMapView& view) : m_view(view) {}

    /// For a march that has come to its tile, left it or used it up, as its `displayState` says.
    void changeTile(const MarchInfo& march);
    /// For a march that stays. Nothing when its flag is there, or its tile takes none.
    void showFlag(const MarchInfo& march);
    void removeFlag(int marchTag);
    void clear();
    /// The server says that nobody holds a tile: forgets the march that the map shows there.
    void endAt(int index);

private:
    void occupy(const MarchInfo& march);
    void leave(const MarchInfo& march);

    WorldMapView& m_view;
};
