/*
 * Flies pictures along curves, or lets them rise again and again. A sprite is made and put into
 * the parent, and a cell then runs an action on it; the callback at the action's end holds the
 * cell, which keeps it alive meanwhile. A flight ends in onFlyCellDelete, while a cycle starts
 * itself anew.
 */
#include "game/legacy/streets/FlyCell.h"

#include "game/base/CCSafeObject.h"
#include "game/hud/UIComponent.h"
#include "game/models/city/ResourceInfo.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;
using namespace engine::actions;

namespace {

Sprite* turningPicture(const std::string& pattern, int frames) {
    auto* sprite = Sprite::create();
    CCCommonUtils::makeEffectSpr(sprite, pattern, frames, 0.07f);
    return sprite;
}

}  // namespace

FlyCell* FlyCell::create(Vec2 start, Vec2 end, int kind, const std::string& name, int frames, Node* parent, float delay) {
    constexpr float speed = 500;
    auto* sprite = kind == Resource::Gold ? CCLoadSprite::createSprite(name) : turningPicture(name + "_%d.png", frames);
    sprite->setScale(0.9f);
    // Five turns go to a second of delay, and odd ones swing right, even ones left: a delay of 0.2
    // gives 20, one of 0.4 gives -40.
    int turn = int(delay * 10 * 0.5f);
    Vec2 sideStep{float(turn % 2 == 0 ? -20 * turn : 20 * turn), 0};
    auto* cell = make<FlyCell>(sprite, parent, start, kind);
    cell->fly(delay, 0, bezierTo(start.distance(end) / speed, start + sideStep, end, end));
    return cell;
}

void FlyCell::flyYield(Vec2 start, Vec2 end, int kind, const std::string& name, int amount) {
    constexpr int frames = 5;
    // An amount of 350 sends three pictures; below 300 there are two, and from 1000 on ten, the
    // last of them starting after 1.8 seconds.
    for (int i = 0; i < std::clamp(amount / 100, 2, 10); ++i) create(start, end, kind, name, frames, &hud(), 0.2f * float(i));
}

FlyCell* FlyCell::createCircle(Vec2 start, Vec2 end, const std::string& name, int frames, Node* parent, float delay,
                               float firstSwing, float secondSwing) {
    constexpr float speed = 250;
    auto* sprite = turningPicture(name + "%d.png", frames);
    sprite->setScale(0.5f);
    // The turn lies near 70% of the way. From {0, 0} to {100, 0} with a first swing of 50, the
    // middle is {70, 0} and the turn {85, 5}.
    Vec2 middle = start + (end - start) * 0.7f;
    Vec2 turn = middle + Vec2{0.3f, 0.1f} * firstSwing;
    // Both halves take the same time, though the way out is longer: 500 units make one second
    // each.
    float half = start.distance(end) / speed / 2;
    auto* out = bezierTo(half, start + Vec2{firstSwing, 0}, turn, turn);
    auto* in = bezierTo(half, middle + Vec2{secondSwing, 0}, end, end);
    auto* cell = make<FlyCell>(sprite, parent, start);
    cell->fly(delay, 0.1f, sequence({out, in}));
    return cell;
}

FlyCell* FlyCell::createCycleLight(const std::string& name, float riseHeight, int lightIndex, int lightCount, Node* parent,
                                   Color3 color, Vec2 basePos) {
    // A count of 0 would divide by zero below, and a height of 0 would give rises that take no
    // time and repeat without end.
    if (name.empty() || lightCount <= 0 || riseHeight <= 0) return nullptr;
    auto* sprite = CCLoadSprite::createSprite(name);
    sprite->setColor(color);
    auto* cell = make<FlyCell>(sprite, parent, basePos);
    // Light 1 of 4 starts a quarter of the way up, which spaces the lights out.
    cell->onFlyCellCycle(riseHeight, float(lightIndex) / float(lightCount));
    return cell;
}

FlyCell::FlyCell(Sprite* sprite, Node* parent, Vec2 start, int kind) : m_sprite(sprite), m_start(start), m_kind(kind) {
    sprite->setPosition(start);
    // Unseen until fadeIn, so that a picture that still waits does not show at its start.
    sprite->setOpacity(0);
    parent->addChild(sprite);
}

void FlyCell::fly(float wait, float fadeSeconds, TimedAction* way) {
    auto arrive = [cell = CCSafeObject<FlyCell>(this)] { cell->onFlyCellDelete(); };
    m_sprite->runAction(sequence({delay(wait), fadeIn(fadeSeconds), way, call(arrive)}));
}

void FlyCell::onFlyCellDelete() {
    hud().playIconByType(m_kind);
    removeFromParent();
    // Comes last: the sprite's action holds this cell, so the cell may be freed with it and must
    // not be used afterwards.
    m_sprite->removeFromParent();
}

void FlyCell::onFlyCellCycle(float riseHeight, float share) {
    constexpr float speed = 10;
    // A height of 60 takes 6 seconds, or 4.5 from a share of 0.25. Later rounds begin at the
    // bottom.
    float seconds = riseHeight * (1 - share) / speed;
    auto again = [=, cell = CCSafeObject<FlyCell>(this)] { cell->onFlyCellCycle(riseHeight, 0); };
    auto* glow = sequence({fadeIn(seconds / 2), fadeOut(seconds / 2)});
    m_sprite->setPosition(m_start + Vec2{0, riseHeight * share});
    m_sprite->runAction(sequence({parallel({glow, moveTo(seconds, m_start + Vec2{0, riseHeight})}), call(again)}));
}
