/*
 * Plays what stands and moves in the old city's streets: the siege, parades, passers-by, the wall,
 * flying things and the special buildings with their bubbles. The fixture lays a meadow as the
 * map, with a batch node on it for the figures. The tests set the state first, place something,
 * offer it touches or post news, and look at the pictures, the views that open and the nodes that
 * remain. An empty batch at the end shows that a figure has cleaned up after itself.
 */
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/status/CityFire.h"
#include "game/events/LotteryController.h"
#include "game/events/PortActController.h"
#include "game/events/PortActView.h"
#include "game/events/SocialController.h"
#include "game/events/TimeRwdShowView.h"
#include "game/events/views/BaoZangView.h"
#include "game/hud/UIComponent.h"
#include "game/items/ToolController.h"
#include "game/legacy/BattlefieldScene.h"
#include "game/legacy/News.h"
#include "game/legacy/streets/Animal.h"
#include "game/legacy/streets/FlyCell.h"
#include "game/legacy/streets/MainCityArmy.h"
#include "game/legacy/streets/Person.h"
#include "game/legacy/streets/TalkNoticeCell.h"
#include "game/legacy/streets/WallBuild.h"
#include "game/models/State.h"
#include "game/quests/daily/DailyActiveController.h"
#include "game/quests/News.h"
#include "game/store/News.h"
#include "game/texts/castle/Rooms.h"
#include "game/texts/legacy/OldStreets.h"
#include "game/troops/News.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/unopened/buildings/places/TileOpenView.h"
#include "game/unopened/store/offers/MerchantView.h"
#include "tests/game/app/Story.h"
#include "tests/game/legacy/Streets.h"

using namespace engine;
using testing::Contains;
using testing::HasSubstr;

namespace {

class OldStreets : public Story {
protected:
    // Base and members are ready by now: the story has brought up the scenes that the meadow
    // needs, and the map takes the batch into the tree.
    OldStreets() { map->addChild(batch); }

    /// As the old city hands a tap on.
    static void offerTap(SpeBuild* building, Vec2 inBuilding) {
        // The point is given in the building's own coordinates. The end of the touch is delivered
        // only if the building has accepted its beginning, and the pause gives a view time to
        // open.
        auto* touch = make<Touch>(0, building->toWorld(inBuilding));
        if (building->onTouchBegan(touch)) building->onTouchEnded(touch);
        pass(0.6f);
    }

