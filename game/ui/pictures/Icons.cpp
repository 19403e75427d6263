/*
 * Puts a picture in the middle of a node after emptying it. showPortrait nests this: a portrait
 * node goes into the holder, and showIcon fills that node with the standard picture.
 */
#include "game/ui/pictures/Icons.h"

#include "game/common/PlayerPictures.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/pictures/VqHeadImgNode.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

void putInto(Node* holder, Node* picture) {
    holder->removeAllChildren();
    picture->setPosition(holder->getContentSize().width / 2, holder->getContentSize().height / 2);
    holder->addChild(picture);
}

}  // namespace

// The icon is returned so that the caller can still change it, but it belongs to the holder.
Sprite* showIcon(Node* holder, std::string_view picture, float size) {
    auto* icon = CCLoadSprite::createSprite(picture);
    CCCommonUtils::setSpriteMaxSize(icon, size, true);
    putInto(holder, icon);
    return icon;
}

void showPortrait(Node* holder, const std::string& uid, const std::string& pic, int picVer, float size) {
    auto* portrait = VqHeadImgNode::create();  // one for each player: a late picture never reaches the next
    putInto(holder, portrait);
    auto chosen = CCCommonUtils::picOrStandard(pic);
    // The name may come with or without its ending.
    showIcon(portrait, chosen.ends_with(".png") ? chosen : chosen + ".png", size);
    // Comes last, so that the chosen picture already stands there while the uploaded one loads.
    if (CCCommonUtils::isUseCustomPic(picVer))
        portrait->initHeadImgUrl2(portrait, CCCommonUtils::getCustomPicUrl(uid, picVer), 1, size, true, {});
}
