/*
 * Fills the old city with things that live beside the buildings. The constructor prepares the
 * dragon and listens for fireworks; populate adds the rest and relies on the map's layout being
 * bound. Most of it is added to the map and moves with the camera, whereas fireworks are added to
 * this part and use window coordinates. The tap methods return whether they used the touch, so
 * that the caller can try something else.
 */
#include "game/legacy/city/OldCityScenery.h"

#include "game/base/CCMathUtils.h"
#include "game/base/WindowSize.h"
#include "game/events/ActivityController.h"
#include "game/items/ItemId.h"
#include "game/legacy/AnniversaryInfoView.h"
#include "game/legacy/buildings/ParticleGroup.h"
#include "game/legacy/city/HelpCharacter.h"
#include "game/legacy/city/OldCityMap.h"
#include "game/legacy/ImperialScene.h"
#include "game/legacy/MapEffects.h"
#include "game/legacy/streets/EagleCCB.h"
#include "game/legacy/streets/Person.h"
#include "game/legacy/streets/TalkNoticeCell.h"
#include "game/models/quests/ActivityInfo.h"
#include "game/models/State.h"
#include "game/ui/effects/AttentionShake.h"
#include "game/ui/effects/CCFlagWaveSprite.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/News.h"

using namespace engine;
using namespace engine::actions;

namespace {

// Left of the map's edge at 0, so the dragon is out of sight until it flies.
constexpr Vec2 dragonsStart{-600, 1020};

/// Takes the pictures of a group into a batch, where they stay in place.
void moveSprites(Node* group, Node* batch, Vec2 offset) {
    // Loops over a copy, because detaching a child changes the group's own list.
    for (auto& child : std::vector(group->getChildren())) {
        if (!dynamic_cast<Sprite*>(child.get())) continue;
        child->detachFromParent();
        // The offset makes up for the lost parent: a picture at 10, 20 in a grove at 300, 400 must
        // stand at 310, 420 in the batch.
        child->setPosition(child->getPosition() + offset);
        batch->addChild(child);
    }
}

}  // namespace

OldCityScenery::OldCityScenery(ImperialScene& scene) : OldCityPart(scene) {
    onMakeDragon();
    observe(this, News::fireworkLit, &OldCityScenery::showFirework);
}

OldCityScenery::~OldCityScenery() = default;

void OldCityScenery::populate() {
    addPicture(&m_map, "wall_inner.png", {554, 856}, 2000);
    if (auto* eagle = EagleCCB::create()) {
        eagle->setPosition(1000, 1000);
        m_map.addChild(eagle, 2500);
    }
    if (events().findEventOfType(ActivityEventObj::CrossKingdomFight)) addActivitySoldiers();
    addWalkers();
    addFlowers();
    // The help character is kept in m_help as well as added, since tapHelp asks it about touches.
    // Before populate it is null and tapHelp answers false.
    addChild(m_help = make<HelpCharacter>(m_scene));
    initBgTree();
    if (state().anniversaryFlag && !state().isXiaoMiPlatForm()) addAnniversaryIcon();
}

void OldCityScenery::dismissPeople() {
    // The list is emptied before anyone is told to go, so a second call finds nobody.
    for (auto& person : std::exchange(m_people, {})) person->onPersonDelete();
}

void OldCityScenery::onMakeDragon() {
    CCCommonUtils::makeInternalEffectSpr(m_dragonSprite, "Dragon_%d.png", 20, 0.1f, 0, float(CCMathUtils::getRandomInt(2, 5)));
    m_dragonSprite->setAnchorPoint({0.5f, 0.5f});
    m_dragonSprite->setScale(16);
    m_dragonSprite->setFlipX(true);
    m_dragonSprite->setOpacity(100);
    m_dragonSprite->setPosition(dragonsStart);
    // At 2080 the shadow passes over the buildings and the night layer at 2020, but under the ring
    // layer at 2110.
    m_map.addChild(m_dragonSprite, 2080);
}

// Placing it at the start first lets each flight begin anew. It covers 4700 units in 24 seconds
// and ends beyond the map's width of 3565.
void OldCityScenery::onDragonFly() { m_dragonSprite->runAction(sequence({place(dragonsStart), moveTo(24, {4100, 1020})})); }

void OldCityScenery::playWatchGlow() { MapEffects::addWatchGlow(m_map, 3001); }

void OldCityScenery::initBgTree() {
    for (auto& grove : m_map.m_forestNode->getChildren()) moveSprites(grove, m_map.treeBatch, grove->getPosition());
    // Clouds need no offset here, because addLayers has already moved their batch up by 120.
    moveSprites(m_map.m_couldNode, m_map.cloudBatch, {});
    // The map holds the animation weakly, so it can be null.
    if (auto* animation = m_map.getAnimationManager()) animation->play("Default");
}

