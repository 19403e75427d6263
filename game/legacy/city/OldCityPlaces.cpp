/*
 * Keeps the nodes on the building places in step with the city's records. A place's holder node
 * carries its building or tile as a child tagged with the place number, while m_buildsByKey lists
 * just the buildings, by key. Changes go through put, which clears the place first, so a place
 * never holds two nodes and the list keeps no entry for a removed one. Notices about quests, moves
 * and dropped plans call the same methods that the scene uses.
 */
#include "game/legacy/city/OldCityPlaces.h"

#include "game/base/Lists.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/legacy/buildings/BuildingGround.h"
#include "game/legacy/buildings/FunBuild.h"
#include "game/legacy/city/OldCityMap.h"
#include "game/legacy/city/OldCityWork.h"
#include "game/login/DynamicResourceController.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/State.h"
#include "game/quests/News.h"
#include "game/quests/QuestController.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/News.h"

using namespace engine;

// Measures from the holder's position, not the building's own, and cuts the offset to whole units:
// a size of 261 by 201 at height 0.5 gives an offset of 130, 100.
Vec2 pointOn(const Node* building, float height) {
    Size size = building->getContentSize();
    return building->getParent()->getPosition() + Vec2{std::trunc(size.width / 2), std::trunc(size.height * height)};
}

OldCityPlaces::OldCityPlaces(ImperialScene& scene) : OldCityPart(scene) {
    observe(this, News::plannedBuildingDropped, [this] { hideTmpBuild(m_tmpBuildIndex); });
    observe(this, News::questsChanged, &OldCityPlaces::checkTileGlow);
    observe(this, News::buildingsMoved, &OldCityPlaces::onFinishMoveBuild);
    observe(this, News::castleOpensMore, [this] {
        for (auto& [key, shown] : m_buildsByKey) shown.node->onOpenLock();
    });
}

OldCityPlaces::~OldCityPlaces() = default;

void OldCityPlaces::onUpdateInfo() {
    for (auto& [key, record] : state().imperialInfo) {
        if (!OldCityWork::standsOnMap(key, record)) continue;
        // The record is a reference into the shared state, so an idle building of level 0 is
        // raised to level 1 for the rest of the game too, not just for its picture.
        if (record.level == 0 && record.state == BuildingState::Idle) record.level = 1;
        showBuilding(key)->onOpenLock();
    }
    // Runs after the buildings, so that tiles go just where no building was put.
    for (int place = 0; place < placeCount; ++place)
        if (!at(place)) showTile(place);
}

void OldCityPlaces::clearAll() {
    for (int place = 0; place < placeCount; ++place) clear(place);
    unloadSkin();
}

// Finds the node by the tag that put gave it. The result may be an empty tile as well as a
// building.
FunBuild* OldCityPlaces::at(int place) const {
    return isPlace(place) ? static_cast<FunBuild*>(m_map.places[place]->getChildByTag(place)) : nullptr;
}

FunBuild* OldCityPlaces::building(int key) const {
    auto* shown = findIn(m_buildsByKey, key);
    return shown ? shown->node.get() : nullptr;
}

FunBuild* OldCityPlaces::highestOf(int type) const { return building(city().getMaxLvBuildByType(type)); }

// put must come before the new entry is written, because it clears the place and erases the entry
// of the node that stood there. The level is noted as it is at this moment and does not follow the
// record later.
FunBuild* OldCityPlaces::showBuilding(int key) {
    int place = FunBuildController::posOfKey(key);
    auto* node = put(key, place);
    auto& holder = *m_map.places[place];
    m_buildsByKey[key] = {node, city().getFunbuildById(key).level};
    node->setNamePos(holder.getPosition(), {m_map.effectLayer, m_map.stateLayer, m_map.lockBatch, m_map.batchOfPlace(place)},
                     holder.getLocalZ());
    return node;
}

