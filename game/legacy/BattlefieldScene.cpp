/*
 * Stages the scripted battle of the tutorial: armies, siege towers, fires and the fall of the
 * gate. The layout supplies only places, from which `initBattle` sets up both sides. News then
 * starts each of two chains of timed steps: the first brings the camera to the defenders, the
 * second runs from the general's signal through fireballs and assault to the broken wall. Each
 * chain ends by telling the guide, and a last piece of news removes the scene. Delays are tuned to
 * the camera moves and animations they follow, so they have to be changed together.
 */
#include "game/legacy/BattlefieldScene.h"

#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/hud/UIComponent.h"
#include "game/legacy/News.h"
#include "game/legacy/siege/BattleArmy.h"
#include "game/quests/News.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/figures/QoSkeletonAnimation.h"
#include "game/ui/layout/CCBLoadFile.h"
#include "game/ui/pictures/Sprites.h"

using namespace engine;
using namespace engine::actions;

namespace {

// Only posts the wish, with all numbers as texts; nothing here reports when the move is done.
// Callers therefore wait for the same time themselves through `after`.
void moveCamera(std::string_view seconds, std::string_view x, std::string_view y) {
    auto* move = Dictionary::create();
    for (auto [key, value] : {std::pair<const char*, std::string_view>{"time", seconds}, {"x", x}, {"y", y}, {"scale", "1.0"}}) {
        move->set(key, std::string(value));
    }
    post(News::cameraSent, move);
}

Node* createFireball() {
    auto* ball = Node::create();
    addParticles(ball, "Fireball", 3);
    return ball;
}

}  // namespace

bool BattlefieldScene::init() {
    if (!CCBLoadFile("BattleSceneCCB_2", this, this)) return false;
    // The layers must exist before `initBattle`, which puts armies, towers and particles on them.
    // Higher numbers are drawn in front: soldiers at 10, particles at 40.
    m_soldierBatch = addLayer(10);
    m_spainLayer = addLayer(25);
    m_jianNode = addLayer(30);
    m_warParticles.setParent(addLayer(40));
    initBattle();

    auto* touches = TouchListener::createSwallowing();
    // Accepting each touch in a swallowing listener keeps it from reaching what lies below the
    // scene.
    touches->onBegan = [](Touch*) { return true; };
    EventDispatcher::shared().addListener(touches, this);
    observe(this, News::firstCartoonBegan, &BattlefieldScene::goBack);
    observe(this, News::secondCartoonBegan, &BattlefieldScene::noticeToGen);
    observe(this, News::guideBattleEnded, &BattlefieldScene::removeSelf);
    return true;
}

BattlefieldScene::~BattlefieldScene() { logDebug("BattleScene"); }

void BattlefieldScene::restart() {
    // The list is emptied before the armies are destroyed, so `initBattle` fills a fresh one. The
    // places from the layout are not read again and stay valid.
    for (auto* army : std::exchange(m_armies, {})) {
        army->destory();
        army->removeFromParent();
    }
    m_jianNode->removeAllChildren();
    m_spainLayer->removeAllChildren();
    onHideWarParticle();
    initBattle();
}

void BattlefieldScene::bindLayout(LayoutBinder& layout) {
    auto bindPlaces = [&](std::string_view prefix, Places& places) {
        // Only positions are copied, in the order in which the layout names the nodes. That order
        // matters for `m_def_gong` and `m_war_bm`, which are used by index.
        layout.membersWithPrefix(prefix, [&](auto, Node* node) { places.push_back(node->getPosition()); });
    };
    bindPlaces("m_atk_bu", m_atk_bu);
    bindPlaces("m_atk_qi", m_atk_qi);
    bindPlaces("m_atk_gong", m_atk_gong);
    bindPlaces("m_atk_che", m_atk_che);
    bindPlaces("m_def_che", m_def_che);
    bindPlaces("m_def_gong", m_def_gong);
    bindPlaces("m_war_fire", m_war_fire);
    bindPlaces("m_war_s_fire", m_war_s_fire);
    bindPlaces("m_wolfSmoke", m_wolfSmoke);
    bindPlaces("m_war_bm", m_war_bm);
    bindPlaces("m_wallSmoke", m_wallSmoke);
    layout.members(BY_NAME(m_atk_gen1, m_def_gen1, m_wallNode, m_desWallParNode));
}

// The HUD is hidden while the scene is on stage, and `onExit` must bring it back.
void BattlefieldScene::onEnter() { hud().setVisible(false); }

