/*
 * Drafts a square tile map as lists of numbers and carries them to and from XML map files. Tiles
 * are counted from 1 along the rows, and entry 0 of the ground and decoration lists belongs to no
 * tile. resize must come first, as the other steps rely on the side and the lists. growPatches
 * then finds irregular patches on grass, and addTileFourCells writes their edges and insides into
 * the ground.
 */
#include "game/unopened/world/generators/MapDraft.h"

#include "engine/base/Log.h"
#include "game/unopened/world/generators/TiledFourCell.h"

#include <cstdlib>
#include <map>
#include <tinyxml2.h>

using namespace engine;
using tinyxml2::XMLElement;

namespace {

constexpr int blockSide = 60;

/// The "data" of each layer; none when the file can't be read.
std::vector<XMLElement*> layersOf(tinyxml2::XMLDocument& document, const std::string& path) {
    std::vector<XMLElement*> layers;
    // A file that can't be loaded has no "map" element, so the list stays empty. The elements
    // belong to the document and must not outlive it.
    document.LoadFile(path.c_str());
    auto* map = document.FirstChildElement("map");
    for (auto* layer = map ? map->FirstChildElement("layer") : nullptr; layer; layer = layer->NextSiblingElement("layer"))
        if (auto* data = layer->FirstChildElement("data")) layers.push_back(data);
    if (layers.empty()) logWarning("no map {}", path);
    return layers;
}

}  // namespace

Vec2 MapDraft::getPointByIndex(int index) const {
    // With a side of 10, index 1 is (0, 0), 10 is (9, 0) and 11 is (0, 1). An index outside gives
    // (1, 1), which is also a real tile.
    return index < 1 || index > getTileCount() ? Vec2{1, 1} : Vec2{float((index - 1) % m_side), float((index - 1) / m_side)};
}

int MapDraft::getIndexByPoint(Vec2 point) const {
    bool isInside = std::min(point.x, point.y) >= 0 && std::max(point.x, point.y) <= float(m_side - 1);
    // The way back: (0, 1) gives 11 again, and a point outside gives 0.
    return isInside ? int(point.x) + int(point.y) * m_side + 1 : 0;
}

// Gives 0 to limit - 1; the limit must be above 0.
int MapDraft::chance(int limit) { return int(lrand48() % limit); }

void MapDraft::resize(int side, int groundValue) {
    m_side = side;
    ground.assign(getTileCount() + 1, groundValue);
    decoration.assign(getTileCount() + 1, 0);
}

void MapDraft::sowGrass() {
    for (int& value : ground) value = 1 + chance(lastGrass);
}

void MapDraft::scatter(const std::function<int()>& count, const std::function<void(int)>& visit) const {
    // Asks for a new count in each block. With a side of 100 the second block spans 61 to 120, and
    // points from 100 on are dropped, so blocks at the edge get fewer visits. A tile can be
    // visited twice.
    for (int top = 1; top < m_side; top += blockSide)
        for (int left = 1; left < m_side; left += blockSide)
            for (int times = count(); times > 0; --times)
                if (int index = getIndexByPoint({float(left + chance(blockSide)), float(top + chance(blockSide))})) visit(index);
}

/// Patches keep a tile's distance from each other and from the map's edge.
bool MapDraft::canJoin(int index, const std::set<int>& patch, const std::set<int>& earlier) const {
    if (index < 1 || index > getTileCount() || patch.contains(index)) return false;
    auto [x, y] = getPointByIndex(index);
    // Leaving out the edge also keeps the neighbours below within the list: with a side of 10,
    // index 12 looks at 1 to 23.
    if (std::min(x, y) == 0 || int(std::max(x, y)) == m_side - 1) return false;
    for (int row : {index - m_side, index, index + m_side})
        for (int near : {row - 1, row, row + 1})
            if (ground[near] > lastGrass || earlier.contains(near)) return false;
    return true;
}

