#include "game/unopened/ui/pictures/SpritesRecoloured.h"

#include "game/ui/pictures/FilterSprite.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace CCCommonUtils {

Sprite* createGraySprite(std::string_view frameName) { return CCLoadSprite::createSprite(frameName); }

Sprite* graylightWithCCSprite(Sprite* sprite, bool light) {
    auto* copy = FilterSprite::create();
    // Frame and flips are taken over, but not place, scale or anchor.
    copy->setFrame(sprite->getFrame());
    copy->setFlipX(sprite->isFlipX());
    copy->setFlipY(sprite->isFlipY());
    if (light) copy->setParam(sprite->getColor(), 50 / 255.f, 1, 1);
    else copy->setFilterMat({0.2f, 0.2f, 0.2f, 0, 0.4f, 0.4f, 0.4f, 0, 0.3f, 0.3f, 0.3f, 0, 0, 0, 0, 1});
    return copy;
}

void getRGBAProtocols(Node* node, std::vector<Ref<Node>>& children) {
    // Adds direct children alone, behind what the list already holds; the references keep them
    // alive.
    children.insert(children.end(), node->getChildren().begin(), node->getChildren().end());
}

namespace {

Sprite* flagCloth(int rank, bool gray) {
    constexpr auto plain = "Alliance_Flag_Gre.png";
    if (gray) return rank == 5 ? addFilterSprite(plain, white, 0.04f, 1.01f, 0) : CCLoadSprite::createSprite(plain);
    if (rank == 4) return CCLoadSprite::createSprite("Alliance_Flag_04.png");
    if (rank == 5) return CCLoadSprite::createSprite("Alliance_Flag_05.png");
    // Rank 3 and any number outside 1 to 5 share the last hue.
    float hue = rank == 1 ? 48 : rank == 2 ? 76 : 197;
    return addFilterSprite(plain, covertHSBToRGB(hue, 1, 1), 0, 1, 3.12f);
}

}  // namespace

void changeAllianceFlagBGByRank(Sprite* sprite, int rank, bool gray) {
    // The cloth becomes a sibling of the flag, so a flag without a parent is left as it is.
    if (!sprite->getParent()) return;
    auto* cloth = flagCloth(rank, gray);
    cloth->setAnchorPoint(sprite->getAnchorPoint());
    cloth->setPosition(sprite->getPosition());
    cloth->setScale(sprite->getScaleX(), sprite->getScaleY());
    sprite->getParent()->addChild(cloth, sprite->getLocalZ());
}

}  // namespace CCCommonUtils
