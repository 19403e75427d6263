/*
 * Plays the trial against the practice server, from the rules for chains and trophies to starting,
 * attacking, buying, giving up and being refused. `stage` gives server and game the same trial,
 * `enter` opens the views on it, and `attackWith` draws a chain with a finger and waits for the
 * command. The tests then look at the texts on the screen, the commands in `sent` and the state of
 * the trial. A trial has to be staged before the view that shows it is opened.
 */
#include "engine/system/Json.h"
#include "game/base/LocalController.h"
#include "game/items/chests/ChestUseView.h"
#include "game/items/ToolController.h"
#include "game/legacy/trial/Training1View.h"
#include "game/legacy/trial/Training2View.h"
#include "game/legacy/trial/TrainingRwdView.h"
#include "game/legacy/trial/TrialRules.h"
#include "game/models/State.h"
#include "game/texts/Dialogs.h"
#include "host/server/Records.h"
#include "tests/game/app/Story.h"

using namespace engine;
using namespace TrialRules;
using testing::Contains;
using testing::Not;

namespace {

/// Goes on from the end of a chain for as long as there is a next tile.
Chain prolonged(Chain chain) {
    // Takes the first tile that fits and does not come back to try others, so the result cannot be
    // prolonged but need not be the longest there is. The recursion ends because a chain may not
    // use a tile twice.
    for (int tile = 1; tile <= tileCount; ++tile) {
        chain.push_back(tile);
        if (isIdsValid(chain)) return prolonged(chain);
        chain.pop_back();
    }
    return chain;
}

// Compares one prolonged chain for each starting tile. Among equally long ones the first wins, so
// the same board gives the same attack each time.
Chain aLongChain() {
    std::vector<Chain> chains;
    for (int tile = 1; tile <= tileCount; ++tile) chains.push_back(prolonged({tile}));
    return std::ranges::max(chains, {}, &Chain::size);
}

struct Trial : Story {
    /// Gives game and server this trial. Tiles 1, 2, 6, 11 and 16 are a chain of plain ones.
    void stage(std::string_view changes) {
        auto& field = recordAt(*server.player(), "trialField");
        // The usual trial is written first and the test's changes over it. Fields that neither
        // names keep what an earlier `stage` gave them.
        update(field, *parseJsonDictionary(R"({"monster": "57401", "blood": 60, "maxBlood": 60, "freeAtk": 3,
                                                "screen": "0|0|1|2|2|0|1|1|2|2|0|1|0|1|2|0"})"));
        update(field, *parseJsonDictionary(changes));
        // The game reads the very record that the server holds, so both agree without a new
        // log-in.
        trial().parseTrialInfo(&field);
    }
    // "Go on" is there to be tapped while a trial is running, so the changes must leave a monster
    // in place.
    void enter(std::string_view changes = "{}") {
        stage(changes);
        open(Training1View::create());
        tapAndWait("Go on");
    }
    static void draw(const Chain& tiles) {
        auto& fingers = EventDispatcher::shared();
        // Turns a tile's place in the grid into a point on the screen: columns are 146 apart, and
        // rows 132 with y falling. Grid position (1, 1) gives x = 101 + 146 = 247 and y = 556 -
        // 132 = 424.
        auto placeOf = [](int tile) { return Vec2{101 + 146 * gridPos(tile).x, 556 - 132 * gridPos(tile).y}; };
        fingers.touchDown(0, placeOf(tiles.front()));
        for (int tile : tiles) {
            // Time passes between the moves so that the game sees the finger on each tile in turn.
            // `tiles` must not be empty, since its first and last tile are where the finger goes
            // down and up.
            pass(0.04f);
            fingers.touchMove(0, placeOf(tile));
        }
        pass(0.04f);
        fingers.touchUp(0, placeOf(tiles.back()));
        pass(0.04f);
    }
    void attackWith(const Chain& tiles) {
        draw(tiles);
        // Cleared after the drawing, so that what a test finds in `sent` belongs to this attack.
        sent.clear();
        tapText("Attack");
        // Waits up to eight seconds and stops as soon as the command is out. If none is sent, the
        // failure shows in what the test expects afterwards.
        for (int second = 0; second < 8 && sent.count("trial.atk") == 0; ++second) hurry(1);
        pass(0.1f);
    }
    int64_t serversGold() { return server.player()->dictionary("user")->integer64("gold"); }
};

TEST_F(Trial, KnowsChainsAndTrophies) {
    stage("{}");
    // The board has four tiles in a row. 1, 2, 6, 11, 16 are all 0 and touch, partly at corners. 2
    // and 3 differ in kind, 4 and 5 are equal but lie at opposite ends of two rows, 1 and 11 do
    // not touch, 1, 2, 1 repeats a tile, and 17 is off the board.
    const std::pair<Chain, bool> chains[] = {{{1}, true},     {{1, 2, 6, 11, 16}, true}, {{}, false},        {{2, 3}, false},
                                             {{4, 5}, false}, {{1, 11}, false},          {{1, 2, 1}, false}, {{17}, false}};
    for (auto& [chain, isValid] : chains) EXPECT_EQ(isIdsValid(chain), isValid) << testing::PrintToString(chain);
    // Two rows: 0 1 0 1 above 2 3 2 1. The sole equal neighbours are the last tiles of both rows,
    // 4 and 8.
    stage(R"({"screen": "0|1|0|1|2|3|2|1"})");
    EXPECT_EQ(getTwoLegalNeighbor(), std::pair(4, 8));

    trial().trialConfig.rewardTiers = {5, 5, 5};
    // Each tier is filled before the next begins: with tiers of 5, 12 killed make 5, 5 and a
    // remaining 2, while 10 leave no third entry.
    const std::pair<int, std::vector<int>> trophies[] = {{5, {5}}, {7, {5, 2}}, {10, {5, 5}}, {12, {5, 5, 2}}};
    for (auto& [killed, counts] : trophies) EXPECT_EQ(trophiesFor(killed), counts);
}

TEST_F(Trial, BeginsFreeAfterACountdownAndIsPlayedToItsFirstChest) {
    open(Training1View::create());
    tapText("Begin");
    tapText("Free");
    hurry(3.6f);
    ASSERT_TRUE(front<Training2View>());
    EXPECT_THAT(screen(), testing::IsSupersetOf({"60/60", "1/6", "Attacks left: 12"}));
    EXPECT_EQ(trial().trialFreeStarts, 0);

    // Twelve is the number of attacks that he starts with. The loop ends sooner when the monster
    // has fallen and there is nothing to attack.
    for (int attack = 0; attack < 12 && canAttack(); ++attack) attackWith(aLongChain());
    ASSERT_EQ(trial().trialRewardMonster, "57402");
    tapPicture("BaozhangBox_1.png");
    hurry(4);
    EXPECT_TRUE(front<ChestUseView>());
    popups().removeLastPopupView();
    pass(0.5f);
    EXPECT_THAT(screen(), testing::IsSupersetOf({"130/130", "3/6"}));
}

TEST_F(Trial, DrawingBackShortensTheChainAndOtherTilesAreLeftOut) {
    enter();
    // Going back from 11 to 6 takes 11 off, 7 is of another kind, and 16 does not touch 6. That
    // leaves 1, 2, 6, and the preview falls by 10 for each tile, from 60 to 30.
    draw({1, 2, 6, 11, 6, 7, 16});
    EXPECT_THAT(screen(), Contains("30/60"));
    // A new touch begins a new chain. Going back to 2 drops 6, so two tiles are sent and take 20:
    // 60 becomes 40.
    attackWith({1, 2, 6, 2});
    EXPECT_TRUE(sent.has("trial.atk", R"({"ids": "1|2", "gold": false})"));
    EXPECT_THAT(screen(), testing::IsSupersetOf({"40/60", "Attacks left: 2"}));
}

TEST_F(Trial, AStrongLastBlowLeavesAChestAndEndsAtTheGate) {
    enter(R"({"monster": "57406", "blood": 150, "maxBlood": 400})");
    auto before = player().gold;
    // The strong attack costs 10 gold, and with this chain it takes all of the 150 blood.
    tapText("Strong attack");
    attackWith({1, 2, 6, 11, 16});
    ASSERT_EQ(trial().getMyTrialState(), TrialState::LastChest);
    EXPECT_EQ(player().gold, before - 10);
    auto tickets = [] { return tools().findTool(TrialState::trialTicket)->getCNT(); };
    int ticketsBefore = tickets();
    tapPicture("BaozhangBox_1.png");
    hurry(4);
    EXPECT_EQ(tickets(), ticketsBefore + 1);
    popups().removeLastPopupView();
    pass(0.5f);
    EXPECT_TRUE(front<Training1View>());
    EXPECT_THAT(screen(), Contains("Begin"));
}

TEST_F(Trial, AttacksAreBoughtAtRisingPricesOrHeGivesUpAndPaysForAnotherStart) {
    enter(R"({"freeAtk": 1, "freeTrial": 0})");
    auto before = player().gold;
    attackWith({1});
    tapAndWait("OK");
    EXPECT_THAT(screen(), Contains("Attacks left: 5"));
    EXPECT_EQ(trial().getMoredAtkGold(), 40);

    // The base trial does not name `freeTrial`, so the 0 from `enter` still holds and the next
    // start has to be paid for.
    stage(R"({"freeAtk": 1})");
    attackWith({1});
    tapText("Give up");
    tapText("Begin");
    tapAndWait("50");
    EXPECT_EQ(trial().getMyTrialState(), TrialState::Fighting);
    // 20 for the first five attacks, after which the price is 40, and 50 for the new start: 70
    // together.
    EXPECT_EQ(player().gold, before - 70);
    EXPECT_EQ(player().gold, serversGold());
}

TEST_F(Trial, AtMidnightTheOpenQuestionOffersTheFreeStart) {
    stage(R"({"monster": "", "blood": 0, "freeTrial": 0})");
    open(Training1View::create());
    tapText("Begin");
    EXPECT_THAT(screen(), testing::AllOf(Contains("50"), Not(Contains("Free"))));
    // A whole day crosses midnight whatever the hour is now. The question stays open meanwhile and
    // has to change its offer by itself.
    skip(24 * 60 * 60);
    pass(0.5f);
    EXPECT_THAT(screen(), testing::AllOf(Contains("Free"), Not(Contains("50"))));
    auto gold = player().gold;
    tapAndWait("Free");
    EXPECT_EQ(trial().getMyTrialState(), TrialState::Fighting);
    EXPECT_EQ(player().gold, gold);
}

TEST_F(Trial, WhoGivesUpDoesSoForHimselfAlone) {
    enter(R"({"freeAtk": 1})");
    attackWith({1});
    tapText("Give up");
    ASSERT_EQ(trial().getMyTrialState(), TrialState::RestartWanted);
    // The wish to start again is kept together with the player's `uid`. For another player the
    // same trial merely has no attacks left.
    player().uid = "somebody else on this device";
    EXPECT_EQ(trial().getMyTrialState(), TrialState::OutOfAttacks);
}

TEST_F(Trial, TheOfferOfAttacksMakesWayForTheStoreAndComesBack) {
    // Without gold the purchase cannot be paid, and "OK" leads on to the store's question.
    player().gold = 0;
    state().analyticID = "market_global";
    enter(R"({"freeAtk": 0})");
    tapText("OK");
    tapAndWait(textFor(Text::buyGold));
    EXPECT_EQ(popups().getCurrViewCount(), 1);
    popups().goBackPopupView();
    pass(0.5f);
    // Exactly once: the offer must come back, but not be stacked upon a second one.
    EXPECT_THAT(screen(), Contains("Give up").Times(1));
}

TEST_F(Trial, ARefusedPurchaseIsOfferedAgainAtATap) {
    enter(R"({"freeAtk": 0})");
    refuse("trial.buy", "refusal_not_yet");
    tapAndWait("OK");
    popups().removeLastPopupView();
    pass(0.5f);
    ASSERT_TRUE(front<Training2View>());
    draw({1});
    pass(0.3f);
    EXPECT_THAT(screen(), Contains("Give up"));
}

TEST_F(Trial, ARefusedAttackLeavesTheBoardPlayable) {
    enter();
    refuse("trial.atk", "refusal_not_yet");
    attackWith({1, 2});
    popups().removeLastPopupView();
    pass(0.5f);
    EXPECT_THAT(screen(), Contains("60/60"));
    // Tiles 3 and 7 are of one kind and touch. None of them was in the refused chain, so a remnant
    // of that would show in the ids.
    attackWith({3, 7});
    EXPECT_TRUE(sent.has("trial.atk", R"({"ids": "3|7"})"));
}

TEST_F(Trial, TheTrophiesShownAreThoseGranted) {
    stage("{}");
    // While attacks are left there is nothing to claim, and `create` returns null.
    EXPECT_EQ(TrainingRwdView::create(), nullptr);
    stage(R"({"monster": "57405", "freeAtk": 0})");
    openAsPopup(TrainingRwdView::create());
    EXPECT_THAT(screen(), testing::IsSupersetOf({"×3", "×1"}));
    tapAndWait("Claim");
    EXPECT_EQ(tools().findTool(209183)->getCNT(), 3);
    EXPECT_EQ(tools().findTool(209184)->getCNT(), 1);
    EXPECT_EQ(trial().getMyTrialState(), TrialState::NoTrial);
}

}  // namespace
