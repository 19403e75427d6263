/*
 * Gives each part its scene and map, so the scene's map must exist before a part is made;
 * addPicture leaves ownership with the parent.
 */
#include "game/legacy/city/OldCityPart.h"

#include "game/legacy/ImperialScene.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

OldCityPart::OldCityPart(ImperialScene& scene) : m_scene(scene), m_map(scene.map()) {}

Sprite* addPicture(Node* parent, std::string_view name, Vec2 point, int z) {
    auto* sprite = CCLoadSprite::createSprite(name);
    sprite->setPosition(point);
    parent->addChild(sprite, z);
    return sprite;
}
