/*
 * Puts a frame, a ground in the colour of the quality and an icon on top of each other, all around
 * the node's origin. The kind of reward decides where the icon is looked up.
 */
#include "game/unopened/lord/GeneralHeadPic.h"

#include "game/common/Items.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/RewardInfo.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

Sprite* createIcon(const std::string& id, int type) {
    if (type == Resource::Item) return CCLoadSprite::createSprite(CCCommonUtils::getIcon(id), true, CCLoadSpriteType::Goods);
    auto name = type == RewardType::General ? CCCommonUtils::getIcon(id) : CCCommonUtils::getResourceIconByType(type);
    // A kind without a picture gets an empty sprite, so the constructor has an icon to measure and
    // add in any case.
    return name.empty() ? Sprite::create() : CCLoadSprite::createSprite(name);
}

}  // namespace

GeneralHeadPic::GeneralHeadPic(const std::string& id, int color, int type) {
    auto* frame = CCLoadSprite::createSprite("icon_kuang.png");
    auto* ground = CCLoadSprite::createSprite(CCCommonUtils::getToolBgByColor(color));
    auto* icon = createIcon(id, type);
    // The frame sets the measure for the other two: if it is 100 wide, the ground is limited to 80
    // and the icon to 90.
    float width = frame->getContentSize().width;
    CCCommonUtils::setSpriteMaxSize(ground, width - 20, true);
    CCCommonUtils::setSpriteMaxSize(icon, width - 10, true);
    setAnchorPoint({});
    setContentSize(icon->getContentSize());
    // The order matters, as later children are drawn over earlier ones: the icon has to come last
    // to lie on the ground.
    for (auto* picture : {frame, ground, icon}) addChild(picture);
}
