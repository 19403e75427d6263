/*
 * Flies a missile's picture from start to target and tells when the flight is over. The last
 * action of the picture's flight holds the missile, which points back only weakly, so neither
 * keeps the other alive in a circle. That action calls `removeJian`, which takes the picture away
 * and then runs the callback.
 */
#include "game/legacy/siege/GongJian2.h"

#include "game/base/CCMathUtils.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;
using namespace engine::actions;

void BaseSkill::remove() {
    // The callback is moved out first, because `removeFromParent` may let go of the last hold on
    // this object.
    auto done = std::exchange(m_done, {});
    removeFromParent();
    if (done) done();
}

GongJian2::GongJian2(Node* batch, Vec2 start, Vec2 target, std::string_view picture)
    : m_jian(CCLoadSprite::createSprite(picture)) {
    constexpr float speed = 400, shortestFlight = 0.2f;
    m_jian->setOpacity(0);
    m_jian->setPosition(start);
    m_jian->setScale(0.48f);
    batch->addChild(m_jian);

    // The longer axis sets the time: a way of (300, -100) takes 300 / 400 = 0.75 s, and very short
    // ways take 0.2 s. Fading in, waiting and fading out share it as 1 + 16 + 1 eighteenths.
    Vec2 way = target - start;
    float seconds = std::max(std::trunc(std::max(std::abs(way.x), std::abs(way.y))) / speed, shortestFlight);
    float growing = seconds * (way.y > 0 ? 0.25f : 0.15f), fading = seconds / 18;
    auto* flight = parallel({
        sequence({scaleTo(growing, 0.6f), scaleTo(seconds - growing, 0.6f, 0.3f)}),
        rotateTo(0.8f * seconds, aim(start, target)),
        jumpTo(seconds, target, 25, 1),
        sequence({fadeIn(fading), delay(16 * fading), fadeOut(fading)}),
    });
    m_jian->runAction(sequence({flight, call([missile = CCSafeObject<GongJian2>(this)] { missile->removeJian(); })}));
}

void GongJian2::removeJian() {
    // Removing the picture can drop the action that holds this missile, so this hold must last
    // until `remove` has returned.
    CCSafeObject<GongJian2> kept = this;
    if (m_jian) m_jian->removeFromParent();
    remove();
}

float GongJian2::aim(Vec2 start, Vec2 target) {
    float angle = CCMathUtils::getAngle(start, target);
    if (target.y > start.y) return std::abs(angle) < 15 ? 0 : 90 - angle;
    if (std::abs(angle) > 85 && std::abs(angle) < 105) {
        m_jian->setFlipY(true);
        return -(angle + 90);
    }
    bool rightward = target.x >= start.x || target.y == start.y;
    m_jian->setRotation(rightward ? 70 : -150);
    return rightward ? 160 : -120;
}
