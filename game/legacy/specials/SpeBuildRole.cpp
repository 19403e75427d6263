/*
 * Shared helpers for the roles of special buildings (button ring, guide news, glow, shaking), and
 * the count of seconds by which a bubble takes turns between showing and resting.
 */
#include "game/legacy/specials/SpeBuildRole.h"

#include "game/legacy/ImperialScene.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/effects/AttentionShake.h"

using namespace engine;
using namespace engine::actions;

void SpeBuildRole::showRing(int height) const {
    auto* city = ImperialScene::current();
    Vec2 foot = m_building.origin() + Vec2{m_building.getContentSize().width / 2, 0};
    if (city) city->onShowSpeBtnsView(foot + Vec2{0, float(height)}, m_building.getId());
}

void SpeBuildRole::tellGuideOfTap() const { tellGuide(fmt::format("SMC_{}", m_building.getId())); }

void SpeBuildRole::addTreasureGlow(Node* parent, Vec2 place) { addEffects(parent, {"BaoZangGlow_1", "BaoZangGlow_2"}, place); }

void SpeBuildRole::playShakeState(Node* node, float restSeconds) { node->runAction(repeatForever(attentionShake(restSeconds))); }

// The count is compared before it is raised. With a rest of 30, hiding leaves it at 1, and the
// 31st tick after that sees 31 and returns true. Showing the bubble is left to the caller.
bool BubbleTimer::tick(Node* bubble) {
    constexpr int shownSeconds = 5;
    bool isOver = bubble->isVisible() && m_seconds == shownSeconds;
    bool isDue = !bubble->isVisible() && m_seconds > m_rest;
    if (isOver) bubble->setVisible(false);
    if (isOver || isDue) restart();
    ++m_seconds;
    return isDue;
}
