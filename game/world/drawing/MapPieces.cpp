/*
 * Makes and places the sprites, labels, frames and animated figures used for drawing on the map.
 * The makers return a new node that is not yet in the scene, so the caller has to add it to a
 * layer. The looping helpers work on a node the caller already has.
 */
#include "game/world/drawing/MapPieces.h"

#include "engine/draw/FrameAnimation.h"
#include "engine/draw/NineSlice.h"
#include "engine/draw/SpriteFrame.h"
#include "game/base/text/NumberLists.h"
#include "game/ui/figures/QoSkeletonAnimation.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

Sprite* MapPieces::picture(std::string_view frame, Vec2 place, float scale, Vec2 anchor) {
    auto* sprite = CCLoadSprite::createSprite(frame);
    sprite->setPosition(place);
    sprite->setScale(scale);
    sprite->setAnchorPoint(anchor);
    return sprite;
}

Label* MapPieces::text(std::string_view words, Vec2 place, float size, Color3 colour, Vec2 anchor) {
    auto* label = Label::create(words, size);
    label->setPosition(place);
    label->setColor(colour);
    label->setAnchorPoint(anchor);
    return label;
}

Sprite* MapPieces::plateBehind(const Label* label, float margin) {
    auto [width, height] = label->getContentSize();
    auto* plate = picture("chengbao_mingcheng_di.png",
                          label->getPosition() + Vec2{(0.5f - label->getAnchorPoint().x) * width, 0});
    // Stretches the plate to the label's size plus the margin, and 10 in height. A picture without
    // width is left unscaled, which avoids a division by zero.
    if (auto own = plate->getContentSize(); own.width > 0)
        plate->setScale((width + margin) / own.width, (height + 10) / own.height);
    return plate;
}

Node* MapPieces::board(std::string_view frame, Vec2 place, Size size) {
    auto* slice = CCLoadSprite::createScale9Sprite(frame);
    slice->setAnchorPoint(middle);
    slice->setPosition(place);
    // A width of 0 counts as no size given, whatever the height.
    if (size.width > 0) slice->setContentSize(size);
    return slice;
}

Label* MapPieces::territoryName(const WorldCityInfo& tile, std::string_view name, bool isOwn) {
    auto* label = Label::create(name, "Arial_Bold_Border.fnt", 20);
    label->setColor(isOwn ? Color3{138, 181, 177} : Color3{227, 158, 158});
    label->setPosition(viewPointOf(tile) - toMiddleOfFour);
    return label;
}

Node* MapPieces::crowd(std::string_view figure, Vec2 place, float scale) {
    auto path = fmt::format("Spine/World/{}", figure);
    auto* people = QoSkeletonAnimation::create(path + ".json", path + ".atlas");
    if (!people) return nullptr;
    people->setPosition(place);
    people->setScale(scale);
    people->play("a", Plays::Forever);
    return people;
}

// Counts upwards until a frame is missing, so a gap ends the loop: with 1, 2 and 4 present only 1
// and 2 are shown. With fewer than two frames the sprite keeps the picture it has.
void MapPieces::loopFrames(Sprite* sprite, std::string_view prefix, int first, float secondsPerFrame) {
    std::vector<Ref<SpriteFrame>> frames;
    while (auto* frame = CCLoadSprite::getSF(fmt::format("{}{}.png", prefix, first++))) frames.emplace_back(frame);
    if (frames.size() > 1)
        sprite->runAction(actions::repeatForever(actions::animate(FrameAnimation::create(std::move(frames), secondsPerFrame))));
}

void MapPieces::keepHopping(Node* node, float height) {
    // The jump has no displacement, so the node lands where it started and does not drift over
    // many hops.
    node->runAction(actions::repeatForever(actions::jumpBy(1.8f, {}, height, 1)));
}

float MapPieces::valueAtLevel(const char* row, const char* attribute, int level) {
    // Entries are read as whole numbers before they become a float.
    return float(numberForLevel<int>(rowFor(row)->text(attribute), "|", level));
}
