/*
 * Keeps what the map draws of marches in step with the stored marches, one `Display` per march
 * tag. `updateMarchTarget` first works off news, which is any `displayState` but `Moving`; in
 * `Moving` it walks the figure, raises the flag of a march that stays, turns it at its target or
 * takes it away. A battle passes from `Fighting` through `Placed` back to `Moving`. Displays are
 * made in `addDisplay` and go through `removeMarchDisplay`, so that the record in `m_displays` and
 * the nodes in the layers come and go together.
 */
#include "game/world/marches/MarchSprites.h"

#include "game/base/CCMathUtils.h"
#include "game/base/Lists.h"
#include "game/base/Observing.h"
#include "game/buildings/queues/QueueController.h"
#include "game/models/State.h"
#include "game/ui/lines/CCLineBatchedSprite.h"
#include "game/world/drawing/TileItems.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/map/MapLayers.h"
#include "game/world/map/TilePanels.h"
#include "game/world/marches/AllianceAreas.h"
#include "game/world/marches/MarchCourse.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

Node* layerFor(const MapLayers& layers, const MarchInfo& march) {
    if (march.marchType == MethodType8) return layers.m_battleArmyNode;
    // `&&` binds before `?:`, so a march goes below only when it is in battle and its target is
    // the throne.
    return march.isInBattle() && march.targetType == WorldCityType::Throne ? layers.m_marchUnderNode : layers.m_marchTopNode;
}

}  // namespace

MarchSprites::MarchSprites(WorldMapView& view) : MapPart(view), m_occupations(view) {
    everySecond(this, &MarchSprites::removeLeftOvers);
}

bool MarchSprites::updateMarchTarget(MarchInfo& march, double now) {
    if (march.serverId != player().currentServerId) return false;
    if (march.displayState != MarchDisplay::Moving) {
        followNews(march, now);
    } else if (march.stateType == MarchState::Staying) {
        removeMarchDisplay(march.marchTag);
        m_occupations.showFlag(march);
    } else if (march.endTime > now) {
        return walk(march, now);
    } else if (findDisplay(march.marchTag) && MarchCourse::turnAtTarget(march, now)) {
        // The second pass judges the march by what the turn has made of it, within the same frame.
        // Its result can be dropped: a display exists here, so `walk` would not report a new one.
        updateMarchTarget(march, now);
    } else {
        removeMarchNode(march.marchTag);
    }
    return false;
}

void MarchSprites::followNews(MarchInfo& march, double now) {
    if (march.displayState == MarchDisplay::Fighting) return startBattle(march, now);
    if (march.displayState == MarchDisplay::Placed) {
        auto* display = findDisplay(march.marchTag);
        // Without a display there is nothing to wait for. One without a figure has kept
        // `battleEnd` at 0, so its battle ends here on the next call.
        if (!display || now >= display->battleEnd) finishBattleAni(march);
        return;
    }
    // The old flag must go before `changeTile`, which may raise a new one under the same tag:
    // `showFlag` does nothing while one is there. `displayState` is reset last, since `changeTile`
    // reads it.
    removeMarchNode(march.marchTag);
    m_occupations.changeTile(march);
    march.displayState = MarchDisplay::Moving;
}

// Walking

bool MarchSprites::walk(MarchInfo& march, double now) {
    auto* display = findDisplay(march.marchTag);
    bool isNew = !display;
    if (isNew || march.needRedraw || display->battleTile != 0 || display->journey != journeyOf(march))
        display = &setOut(march, now);
    if (!display->figure) return false;

    // The next stretch starts where the last one ended, so the figure doesn't jump at a change of
    // speed.
    if (now >= display->leg.endTime) display->leg = legOf(march, now, display->leg.end);
    Vec2 place = display->leg.placeAt(now);
    display->figure->moveTo(place);
    // Time is in milliseconds. At 10400 the second is 10, even and new, so the towers shoot; at
    // 10900 it is still 10 and nothing happens; the next shot falls in second 12.
    if (auto second = int64_t(now / 1000); second % 2 == 0 && std::exchange(display->shotAt, second) != second)
        m_view.allianceAreas().onTowerAttack(place, march);
    if (march.uuid == m_view.panels().getShownTroop()) keepInMiddle(place);
    return isNew;
}

