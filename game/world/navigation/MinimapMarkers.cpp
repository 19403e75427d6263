/*
 * Turns tile indexes into pictures and labels on a flat, diamond-shaped plan of a kingdom, and
 * finds the tile again from a place on it. Each call of show drops the old markers and builds new
 * ones: the throne and palaces for any kingdom, then allies, alliances and the rally flag in the
 * player's own. The pictures go through addCity, which enters them in m_markers as well as among
 * the children; the labels are children only. That list, sorted by depth at the end of show, is
 * what markedTileAt searches.
 */
#include "game/world/navigation/MinimapMarkers.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/common/texts/NameTexts.h"
#include "game/models/State.h"
#include "game/texts/world/World.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/drawing/MapPieces.h"
#include "game/world/model/Palaces.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

/// What half a tile's width comes to; half its height is half of that.
constexpr float step = MinimapMarkers::kingdomWidth / WorldGeometry::kingdomSide / 2;

// The order from back to front. It is both the drawing order and, through the sort in show, the
// order in which markers win a tap.
enum Depth { Seats, Members, Leader, Territories, OwnCity, SeniorAlliances, RallyFlag, Names };

Vec2 middleTile() { return {float(world().mapWidth / 2), float(world().mapHeight / 2)}; }

// A set, so a tile that is listed twice gets one marker.
std::set<int> pointsIn(const Array* list) {
    std::set<int> points;
    for (auto* place : recordsOf(list)) points.insert(place->integer("pointId"));
    return points;
}

Label* outlinedLabel(const std::string& text, Color3 colour, Vec2 place) {
    auto* label = Label::create(text, 17);
    label->setDimensions({124, 44});
    label->setAlignment(HorizontalAlignment::Center, VerticalAlignment::Center);
    label->setShrinks(true);
    label->setColor(colour);
    label->setOutline({29, 23, 18}, 2);
    label->setPosition(place);
    return label;
}

}  // namespace

// A reply without "pointId" leaves all at the defaults, even if it has other lists. A "pointId" of
// 0 leaves leaderPoint at -1, which addAllies takes for no leader.
MinimapInfo::MinimapInfo(const Dictionary* params) {
    if (!params->has("pointId")) return;
    if (int leader = params->integer("pointId"); leader != 0) leaderPoint = leader;
    members = pointsIn(params->array("memberPointId"));
    territories = pointsIn(params->array("territoryPointId"));
    for (auto* alliance : recordsOf(params->array("seniorAllianceSimpleInfo")))
        seniorAlliances[alliance->integer("pointId")] = {alliance->integer("level"), alliance->text("abbr")};
}

// The square of tiles is turned into a diamond twice as wide as high: a step along x goes right
// and down, one along y left and down. A tile 3 and 1 from the middle lies at (3 - 1, -(3 + 1) /
// 2) = (2, -2) steps.
Vec2 MinimapMarkers::placeOf(Vec2 tile) {
    auto [x, y] = tile - middleTile();
    return Vec2{x - y, -(x + y) / 2} * step;
}

// Solves placeOf for the tile and rounds to whole ones: from (2, -2) steps come 2 / 2 + 2 = 3 and
// -2 / 2 + 2 = 1 again.
Vec2 MinimapMarkers::tileAt(Vec2 place) {
    auto [across, up] = place / step;
    return middleTile() + Vec2{std::round(across / 2 - up), std::round(-across / 2 - up)};
}

void MinimapMarkers::show(int kingdom, const MinimapInfo& info) {
    removeAllChildren();
    m_markers.clear();
    addRelic(kingdom);
    addZodiac(kingdom);
    if (WorldGeometry::isInSelfServer(kingdom)) {
        addAllies(info);
        addSeniorAlliances(info);
        addRallyFlag();
    }
    // markedTileAt relies on this order. The sort is stable, so of two markers at the same depth
    // the one added later stays in front.
    std::ranges::stable_sort(m_markers, {}, [](auto& marker) { return marker->getLocalZ(); });
}

// Walks from front to back and skips hidden markers, so an index outside the map is not returned.
// The boxes are in this node's coordinates, as `place` must be.
int MinimapMarkers::markedTileAt(Vec2 place) const {
    for (auto& marker : m_markers | std::views::reverse)
        if (marker->isVisible() && marker->getBoundingBox().contains(place)) return marker->getTag();
    return 0;
}

// The anchor is the middle of the lower edge, so the picture stands on its tile. An index that is
// no tile still gets a marker, but a hidden one, so callers need not check the result for null.
Node* MinimapMarkers::addCity(int index, std::string_view picture, float scale, int z) {
    auto* marker = CCLoadSprite::createSprite(picture);
    marker->setAnchorPoint({0.5f, 0});
    marker->setScale(scale);
    marker->setPosition(placeOf(world().getPointByIndex(index)));
    marker->setVisible(world().isTileIndex(index));
    addChild(marker, z, index);
    return m_markers.emplace_back(marker);
}