void OldCityScenery::addActivitySoldiers() {
    Vec2 camp = m_map.m_crossNode->getPosition();
    for (Vec2 offset : {Vec2{7, 0}, {36, 16}, {68, 34}, {90, 20}, {60, 5}, {34, -12}})
        addPicture(m_map.buildBatch, "soldier_Pikeman.png", camp + offset);
    for (Vec2 offset : {Vec2{75, -25}, {129, 4}}) addPicture(m_map.buildBatch, "soldier_banner.png", camp + offset);
    for (Vec2 offset : {Vec2{49, 9}, {103, 39}}) {
        auto* flag = CCFlagWaveSprite::create(CCLoadSprite::getSF("soldier_flag.png"));
        // Both flags use the same picture, so if one cannot be made the other is not tried.
        if (!flag) break;
        flag->setAnchorPoint({0, 1});
        flag->setFlipX(true);
        flag->setScale(0.2f);
        flag->setPosition(camp + offset);
        m_map.flagWaveNode->addChild(flag);
    }
    // The guard stands 30 right of the camp's point and 30 below it, and has no path to walk. He
    // is kept in m_people, so dismissPeople removes him with the walkers.
    auto* guard = Person::create(int(camp.x) + 30, int(camp.y) - 30, m_map.buildBatch,
                                 m_map.m_mcNode2->getLocalZ() * ordersPerPlace, {}, 12, Person::HiddenSpeaker);
    m_people.emplace_back(guard)->onSetType(TalkNoticeCell::KingdomFight);
}

void OldCityScenery::addWalkers() {
    auto& start = *m_map.m_mcNode2;
    for (int i = 0; i < 5; ++i) {
        // The five start in a slanting row, each 20 further right and 10 lower: the first at -45,
        // -45 from the start node, the last at 35, -85. They share the same two path offsets, and
        // the first one alone gets a talk type.
        auto* person = Person::create(int(start.getPositionX()) - 45 + 20 * i, int(start.getPositionY()) - 45 - 10 * i,
                                      m_map.buildBatch, start.getLocalZ() * ordersPerPlace, {{400, -200}, {-400, 200}}, 15);
        m_people.emplace_back(person);
        if (i == 0) person->onSetType(TalkNoticeCell::Gossip);
    }
}

void OldCityScenery::addFlowers() {
    for (auto& bed : {m_map.m_mcNode4, m_map.m_mcNode5}) {
        auto* flower = Sprite::create();
        CCCommonUtils::makeTwoAnimatSpr(flower, "tanhua_%d.png", 7, 1, 0.2f);
        flower->setPosition(bed->getPosition());
        // The bed's z is multiplied by ordersPerPlace, as for the people, because both are sorted
        // within the same batch.
        m_map.buildBatch->addChild(flower, bed->getLocalZ() * ordersPerPlace);
    }
}

void OldCityScenery::addAnniversaryIcon() {
    m_anniversaryIcon = addPicture(m_map.fountainNode, "anniversay_tubiao.png", {70, 170});
    m_anniversaryIcon->runAction(repeatForever(attentionShake(3)));
    ParticleGroup glitter;
    glitter.setParent(m_anniversaryIcon);
    glitter.addSeries("bottle", 4, {47, 47});
}

bool OldCityScenery::tapHelp(Touch* touch) { return m_help && m_help->tap(touch); }

bool OldCityScenery::tapFountain(Touch* touch) {
    if (isTouchInside(m_map.m_FountainTouchNode, touch)) {
        playFountain();
        return true;
    }
    // The icon exists just during the anniversary, so it is tested for null first. A tap on it
    // counts as used even if the page could not be created.
    if (!m_anniversaryIcon || !isTouchInside(m_anniversaryIcon, touch)) return false;
    if (auto* page = AnniversaryInfoView::create()) m_scene.cover(page);
    return true;
}

void OldCityScenery::playFountain() {
    constexpr Vec2 jets[] = {{42, 105}, {108, 105}, {105, 75}, {42, 75}, {75, 100}, {75, 100}};
    int chance = CCMathUtils::getRandomInt(0, 9);
    // A chance of 0 to 5 plays jets 1 to 4, 6 to 8 plays jets 5 and 6, and 9 plays all six. Jets
    // count from 1, hence the index jet - 1 below.
    int first = chance >= 6 && chance <= 8 ? 5 : 1, last = chance <= 5 ? 4 : 6;
    auto* burst = Node::create();
    ParticleGroup water;
    water.setParent(burst);
    for (int jet = first; jet <= last; ++jet) water.add(fmt::format("FountainOut_{}", jet), jets[jet - 1]);
    // The jets hang on one node, so removing it after 3 seconds takes them all away, and bursts
    // from quick taps do not disturb each other.
    burst->runAction(sequence({delay(3), removeSelf()}));
    m_map.fountainNode->addChild(burst);
}

void OldCityScenery::showFirework(Dictionary& use) {
    m_colourfulFireworks = use.integer("itemId") == ItemId::GrandFireworks;
    // A new firework replaces one that is still running: the count starts over, and the bursts to
    // come use the new colours.
    unschedule(&OldCityScenery::startShowFirework);
    schedule(&OldCityScenery::startShowFirework, 0.25f, m_colourfulFireworks ? 20 : 12);
}

void OldCityScenery::startShowFirework(float) {
    Size window = windowSize();
    // The margins keep bursts on the screen: a window 960 wide gives x from 50 to 910.
    Vec2 point{CCMathUtils::getRandom(50, window.width - 50), CCMathUtils::getRandom(300, window.height - 200)};
    int colours = m_colourfulFireworks ? CCMathUtils::getRandomInt(1, 6) : 1;
    // One burst is five effects at the same point, each with its own random scale. One that cannot
    // be created is left out.
    for (int i = 1; i <= 5; ++i) {
        auto* sparks = ParticleController::createParticle(fmt::format("Fireworks_{}_{}", colours, i), point);
        if (!sparks) continue;
        sparks->setScale(CCMathUtils::getRandom(0.8f, 2.5f));
        addChild(sparks);
    }
}