/// A march that is on the map already goes on from where it is.
MarchSprites::Display& MarchSprites::setOut(MarchInfo& march, double now) {
    std::optional<Vec2> from;
    // A figure that has fought stands at its battle place, not on its way, so its position is no
    // start for the new leg.
    if (auto* before = findDisplay(march.marchTag); before && before->figure && before->battleTile == 0)
        from = before->figure->getPosition();
    removeMarchNode(march.marchTag);
    march.needRedraw = false;

    Leg leg = legOf(march, now, from);  // first, for it also tells which way the figure is to face
    auto& display = addDisplay(march);
    display.leg = leg;
    if (display.figure) drawLine(display, march);
    return display;
}

MarchSprites::Leg MarchSprites::legOf(MarchInfo& march, double now, std::optional<Vec2> from) {
    auto [start, end] = MarchCourse::wayOf(march);
    // At least 1 ms long, so that `placeAt` never divides by zero, even when no time is left on
    // the stretch.
    Leg leg{from.value_or(march.getCurrentPos(start, end)), march.calculateCurrentLine(start, end).end, now,
            now + std::max(march.getCurrentLineTimeLeft(), 1.0)};
    march.angle = -CCMathUtils::getAngle(start, end);
    return leg;
}

Vec2 MarchSprites::Leg::placeAt(double time) const {
    // A leg from x = 0 to x = 100 between 1000 and 3000 gives 0.25 at 1500, so x = 25. The clamp
    // holds the figure at the end when a frame comes late.
    return start + (end - start) * float(std::clamp((time - startTime) / (endTime - startTime), 0.0, 1.0));
}

// The old display must be removed before: overwriting its entry would leave its nodes in their
// layers. A display is stored even when no figure could be made, which keeps `walk` from trying
// again in each frame; `removeLeftOvers` drops it, and so allows the next try.
MarchSprites::Display& MarchSprites::addDisplay(const MarchInfo& march) {
    auto* figure = MarchFigure::createMarchSprite(march);
    if (figure) layerFor(m_layers, march)->addChild(figure, 0, march.marchTag);
    return m_displays[march.marchTag] = {.uuid = march.uuid, .figure = figure, .journey = journeyOf(march)};
}

void MarchSprites::drawLine(Display& display, const MarchInfo& march) {
    constexpr float thickness = 25;
    auto [start, end] = MarchCourse::lineOf(march);
    display.line = CCLineBatchedSprite::create(start, end, thickness, MarchCourse::lineSpeedOf(march));
    if (!display.line) return;
    display.line->setColor(MarchCourse::lineColourOf(march));
    m_layers.m_marchLineLayer->addChild(display.line.get(), 0, march.marchTag);
}

void MarchSprites::keepInMiddle(Vec2 place) {
    // Solves position + place * scale = wanted point: for a place of (100, 50), a scale of 2 and a
    // wanted point of (400, 300), the map moves to (200, 200).
    m_view.getMap()->setPosition(TilePanels::placeOfMarch() - place * m_view.getMap()->getScale());
}

// Fighting

/// Shows a battle. One that has begun ahead of the server's word goes on, with the losses that this names.
void MarchSprites::startBattle(MarchInfo& march, double now) {
    auto* display = findDisplay(march.marchTag);
    if (display && display->battleTile != 0) {
        // `battleEnd` stays as first set, so the news doesn't prolong the battle.
        if (display->figure) display->figure->fight(march);
    } else {
        removeMarchNode(march.marchTag);
        display = &addDisplay(march);
        display->battleTile = MarchCourse::battleTileOf(march);
        if (auto& figure = display->figure) {
            if (march.marchType != MethodType8) figure->setScale(0.8f);
            figure->setPosition(MarchCourse::battlePlaceOf(march));
            // `fight` gives seconds, `now` is in milliseconds: 3 seconds put the end at `now` +
            // 3000.
            display->battleEnd = now + figure->fight(march) * 1000;
            if (MarchCourse::comesToFight(march)) m_view.tileItems().addBatchItem(BatchTagType::WarFire, display->battleTile);
        }
    }
    march.displayState = MarchDisplay::Placed;
}

