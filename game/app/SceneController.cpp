/*
 * Changes scenes: the scene's layer lies on one level of the root scene, the HUD on another.
 * gotoScene checks a request and hands it to a SceneTransition, while gotoLoading cancels any
 * transition and changes at once. doLastSceneClear takes the old layer down, loadScene fetches the
 * pictures, directly or by waiting for News::sheetsLoaded, and doSceneInit puts the new layer in
 * place and updates currentSceneId, on which many checks here rely. SceneContainer must have
 * called setRootScene before, as getLevelNode searches the root's children.
 */
#include "game/app/SceneController.h"

#include "engine/draw/text/Fonts.h"
#include "engine/draw/TextureCache.h"
#include "engine/scene/Director.h"
#include "game/app/News.h"
#include "game/app/SceneTransition.h"
#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/battle/BattleManager.h"
#include "game/battle/BattleScene.h"
#include "game/battle/RoleConfig.h"
#include "game/castle/MainLayer.h"
#include "game/hud/UIComponent.h"
#include "game/items/News.h"
#include "game/legacy/BattlefieldScene.h"
#include "game/legacy/DragonScene.h"
#include "game/legacy/ImperialScene.h"
#include "game/login/LoadingScene.h"
#include "game/models/State.h"
#include "game/ui/News.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sheets/SharedSheets.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

// A layer's tag holds its scene id and two flags: id 5 with both gives 5 + 1000 + 2000 = 3005.
// Read back, 3005 % 1000 is 5, 3005 / 1000 is 3, which is odd and means saved, and 3005 is not
// below 2000, which means clean up. The reading relies on cleanUpTag being twice saveTag.
constexpr int saveTag = 1000;
constexpr int cleanUpTag = 2000;

Layer* cityAt(int buildingKey) {
    auto* city = MainLayer::create();
    if (city && buildingKey != -1) city->onMoveToBuildAndPlay(buildingKey);
    return city;
}

Layer* worldAt(const SceneRequest& place) {
    constexpr Vec2 playersCity{-1, -1};
    // This comes before the map is made, so that it opens in the wanted kingdom; 0 or less keeps
    // the present one.
    if (place.kingdom > 0) player().currentServerId = place.kingdom;
    auto tile = place.target == -1 ? playersCity : world().getPointByMapTypeAndIndex(place.target, place.mapType);
    return WorldMapView::create(tile, place.mapType);
}

Layer* buildScene(const SceneRequest& request) {
    switch (request.id) {
        case SceneController::Loading: return LoadingScene::create();
        case SceneController::City: return cityAt(request.target);
        case SceneController::Battle: return BattleScene::create();
        case SceneController::World: return worldAt(request);
        case SceneController::Siege: return BattlefieldScene::create();
        case SceneController::Dragon: return DragonScene::create();
        default: return nullptr;
    }
}

}  // namespace

SceneController* SceneController::getInstance() {
    static auto* controller = new SceneController;
    return controller;
}

void SceneController::gotoScene(SceneRequest request) {
    int id = request.id;
    // The default is resolved before isGotoSelf compares the type with that of the map shown.
    if (id == World && request.mapType == MapType::Default) request.mapType = WorldController::getMapTypeByDefault();
    if (isGotoSelf(id, request.mapType)) return;
    auto* scene = Director::shared().getRunningScene();
    // While the picture is lifted, a request only lowers it and is then dropped.
    if (scene->getPositionY() != 0) return scene->setPositionY(0);

    bool hasMap = id == City || id == World;
    if (!hasMap && id != Loading && id != Battle && id != Dragon) return;
    if (hasMap && currentSceneId == Battle) addGUI();
    auto* transition = SceneTransition::createTransition(request, hasMap && currentSceneId != Loading);
    if (!transition) return;
    if (id == Battle) {
        // The place has to be noted before the transition starts, while currentSceneId and the map
        // still belong to the old scene.
        m_beforeBattle = presentPlace();
        removeGUI();
    }
    transition->start();
}

/// Where the player is, as a request that leads there again.
SceneRequest SceneController::presentPlace() const {
    auto* map = isInWorld() ? WorldMapView::instance() : nullptr;
    if (!map) return {.id = currentSceneId};
    int kingdom = shownKingdom();
    auto [x, y] = map->getViewCenterTilePoint();  // may lie beyond the edge of the world
    // Tiles run from 0 to the width or height less 1: on a map 1200 wide, x = -3 becomes 0 and x =
    // 1204 becomes 1199.
    Vec2 tile{std::clamp(x, 0.f, float(world().mapWidth - 1)), std::clamp(y, 0.f, float(world().mapHeight - 1))};
    return {.id = World,
            .target = world().getIndexIn(kingdom, tile),
            .mapType = WorldGeometry::getMapTypeOf(kingdom),
            .kingdom = kingdom};
}

bool SceneController::isAtRest() const {
    bool isBattleShown = currentSceneId == Battle || BattleManager::shared()->isBattleRunning;
    return currentSceneId != Loading && !isBattleShown && !SceneTransition::isUnderWay();
}

bool SceneController::isGotoSelf(int id, int mapType) const {
    // In the world another map type counts as another place; the other scenes are compared by id
    // alone.
    return id == currentSceneId && (id != World || mapType == world().mapType);
}

void SceneController::gotoLoading(bool force) {
    // A transition still under way could otherwise bring its own scene after this one. If the
    // loading scene is already there, it is cleared only when force is set.
    SceneTransition::cancel();
    if (currentSceneId != Loading || force) doLastSceneClear(Loading);
    loadScene({.id = Loading});
}