void BattlefieldScene::onExit() { hud().setVisible(true); }

Node* BattlefieldScene::addLayer(int z) {
    auto* layer = Node::create();
    addChild(layer, z);
    return layer;
}

void BattlefieldScene::initBattle() {
    constexpr size_t archersInLine = 3;
    constexpr int levelOfArchers = 1;
    for (Vec2 place : m_atk_bu) addArmy(place, SiegeUnit::Infantry);
    for (Vec2 place : m_atk_qi) addArmy(place, SiegeUnit::Cavalry);
    for (Vec2 place : m_atk_gong) addArmy(place, SiegeUnit::Archers);
    for (Vec2 place : m_atk_che) addSiegeTower(place);
    for (Vec2 place : m_def_che) addArmy(place, SiegeUnit::DefendingChariot);
    for (size_t index = 0; index < m_def_gong.size(); ++index) {
        // The first three archer groups stand in line and later ones are scattered: with five
        // places, indices 3 and 4.
        addArmy(m_def_gong[index], SiegeUnit::DefendingArchers, levelOfArchers, index >= archersInLine);
    }
    // The generals are also in `m_armies`, so loops over all armies meet them too. Their pointers
    // are renewed here on each restart.
    m_attackerGeneral = addArmy(m_atk_gen1->getPosition(), SiegeUnit::General);
    m_defenderGeneral = addArmy(m_def_gen1->getPosition(), SiegeUnit::DefendingGeneral);
    onShowWarParticle();
}

BattleArmy* BattlefieldScene::addArmy(Vec2 place, int type, int level, bool scattered) {
    // The army gets both layers to draw on, and is itself a child of the scene as well as an entry
    // in `m_armies`.
    auto* army = BattleArmy::create(m_jianNode, m_soldierBatch, place, type, level, scattered);
    addChild(army);
    return m_armies.emplace_back(army);
}

void BattlefieldScene::addSiegeTower(Vec2 place) {
    auto* tower = QoSkeletonAnimation::create("Spine/Imperial/tsc.json", "Imperial/Imperial_30.atlas");
    // Without its skeleton a tower is left out and the battle goes on. Towers are not in
    // `m_armies`, so no order to attack reaches them.
    if (!tower) return;
    tower->setVisibleStop(false);
    tower->setPosition(place);
    tower->setScale(0.9f);
    tower->play("tsc_dj", Plays::Forever);
    m_spainLayer->addChild(tower);
}

void BattlefieldScene::onShowWarParticle() {
    for (Vec2 place : m_war_fire) m_warParticles.addSeries("WarFire", 5, place);
    for (Vec2 place : m_war_s_fire) m_warParticles.addRange("UiFire", 2, 4, place);
    for (Vec2 place : m_wolfSmoke) m_warParticles.addSeries("WarSmoke", 2, place);
}

// Each call starts an action of its own, so several steps can be waiting at once, as after
// `startAttack`.
void BattlefieldScene::after(float seconds, void (BattlefieldScene::*step)()) {
    runAction(sequence({delay(seconds), call(functionOf(this, step))}));
}

void BattlefieldScene::goBack() {
    moveCamera("7.0", "2380", "610");
    after(7.1f, &BattlefieldScene::noticeToSoldier);
}

void BattlefieldScene::noticeToSoldier() {
    m_defenderGeneral->stepForward();
    after(2, &BattlefieldScene::moveScreen);
}

void BattlefieldScene::moveScreen() {
    moveCamera("0.5", "2380", "610");
    after(0.5f, &BattlefieldScene::guidSoldier);
}

void BattlefieldScene::guidSoldier() { tellGuide("begin1"); }

// The attack begins when the general's blow calls back, while the fireballs run on a clock of
// their own, 1.1 seconds from here.
void BattlefieldScene::noticeToGen() {
    m_attackerGeneral->attackOnce([this] { startAttack(); });
    after(1.1f, &BattlefieldScene::playBigFireBall);
}

