/*
 * Keeps a fire whose flames and short bursts live in two separate nodes, so that the flames can be
 * removed without touching the bowl or a burst. Whether it burns is read from the number of
 * flames.
 */
#include "game/ui/animations/ParticleFireAni.h"

#include "engine/system/Clock.h"
#include "game/models/State.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/animations/Torches.h"
#include "game/ui/popups/ModelLayer.h"

using namespace engine;

namespace {

constexpr int flames = 4;
constexpr int64_t shortestPause = 201;  // milliseconds between two taps

}  // namespace

ParticleFireAni::ParticleFireAni() {
    addTorchBowl(this);
    addChild(m_fire);
    addChild(m_effects);
    light(1);
}

void ParticleFireAni::light(float scale) { addParticles(m_fire, "UiFire", flames, {}, scale); }

bool ParticleFireAni::onTouchBegan(Touch*) {
    int64_t now = Clock::shared().steadyTime();
    // Zero stands for no tap so far. A refused tap leaves the time as it was, so it doesn't
    // lengthen the wait.
    if (m_lastTouch != 0 && now - m_lastTouch < shortestPause) return false;
    m_lastTouch = now;
    return true;
}

void ParticleFireAni::onTouchEnded(Touch* touch) {
    if (!isTouchInside(m_touchArea, touch)) return;
    bool isBurning = m_fire->getChildrenCount() > 0;
    // The first tap never puts the fire out. Later, an even random number does, but only while it
    // burns.
    bool goesOut = state().getRand(0, 10'000'000) % 2 == 0 && !m_first && isBurning;
    if (goesOut) m_fire->removeAllChildren();
    else if (!isBurning) light(m_first ? 1.5f : 1);
    if (!goesOut) m_first = false;
    addParticles(m_effects, goesOut ? "FireFlicker" : "FireGrow", flames);
}
