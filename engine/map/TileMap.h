#pragma once

#include "engine/map/TileMapData.h"
#include "engine/scene/Node.h"

#include <optional>
#include <string_view>
#include <unordered_map>

namespace engine {

class TileMap;

/// One layer of tiles. Only what can be seen is ever looked at, however large the map.
class TileLayer : public Node {
public:
    TileLayer(TileMap& map, const TileMapData::Layer& layer);

    /// The tile at a place, counted from the map's upper corner: 0 for none and outside the map.
    TileId getTile(int x, int y) const;
    /// Shows another tile in this node's picture; the map's file stays as it is.
    void setTile(int x, int y, TileId id);
    /// Shows again what the file has.
    void restoreTile(int x, int y);
    TileSet* getTileSet(TileId id) const { return m_data->tileSetOf(id); }

protected:
    void draw(Canvas& canvas, const Transform& world) override;

private:
    friend class TileMap;

    struct Center {
        int x, y;
    };
    /// What can be seen, with what may reach into it, in the layer's units from its upper left corner.
    struct View {
        float left, right, top, bottom;
    };

    /// The tile's place in the layer's list, or -1 outside a map that does not repeat.
    int64_t indexOf(int x, int y) const;
    void drawDiagonals(Canvas& canvas, const Transform& world, const View& view) const;
    void drawRows(Canvas& canvas, const Transform& world, const View& view) const;
    void drawTile(Canvas& canvas, const Transform& world, int x, int y) const;

    Ref<TileMapData> m_data;
    const TileMapData::Layer& m_layer;
    std::unordered_map<int64_t, TileId> m_changed;
    std::optional<Center> m_center;  // of the window, when the map is shown as one
    float m_overhang = 0;            // by how much the largest pictures may reach beyond their cells
};

/// A map of tiles, read from a TMX file. Its layers are children by name, in the file's order from z 0.
///
/// A map can also be shown as a window: then it repeats endlessly, and only the surroundings of a centre are drawn. Moving
/// the window costs nothing, so that a world of any size scrolls in place.
class TileMap : public Node {
public:
    /// Null when the file can't be read.
    static TileMap* create(std::string_view path) { return makeInitialised<TileMap>(path); }
    static TileMap* createWindow(std::string_view path, Vec2 centerTile, Vec2 offset) {
        return makeInitialised<TileMap>(path, centerTile, offset);
    }
    bool init(std::string_view path);
    bool init(std::string_view path, Vec2 centerTile, Vec2 offset);

    /// Moves the window to another centre. `offset` is where the map's lower left corner lies.
    void showAround(Vec2 centerTile, Vec2 offset);

    TileLayer* getLayer(std::string_view name) const;
    /// The objects of a group, empty when there is none of that name.
    Array* getObjects(std::string_view group) const;
    Size getMapSize() const { return {float(m_data->width), float(m_data->height)}; }
    const TileMapData& data() const { return *m_data; }

private:
    friend class TileLayer;

    Ref<TileMapData> m_data;
};

}  // namespace engine
