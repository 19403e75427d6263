/*
 * Turns a quest's name or numbers into a kind of target, brings the player to where it is done,
 * and lays a moving hand on the node to tap. goToQuestTarget stores the value and the target
 * first, since the ways to the city and to the world read them afterwards. The city may not be
 * shown yet, so that way asks again by timer until it is. Nodes get their hand through
 * addForTaskGuide or pointAt, and only while target is not nothing. m_handNode holds one hand at a
 * time, and a second timer takes it off its node.
 */
#include "game/quests/tutorial/TaskGuideController.h"

#include "engine/draw/Particles.h"
#include "engine/scene/Actions.h"
#include "game/app/SceneController.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/NumberLists.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/watchtower/MarchSighting.h"
#include "game/castle/MainLayer.h"
#include "game/hud/HudGuide.h"
#include "game/hud/UIComponent.h"
#include "game/models/State.h"
#include "game/troops/campaign/Campaign.h"
#include "game/ui/controls/Taps.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"
#include "game/world/WorldTravel.h"

using namespace engine;

namespace {

enum GuideWay : int { ToStore = 1, ToBuilding = 2, ToWorld = 3, ToAlliance = 4 };  // "gotype"
constexpr float handSeconds = 10;

struct Range {
    int first, last;
};
// Both ends count: 9699 is still a monster, while 9700 is neither a monster nor a goblin.
bool isWithin(int number, Range range) { return number >= range.first && number <= range.last; }

// The ids of the tables for what a quest is after
constexpr Range soldierTypes{107001, 107156}, monsters{9400, 9699}, goblins{9701, 9709}, giants{91001, 91099};
constexpr int relic = 90013;

void closeViews() { popups().removeAllPopupView(); }

/// Types of buildings are whole thousands. Other numbers between those of a village are none.
bool isOfVillage(int type) {
    // Village is compared by itself, so it needs neither to lie in the range nor to be a whole
    // thousand.
    return type == BuildingType::Village ||
           (isWithin(type, {BuildingType::VillageFields, BuildingType::VillageWatch}) && type % 1000 == 0);
}

void runActionPlay(Node& hand) {
    constexpr Vec2 lifted{16, 16};
    hand.setPosition(lifted);
    // One round takes a second and ends where it began, so the repeats join without a jump.
    hand.runAction(actions::repeatForever(actions::sequence({actions::moveTo(0.5f, {0, 0}), actions::moveTo(0.5f, lifted)})));
}

}  // namespace

TaskGuideController* TaskGuideController::share() { return PlayerObjects::get<TaskGuideController>(); }
// The hand hangs on a node of some view, so it has to be taken off here, along with its timer.
TaskGuideController::~TaskGuideController() { removeTaskGuide(); }

// What the target is

void TaskGuideController::getTypeByEnum(const std::string& name) {
    static const std::map<std::string_view, Kind> named{
        {"village_recouse", Collecting}, {"SignIn", DailyGift},  {"InvestigationOfCrimes", Scouting},
        {"BoxMonster", Goblin},          {"Collection", Taxes},  {"CollectionSilver", Silver},
        {"FieldMonster", Monster},       {"C_SORIDE", Training}, {"C_ARTFACT", Artifact},
        {"C_MAKE_EQUIP", Forging},       {"StoreBag", Bag},      {"Alliance", Alliance},
        {"WaterFish", Fishing},
    };
    // Clears what an earlier quest left, because the code below sets just the numbers that its own
    // kind uses.
    targetItemId = guideLevel = targetBuildType = 0;
    int first = numberAt<int>(name, "|", 0), second = numberAt<int>(name, "|", 1);
    // Names in the map win; the two numbers decide for the others. "5|107003" becomes Training
    // with targetItemId 107003.
    target = named.contains(name) ? named.at(name) : kindOf(first, second);
    if (target == Relic || target == Fishing) guideLevel = 1;
    if (target == Monster || target == Goblin || target == Giant) guideLevel = rowFor(first)->integer("level");
}

TaskGuideController::Kind TaskGuideController::kindOf(int first, int second) {
    // A first number of -1 ends the search even if the second is a soldier type.
    if (first == -1) return nothing;
    // The soldier type stands in the second number and is tested before the ranges of the first,
    // so the first does not matter here.
    if (isWithin(second, soldierTypes)) {
        targetItemId = second;
        return Training;
    }
    if (isWithin(first, monsters)) return Monster;
    if (isWithin(first, goblins)) return Goblin;
    if (isWithin(first, giants)) return Giant;
    if (first == relic) return Relic;
    if (CampaignStage::isOne(first)) return Campaign;
    if (!isOfVillage(first)) return kindOfBuilding(first, second);
    targetBuildType = first;
    return Village;
}

// Sorts a quest about a building by its detail. At the barracks or hospital, a detail equal to the
// type means strengthening or healing. At the alchemist or research building, a detail other than
// 0 is what to make or research, and is kept in targetBuildType. What remains is an upgrade.
TaskGuideController::Kind TaskGuideController::kindOfBuilding(int type, int detail) {
    constexpr int guided[] = {BuildingType::Main,        BuildingType::Barracks, BuildingType::Alchemist,
                              BuildingType::TradingPost, BuildingType::Hospital, BuildingType::WarHall,
                              BuildingType::Forge,       BuildingType::Embassy,  BuildingType::Storehouse,
                              BuildingType::Research,    BuildingType::Stone,    BuildingType::Watchtower,
                              BuildingType::Iron};
    if (std::ranges::count(guided, type) == 0) return nothing;
    // Comes before the details: whatever is to be done in a building, a missing one has to be
    // built first.
    if (!city().has(type)) return Construction;
    if (type == BuildingType::Barracks && detail == type) return Strengthening;
    if (type == BuildingType::Hospital && detail == type) return Healing;
    if (detail == 0 || (type != BuildingType::Alchemist && type != BuildingType::Research)) return Upgrade;
    targetBuildType = detail;
    return type == BuildingType::Alchemist ? Alchemy : Research;
}