void OldCityPlaces::showTile(int place) {
    if (!isPlace(place)) return;
    auto& holder = *m_map.places[place];
    // A tile is created with its place number as its key and gets no entry in m_buildsByKey.
    put(place, place)->setTileBatch(holder.getPosition(), m_map.buildBatch, holder.getLocalZ());
}

FunBuild* OldCityPlaces::put(int key, int place) {
    clear(place);
    auto* node = FunBuild::create(key, m_map.lvFontBatch);
    m_map.places[place]->addChild(node, 0, place);
    return node;
}

void OldCityPlaces::clear(int place) {
    auto* node = at(place);
    if (!node) return;
    // Searches by node, as the key is not known here. For a tile nothing matches and nothing is
    // erased.
    std::erase_if(m_buildsByKey, [&](auto& entry) { return entry.second.node.get() == node; });
    node->onBuildDelete();
    node->removeFromParent();
}

void OldCityPlaces::onFinishMoveBuild(Dictionary& move) {
    // Both places become tiles first, so that a place left without a building still has a node. A
    // key of 0 is then skipped and its tile stays.
    for (auto* place : {"pos1", "pos2"}) showTile(move.integer(place));
    for (auto* name : {"newBuild1", "newBuild2"})
        if (int key = move.integer(name); key > 0 && isPlace(FunBuildController::posOfKey(key)))
            showBuilding(key)->onPlayUpEnd(true);
}

int OldCityPlaces::findCanBuildTile(int wanted) const { return places().emptyPlace(wanted, BuildingGround::ofCity()); }
int OldCityPlaces::placeUnder(Touch* touch) const { return places().under(touch); }

Places OldCityPlaces::places() const {
    return {[this](int place) { return at(place); }};
}

void OldCityPlaces::checkTileGlow() {
    static const std::map<std::string, int> typeByQuest{{"2202501", BuildingType::InfantryCamp},
                                                        {"2202101", BuildingType::Research}};
    auto* quest = quests().getRecommendQuest();
    if (!quest || !typeByQuest.contains(quest->id)) return m_map.glowNode->removeAllChildren();

    // The glow goes to the highest building of the quest's type. If there is none, it goes to an
    // empty place where one can be built, found from the quest's own target.
    int key = city().getMaxLvBuildByType(typeByQuest.at(quest->id));
    int place = key > 0 ? FunBuildController::posOfKey(key) : findCanBuildTile(quest->go);
    if (place < 1 || !isPlace(place)) return;
    m_map.glowNode->removeAllChildren();
    m_map.glowNode->setPosition(m_map.places[place]->getPosition() + Vec2{130, 65});
    addParticles(m_map.glowNode, "GuideRegional", 8);
}

void OldCityPlaces::showTmpBuild(int place, int itemId) {
    // Remembered because the notice that a planned building was dropped is handled without a place
    // of its own.
    m_tmpBuildIndex = place;
    if (auto* node = at(place)) node->showTmpBuild(itemId);
}

void OldCityPlaces::hideTmpBuild(int place) {
    if (auto* node = at(place)) node->hideTmpBuild();
}

SpriteBatch* OldCityPlaces::createCustomBatchLayer(const std::string& skin) {
    removeCustomBatchLayer();
    // Asking for the same skin again gives a fresh batch but keeps the loaded pack. Another skin
    // unloads the old pack first, so that at most one is held.
    if (skin != m_skinName) {
        unloadSkin();
        resourcePacks().loadNameTypeResource(m_skinName = skin, false);
    }
    return m_skinBatch = m_map.addBatch(200);
}

void OldCityPlaces::removeCustomBatchLayer() {
    if (m_skinBatch) m_skinBatch->removeFromParent();
    m_skinBatch = nullptr;
}

void OldCityPlaces::unloadSkin() {
    // The exchange empties the name while passing it on, so a second call finds nothing to unload.
    if (!m_skinName.empty()) resourcePacks().loadNameTypeResource(std::exchange(m_skinName, {}), true);
}
