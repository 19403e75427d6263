/*
 * Keeps a DragonBuild node, a building or a tile, on each place of the map and replaces it as news
 * comes in. News about a building carries its key, which posOfKey turns into a place. Some news is
 * handed to the node that find returns; other news makes show clear the place and create a new
 * node there. The nodes hang under holders from the layout but are given batches and layers that
 * the whole village shares.
 */
#include "game/legacy/dragons/DragonVillage.h"

#include "engine/draw/SpriteBatch.h"
#include "game/base/News.h"
#include "game/buildings/News.h"
#include "game/legacy/buildings/BuildingScene.h"
#include "game/legacy/dragons/DragonGround.h"
#include "game/models/State.h"
#include "game/ui/layout/CCBLoadFile.h"

using namespace engine;

namespace {

constexpr int nodeTag = 1;

}  // namespace

DragonVillage::DragonVillage() : m_batch(make<SpriteBatch>(nullptr)), m_lvFontBatch(CCLabelBatchNode::create("Arial_Bold.fnt")) {
    setContentSize({width, height});
    CCBLoadFile("ImperialCities_2", this, this, getContentSize());
    for (Node* layer : std::initializer_list<Node*>{m_batch, m_lvFontBatch, m_effectLayer, m_stateLayer}) addChild(layer);
    m_particles.setParent(m_effectLayer);
    followBuildings();
}

void DragonVillage::bindLayout(LayoutBinder& layout) {
    // The names count from 0, so place 0 is bound to m_node0 and a place number is also the index
    // in m_places.
    for (int place = 0; auto& node : m_places) layout.member(fmt::format("m_node{}", place++), node);
}

void DragonVillage::followBuildings() {
    // News for a key that no node shows at the moment is dropped.
    auto forward = [this](NewsName news, std::function<void(DragonBuild&)> tell) {
        observe(this, news, [=, this](int key) {
            if (auto* node = find(key)) tell(*node);
        });
    };
    forward(News::dragonUpgradeFailed, [](auto& node) { node.setTime(0, false); });
    for (auto news : {News::dragonDemolitionFailed, News::dragonWorkCancelled})
        forward(news, [](auto& node) { node.setTime(0, true); });
    forward(News::dragonBuildingMayShowState, &DragonBuild::canShowState);
    forward(News::dragonBuildingRests, &DragonBuild::onUpdateUpIcon);
    observe(this, News::dragonWorkGoesOn, [this](int key) {
        // The time left is worked out when the news arrives and cut to whole seconds, so 59.9
        // becomes 59.
        double left = dragonGround().building(key).workEndTime - gameTime();
        if (auto* node = find(key)) node->setTime(int(left), false);
    });

    observe(this, News::dragonBuildingPlaced, [this](int key) { show(key); });
    observe(this, News::dragonBuildingBegun, &DragonVillage::onGetBuildInitEnd);
    for (auto news : {News::dragonBuildingBuilt, News::dragonUpgradeEnded})
        observe(this, news, &DragonVillage::onUpgradeNewBuild);
    // Passes the place and not the key, so that show makes the node for the bare place instead of
    // the refused building.
    observe(this, News::dragonBuildingRefused, [this](int key) { show(FunBuildController::posOfKey(key)); });
    observe(this, News::buildingsRead, &DragonVillage::onUpdateInfo);
    observe(this, News::castleOpensMore, [this] {
        for (int place = 0; place < placeCount; ++place) at(place)->onOpenLock();
    });
}

void DragonVillage::onUpdateInfo() {
    clearAll();
    for (auto& [key, record] : dragonGround().buildings()) {
        if (key <= 0 || record.state == BuildingState::Unset) continue;
        // The record is a reference, so this changes the shared state, and the node created below
        // already sees level 1.
        if (record.level == 0 && record.state == BuildingState::Idle) record.level = 1;
        if (auto* node = show(key)) node->onOpenLock();
    }
    // Runs after the buildings, when the places still without a node are the free ones. This
    // relies on clearAll having removed the earlier nodes.
    for (int place = 0; place < placeCount; ++place)
        if (!at(place)) show(place);
}

void DragonVillage::clearAll() {
    for (int place = 0; place < placeCount; ++place) clear(place);
}

// The node hears of its end while it still hangs in its holder; only then is it removed. An empty
// place is left alone.
void DragonVillage::clear(int place) {
    auto* node = at(place);
    if (!node) return;
    node->onBuildDelete();
    node->removeFromParent();
}

// Accepts a key or a place number, and returns null without changing anything if neither leads to
// a place. The old node must go first: at finds nodes by their tag, so a holder may have only one
// with it.
DragonBuild* DragonVillage::show(int keyOrPlace) {
    int place = FunBuildController::posOfKey(keyOrPlace);
    if (!isPlace(place)) return nullptr;
    clear(place);
    auto& holder = *m_places[size_t(place)];
    auto* node = DragonBuild::create(keyOrPlace, m_lvFontBatch);
    holder.addChild(node, 0, nodeTag);
    if (node->isTile()) node->setTileBatch(holder.getPosition(), m_batch, holder.getLocalZ());
    else node->setNamePos(holder.getPosition(), {m_effectLayer, m_stateLayer, nullptr, m_batch}, holder.getLocalZ());
    return node;
}

void DragonVillage::onGetBuildInitEnd(int key) {
    show(key);
    if (auto* scene = BuildingScene::shown()) scene->showBuildBtns(key);
}

void DragonVillage::onUpgradeNewBuild(int key) {
    if (auto* node = show(key)) node->onPlayUpEnd(false);
}

DragonBuild* DragonVillage::at(int place) const {
    return isPlace(place) ? static_cast<DragonBuild*>(m_places[size_t(place)]->getChildByTag(nodeTag)) : nullptr;
}

// A place number matches whatever stands there. A key must also be the node's own, because its
// place may by now show a tile or another building.
DragonBuild* DragonVillage::find(int keyOrPlace) const {
    auto* node = at(FunBuildController::posOfKey(keyOrPlace));
    return node && (isPlace(keyOrPlace) || node->getBuildKey() == keyOrPlace) ? node : nullptr;
}

DragonBuild* DragonVillage::highestOf(int type) const {
    int key = dragonBuildings().getMaxLvBuildByType(type);
    return key > 0 ? find(key) : nullptr;
}

Places DragonVillage::places() const {
    // The lambda holds this village's pointer, so the result must not outlive the village.
    return {[this](int place) { return at(place); }};
}

int DragonVillage::placeUnder(Touch* touch) const { return places().under(touch); }
int DragonVillage::findCanBuildTile(int wanted) const { return places().emptyPlace(wanted, dragonGround()); }

void DragonVillage::playWatchGlow() { MapEffects::addWatchGlow(*this, 1); }

void DragonVillage::flyOutPut(int buildKey, MapEffects::Piece piece, int direction) {
    if (auto* node = find(buildKey))
        MapEffects::throwPiece(*m_effectLayer, node->centre(), node->getContentSize().height, piece, direction);
}
