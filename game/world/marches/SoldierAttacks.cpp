// Nothing in the game calls these: an army fights as a whole (MarchArmy.cpp), its soldiers don't attack one by one.

#include "game/base/CCMathUtils.h"
#include "game/world/marches/Missiles.h"
#include "game/world/marches/RockAni.h"
#include "game/world/marches/Soldier.h"

using namespace engine;
using namespace engine::actions;

// Takes one waypoint off the list, walks there and calls itself with the rest, until an empty list
// leads to attack().
void Soldier::spreadTo(std::vector<Vec2> waypoints, Vec2 target, int tile) {
    if (isDead()) return;
    if (waypoints.empty()) return attack(target, tile);
    Vec2 next = waypoints.front();
    waypoints.erase(waypoints.begin());
    setDirection(CCMathUtils::getAngle(next, getPosition()));
    // The speed is 60 units a second, but no stretch takes over 6 seconds: 120 units take 2
    // seconds, 600 take 6.
    float seconds = next == getPosition() ? 0.1f : std::min(next.distance(getPosition()) / 60, 6.f);
    // The front is already erased, so an empty list means the last stretch. An archer who walks it
    // in 0.5 seconds waits another 0.2.
    float aiming = m_kind == Archer && waypoints.empty() ? std::max(0.7f - seconds, 0.f) : 0;
    runAction(sequence({moveTo(seconds, next), delay(aiming), call([=, this] { spreadTo(waypoints, target, tile); })}));
}

void Soldier::attack(Vec2 target, int tile) {
    if (isDead()) return;
    setOpacity(255);
    m_mud.remove();
    resetAnimate(State::Attacking);
    auto shoot = [=, this] { playAttackAnimation(target); };
    auto hurl = [=, this] {
        RockAni::create(getParent(), 1)->attack(getPosition(), scattered(target + Vec2{40, 50}, 80, 70), tile);
    };
    auto shootTwice = [=] { shoot(), shoot(); };
    // Two calls at once and six later ones make 8, at two arrows each 16 arrows.
    if (m_kind == Archer) runAction(sequence({call(shootTwice), repeat(sequence({delay(1.3f), call(shoot)}), 6)}));
    // Stones leave after 0.4, 3, 5.6 and 8.2 seconds.
    if (m_kind == Catapult) runAction(sequence({delay(0.4f), repeat(sequence({call(hurl), delay(2.6f)}), 4)}));
}

void Soldier::playAttackAnimation(Vec2 target) {
    Arrow::create(getParent())->attack(getPosition(), scattered(target + Vec2{40, 90}, 80, 110));
    Arrow::create(getParent())->attack(getPosition(), scattered(target + Vec2{40, 60}, 80, 80));
}