void BattlefieldScene::playBigFireBall() {
    struct Throw {
        Vec2 from, to;
        float wait, seconds;
    };
    static constexpr Throw throws[] = {
        {{2360, 480}, {1640, 860}, 0, 2},        {{2480, 520}, {1750, 920}, 0.3f, 2.1f}, {{2660, 570}, {1860, 980}, 0, 2.2f},
        {{2820, 620}, {1980, 1050}, 0.3f, 2.1f}, {{2980, 670}, {2070, 1080}, 0, 2},
    };
    for (auto [from, to, wait, seconds] : throws) {
        auto* ball = createFireball();
        ball->setPosition(from);
        // Far above the layers, whose highest is 40, so the balls fly in front of everything.
        addChild(ball, 3000);
        auto* burst = call([=, this] { playEndBigBall(to); });
        // The burst comes before the ball removes itself, as the sequence runs on the ball. The
        // qualified name is needed because the scene's own `removeSelf` would hide the action. The
        // last balls land after 0.3 + 2.1 = 2.4 seconds.
        ball->runAction(sequence({delay(wait), sineOut(moveTo(seconds, to)), burst, actions::removeSelf()}));
    }
}

void BattlefieldScene::playEndBigBall(Vec2 place) {
    showCollapse(place);
    m_warParticles.addSeries("WarFire", 5, place + Vec2{50, 0});
}

void BattlefieldScene::startAttack() {
    moveCamera("2.5", "1860", "870");
    for (auto* army : m_armies) {
        bool isGeneral = army == m_attackerGeneral || army == m_defenderGeneral;
        // Archers, chariots and other units that fight from their places attack at once. The
        // generals are left out, the infantry gets its order from `moveToTheGate`, and the cavalry
        // gets none here.
        if (!isGeneral && army->getType() != SiegeUnit::Infantry && army->getType() != SiegeUnit::Cavalry) army->attack();
    }
    after(0.3f, &BattlefieldScene::moveToTheGate);
    // Counted from here, the infantry moves at 0.3 seconds, the explosions are started at 1, the
    // gate breaks at 2.3, the wall burns at 2.8 and the guide hears "begin2" at 6.3.
    after(1, &BattlefieldScene::startPlayBoom);
}

void BattlefieldScene::moveToTheGate() {
    for (auto* army : m_armies) {
        if (army->getType() == SiegeUnit::Infantry) army->stormTheGate();
    }
    after(6, &BattlefieldScene::atBattleAttack);
}

void BattlefieldScene::startPlayBoom() {
    // Reset before scheduling, since the counter is the index of the next explosion.
    m_booms = 0;
    schedule(&BattlefieldScene::playBoombParticle, 0.8f);
    after(1.3f, &BattlefieldScene::playWallDestroy);
}

void BattlefieldScene::playBoombParticle(float) {
    // The step ends its own schedule once each place has had its explosion; with no places it
    // stops at the first tick.
    if (m_booms >= m_war_bm.size()) return unschedule(&BattlefieldScene::playBoombParticle);
    m_warParticles.addSeries("MassDestruction", 9, m_war_bm[m_booms]);
    // Adds falling debris to the explosions at indices 0, 2 and 4 only.
    if (m_booms <= 4 && m_booms % 2 == 0) m_warParticles.addSeries("Collapse_L", 4, m_war_bm[m_booms]);
    ++m_booms;
}

void BattlefieldScene::playWallDestroy() {
    auto* gate = Sprite::create();
    CCCommonUtils::makeOnceEffectSpr(gate, "GatesBroken_%d.png", 4, 0, 0.1f);
    gate->setPosition(-191, -193);
    // The old wall is cleared before the broken gate is added, or the gate would go with it.
    m_wallNode->removeAllChildren();
    m_wallNode->addChild(gate);
    showCollapse(m_desWallParNode->getPosition());
    after(0.5f, &BattlefieldScene::playWallFire);
}

void BattlefieldScene::playWallFire() {
    m_warParticles.addSeries("WarFire", 5, m_desWallParNode->getPosition() + Vec2{50, 0});
    for (Vec2 place : m_wallSmoke) m_warParticles.addRange("WarFire", 2, 3, place);
    m_warParticles.addSeries("MassDestruction", 9, {1938, 1000});
}

void BattlefieldScene::atBattleAttack() { tellGuide("begin2"); }

void BattlefieldScene::removeSelf() {
    // The armies hide their soldiers before the scene leaves its parent.
    for (auto* army : m_armies) army->hideSoldier(0);
    removeFromParent();
}

// One collapse is three particle series at the same place, used both for the fireballs and for the
// gate.
void BattlefieldScene::showCollapse(Vec2 place) {
    m_warParticles.addSeries("Collapse", 8, place);
    m_warParticles.addSeries("Collapse_U", 5, place);
    m_warParticles.addSeries("Collapse_L", 4, place);
}