void MinimapMarkers::addRelic(int kingdom) {
    constexpr float aboveTitle = 97;  // cities stand close below it
    auto* throne = addCity(world().getIndexByPoint(WorldGeometry::thronePoint), "relic_city.png", 0.9f, Seats);
    auto* listed = world().findKingdom(kingdom);
    addSeat(throne, textFor(Text::kingdomThrone), listed ? Ruler{listed->abbr, listed->kingName, listed->isStart} : Ruler{},
            aboveTitle, 0.6f);
}

/// Adds the palaces, which lie so close together that the table moves their markers apart.
void MinimapMarkers::addZodiac(int kingdom) {
    constexpr float belowFoot = -20;
    auto* listed = world().findKingdom(kingdom);
    for (size_t i = 0; i < ServerListInfo::palaceCount; ++i) {
        // Palaces are numbered from 1, while the guardian arrays count from 0.
        int number = int(i) + 1;
        auto* row = palaceRow(number);
        auto* palace = addCity(row->integer("index"), "minimap_gongdian.png", 1, Seats);
        // Only the picture moves. The tag keeps the true tile, so a tap on the shifted marker
        // still leads to the palace. This has to come before addSeat, which reads the position for
        // its labels.
        palace->setPosition(palace->getPosition() + CCCommonUtils::getPointByString(row->text("minimapPos"), ","));
        Ruler guardian;
        if (listed) guardian = {listed->guardianAllianceAbbrs[i], listed->guardianKingNames[i], listed->guardianStarted[i]};
        addSeat(palace, nameOfPalace(number), guardian, belowFoot, 0.4f);
    }
}

// `rulerHeight` counts from the marker's foot and may be negative to put the ruler's name below
// it. The title goes 18 above the picture's scaled top.
void MinimapMarkers::addSeat(Node* marker, const std::string& title, const Ruler& ruler, float rulerHeight, float warScale) {
    Vec2 foot = marker->getPosition();
    if (showsNames) {
        addChild(outlinedLabel(title, {255, 242, 201}, foot + Vec2{0, marker->getBoundingBox().size.height + 18}), Names);
        addChild(outlinedLabel(nameWithAlliance(ruler.abbr, ruler.name), {232, 191, 50}, foot + Vec2{0, rulerHeight}), Names);
    }
    if (auto* fight = ruler.isAtWar ? MapPieces::crowd(MapPieces::attackers, foot, warScale) : nullptr) addChild(fight, Seats);
}

// The player's own city is left out of the leader's and the members' markers, and the leader out
// of the members', so that no city is marked twice. Turning members off hides the territories too,
// but not the leader.
void MinimapMarkers::addAllies(const MinimapInfo& info) {
    constexpr float scale = 0.5f;
    int ownCity = world().getOwnCityIndex();
    if (showsOwnCity) addCity(ownCity, "position_city.png", scale, OwnCity);
    if (info.leaderPoint != -1 && info.leaderPoint != ownCity) addCity(info.leaderPoint, "position_lord.png", scale, Leader);
    if (!showsMembers) return;
    for (int city : info.members)
        if (city != ownCity && city != info.leaderPoint) addCity(city, "position_alli.png", scale, Members);
    for (int building : info.territories) addCity(building, "position_territory.png", scale, Territories);
}

void MinimapMarkers::addSeniorAlliances(const MinimapInfo& info) {
    for (auto& [index, alliance] : info.seniorAlliances) {
        if (player().isInAlliance() && alliance.abbr == ownAlliance().abbr) continue;
        // Levels are held to 4 to 6 to get pictures 1 to 3: level 5 gives 2, level 9 gives 3 and
        // level 2 gives 1. MinimapView's legend names the same pictures.
        auto picture = CCCommonUtils::numbered("allance_icon%d.png", std::clamp(alliance.level, 4, 6) - 3);
        auto* marker = addCity(index, picture, 0.5f, SeniorAlliances);
        Vec2 below = marker->getPosition() - Vec2{0, 8};
        if (!isCrowded(below, marker)) addChild(outlinedLabel(alliance.abbr, {247, 227, 54}, below), SeniorAlliances);
    }
}

/// Whether an alliance's letters would lie on the marker of another.
bool MinimapMarkers::isCrowded(Vec2 place, const Node* own) const {
    // The space the letters are taken to fill, smaller than the label's full box. Only markers
    // added so far are tested, so the letters of an alliance later in the map give way to the
    // marker of an earlier one, not the reverse.
    constexpr Size letters{40, 18};
    Rect room(place - Vec2{letters.width, letters.height} / 2, letters);
    return std::ranges::any_of(m_markers,
                               [&](auto& marker) { return marker != own && marker->getBoundingBox().intersects(room); });
}

void MinimapMarkers::addRallyFlag() {
    // A rally point of 0 means that none is set.
    int rallyPoint = ownAlliance().rallyPoint;
    if (player().isInAlliance() && rallyPoint != 0) addCity(rallyPoint, "mark_flag.png", 0.3f, RallyFlag);
}
