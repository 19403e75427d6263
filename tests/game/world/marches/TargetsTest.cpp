/*
 * Tests that an army is not sent to a tile whose content changed while the player was still
 * choosing. A test opens a menu, popup or question on a tile, changes that tile on the practice
 * server and lets the map hear of it, and then presses the button that was already on screen.
 * Normally the game has to say that the target is gone, close its views and send no march. The
 * exception is a tile that the player's own army has reached meanwhile, which takes another one.
 */
#include "game/alliance/territory/details/TerritoryResourceDetailView.h"
#include "game/base/LocalController.h"
#include "game/common/Bonuses.h"
#include "game/models/State.h"
#include "game/texts/alliance/TerritoryDetails.h"
#include "game/texts/army/Deploy.h"
#include "game/texts/Dialogs.h"
#include "game/texts/world/Marches.h"
#include "game/texts/world/MarchMap.h"
#include "game/texts/world/TileMenus.h"
#include "game/troops/march/BattleView.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/world/popups/monsters/QoShakeLayer.h"
#include "game/world/popups/WelfareCityPopUp.h"
#include "host/answers/marches/March.h"
#include "host/server/world/Realm.h"
#include "host/server/world/Territory.h"
#include "tests/game/app/Lords.h"
#include "tests/game/world/MapGame.h"
#include "tests/game/world/Places.h"

using namespace engine;
using namespace Tiles;
using testing::Contains;
using enum TileButtonState;