void SceneController::doLastSceneClear(int nextId) {
    bool isReplay = nextId == Battle && roleConfig().copyId == 0;
    // Popups have to be kept, or kept ones forgotten, before removeAllPopupView closes what is
    // open.
    if (isReplay) popups().keepAll();
    if (nextId == Loading) popups().forgetKept();
    popups().removeAllPopupView();
    post(News::noticeRewardsChanged);
    Fonts::shared().compact();
    auto* level = getLevelNode(SceneLevel);
    if (!level || level->getChildren().empty()) return;
    // This reference keeps the layer alive beyond removeChild. Setting it to null lets go of it
    // before the sheets are released and unused textures removed, so the tag has to be read
    // earlier.
    CCSafeObject<Node> layer = level->getChildren().front();
    int tag = layer->getTag();
    level->removeChild(layer, shouldCleanUpSceneByTag(tag));
    layer = nullptr;
    CCLoadSprite::releaseResourceBySceneId(getSceneIdByTag(tag));
    TextureCache::shared().removeUnused();
}

void SceneController::loadScene(const SceneRequest& request) {
    stopObserving(this, News::sheetsLoaded);  // whatever scene was to come is not wanted any more
    if (state().asyncSceneResources == 1) {
        m_waiting = request;
        // Observing starts before the loading, so that news posted during that call are not
        // missed; m_waiting must be set by then, too.
        observe(this, News::sheetsLoaded, &SceneController::loadSceneResourceBack);
        CCLoadSprite::loadResourceBySceneId(request.id);
    } else {
        CCLoadSprite::loadResourceBySceneId(request.id);
        doSceneInit(request);
    }
}

void SceneController::loadSceneResourceBack(Object*) {
    // Sheets that are loaded later must not build this scene a second time.
    stopObserving(this, News::sheetsLoaded);
    doSceneInit(m_waiting);
}

void SceneController::doSceneInit(const SceneRequest& request) {
    auto* level = getLevelNode(SceneLevel);
    if (auto* layer = level ? buildScene(request) : nullptr) {
        setLayerTag(layer, request.id, request.save, request.cleanUp);
        level->removeAllChildren();  // somebody may have asked for the layer while there was none, and got an empty one
        level->addChild(layer);
    }
    // The id changes before the news go out, so that a listener who asks for the current scene
    // learns of the new one.
    currentSceneId = request.id;
    post(News::sceneEntered);
    if (request.id != Loading && state().isHudCreated) hud().updateBuildState(true);
    if (request.id == City || request.id == World) readSharedSheets();
    // The exchange resets the flag whether or not a view is open, so it counts for one scene
    // change only.
    bool isBehindView = std::exchange(state().isCarbonBattle, false) && popups().getCurrViewCount() > 0;
    if (!isBehindView) post(News::sceneChanged);  // else this is posted when the view that the replay has led to closes
}

Node* SceneController::getLevelNode(int level) const {
    return expect(m_root, "SceneContainer should add to runningScene before using this") ? m_root->getChildByTag(level) : nullptr;
}

// Gives the level's first child if that is a Layer, and otherwise a new, empty one. Without a
// level node the new layer has no parent.
Layer* SceneController::getCurrentLayerByLevel(int level) {
    auto* node = getLevelNode(level);
    if (node && !node->getChildren().empty()) {
        if (auto* layer = dynamic_cast<Layer*>(node->getChildren().front().get())) return layer;
    }
    auto* layer = Layer::create();
    if (node) node->addChild(layer);
    return layer;
}

void SceneController::clearLayerByLevelAndSceneId(int level, int id) {
    auto* node = getLevelNode(level);
    auto isOfScene = [id](auto& layer) { return getSceneIdByTag(layer->getTag()) == id; };
    // One child of the given scene is enough to empty the whole level.
    if (node && std::ranges::any_of(node->getChildren(), isOfScene)) node->removeAllChildren();
}

void SceneController::onFlyOutPut(int buildingKey, int amount, int mode) {
    if (currentSceneId != City) return;
    if (auto* city = ImperialScene::current()) city->onFlyOutPut(buildingKey, amount, mode);
}

void SceneController::addGUI() {
    auto* level = getLevelNode(HudLevel);
    // This must be the tag that setLayerTag makes of Hud without save and with clean-up; finding
    // it prevents adding the HUD twice.
    if (!level || level->getChildByTag(cleanUpTag + Hud)) return;
    setLayerTag(&hud(), Hud, false, true);
    level->addChild(&hud());
}

void SceneController::removeGUI() {
    clearLayerByLevelAndSceneId(HudLevel, Hud);
    UIComponent::purgeData();
}

void SceneController::setLayerTag(Node* layer, int id, bool save, bool cleanUp) {
    // An id of 1005 would be read back as scene 5 with the save flag.
    expect(id >= 0 && id < saveTag,
           "Scene ID should bigger than -1 and smaller than saveTag , if it is not enough , enlarge saveTag and cleanUpTag!");
    layer->setTag(id + (save ? saveTag : 0) + (cleanUp ? cleanUpTag : 0));
}

// A negative tag comes back unchanged and so matches no valid scene id, as these start at 0.
int SceneController::getSceneIdByTag(int tag) { return tag < 0 ? tag : tag % saveTag; }
bool SceneController::shouldSaveSceneByTag(int tag) { return tag >= 0 && tag / saveTag % 2 == 1; }
bool SceneController::shouldCleanUpSceneByTag(int tag) { return tag >= cleanUpTag; }
