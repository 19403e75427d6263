/*
 * Leads the player to something on the map: monsters found by shaking, the result of a search, or
 * the target of a tutorial step. A shake sends a request if one is due and then takes the first
 * entry of the list that `shaking()` holds. Tutorial targets on the ground go through
 * `glideToPiece`, which gives null while the tile is unknown, and otherwise starts a glide and
 * returns the node drawn there. During a glide the tutorial's `isReady` is down, which keeps
 * repeated calls from starting another.
 */
#include "game/world/map/MapItems.h"

#include "engine/scene/Actions.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/hud/UIComponent.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/world/WorldTiles.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/viewport/VqViewport.h"
#include "game/world/commands/QoShakeCmd.h"
#include "game/world/drawing/BatchTagType.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/map/CityMoves.h"
#include "game/world/map/FetchErrands.h"
#include "game/world/map/MapLayers.h"
#include "game/world/map/TilePanels.h"
#include "game/world/popups/monsters/QoShakeLayer.h"
#include "game/world/ShakeController.h"
#include "game/world/tiles/menus/BlankTile.h"
#include "game/world/tiles/menus/ResourceTile.h"
#include "game/world/tiles/menus/VillageTile.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

constexpr int never = -1;  // as a stored time

bool isShakingOn() { return state().shakeK8 == 1; }
int secondsBetweenSearches() { return state().shakeK5; }

GuideController& guide() { return *GuideController::share(); }

/// Searches that follow each other closely count as further rounds; after a long rest they begin anew.
void askForMonstersIfDue(int now) {
    constexpr int longRest = 14400;
    auto& store = deviceStore();
    int last = store.integer("shakeCmdTime", never), round = store.integer("round");
    // False as well when nothing has been asked yet, so the first request takes the same branch
    // below as a quick one.
    bool hasCooled = last != never && now - last > secondsBetweenSearches();
    // Due when the list is used up, on the first shake, or once the wait is over, but not while
    // `canshake` is down.
    if (!shaking().getcanshake() || !(shaking().monsters.empty() || last == never || hasCooled)) return;

    // With a wait of 600 seconds and round 2 stored, a request after 100 seconds makes it round 3,
    // one after 1000 seconds stays at 2, and one after 20000 seconds goes back to 1.
    store.set("round", !hasCooled ? round + 1 : now - last > longRest ? 1 : round);
    store.set("shakeCmdTime", now);
    // Lowered before sending, so that further shakes do not send again until it is raised.
    shaking().setcanshake(false);
    (new QoShakeCmd)->sendAndRelease();
}

// Null when no popup is open or the topmost one is of another kind.
QoShakeLayer* shownFind() { return dynamic_cast<QoShakeLayer*>(popups().getCurrentPopupView()); }

bool isFreeToShake() {
    bool isAtHome = world().isNormalMap() && player().isInSelfServer();
    // An open view blocks a shake, except the popup of an earlier find, which is then filled anew.
    return isAtHome && !guide().isInTutorial() && (!isAnyViewOpen() || shownFind());
}

/// Among the tiles that are known; 0 for none.
int nearestRelic() {
    // Pairs compare by distance first and by index second, so of two relics equally far away the
    // lower index wins. With no relic known, the 0 from here is returned. A relic is counted at
    // its main tile alone.
    std::pair<float, int> nearest{std::numeric_limits<float>::max(), 0};
    for (auto& [index, tile] : world().tiles)
        if (tile.cityType == WorldCityType::Relic && tile.getMainIndex() == index)
            nearest = std::min(nearest, {world().getPointByIndex(index).distance(world().ownCityPoint), index});
    return nearest.second;
}

/// The map stands still from the moment the menu is there, even if its button is not yet.
template <class Menu>
Node* findInMenu(WorldMapView& view, const std::string& kind) {
    // Gives null both when no menu is open and when it is the menu of another kind of tile. The
    // map is then left free to scroll.
    auto* menu = dynamic_cast<Menu*>(view.panels().getMenu());
    if (!menu) return nullptr;
    view.getViewport()->setForceStopScroll(true);
    return menu->getNodeByType(kind);
}

}  // namespace

void MapItems::onShake() {
    if (!isShakingOn() || !isFreeToShake()) return;
    askForMonstersIfDue(int(mapTime() / 1000));

    auto& found = shaking().monsters;
    if (found.empty()) return;
    // Copies the pair, since the entry is erased on the next line.
    auto [index, monsterId] = found.front();
    found.erase(found.begin());
    // Asks the map to update around the find, whose tile is not known yet.
    if (!world().findTile(index)) m_view.getMap()->updateDynamicMap(world().getPointByIndex(index));
    if (auto* shown = shownFind()) shown->refreshInfo(index, monsterId);
    else openPopup(QoShakeLayer::create(index, monsterId));
}

bool MapItems::canShowShakeGuide() {
    int last = deviceStore().integer("shakeTime", never);
    bool isOn = state().shakeK7 != 0;
    // The player must have a march left to send, or the reminder would be of no use to him.
    return isOn && isFreeToShake() && world().getCurrentMarchCount() < world().getMaxMarchCount() &&
           (last == never || int(mapTime() / 1000) - last >= Seconds::day);
}

void MapItems::onShowShakeGuide() {
    hud().showShakeGuideLayer();
    deviceStore().set("shakeTime", int(mapTime() / 1000));
}

