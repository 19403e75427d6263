/*
 * Runs animations by fixed spans of time and looks at them between the steps: where their nodes
 * stand, whether a callback has run and whether they have left their parent. Nodes that remove
 * themselves are held by a Ref where they are asked afterwards. Flights need a target, so the
 * stories place an icon in the shared hud first, and the fixture's destructor clears the hud
 * again.
 */
#include "game/hud/UIComponent.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/unopened/buildings/pool/DropSacrificeAnim.h"
#include "game/unopened/hud/FlyRewardPic.h"
#include "game/unopened/ui/animations/SpriteSheetAni.h"
#include "game/unopened/ui/effects/CCShake.h"
#include "tests/game/ui/OwnScene.h"

using namespace engine;

namespace {

class UnopenedAnimations : public OwnScene {
protected:
    UnopenedAnimations() {
        CCLoadSprite::loadCommonResource();
        Director::shared().step();
    }
    ~UnopenedAnimations() override { UIComponent::purgeData(); }
};

TEST_F(UnopenedAnimations, SeriesOfFramesEndWithACall) {
    // The gap at 2 ends the series after the frames 0 and 1; number 3 exists but is not played.
    for (int number : {0, 1, 3})
        FrameCache::shared().addFrame(fmt::format("ani_test_{}.png", number),
                                      SpriteFrame::create(Texture::create(Image{1, 1, {0, 0, 0, 255}}), {0, 0, 1, 1}));
    int ends = 0;
    Ref<SpriteSheetAni> series = shown(SpriteSheetAni::create("ani_test_", 2, true, 0, 0.1f, 9));
    series->setCallback(Callback::create(nullptr, [&](Object*) { ++ends; }));
    // After a wait of 0.2, two frames of 0.1 shown twice take 0.4. The end at 0.6 lies between the
    // looks at 0.5 and 0.7.
    series->play(0.2f);
    pass(0.5f);
    EXPECT_EQ(ends, 0);
    pass(0.2f);
    EXPECT_EQ(ends, 1) << "two frames, twice";
    EXPECT_FALSE(series->getParent());
}

TEST_F(UnopenedAnimations, PrayersBringMoreTheHigherTheirMultiplier) {
    size_t previous = 0;
    for (int multiplier : {1, 2, 5, 10}) {
        Ref<DropSacrificeAnim> drop = shown(DropSacrificeAnim::create(DropSacrificeAnim::Food, multiplier));
        EXPECT_GT(drop->getItems().size(), previous);
        previous = drop->getItems().size();
        pass(2.5f);
        EXPECT_FALSE(drop->getParent());
    }
    // 3 is none of the multipliers above: the drop is still created, but without items.
    auto* none = shown(DropSacrificeAnim::create(DropSacrificeAnim::Food, 3));
    pass(2.5f);
    EXPECT_EQ(none->getItems().size(), 0u);
}

TEST_F(UnopenedAnimations, PrayersFlyToTheStoreOfTheirResource) {
    shown(&hud());
    hud().m_foodIcon = Node::create();
    hud().m_foodIcon->setPosition(600, 900);
    hud().addChild(hud().m_foodIcon);
    auto* drop = shown(DropSacrificeAnim::create(DropSacrificeAnim::Food, 1));
    drop->setPosition(300, 400);
    // Adds up to 2.0, when the items have arrived but the drop is not yet gone, as it is after 2.5
    // in the story above.
    pass(1.2f + 0.25f + 0.55f);
    for (auto& item : drop->getItems()) {
        // The drop stands at (300, 400), so positions inside it are turned into screen positions
        // before they are compared with the icon's.
        Vec2 place = item->getParent()->toWorld(item->getPosition());
        EXPECT_NEAR(place.x, 600, 1);
        EXPECT_NEAR(place.y, 900, 1);
    }
}

TEST_F(UnopenedAnimations, RewardsFlyIntoTheBag) {
    shown(&hud());
    hud().m_store = Node::create();
    hud().m_store->setPosition(500, 60);
    hud().addChild(hud().m_store);
    FlyRewardPic::addFlyRewardAnim("goods", {320, 500}, "icon_chest.png", 0.5f);
    // The child with this tag is there during the flight and must be gone with the reward.
    EXPECT_TRUE(hud().getChildByTag(90'001));
    Ref<Node> reward = hud().getChildren().back().get();
    Ref<Node> picture = reward->getChildren().front().get();
    // After a wait of 0.5 the picture takes 0.4 to rise by 100, from 500 to 600, before it turns
    // to the bag.
    pass(0.5f + 0.4f);
    EXPECT_EQ(picture->getPosition(), (Vec2{320, 600}));
    pass(0.75f);
    EXPECT_FALSE(reward->getParent());
    EXPECT_FALSE(hud().getChildByTag(90'001));
    EXPECT_NEAR(picture->getPositionX(), 500, 0.1);
}

TEST_F(UnopenedAnimations, AShakenNodeEndsWhereItWas) {
    auto* node = shown(Node::create());
    node->runAction(CCShake::create(0.4f, 7));
    pass(0.2f);
    EXPECT_NE(node->getPosition(), Vec2());
    // 0.5 in all, longer than the shake of 0.4. The node began at the origin, so its distance from
    // there is what the shake left behind.
    pass(0.3f);
    EXPECT_NEAR(std::hypot(node->getPositionX(), node->getPositionY()), 0, 0.01);
}

}  // namespace
