/*
 * Hangs short-lived or repeating effects on HUD nodes. Most of them clean up after themselves
 * through a timed action; the red frame and the light under the finger stay until their
 * counterpart removes them. The particle helpers are static and also serve nodes outside the HUD's
 * own list.
 */
#include "game/hud/HudEffects.h"

#include "engine/scene/Actions.h"
#include "game/base/WindowSize.h"
#include "game/buildings/watchtower/EnemyInfoController.h"
#include "game/ui/effects/AttentionShake.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/sheets/CCLoadSprite.h"

#include <fmt/format.h>

using namespace engine;

namespace {

// Shared by createLightSprite and removeLightSprite, which finds the glow by this tag alone.
constexpr int lightTag = 99995;

// The batch has no parent yet; the caller has to add it to a node.
ParticleBatch* glow(Vec2 place) {
    ParticleController::initParticle();
    auto* batch = ParticleController::createParticleBatch();
    for (auto* name : {"UIGlow_1", "UIGlow_2", "UIGlow_3"}) batch->addChild(ParticleController::createParticle(name, place));
    return batch;
}

}  // namespace

void HudEffects::onShowFrameEff() {
    // Clears first, so that repeated calls do not stack frames and a call after the danger has
    // passed takes the frame away.
    onHideFrameEff();
    if (!watchtower().isCityInDanger()) return;

    constexpr float magnified = 20;  // its picture is small, and soft at the edges
    Size window = windowSize();
    auto* frame = CCLoadSprite::createScale9Sprite("Spine/Single/red_frame_test.png");
    frame->setScale(magnified);
    // The scale multiplies this size again: for a window 1000 wide the content is 50, drawn 20
    // times as large.
    frame->setContentSize({window.width / magnified, window.height / magnified});
    frame->setOpacity(0);
    // One pulse takes two seconds, up to an opacity of 200 and back to 0.
    frame->runAction(actions::repeatForever(actions::sequence({actions::fadeTo(1, 200), actions::fadeTo(1, 0)})));
    m_nodes["m_frameEffNode"]->addChild(frame);
}

void HudEffects::onHideFrameEff() { m_nodes["m_frameEffNode"]->removeAllChildren(); }

void HudEffects::onPlayExpParticle() { sparkle("m_expParticleNode", "Collection_exp_"); }
void HudEffects::onPlayPowerParticle() { sparkle("m_powerParticleNode", "Collection_fig_"); }

void HudEffects::sparkle(std::string_view place, std::string_view particles) {
    auto* sparks = Node::create();
    addParticles(sparks, particles, 5);
    // The five particles share one parent, so a single removal after half a second ends them all.
    sparks->runAction(actions::sequence({actions::delay(0.5f), actions::removeSelf()}));
    m_nodes[place]->addChild(sparks);
}

void HudEffects::showClickEff(Vec2 place) {
    auto* light = glow(place);
    light->runAction(actions::sequence({actions::delay(0.2f), actions::removeSelf()}));
    m_nodes["m_tapGlowNode"]->addChild(light);
}

void HudEffects::createLightSprite(Node* node) { node->addChild(glow({22, 22}), 0, lightTag); }
void HudEffects::removeLightSprite(Node* node) { node->removeChildByTag(lightTag); }

void HudEffects::addParticle(Node* parent, std::string_view name, Vec2 place) {
    ParticleController::initParticle();
    auto* particle = ParticleController::createParticle(name, place);
    // A name without a particle is passed over, and a series goes on with the next number.
    if (!particle) return;
    particle->settings.positionType = ParticleSettings::PositionType::Relative;
    parent->addChild(particle);
}

void HudEffects::addParticles(Node* parent, std::string_view prefix, int count, Vec2 place) {
    for (int i = 1; i <= count; ++i) addParticle(parent, fmt::format("{}{}", prefix, i), place);
}

void HudEffects::shakeNowAndThen(Node* node) {
    // Stops every action of the node, not just an earlier shake, so the node should have no
    // others. The rotation is reset because a shake cut short leaves it tilted.
    node->stopAllActions();
    node->setRotation(0);
    node->runAction(actions::repeatForever(attentionShake()));
}