void MapItems::callBackMapSearchInfo(const Dictionary* params) {
    int target = params->integer("worldPoint");
    // Tile 0 stands for no result.
    if (target == 0) return CCCommonUtils::flyWarning(textFor(Text::searchFoundNothing));
    m_view.gotoTilePoint(world().getPointByIndex(target));
    bool isMarked = markSearchTarget(m_view, target);
    // If the tile is not known yet, the mark could not be set, and the index is kept so that it
    // can be done later. Otherwise -1 clears what an earlier search may have left.
    world().searchTargetIndex = isMarked ? -1 : target;
}

Node* MapItems::getNodeByType(const std::string& kind) {
    auto* target = findGuideTarget(kind);
    // Locks the map for targets of any kind, even those that need no glide.
    if (target) m_view.getViewport()->setForceStopScroll(true);
    return target;
}

Node* MapItems::findGuideTarget(const std::string& kind) {
    // In `m_underBaseNode` the ground of a tile is tagged with the tile's index.
    auto ground = [this](int index) { return glideToPiece(index, m_layers.m_underBaseNode, index); };
    auto& targets = guide().targetTiles;
    // With several target tiles, or none, there is no single one to point at.
    if (kind == "wood" || kind == "food") return targets.size() == 1 ? ground(targets[0]) : nullptr;
    if (kind == "relic") {
        int index = nearestRelic();
        // Without a known relic the earlier `guidePoint` stays as it is.
        if (index != 0) world().guidePoint = world().getPointByIndex(index);
        return ground(index);
    }
    if (kind == "space") return findSpace();
    if (kind == "monster") {
        int index = state().flushPoint;
        return glideToPiece(index, m_layers.m_tileLabelNode, getBatchTag(BatchTagType::MonsterIdle, index));
    }
    if (kind == "village") {
        auto village = std::ranges::find_if(state().imperialInfo, [](auto& entry) { return entry.second.isVillage(); });
        // No village among the entries: `guidePoint` is left alone and nothing is pointed at.
        if (village == state().imperialInfo.end()) return nullptr;
        world().guidePoint = world().getPointByIndex(village->second.worldPointId);
        return ground(village->second.worldPointId);
    }
    if (kind == "attack" || kind == "caiji") return findInMenu<ResourceTile>(m_view, kind);  // "caiji" is to gather
    if (kind != "build") return nullptr;
    auto* button = findInMenu<BlankTile>(m_view, kind);
    // The same button may stand in the menu of a blank tile or in that of a village, so both are
    // tried.
    return button ? button : findInMenu<VillageTile>(m_view, kind);
}

Node* MapItems::glideToPiece(int index, Node* layer, int tag) {
    // Null means "not yet": the caller may ask again once the tile has come.
    if (!world().findTile(index)) return nullptr;
    glideTo(index);
    return layer->getChildByTag(tag);
}

/// Looks for free ground in ever wider squares around the city. `guidePoint` tells where it is; the city's node is returned, for
/// bare ground has none. Until the land there has come, the next free ground that is known may lie far away: where the player
/// has just been.
Node* MapItems::findSpace() {
    if (!world().findTile(world().getOwnCityIndex())) return awaitLandOfCity();
    constexpr int widestReach = 99;
    for (int reach = 1; reach <= widestReach; ++reach) {
        for (int dx = reach; dx >= -reach; --dx) {
            // Walks the edge of the square alone, as the inside was searched with smaller reaches.
            // The two outer columns go tile by tile, while those between jump from the top edge to
            // the bottom one. For a reach of 2 that is 5 + 2 + 2 + 2 + 5 = 16 tiles.
            int toNextOnEdge = std::abs(dx) == reach ? 1 : 2 * reach;
            for (int dy = reach; dy >= -reach; dy -= toNextOnEdge) {
                Vec2 point = world().ownCityPoint + Vec2{float(dx), float(dy)};
                int index = world().getIndexByPoint(point);
                if (!CityMoves::isCanRelocationTile(index)) continue;
                world().guidePoint = point;
                // Glides to the free tile, but looks up the node by the city's tag.
                return glideToPiece(index, m_layers.m_underBaseNode, world().getOwnCityIndex());
            }
        }
    }
    return nullptr;
}

Node* MapItems::awaitLandOfCity() {
    // While the window is already filled around the city there is no need to go there again;
    // repeated calls then simply wait.
    if (!m_view.getMap()->fillsWindow(world().ownCityPoint, ownKingdom())) m_view.goHome();
    return nullptr;
}

/// Glides to a target, which may still have to be fetched. It is sought again after each glide, and until it is there the player
/// can neither move the map nor open a menu in its way.
void MapItems::glideTo(int index) {
    // A glide is already under way.
    if (!guide().isReady) return;
    m_view.panels().closeAll();
    m_view.getViewport()->setForceStopScroll(true);
    auto* map = m_view.getMap();
    Vec2 from = map->getPosition();
    // Jumps to the target just to learn where the map ends up. The map is then put back and moved
    // there in one second, so the stops at `from` and `to` have to keep this order.
    m_view.gotoTilePoint(world().getPointByIndex(index));
    Vec2 to = map->getPosition();
    guide().isReady = false;
    map->setPosition(from);
    // The callback captures nothing of this part, and raises the flag again when the map has
    // arrived.
    map->runAction(actions::sequence({actions::moveTo(1, to), actions::call([] { guide().isReady = true; })}));
}