std::set<int> MapDraft::growPatches() const {
    std::set<int> all;
    auto grow = [&](int start) {
        std::set<int> patch;
        std::vector<int> candidates;
        auto offer = [&](int index) {
            if (canJoin(index, patch, all)) candidates.push_back(index);
        };
        offer(start);
        // Allows 3 to 49 turns. A tile can be offered by several neighbours and drawn more than
        // once, so a patch may end up with fewer tiles than turns.
        for (int size = 3 + chance(47); size > 0 && !candidates.empty(); --size) {
            auto chosen = candidates.begin() + chance(int(candidates.size()));
            int index = *chosen;
            candidates.erase(chosen);
            patch.insert(index);
            for (int step : {-1, 1, -m_side, m_side}) offer(index + step);
        }
        // Joined only once the patch is complete; earlier, its own tiles would keep it from
        // growing.
        all.merge(patch);
    };
    scatter([] { return 5 + chance(6); }, grow);
    return all;
}

std::vector<int> MapDraft::addTileFourCells(const std::set<int>& patch, int base) {
    constexpr int allCorners = 15;
    // Two corners on the same side, such as 1 + 2 for the top, make a straight edge.
    static const std::map<int, int> variants = {{3, 16}, {5, 17}, {10, 18}, {12, 19}};  // of the straight edges
    std::map<int, TiledFourCell*> cells;
    auto cellAt = [&](int index) {
        auto& cell = cells[index];
        if (!cell) cell = TiledFourCell::create();
        return cell;
    };
    // Each patch tile marks one corner in itself and in its right, lower and diagonal neighbours.
    // With a side of 10, tile 12 marks 12, 13, 22 and 23.
    for (int index : patch) {
        cellAt(index)->setiRightBottom(4);
        cellAt(index + 1)->setiLeftBottom(8);
        cellAt(index + m_side)->setiRightTop(1);
        cellAt(index + m_side + 1)->setiLeftTop(2);
    }
    std::vector<int> whole;
    for (auto [index, cell] : cells) {
        if (index < 1 || index > getTileCount()) continue;
        int code = cell->getiTotalNum();
        if (code == allCorners) whole.push_back(index);
        if (variants.contains(code) && chance(2) == 1) code = variants.at(code);
        // With a base of 100, code 1 becomes 100, 15 becomes 114 and the variant 19 becomes 118.
        ground[index] = base + code - 1;
    }
    return whole;
}

bool MapDraft::write(const std::string& from, const std::string& to, const std::vector<int>* first,
                     const std::vector<int>* second, Writing writing) const {
    tinyxml2::XMLDocument document;
    auto layers = layersOf(document, m_folder + from);
    if (layers.size() < 2) return false;
    bool appends = writing == Writing::Append;
    // Appending adds tiles to the first two layers; otherwise the first and last are overwritten,
    // until tiles or values run out. A null list leaves its layer alone.
    for (auto [data, values] : {std::pair{layers[0], first}, {appends ? layers[1] : layers.back(), second}}) {
        auto* tile = data->FirstChildElement("tile");
        for (size_t index = 1; values && index < values->size() && (appends || tile); ++index) {
            auto* target = appends ? data->InsertNewChildElement("tile") : std::exchange(tile, tile->NextSiblingElement("tile"));
            target->SetAttribute("gid", (*values)[index]);
        }
    }
    return document.SaveFile((m_folder + to).c_str()) == tinyxml2::XML_SUCCESS;
}

std::vector<std::vector<int>> MapDraft::read(const std::string& file) const {
    tinyxml2::XMLDocument document;
    std::vector<std::vector<int>> layers;
    for (auto* data : layersOf(document, m_folder + file)) {
        auto& values = layers.emplace_back();
        // Here the first tile lands at place 0, not at 1 as in the ground list. A tile without a
        // "gid" reads as 0.
        for (auto* tile = data->FirstChildElement("tile"); tile; tile = tile->NextSiblingElement("tile"))
            values.push_back(tile->IntAttribute("gid"));
    }
    return layers;
}
