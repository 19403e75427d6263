/*
 * Draws a tiled map as one child node for each layer of its file. TileMap::init loads the shared
 * TileMapData and makes the layers; each keeps its changed tiles in m_changed, beside the shared
 * list, so one node's changes don't show in another. On drawing, a layer turns the visible
 * rectangle into ranges of rows and columns, and drawTile writes a quad for a tile with a picture.
 * Once showAround has set a centre, tile coordinates wrap around instead of ending at the map's
 * edge.
 */
#include "engine/map/TileMap.h"

#include "engine/draw/Canvas.h"

namespace engine {

namespace {

// How many diagonals (or rows and columns) a window shows on each side of its centre: enough for any zoom.
constexpr int windowReach = 36;

// % keeps the sign of its left side: with size 10, -1 stays -1 and becomes 9 here. The 64-bit
// result makes indexOf multiply in 64 bits.
int64_t wrapped(int value, int size) {
    int rest = value % size;
    return rest < 0 ? rest + size : rest;
}

struct Range {
    int first, last;

    // Ranges that don't meet give a last below first, and the drawing loops then run zero times.
    Range within(Range other) const { return {std::max(first, other.first), std::min(last, other.last)}; }
};

Range around(int center) { return {center - windowReach, center + windowReach}; }

// Clamps first, because turning a float beyond int's range into an int is undefined. Rounds down,
// so -0.5 gives -1 and not 0.
Range rangeOf(float from, float to) {
    auto whole = [](float value) { return int(std::floor(std::clamp(value, -1e8f, 1e8f))); };
    return {whole(from), whole(to)};
}

}  // namespace

// m_layer refers into the list inside m_data, so that Ref must be held as long as the layer lives.
TileLayer::TileLayer(TileMap& map, const TileMapData::Layer& layer) : m_data(map.m_data), m_layer(layer) {
    setName(layer.name);
    setAnchorPoint({0, 0});
    setContentSize(m_data->size());
    setPosition(layer.offset);
    setVisible(layer.visible);
    setOpacity(int(layer.opacity * 255));
    for (auto& set : m_data->tileSets) {
        // A set of 64 by 128 pictures on cells of 64 by 32 gives 96.
        m_overhang = std::max({m_overhang, set->tileSize.width - m_data->tileSize.width,
                               set->tileSize.height - m_data->tileSize.height, std::fabs(set->offset.x),
                               std::fabs(set->offset.y)});
    }
}

int64_t TileLayer::indexOf(int x, int y) const {
    if (m_center) return wrapped(y, m_data->height) * m_data->width + wrapped(x, m_data->width);
    return x < 0 || y < 0 || x >= m_data->width || y >= m_data->height ? -1 : int64_t(y) * m_data->width + x;
}

TileId TileLayer::getTile(int x, int y) const {
    int64_t index = indexOf(x, y);
    if (index < 0) return 0;
    if (!m_changed.empty())
        if (auto changed = m_changed.find(index); changed != m_changed.end()) return changed->second;
    return m_layer.tiles[size_t(index)];
}

void TileLayer::setTile(int x, int y, TileId id) {
    int64_t index = indexOf(x, y);
    if (index < 0 || getTile(x, y) == id) return;
    // m_changed holds only what differs from the file, so setting the file's own tile removes the
    // entry.
    if (m_layer.tiles[size_t(index)] == id) m_changed.erase(index);
    else m_changed[index] = id;
    markChanged();
}

void TileLayer::restoreTile(int x, int y) {
    int64_t index = indexOf(x, y);
    if (index >= 0 && m_changed.erase(index) > 0) markChanged();
}

void TileLayer::draw(Canvas& canvas, const Transform& world) {
    if (world.a * world.d == world.b * world.c) return;
    Rect seen = world.inverted().apply(canvas.visibleRect());
    float height = m_data->size().height;
    // The layer's y grows upwards, View's downwards from the top: in a layer 320 high, y from 100
    // to 200 becomes top 120 and bottom 220 before the overhang.
    View view{seen.minX() - m_overhang, seen.maxX() + m_overhang, height - seen.maxY() - m_overhang,
              height - seen.minY() + m_overhang};
    if (m_data->shape == TileMapData::Shape::Isometric) drawDiagonals(canvas, world, view);
    else drawRows(canvas, world, view);
}

/// Tiles of one row on the screen share x + y; across the screen x - y grows.
void TileLayer::drawDiagonals(Canvas& canvas, const Transform& world, const View& view) const {
    int width = m_data->width, height = m_data->height;
    float down = m_data->tileSize.height / 2, across = m_data->tileSize.width / 2;
    // A tile spans two half heights, so rows start two earlier: with tiles 32 high, a top of 160
    // gives row 8.
    Range rows = rangeOf(view.top / down - 2, view.bottom / down)
                     .within(m_center ? around(m_center->x + m_center->y) : Range{0, width + height - 2});
    Range columns = rangeOf(view.left / across - float(height) - 1, view.right / across - float(height) + 1)
                        .within(m_center ? around(m_center->x - m_center->y) : Range{1 - height, width - 1});
    // x and y are whole only where row and column are both even or both odd: row 3 with a first
    // column of -4 starts at -3, which is tile (0, 3). Going downwards lets nearer tiles cover
    // what rises behind them.
    for (int row = rows.first; row <= rows.last; ++row)
        for (int column = columns.first + ((row + columns.first) & 1); column <= columns.last; column += 2)
            drawTile(canvas, world, (row + column) / 2, (row - column) / 2);
}

void TileLayer::drawRows(Canvas& canvas, const Transform& world, const View& view) const {
    Size tile = m_data->tileSize;
    float rowHeight = m_data->shape == TileMapData::Shape::Staggered ? tile.height / 2 : tile.height;
    // A staggered tile is two rows high, so the row above counts too: with tiles 32 high, a top of
    // 80 gives row 4, which reaches from 64 to 96.
    Range rows = rangeOf(view.top / rowHeight - 1, view.bottom / rowHeight)
                     .within(m_center ? around(m_center->y) : Range{0, m_data->height - 1});
    Range columns = rangeOf(view.left / tile.width - 1, view.right / tile.width)
                        .within(m_center ? around(m_center->x) : Range{0, m_data->width - 1});
    for (int y = rows.first; y <= rows.last; ++y)
        for (int x = columns.first; x <= columns.last; ++x) drawTile(canvas, world, x, y);
}

void TileLayer::drawTile(Canvas& canvas, const Transform& world, int x, int y) const {
    TileId id = getTile(x, y);
    if ((id & tileNumber) == 0) return;
    auto* set = m_data->tileSetOf(id);
    auto* tile = set ? set->tile(id) : nullptr;
    if (!tile) return;

    // Pictures stand on the lower left corner of their cell and may rise above it.
    Vec2 cell = m_data->place({float(x), float(y)});
    // For these shapes place gives the top corner of a diamond, in the middle of its cell's width.
    if (m_data->shape != TileMapData::Shape::Orthogonal) cell.x -= m_data->tileSize.width / 2;
    cell.y -= m_data->tileSize.height;
    Size size = tile->frame->sourceSize;
    Vec2 center = cell + set->offset + Vec2{size.width / 2, size.height / 2};

    Color4 color = premultiplied(displayedColor());
    Vertex* corner = canvas.quads({tile->frame->texture, nullptr, {}}, 1);
    for (int i = 0; i < 4; ++i) {
        Vec2 place = tile->corners.place[i];
        // Transposing must come before the flips. With tileFlippedX as well, the corner (16, 16)
        // goes to (-16, -16) and then to (16, -16), a quarter turn clockwise.
        if (id & tileTransposed) place = {-place.y, -place.x};
        if (id & tileFlippedX) place.x = -place.x;
        if (id & tileFlippedY) place.y = -place.y;
        Vec2 at = world.apply(center + place);
        corner[i] = {at.x, at.y, tile->corners.texture[i].x, tile->corners.texture[i].y, color};
    }
}

bool TileMap::init(std::string_view path) {
    m_data = TileMapData::load(path);
    if (!m_data) return false;
    setAnchorPoint({0, 0});
    setContentSize(m_data->size());
    int z = 0;
    for (auto& layer : m_data->layers) addChild(make<TileLayer>(*this, layer), z++);
    return true;
}

bool TileMap::init(std::string_view path, Vec2 centerTile, Vec2 offset) {
    if (!init(path)) return false;
    showAround(centerTile, offset);
    return true;
}

void TileMap::showAround(Vec2 centerTile, Vec2 offset) {
    for (auto& child : getChildren()) {
        auto* layer = dynamic_cast<TileLayer*>(child.get());
        if (!layer || layer->m_data != m_data) continue;
        layer->m_center = {int(centerTile.x), int(centerTile.y)};
        // Starts from the file's offset and not from the current position, so repeated calls don't
        // add up.
        layer->setPosition(layer->m_layer.offset + offset);
        layer->markChanged();
    }
}

TileLayer* TileMap::getLayer(std::string_view name) const { return dynamic_cast<TileLayer*>(getChildByName(name)); }

// A group that is found is the shared data's own array: changing it changes it for other nodes
// that show the same data.
Array* TileMap::getObjects(std::string_view group) const {
    for (auto& one : m_data->objectGroups)
        if (one.name == group) return one.objects;
    return Array::create();
}

}  // namespace engine
