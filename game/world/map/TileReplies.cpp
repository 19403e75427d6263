#include "game/world/map/TileReplies.h"

#include "engine/base/Log.h"
#include "engine/system/Json.h"
#include "game/base/Lists.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/GuideStep.h"
#include "game/world/commands/MapCommands.h"
#include "game/world/marches/AllianceAreas.h"
#include "game/world/model/TileKinds.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using enum WorldCityType;

namespace {

int distanceOf(int index, Vec2 centre) {
    auto [x, y] = world().getPointByIndex(index) - centre;
    return int(std::abs(x) + std::abs(y));
}

/// The points come as one text of JSON, or as several, of which each holds a tile or a list of them.
std::optional<std::vector<const Dictionary*>> pointsIn(const Dictionary* params) {
    std::vector<std::string> texts;
    if (auto* list = params->as<Array>("points")) {
        for (size_t i = 0; i < list->size(); ++i) texts.push_back(list->text(i));
    } else {
        texts.push_back(params->text("points"));
    }
    std::vector<const Dictionary*> points;
    for (auto& text : texts) {
        if (text.empty()) continue;
        auto* content = parseJson(text);
        if (auto* tile = dynamic_cast<Dictionary*>(content)) points.push_back(tile);
        else if (auto* tiles = dynamic_cast<Array*>(content)) std::ranges::copy(recordsOf(tiles), std::back_inserter(points));
        else return std::nullopt;
    }
    return points;
}

bool isWanted(const Dictionary* point) {
    WorldCityType type{point->integer("t")};
    double now = mapTime() / 1000;
    if (!world().isTileIndex(point->integer("i"))) return false;
    if (isReserved(type)) return !point->text("tdirection").empty();
    if (type == PlayerCity) return !point->text("o").empty();
    if (type == Relic) return now >= point->number("st") && now <= point->number("rt");
    return true;
}

/// Offers a free resource point to the tutorial, some steps of which lead to the nearest one.
void offerToTutorial(const WorldCityInfo& tile, Vec2 centre) {
    if (tile.cityType != ResourcePoint || !tile.playerName.empty()) return;
    auto* guide = GuideController::share();
    if (GuideStep::current().about != "resource") return;
    auto& targets = guide->targetTiles;
    if (!targets.empty()) {
        auto* last = world().findTile(targets.back());
        if (!last || last->cityType == ResourcePoint) {
            if (distanceOf(tile.cityIndex, centre) >= distanceOf(targets.back(), centre)) return;
            targets.pop_back();
        }
    }
    targets.push_back(tile.cityIndex);
}

/// Forgets far tiles: however far the player travels, the store keeps only the land around him, and his city.
void forgetFarTiles(Vec2 centre) {
    constexpr size_t mostTiles = 3000;
    constexpr int keptDistance = 34;
    if (world().tiles.size() <= mostTiles) return;
    std::erase_if(world().tiles, [&, city = world().getOwnCityIndex()](auto& entry) {
        return distanceOf(entry.first, centre) > keptDistance && entry.second.getMainIndex() != city;
    });
}

class TileReply {
public:
    explicit TileReply(const Dictionary* params)
        : m_centre{float(params->integer("x")), float(params->integer("y"))}, m_kingdom(params->integer("serverId")) {}

    /// Leaves bare land for the points of the reply.
    void clearArea(const std::vector<const Dictionary*>& points) {
        if (m_kingdom == player().currentServerId) forgetFarTiles(m_centre);
        for (int index : world().getCurrentTile(m_centre)) {
            auto& tile = world().tiles[index];
            if (hasFallen(tile, points)) giveGroundBack(tile);
            tile.setInfo(index, m_kingdom);
            tile.forgetTerritory();
            m_distances[index] = distanceOf(index, m_centre);
        }
    }

    void take(const Dictionary* point) {
        int index = point->integer("i");
        auto& tile = world().tiles[index];
        tile.setInfo(point, false, m_kingdom);
        if (auto* view = WorldMapView::instance()) view->allianceAreas().hideSameBoard(index);
        offerToTutorial(tile, m_centre);
        int distance = m_distances[index] = distanceOf(index, m_centre);
        for (int further : world().furtherTilesOf(tile.cityType, index)) {
            auto& piece = world().tiles[further];
            piece.setInfo(point, true, m_kingdom);
            piece.setCityIndex(further);
            piece.parentCityIndex = tile.parentCityIndex = index;
            m_distances[further] = distance;
        }
    }

    /// The nearest first, and among equals that with the higher index. Bare ground comes last, so that the window is full again
    /// in the frame in which it is wiped.
    std::vector<int> drawingOrder() const {
        std::vector<std::tuple<bool, int, int>> ranked;
        for (auto [index, distance] : m_distances) {
            auto& tile = world().tiles[index];
            ranked.emplace_back(tile.cityType == Ground && tile.territoryDirection.empty(), distance, -index);
        }
        std::ranges::sort(ranked);
        std::vector<int> indexes;
        for (auto [isBare, distance, negatedIndex] : ranked) indexes.push_back(-negatedIndex);
        return indexes;
    }

private:
    /// Whether a building that claims ground is there no more. Only who looks at it hears the news of its fall.
    bool hasFallen(const WorldCityInfo& tile, const std::vector<const Dictionary*>& points) const {
        bool claimsGround = isStronghold(tile.cityType) || tile.cityType == AllianceTower;
        if (!claimsGround || tile.serverId != m_kingdom || tile.getMainIndex() != tile.cityIndex) return false;
        return std::ranges::none_of(points, [&](auto* point) {
            return point->integer("i") == tile.cityIndex && WorldCityType(point->integer("t")) == tile.cityType;
        });
    }

    static void giveGroundBack(const WorldCityInfo& tile) {
        auto* view = WorldMapView::instance();
        if (!view) return;
        if (tile.cityType == AllianceTower) view->initTowerRange(tile.cityIndex, false);
        else view->resetAAreaInfo(tile.cityIndex, tile.fortress.trange);
    }

    Vec2 m_centre;
    int m_kingdom;
    std::unordered_map<int, int> m_distances;  // by tile
};

}  // namespace

std::optional<std::vector<int>> asyncCityInfoParse(const Dictionary* params) {
    auto points = pointsIn(params);
    if (!points) {
        logWarning("the tiles around ({}, {}) can't be read", params->integer("x"), params->integer("y"));
        return std::nullopt;
    }
    TileReply reply(params);
    bool isReload = FetchType(params->integer("t")) == FetchType::Reload;
    if (isReload) reply.clearArea(*points);
    for (auto* point : *points)
        if (isWanted(point)) reply.take(point);
    if (isReload) world().forgetAbsentPlayers();
    return reply.drawingOrder();
}