    Node* map = layMeadow();
    Node* batch = Node::create();
};

TEST(OldStreetRules, AreAsTheirTables) {
    // The figures grow far more slowly than the army, and no soldiers at all still give one
    // figure.
    for (auto [soldiers, figures] : {std::pair{0, 1}, {3, 1}, {100, 5}, {10000, 25}, {100000, 52}}) {
        EXPECT_EQ(MainCityArmy::figuresFor(soldiers), figures);
    }
    // Each way spans 45 degrees and keeps its outer edge: 22.5 is still E, and one degree more is
    // NE. Downwards the edges mirror this.
    for (auto [degrees, way] : {std::pair{22.5, "E"}, {23.5, "NE"}, {67.5, "NE"}, {68.5, "N"}, {-22.5, "E"}, {-23.5, "SE"}}) {
        double angle = degrees * std::numbers::pi / 180;
        EXPECT_EQ(BattleSoldier2::getDirection({}, {float(std::cos(angle)), float(std::sin(angle))}), way) << degrees;
    }
}

TEST_F(OldStreets, TheSiegeRunsToItsEndAndLeavesNothing) {
    // Held weakly, so that only the tree keeps the siege alive and its end can be seen from here.
    Weak<BattlefieldScene> siege = BattlefieldScene::create();
    map->addChild(siege);
    EXPECT_FALSE(hud().isVisible());
    siege->restart();

    post(News::firstCartoonBegan);
    // The first cartoon reports its end within 10.5 seconds, before the second is called for; the
    // three camera moves are counted over both.
    hurry(10.5f);
    EXPECT_TRUE(posted.has(News::guidePointUsed, R"("begin1")"));
    post(News::secondCartoonBegan);
    hurry(8);
    EXPECT_TRUE(posted.has(News::guidePointUsed, R"("begin2")"));
    EXPECT_EQ(posted.count(News::cameraSent), 3);
    EXPECT_TRUE(posted.has(News::cameraSent, R"({"time": "2.5", "x": "1860", "y": "870"})"));

    // The end of the battle destroys the siege, and that must also bring back the HUD it had
    // hidden.
    post(News::guideBattleEnded);
    pass(0.1f);
    EXPECT_FALSE(siege);
    EXPECT_TRUE(hud().isVisible());
}

TEST_F(OldStreets, TheGateOfASiegeThatBeginsAnewExplodesAgain) {
    // Counts the particle systems in the whole tree below a node, the node included.
    auto effectsOn = [](auto& self, const Node* node) -> int {
        int effects = dynamic_cast<const ParticleSystem*>(node) ? 1 : 0;
        for (auto& child : node->getChildren()) effects += self(self, child);
        return effects;
    };
    auto* siege = BattlefieldScene::create();
    map->addChild(siege);
    auto effectsOfAttack = [&] {
        post(News::secondCartoonBegan);
        hurry(5);
        return effectsOn(effectsOn, siege);
    };
    int first = effectsOfAttack();
    // Lets the first attack run out before the restart. An equal count then means that the gate
    // explodes anew and that no old effects are added to it.
    hurry(4);
    siege->restart();
    EXPECT_EQ(effectsOfAttack(), first);
}

TEST_F(OldStreets, TheParadeEndsWithItsLastSoldier) {
    // Not every id has a parade; the caller gets a null pointer for this one.
    EXPECT_EQ(MainCityArmy::create(batch, 423000003, 100), nullptr);
    Weak<MainCityArmy> parade = MainCityArmy::create(batch, 423000008, 1000, Vec2{200, 700});
    map->addChild(parade);
    // Drops the news from the fixture and the creation, so that the counts belong to the march
    // alone: each soldier reports its stop, but the change is reported once, at the end.
    posted.clear();
    hurry(10);
    EXPECT_EQ(posted.count(News::soldierStopped), 11);
    EXPECT_EQ(posted.count(News::soldiersChanged), 1);
    EXPECT_FALSE(parade);
    EXPECT_EQ(batch->getChildrenCount(), 0u);
}

TEST_F(OldStreets, TheParadeIsDrawnInFrontOfTheStreetThatItWalks) {
    map->addChild(MainCityArmy::create(batch, 423000011, 1000));
    std::set<int> orders;
    // Samples the first figure ten times a second until the last has gone; the loop ends only
    // because a parade empties its batch. The set keeps each order once, so exactly two may have
    // occurred on the whole way.
    while (batch->getChildrenCount() > 0) {
        orders.insert(batch->getChildren().front()->getLocalZ());
        pass(0.1f);
    }
    EXPECT_THAT(orders, testing::ElementsAre(910, 1020));
}

TEST_F(OldStreets, PeopleTellFiveLinesAndThenKeepQuiet) {
    map->addChild(TalkNoticeCell::create(TalkNoticeCell::Gossip));
    CCSafeObject<Person> person = Person::create(100, 400, batch, 0, {{100, 50}, {-100, -50}}, 5);
    person->onSetType(TalkNoticeCell::Gossip);
    // The waits add up: the looks at the screen come after 6.5 and 30.5 seconds, and by 40.5
    // seconds the wish for rest must have been posted exactly once.
    hurry(6.5f);
    EXPECT_THAT(screen(), Contains(textFor(Text::gossipNewsOfEvents)));
    hurry(24);
    EXPECT_THAT(screen(), Contains(textFor(Text::gossipTooLateComers)));
    hurry(10);
    EXPECT_EQ(posted.count(News::passersByMustRest), 1);
    person->onPersonDelete();
    EXPECT_EQ(batch->getChildrenCount(), 0u);
}

TEST_F(OldStreets, TheWallGrowsWithItsBuilding) {
    for (auto [level, tower] : {std::pair{5, "street_tower_1.png"}, {12, "street_tower_3.png"}, {25, "street_tower_5.png"}}) {
        state().imperialInfo.at(WallBuild::buildingKey).level = level;
        auto* wall = WallBuild::create();
        wall->setNamePos(0, 0, map, batch, batch);
        auto isTower = [frame = CCLoadSprite::getSF(tower)](auto& piece) {
            // The cast is unchecked and relies on the batch holding nothing but sprites here.
            return static_cast<Sprite&>(*piece).getFrame() == frame;
        };
        EXPECT_TRUE(std::ranges::any_of(batch->getChildren(), isTower)) << level;
        // Clears the pieces away, or the next round could find a tower of the level before.
        wall->onBuildDelete();
    }
}

TEST_F(OldStreets, TheWallBurnsAlsoWhenMoreHasBurntThanThereWas) {
    // A wall with its full defence does not burn, so a touch at the place of the fire is refused.
    state().cityDefValue = CityFire::defenceOfWall();
    auto* wall = WallBuild::create();
    map->addChild(wall);
    wall->setNamePos(0, 0, map, batch, batch);
    CCSafeObject<Touch> onFire = make<Touch>(0, Vec2{1200, 780});
    EXPECT_FALSE(wall->onTouchBegan(onFire));

    // One point was left at a reading long ago and the fire has far to go, so more has burnt by
    // now than there was. The wall must still count as burning and accept the touch.
    state().cityDefValue = 1;
    state().cityDefReadTime = 1;
    state().cityDefFireTime = 1e15;
    hurry(1.2f);
    EXPECT_TRUE(wall->onTouchBegan(onFire));
    wall->onBuildDelete();
    EXPECT_EQ(batch->getChildrenCount(), 0u);
}

TEST_F(OldStreets, WhatFliesArrivesAndGoes) {
    auto* animal = Animal::create();
    map->addChild(animal);
    animal->setNamePos(1900, 1100, map, batch, 0);
    animal->onTouchEnded(nullptr);
    // The second touch comes while the first arrow is still there and must not add another.
    animal->onTouchEnded(nullptr);
    Weak<FlyCell> coin = FlyCell::create({}, {250, 0}, 5, "ui_gold.png", 0, batch, 0.2f);
    pass(0.2f);
    EXPECT_EQ(batch->getChildrenCount(), 3u) << "the animal, one arrow and the coin";
    // After 0.9 seconds in all, arrow and coin have removed themselves and only the animal is
    // left.
    pass(0.7f);
    EXPECT_EQ(batch->getChildrenCount(), 1u);
    EXPECT_FALSE(coin);
}

TEST_F(OldStreets, WastelandOpensWithTheCastle) {
    // A reference into the city's own tiles, so the levels set below reach the buildings that are
    // placed after them.
    auto& tile = city().bigTiles.at(491004);
    tile.lv = 99;
    offerTap(placeSpecial(map, tile.id, 0, 300), {100, 100});
    EXPECT_THAT(screen(), Contains(HasSubstr("castle level 99")));
    tile.lv = 1;
    offerTap(placeSpecial(map, tile.id, 0, 300), {100, 100});
    EXPECT_TRUE(front<TileOpenView>());
}

TEST_F(OldStreets, TheShipUnloadsOnlyWhatTheServerGrants) {
    auto& card = *state().monthCardList.begin()->second;
    card.buyCard();
    // A card that is bought but not yet accepted today is what gives the ship something to
    // collect.
    card.accepted = false;
    auto* ship = placeSpecial(map, SpeBuild::Ship, 100, 300);
    auto& animation = *ship->getAnimationManager();
    ship->updateShipState("");
    hurry(2.5f);

    refuse("mCard.reward", "E000000");
    offerTap(ship, {280, 100});
    // Neither the refusal nor this unrelated news may start the unloading; the ship goes on
    // offering its load.
    post(News::packsCame);
    EXPECT_EQ(animation.current(), "collect");

    // The same tap is now granted. Two requests in all show that the refusal has not blocked the
    // second try, and the ship leaves once the unloading is over.
    answerWith("mCard.reward", R"({"reward": []})");
    offerTap(ship, {280, 100});
    EXPECT_EQ(sent.count("mCard.reward"), 2);
    EXPECT_EQ(animation.current(), "buy");
    hurry(2.6f);
    EXPECT_EQ(animation.current(), "leave");
}

TEST_F(OldStreets, TheShipsBubbleLeadsToSigningIn) {
    port().signedToday = 0;
    auto* ship = placeSpecial(map, SpeBuild::Ship, 100, 300);
    hurry(2);
    // The point lies above the ship's body, in the bubble; a tap on the body at {280, 100} asks
    // for the card's reward instead.
    offerTap(ship, {150, 260});
    EXPECT_TRUE(front<PortActView>());
}

TEST_F(OldStreets, TheCargoCountsDownAndIsThenHandedOut) {
    // Set before the cargo is placed, so that it shows 600 seconds as ten minutes from the start.
    // Skipping just these 600 makes the picture for collecting appear.
    port().cargoTime = unixTime() + 600;
    auto* cargo = placeSpecial(map, SpeBuild::Cargo, 200, 400);
    EXPECT_THAT(screen(), Contains("00:10:00"));
    offerTap(cargo, {90, 40});
    EXPECT_THAT(screen(), Contains(textFor(Text::cargoNotArrivedYet)));
    skip(600);
    tapPicture("icon_cargoOk.png");
    EXPECT_TRUE(front<TimeRwdShowView>());
}

TEST_F(OldStreets, TheTavernsBubbleLeadsToItsOffer) {
    lottery().setOpenFlag2(0);
    dailyTasks().setDailyActiveOpenFlag(0);
    // With the lottery and the daily tasks at 0, the mine's offer is the one that the bubble leads
    // to.
    treasureMine().miner = treasureMine().xml_miner = 3;
    auto* tavern = placeSpecial(map, SpeBuild::Tavern, 200, 400);
    // The lower point hits the house, which opens nothing here; only the bubble above it leads on.
    offerTap(tavern, {90, 40});
    EXPECT_FALSE(isAnyViewOpen());
    offerTap(tavern, {90, 200});
    EXPECT_TRUE(front<BaoZangView>());
}

TEST_F(OldStreets, TheMerchantArrivesAndTrades) {
    // The state is set before the merchant is placed, and one who is still arriving can already be
    // traded with.
    tools().setMerchante_state(Merchant::Arriving);
    offerTap(placeSpecial(map, SpeBuild::Merchant, 200, 400), {90, 40});
    EXPECT_TRUE(front<MerchantView>());
}

}  // namespace
