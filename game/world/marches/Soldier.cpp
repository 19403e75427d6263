/*
 * Plays one figure of an army: its walking, fighting and dying pictures, the way it faces and the
 * mud behind it. State changes go through resetAnimate(), which swaps the running animation, and
 * Dead is final: after dead(), a call to walk() changes nothing. The angle from setDirection()
 * decides both the mirroring and where throwUpMud() puts the mud.
 */
#include "game/world/marches/Soldier.h"

#include "game/models/world/OfficeInfo.h"
#include "game/world/drawing/MapPieces.h"
#include "game/world/marches/MarchAnimations.h"

using namespace engine;
using namespace engine::actions;

namespace {

constexpr int animationTag = 1;
constexpr float secondsPerFrame = 0.1f;
constexpr Size figureSize{112, 112};

}  // namespace

Soldier::Soldier(const MarchInfo& march, int kind, float angle)
    : m_kind(kind), m_isMonster(march.marchType == MethodOfMonsters), m_mud(march.marchTag * 1000 + kind * 100) {
    setContentSize(figureSize);
    setAnchorPoint({0.5f, 0.1f});
    setScale(0.6f);
    if (OfficeInfo::isKing(march.officer)) {
        addChild(MapPieces::picture("KingsArmy_1.png", {figureSize.width / 2, 8}), -1);
        addChild(MapPieces::picture("KingsArmy_2.png", {figureSize.width / 2, figureSize.height}, 1, {0.5f, 0}));
    }
    setDirection(angle);
    walk();
}

void Soldier::setDirection(float angle) {
    // Adding 360 first copes with angles down to -360: -90 becomes 270, which mirrors the picture.
    m_angle = std::fmod(angle + 360, 360.f);
    setFlipX(m_angle <= 112 || m_angle > 248);
}

void Soldier::resetAnimate(State state) {
    constexpr std::pair<std::string_view, int> series[] = {
        {"a010_0_N_move_{}.png", 7}, {"a010_0_N_attack_{}.png", 11}, {"a010_0_N_die_{}.png", 5}};
    if (isDead()) return;
    m_state = state;
    stopActionByTag(animationTag);
    auto [pattern, last] = series[int(state)];
    // There are no other pictures of monsters: they walk on the spot while they fight and die.
    auto* play = m_isMonster ? playFrames("guai_xingjun_00{}.png", 1, 8, secondsPerFrame)
                             : playFrames(pattern, 0, last, secondsPerFrame);
    if (!play) return;
    // By now isDead() tells of the new state: a dying figure plays once, fades and hides, while
    // the others loop until the tag stops them.
    runAction(isDead() ? sequence({play, fadeOut(2.2f), hide()}) : repeatForever(play))->setTag(animationTag);
}

void Soldier::dead() {
    if (isDead()) return;
    // This also ends walks and attacks that are still queued as actions.
    stopAllActions();
    removeAllChildren();
    m_mud.remove();
    resetAnimate(State::Dead);
}

void Soldier::throwUpMud() {
    constexpr int faintest = 50;
    if (m_state != State::Walking || !isVisible() || getOpacity() <= faintest) return;
    float radians = m_angle * radiansPerDegree;
    // The angle points backwards, so the mud lies 10 units behind the figure, in the coordinates
    // of its parent's parent.
    m_mud.moveTo(getParent()->localTransform().apply(getPosition()) + Vec2{std::cos(radians), std::sin(radians)} * 10);
}