void MarchSprites::finishBattleAni(MarchInfo& march) {
    // With the display gone, a march whose time is up can't reach `turnAtTarget` in the next
    // update; unless it stays, it is removed there.
    removeMarchDisplay(march.marchTag);
    march.displayState = MarchDisplay::Moving;
    if (march.isLost || march.marchType == MethodType8) march.endTime = 1;  // long past: it leaves the map
    if (march.stateType == MarchState::Returning) queues().addMarchQueueInfo(march.uuid);
}

// Finding and removing

MarchSprites::Display* MarchSprites::findDisplay(int marchTag) { return findIn(m_displays, marchTag); }

std::optional<Vec2> MarchSprites::getMarchPoint(const MarchInfo& march) const {
    auto* display = findIn(m_displays, march.marchTag);
    return display && display->figure ? std::optional(display->figure->getPosition()) : std::nullopt;
}

std::string MarchSprites::marchTappedAt(Vec2 place) const {
    for (auto* layer : {m_layers.m_battleArmyNode, m_layers.m_marchTopNode}) {  // the upper one first
        for (auto& node : layer->getChildren() | std::views::reverse) {
            // `at` throws for an unknown tag, so a child of these layers must have its entry in
            // `m_displays`, and a figure in it. Children are tried from the last to the first, as
            // later ones are drawn above.
            auto& display = m_displays.at(node->getTag());
            if (display.figure->isTappedAt(place)) return display.uuid;
        }
    }
    return {};
}

void MarchSprites::removeMarchNode(int marchTag) {
    removeMarchDisplay(marchTag);
    m_occupations.removeFlag(marchTag);
}

void MarchSprites::removeMarchDisplay(int marchTag) {
    using enum BatchTagType;
    // The entry leaves the map at once, but its references keep the figure and the line alive
    // until the function ends.
    auto removed = m_displays.extract(marchTag);
    if (!removed) return;
    auto& display = removed.mapped();
    if (display.figure) display.figure->removeFromParent();
    if (display.line) display.line->removeFromParent();
    if (display.battleTile == 0) return;
    for (auto piece : {CityCollapse1, CityCollapse2, CityCollapse3, WarFire})
        m_view.tileItems().delBatchItem(piece, display.battleTile);
}

/// Removes the figures of marches that have left the store without a word to the map. Those without a figure are tried again: its
/// files may have come.
void MarchSprites::removeLeftOvers() {
    if (WorldMapView::instance() != &m_view) return;
    // Tags are gathered first, since removing entries inside the loop would invalidate its
    // iterator.
    std::vector<int> tags;
    for (auto& [tag, display] : m_displays) {
        auto* march = world().findMarch(display.uuid);
        // A march that is stored under another tag by now has its old display removed as well.
        if (!march || march->marchTag != tag || !display.figure) tags.push_back(tag);
    }
    for (int tag : tags) removeMarchDisplay(tag);
}

void MarchSprites::clearAllMarch() {
    while (!m_displays.empty()) removeMarchDisplay(m_displays.begin()->first);
    m_occupations.clear();
    for (auto* layer : {m_layers.m_cityTopNode, m_layers.m_towerShotNode, m_layers.m_towerRangeNode, m_layers.m_marchExtraNode})
        layer->removeAllChildren();
}

void MarchSprites::onLeave() {
    // Comes before the clearing, and changes the stored marches themselves: they go back to
    // `Moving`, and those on their way home get their queue.
    for (auto& [uuid, march] : world().marches)
        if (march.isInBattle()) finishBattleAni(march);
    clearAllMarch();
}