// The way there

void TaskGuideController::goToQuestTarget(int value, int goType, const std::string& name) {
    targetValue = value;
    getTypeByEnum(name);
    // Another goType opens nothing and closes nothing, but the target has been noted by then.
    switch (goType) {
        case ToBuilding: return goToBuilding();
        case ToWorld: return goToWorld();
        case ToStore:
        case ToAlliance: closeViews(); hud().onMoveAndPlay(goType == ToStore ? HudGuide::Store : HudGuide::Alliance);
    }
}

void TaskGuideController::goToUpgrade(int buildingType) {
    // The type goes in twice: as the value that opens the room, and as text from which
    // getTypeByEnum finds the kind.
    goToQuestTarget(buildingType, ToBuilding, std::to_string(buildingType));
}

void TaskGuideController::goToBuilding() {
    closeViews();
    auto* map = WorldMapView::instance();
    // Without a world map there is nothing to leave, so the room is tried at once instead of by
    // timer.
    if (!map) return waitForMainSceneGo();
    map->leaveWorld();
    Scheduler::shared().schedule(this, &TaskGuideController::waitForMainSceneGo, 1);
}

void TaskGuideController::waitForMainSceneGo(float) {
    auto* layer = shownCity();
    if (!layer) return;
    // Stops the timer before opening, so that the room opens once. Until the city is shown, the
    // return above keeps the timer running.
    Scheduler::shared().unschedule(this, &TaskGuideController::waitForMainSceneGo);
    // A value of 0 names no building, so the city layer looks for one and its answer becomes the
    // value.
    if (targetValue == 0) targetValue = layer->findCanBuildRoom();
    else layer->openRoomFor(targetValue);
}

void TaskGuideController::goToWorld() {
    constexpr int kindsOfSearch = 5;
    auto& buildings = state().imperialInfo;
    auto* village = findIn(buildings, FunBuildController::getBuildKey(BuildingType::Village, FunBuildInfo::firstVillagePos));
    // A part of the village leads to the tile of the player's first village; if he has none, the
    // code goes on to his own map.
    if (isOfVillage(targetValue) && village) return openWorldTile(village->worldPointId);

    bool isSearched = isWithin(targetValue, {1, kindsOfSearch});
    // A value from 1 to 5 is stored from anywhere, another one only when coming from the city. So
    // 3 also opens the search, while 0 just shows the map.
    if (isSearched || shownCity()) world().openSearchType = targetValue;
    showOwnMap();
    if (isSearched) hud().onMoveAndPlay(HudGuide::Search);
}

// The hand

void TaskGuideController::addForTaskGuide(Node* node) {
    if (target == nothing || !node) return;
    // Must come before makeHand, which overwrites m_handNode. It also stops the old timer, which
    // would otherwise take the new hand off too early.
    removeTaskGuide();
    makeHand();
    auto [width, height] = node->getContentSize();
    m_handNode->setPosition(width / 2, height / 2);
    node->addChild(m_handNode, std::numeric_limits<int>::max());
    Scheduler::shared().scheduleOnce(this, &TaskGuideController::hideFlyArrow, handSeconds);
}

void TaskGuideController::removeTaskGuide() {
    touched = false;
    Scheduler::shared().unschedule(this, &TaskGuideController::hideFlyArrow);
    // Empties the member first, so a repeated call finds null and does nothing.
    if (auto hand = std::exchange(m_handNode, nullptr)) hand->removeFromParent();
}

// The place is shown when wanted even if target is nothing; it then gets no hand.
void TaskGuideController::pointAt(Node* place, bool isWanted) {
    place->setVisible(isWanted);
    if (isWanted) addForTaskGuide(place);
}

void TaskGuideController::reached() {
    removeTaskGuide();
    // removeTaskGuide leaves the target alone, so without this the next view would get a hand
    // again.
    target = nothing;
    targetItemId = 0;
}

void TaskGuideController::makeHand() {
    m_handNode = Node::create();
    for (auto* name : {"lingzhu_042", "FingerDown_2"}) {
        auto* particles = ParticleController::createParticle(name);
        // A missing particle effect is skipped; the hand itself still appears.
        if (!particles) continue;
        particles->settings.duration = ParticleSettings::forever;
        m_handNode->addChild(particles);
    }
    auto* hand = CCLoadSprite::createSprite("UI_hand.png");
    hand->setAnchorPoint({0.45f, 0.95f});  // its fingertip
    hand->setRotation(-135);
    m_handNode->addChild(hand);
    runActionPlay(*hand);

    auto* touches = TouchListener::create();  // hears of touches on the node that the hand lies on
    // The hand's parent is m_handNode, and the parent of that is the node to tap. Both are looked
    // up at the touch, since the hand is attached after this method has run.
    touches->onBegan = [hand](Touch* touch) { return isSeenAt(hand->getParent()->getParent(), touch->getLocation()); };
    touches->onEnded = [](Touch*) { share()->touched = true; };
    EventDispatcher::shared().addListener(touches, hand);
}

// Leaves m_handNode and touched as they are, so an earlier touch can still be read. The member is
// not null here, because removeTaskGuide stops this timer whenever it empties it.
void TaskGuideController::hideFlyArrow(float) { m_handNode->removeFromParent(); }
