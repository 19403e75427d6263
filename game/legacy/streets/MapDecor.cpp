/*
 * Takes sprites out of a layout and puts them into the scene's batches, then tints, pulses and
 * removes them through its own lists. loadPictures has to come first, then standAt, whose origin
 * is added to the places of sprites and particles, and then moveLooseSprites. Moved pieces no
 * longer hang below this node, so onBuildDelete must take them out one by one. Two flags hold back
 * taps: one for a tap under way, one for the unlocking.
 */
#include "game/legacy/streets/MapDecor.h"

#include "game/legacy/ImperialScene.h"
#include "game/legacy/MapEffects.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/layout/CCBLoadFile.h"

using namespace engine;
using namespace engine::actions;

void MapDecor::onBuildDelete() {
    onHideParticle();
    for (auto& piece : m_pieces) piece->removeFromParent();
    m_pieces.clear();
    m_tinted.clear();
}

void MapDecor::setGary() {
    for (auto& piece : m_tinted) piece->setColor(MapEffects::pressedColor);
}

void MapDecor::setWhite() {
    for (auto& piece : m_tinted) piece->setColor(white);
}

void MapDecor::playShadow() {
    stopShadow();
    for (auto& piece : m_tinted)
        if (piece->isVisible()) MapEffects::pulse(*piece);
}

void MapDecor::stopShadow() {
    for (auto& piece : m_tinted) MapEffects::stopPulse(*piece);
}

void MapDecor::addParticles(std::string_view name, int first, int last, Vec2 offset) {
    m_particles.addRange(name, first, last, m_origin + offset);
}

void MapDecor::loadPictures(std::string_view layout) {
    setAnchorPoint({0, 0});
    m_layout = CCBLoadFile(layout, this, this);
}

void MapDecor::sizeAround(const Node* area) {
    if (!area) return;
    Size size = area->getBoundingBox().size;
    // For an area placed by its lower left corner, the margin is the same on both sides: at x 30
    // and 100 wide, it makes a width of 160.
    setContentSize({std::trunc(2 * area->getPositionX() + size.width), std::trunc(2 * area->getPositionY() + size.height)});
}

void MapDecor::standAt(int x, int y, Node* layer) {
    m_origin = {float(x), float(y)};
    m_particles.setParent(layer);
}

MapDecor::Sprites MapDecor::looseSprites() const {
    if (!m_layout) return {};
    auto& groups = m_layout->getChildren();
    // The animation manager may be among the layout's children and is no group of pictures, so it
    // is passed over.
    auto group = std::ranges::find_if(groups, [&](auto& node) { return node.get() != getAnimationManager(); });
    if (group == groups.end()) return {};
    // A list of its own, because movePiece takes sprites out of the group while moveLooseSprites
    // is still going through them.
    Sprites sprites;
    for (auto& child : (*group)->getChildren()) {
        if (auto* sprite = dynamic_cast<Sprite*>(child.get())) sprites.emplace_back(sprite);
    }
    return sprites;
}

void MapDecor::movePiece(Sprite* sprite, Node* batch, Vec2 offset, int z, bool takesTint) {
    // Has to come before removeFromParent: the list holds the sprite while it has no parent.
    m_pieces.emplace_back(sprite);
    if (takesTint) m_tinted.emplace_back(sprite);
    sprite->removeFromParent();
    sprite->setPosition(sprite->getPosition() + offset);
    batch->addChild(sprite, z);
}

void MapDecor::moveLooseSprites(Node* batch, int firstZ) {
    // Each sprite gets the next higher order, which keeps the order they had in the layout.
    for (auto& sprite : looseSprites()) movePiece(sprite, batch, m_origin, firstZ++);
}

bool MapDecor::acceptTap(std::function<void()> action) {
    // m_canClick comes back 0.3 seconds after a tap, 0.2 after its action. m_unlocking is not
    // reset, so no tap is taken once playUnlock has run.
    if (!m_canClick || m_unlocking) return false;
    m_canClick = false;
    runAction(sequence({delay(0.1f), call(std::move(action)), delay(0.2f), call([this] { m_canClick = true; })}));
    return true;
}

void MapDecor::playUnlock() {
    m_unlocking = true;
    auto* animation = getAnimationManager();
    // Without an "Unlock" to play there would be no completion to wait for, so the ending follows
    // at once.
    if (!animation || !animation->play("Unlock")) return playFadeOut();
    animation->setCompletion(this, &MapDecor::playFadeOut);
}

void MapDecor::playFadeOut() {
    onHideParticle();
    if (auto* city = ImperialScene::current()) city->onRemoveSpeBuild();
}
