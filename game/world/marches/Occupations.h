#pragma once

#include "engine/base/Geometry.h"

class WorldMapView;
struct MarchInfo;

/// What marches do to the tiles that they hold, and the flags that they put up there.
class Occupations {
public:
    explicit Occupations(WorldMapView& view) : m_view(view) {}

    /// Changes the tile that a march has come to, left or used up, as its `displayState` says.
    void changeTile(const MarchInfo& march);
    /// Raises the flag of a march that stays, unless it is there already or the tile takes none.
    void showFlag(const MarchInfo& march);
    void removeFlag(int marchTag);
    void clear();
    /// Ends the march that the map shows on a tile, as the server says that nobody holds it.
    void endAt(int index);

private:
    void occupy(const MarchInfo& march);
    void leave(const MarchInfo& march);

    WorldMapView& m_view;
};
