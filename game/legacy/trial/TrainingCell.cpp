/*
 * Makes one tile report the finger on it and show what the board makes of that. A tile does not
 * chain itself: it posts its number, and changes its place when news names that number. m_pos and
 * m_strongShown together choose the glow, and an attack turns the place into a delay, so that the
 * chain bursts in order.
 */
#include "game/legacy/trial/TrainingCell.h"

#include "engine/input/EventDispatcher.h"
#include "engine/scene/Actions.h"
#include "game/base/News.h"
#include "game/legacy/News.h"
#include "game/legacy/trial/TrialRules.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;
using namespace TrialRules;

bool TrainingCell::init(int tile) {
    constexpr const char* pictures[] = {"training_putong.png", "training_shandian.png", "training_huoqiu.png"};
    if (!setLayout("TrainingCell")) return false;
    m_idx = tile;
    // The pictures stand in the order of the element values, which must stay within 0 to 2.
    m_picture->setFrame(CCLoadSprite::getSF(pictures[elementOf(tile)]));
    setCellState(canAttack());
    followFinger();
    followBoard();
    return true;
}

void TrainingCell::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_frame, m_picture, m_particleNode, m_touchNode)); }

void TrainingCell::followFinger() {
    auto* touches = TouchListener::create();
    touches->onBegan = [this](Touch* touch) {
        feel(touch, News::trialTilePressed);
        // Every tile takes the touch, even one that began elsewhere, because it could not notice
        // the finger crossing it later otherwise.
        return true;
    };
    touches->onMoved = [this](Touch* touch) { feel(touch, News::trialTileCrossed); };
    touches->onEnded = touches->onCancelled = [this](Touch*) { setScale(1); };
    EventDispatcher::shared().addListener(touches, this);
}

void TrainingCell::followBoard() {
    // Once a chain has begun, tiles of other elements turn grey and stop answering the finger.
    observe(News::trialChainBegan, [this](int element) { setCellState(element == elementOf(m_idx)); });
    observe(News::trialTileChained, [this](Dictionary& added) {
        if (added.integer("idx") == m_idx) setPlace(added.integer("pos"));
    });
    observe(News::trialTileFreed, [this](int tile) {
        if (tile == m_idx) setPlace(0);
    });
    observe(News::trialChainGone, [this] {
        setPlace(0);
        setCellState(canAttack());
    });
    observe(News::trialBoostBegan, [this] { setStrong(true); });
    observe(News::trialBoostEnded, [this] { setStrong(false); });
    observe(News::trialAttackBegan, &TrainingCell::onAttack);
}

void TrainingCell::feel(const Touch* touch, NewsName news) {
    setScale(1);  // what counts as inside must not shrink with the tile
    if (!m_enabled || !isTouchInside(m_touchNode, touch)) return;
    setScale(0.8f);
    post(news, boxed(m_idx));
}

void TrainingCell::setCellState(bool enabled) {
    m_enabled = enabled;
    m_frame->setGrey(!enabled);
    m_picture->setGrey(!enabled);
}

void TrainingCell::setPlace(int place) {
    m_pos = place;
    showChainEffect();
}

void TrainingCell::setStrong(bool isStrong) {
    m_strongShown = isStrong;
    showChainEffect();
}

void TrainingCell::showChainEffect() {
    m_particleNode->removeAllChildren();
    if (m_pos == 0) return;
    // The boost hides the element's own effect; when it ends, the tile finds its element again
    // from m_idx.
    if (m_strongShown) addParticles(m_particleNode, "Smeltingtest_Bom", 2);
    else if (elementOf(m_idx) == Lightning) addParticles(m_particleNode, "Smeltingtest_lighting", 2);
    else if (elementOf(m_idx) == Fire) addParticles(m_particleNode, "Smeltingtest_fire", 2);
    else if (auto* sparks = ParticleController::createParticle("Smeltingtest_Attack_2")) m_particleNode->addChild(sparks);
}

void TrainingCell::onAttack(int chainLength) {
    using namespace actions;
    m_particleNode->removeAllChildren();
    if (m_pos == 0) return setCellState(false);
    m_enabled = false;
    // The last burst starts at most 0.4 seconds after the first: 3 tiles are 0.1 apart, 9 tiles
    // 0.05. A single tile has no gap, which also avoids dividing by zero.
    float gap = chainLength < 2 ? 0 : std::min(0.4f / float(chainLength - 1), 0.1f);
    // Place 1 bursts without delay; in a chain of 9, place 3 waits 0.1 seconds. Each tile turns
    // grey 0.1 seconds after its burst.
    runAction(
        sequence({delay(gap * float(m_pos - 1)), call([this] { burst(); }), delay(0.1f), call([this] { setCellState(false); })}));
}

void TrainingCell::burst() {
    addParticles(m_particleNode, "SmeltUI_end", 5);
    post(News::trialTileBurst, boxed(m_pos));
}