namespace {

/// The world goes on while the player chooses.
struct TargetsTest : MapGame {
    // The limit is raised on the server and in the game alike, since both keep the effect and
    // would otherwise disagree about how many armies may be out.
    void allowMoreMarches() {
        constexpr int more = 3;
        server.player()->dictionary("effect")->set(std::to_string(Effect::Marches), more);
        state().scienceEffect[Effect::Marches] = more;
    }
    void leaveOpenGround(int index) {
        Realm(server).remove(index);
        tellMap();
    }
    // A tile that exists keeps its kind and just changes its lord; bare ground has no record, so
    // an occupied tile is made for it first.
    void moveIn(const char* lord, int index) {
        Realm realm(server);
        auto* tile = realm.at(index);
        if (!tile) tile = newTile(WorldCityType::OccupiedTile);
        tile->set("oid", lord);
        realm.put(index, *tile);
        tellMap();
    }
    void tellMap() {
        refreshMap(server);
        pass(1);
    }
    static void choose(const char* order) {
        tapAndWait(textFor(order));
        if (front<YesNoDialog>()) tapAndWait(textFor(Text::confirmAttack));
    }
    // Clears the screen afterwards, so that the message of one tile can't be taken for that of the
    // next.
    void expectNoMarch(int index) {
        EXPECT_THAT(screen(), Contains(textFor(Text::targetIsGone))) << index;
        EXPECT_FALSE(isAnyViewOpen()) << index;
        EXPECT_EQ(sent.count("world.march"), 0) << index;
        popups().removeAllPopupView();
        popups().removeAllFlyHints();
    }
};

TEST_F(TargetsTest, NoArmySetsOutForWhatHasGoneWhileItsSoldiersWereChosen) {
    for (auto [index, order] : {std::pair{wolf, Text::attackMonster},
                                {strangersCamp, Text::tileAttack},
                                {wood, Text::tileGather},
                                {welfareTown, Text::tileAttack}}) {
        tapTile(index);
        choose(order);
        // Shows that the order was possible at first, so that the later refusal is due to the
        // change alone.
        ASSERT_TRUE(front<BattleView>()) << index;
        leaveOpenGround(index);
        tapAndWait(textFor(Text::sendMarch));
        expectNoMarch(index);
    }
}

TEST_F(TargetsTest, WhoHasMovedInMeanwhileIsNotAttackedUnasked) {
    state().villageOpenLevel3 = 1;  // there is room for one more village
    for (auto [index, order] : {std::pair{ground, Text::tileCamp},
                                {wildVillage, Text::tileConquerVillage},
                                {wood, Text::tileGather},
                                {strangersCamp, Text::tileAttack}}) {
        tapTile(index);
        choose(order);
        ASSERT_TRUE(front<BattleView>()) << index;
        // The stranger's camp is still a camp after this, only under another lord. The player
        // agreed to attack the former one, so the order must fail there too.
        moveIn(loner, index);
        tapAndWait(textFor(Text::sendMarch));
        expectNoMarch(index);
    }
}

TEST_F(TargetsTest, AMenuClosesWhenItsTileHoldsSomethingElse) {
    for (int index : {ground, wildVillage, wood, strangersCamp}) {
        tapTile(index);
        // A refresh without a change must leave the menu open; otherwise its closing further down
        // would prove nothing.
        tellMap();
        EXPECT_TRUE(menu()) << index << " is as it was";
        moveIn(loner, index);
        EXPECT_FALSE(menu()) << index;
    }
}

TEST_F(TargetsTest, PopupsSendNobodyToWhatHasGone) {
    tapTile(welfareTown);
    ASSERT_TRUE(front<WelfareCityPopUp>());
    leaveOpenGround(welfareTown);
    tapAndWait(textFor(Text::tileAttack));
    expectNoMarch(welfareTown);

    lookAtTile(wolf);
    openAsPopup(QoShakeLayer::create(wolf, 9651));
    leaveOpenGround(wolf);
    tapAndWait(textFor(Text::attackMonster));
    expectNoMarch(wolf);
}

TEST_F(TargetsTest, WhoLooksAtABuildingSendsNobodyThereWhenItHasFallen) {
    lookAtTile(mine);
    open(TerritoryResourceDetailView::create(*world().findTile(mine)));
    Territory territory(server, ownKingdom());
    territory.demolish(*territory.on(mine));
    tellMap();
    tapAndWait(textFor(Text::sendToGather));
    // The helper for refused marches isn't used here, because it also demands that no view is left
    // open. This test just rules out that the soldiers' view opens.
    EXPECT_THAT(screen(), Contains(textFor(Text::targetIsGone)));
    EXPECT_FALSE(front<BattleView>());
}

TEST_F(TargetsTest, AQuestionThatWasAnsweredLateSendsNobodyEither) {
    // Protection that still has a minute to run brings up the question whether to end it, and the
    // camp vanishes while that question is open.
    player().protectEndTime = mapTime() + 60'000;
    tapTile(strangersCamp);
    tapAndWait(textFor(Text::tileAttack));
    ASSERT_THAT(screen(), Contains(textFor(Text::askToEndProtection)));
    leaveOpenGround(strangersCamp);
    tapAndWait(textFor(Text::confirm));
    if (front<YesNoDialog>()) tapAndWait(textFor(Text::confirmAttack));
    expectNoMarch(strangersCamp);
}

TEST_F(TargetsTest, WhatThePlayersFirstArmyHasReachedTakesHisSecond) {
    allowMoreMarches();
    for (auto [index, order] : {std::pair{wood, Text::tileGather}, {ground, Text::tileCamp}}) {
        tapTile(index);
        choose(order);
        // The new lord is the player himself, as if his first army had arrived. The tile has
        // changed here too, but the march must go out.
        moveIn(rowena, index);
        tapAndWait(textFor(Text::sendMarch));
        EXPECT_TRUE(sent.has("world.march", fmt::format(R"({{"point": {}}})", index))) << index;
        EXPECT_FALSE(isAnyViewOpen()) << index;
    }
}

TEST_F(TargetsTest, TwoArmiesCampTogetherAndOnlyOneDigs) {
    allowMoreMarches();
    constexpr int map = 200043;
    WorldController::sendGetTreasureCMD(map);
    settle();
    // The treasure is moved to the tile where both armies will camp, so that one of them finds
    // something to dig for.
    server.player()->array("treasureMap")->dictionary(0)->set("targetId", ground);
    for (int army = 0; army < 2; ++army) {
        tapTile(ground);
        choose(Text::tileCamp);
        tapAndWait(textFor(Text::sendMarch));
    }
    auto armiesThere = [this] { return March::stayingAt(server, ground).size(); };
    // Goes on in steps of a minute for an hour at most, and stops as soon as both armies are
    // there. The check behind the loop catches the case that they never arrive.
    for (int minute = 0; minute < 60 && armiesThere() < 2; ++minute) {
        skip(60);
        settle();
    }
    ASSERT_EQ(armiesThere(), 2);

    tapTile(ground);
    tapButton(ViewTroops);
    pass(1);
    EXPECT_EQ(std::ranges::count_if(screen(), [](auto& text) { return text.starts_with(textFor(Text::troopsTotal)); }), 2);
    popups().removeAllPopupView();
    closeTilePanels();

    // Recalling takes one army at a time, and the one that just camps goes first. The question
    // about the diggers comes up when they are the last ones left, and the tile stays occupied
    // until they go.
    for (auto [question, left] : {std::pair{Text::askToRecallTroops, 1u}, {Text::askToRecallDiggers, 0u}}) {
        tapTile(ground);
        tapButton(Recall);
        pass(1);
        EXPECT_THAT(screen(), Contains(textFor(question)));
        tapAndWait(textFor(Text::confirm));
        EXPECT_EQ(armiesThere(), left);
        pass(1);
        EXPECT_EQ(world().findTile(ground)->cityType == WorldCityType::OccupiedTile, left > 0);
    }
}

}  // namespace
