#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Object.h"
#include "engine/base/Values.h"
#include "engine/draw/FrameCorners.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace engine {

/// The number by which a map knows one tile picture; 0 is no tile. Its highest bits say how the picture is turned.
using TileId = uint32_t;
inline constexpr TileId tileFlippedX = 0x80000000, tileFlippedY = 0x40000000, tileTransposed = 0x20000000;
inline constexpr TileId tileNumber = 0x1fffffff;

/// The pictures of tiles, one after the other in one picture file or each by its own name (a frame or a file).
class TileSet : public Object {
public:
    struct Tile {
        Ref<SpriteFrame> frame;
        FrameCorners corners;
        bool lookedUp = false;
    };

    std::string name;
    TileId first = 1;
    uint32_t count = 0;
    Size tileSize;
    Vec2 offset;  // of every picture from its cell, y upwards
    Ref<Dictionary> properties = Dictionary::create();
    /// Kinds of ground by number: a dictionary each, with "name" and the kind's own properties.
    Ref<Dictionary> terrains = Dictionary::create();

    /// What the file says of one tile. Where it names the terrain at the tile's corners, "terrain" is the list of their numbers.
    Dictionary* propertiesOf(TileId id) const;
    /// Null when the picture can't be had. Looked up when first shown.
    const Tile* tile(TileId id) const;
    bool has(TileId id) const { return id >= first && id - first < count; }

private:
    friend class TileMapData;

    SpriteFrame* findFrame(uint32_t index) const;

    std::string m_picture;
    int m_columns = 1;
    float m_margin = 0;
    float m_spacing = 0;
    std::unordered_map<uint32_t, std::string> m_ownPictures;
    std::unordered_map<uint32_t, Ref<Dictionary>> m_tileProperties;
    mutable std::vector<Tile> m_tiles;
};

/// A tiled map as its file describes it (TMX), shared by all nodes that show it.
class TileMapData : public Object {
public:
    enum class Shape { Orthogonal, Isometric, Staggered };
    struct Layer {
        std::string name;
        std::vector<TileId> tiles;  // row by row from the top
        bool visible = true;
        float opacity = 1;
        Vec2 offset;
        Ref<Dictionary> properties;
    };
    struct ObjectGroup {
        std::string name;
        /// Dictionaries: "name", "type", "x", "y" (of the upper left corner, in the map's space), "width", "height" and own
        /// properties.
        Ref<Array> objects;
        Ref<Dictionary> properties;
    };

    Shape shape = Shape::Orthogonal;
    int width = 0;  // in tiles
    int height = 0;
    Size tileSize;
    std::vector<Ref<TileSet>> tileSets;
    std::vector<Layer> layers;
    std::vector<ObjectGroup> objectGroups;
    Ref<Dictionary> properties = Dictionary::create();

    /// Null when the file is missing or broken; the log says why. Read anew only when no one holds it any more.
    static TileMapData* load(std::string_view path);
    static TileMapData* parse(std::string_view text, std::string_view directory);
    ~TileMapData() override;

    /// The whole map's size in units.
    Size size() const;
    /// Where a point given in tiles (fractions too, y downwards) lies in the map's space. Whole numbers are a tile's upper
    /// corner.
    Vec2 place(Vec2 tile) const;
    TileSet* tileSetOf(TileId id) const;

private:
    struct Reader;

    std::string m_path;
};

}  // namespace engine
