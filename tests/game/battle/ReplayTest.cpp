/*
 * Plays battle reports in the battle scene and checks what the player sees: the figures on the
 * field, the result, and where he lands on leaving. Most tests make up a report with ofAttack,
 * start it through begin, then either watch it or jump to its end and read the texts on the
 * screen. The fights with a monster take the longer way, by a mail from the server and taps
 * through the mailbox. The report to play travels through the shared RoleConfig, which the tests
 * of ReplayedBattle fill by hand instead of opening the scene.
 */
#include "engine/widgets/ProgressBar.h"
#include "game/base/LocalController.h"
#include "game/battle/ArrowInBattle.h"
#include "game/hud/UIComponent.h"
#include "game/login/LogoutCommand.h"
#include "game/mail/mailbox/MailPopUpView.h"
#include "game/mail/reports/BattleReportMailPopUpView.h"
#include "game/mail/reports/MailMonsterListView.h"
#include "game/mail/reports/SharedReports.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/MailFolderInfo.h"
#include "game/models/State.h"
#include "game/texts/castle/City.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"
#include "game/world/WorldTravel.h"
#include "host/server/mail/Mailbox.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/Story.h"
#include "tests/game/battle/Reports.h"

using namespace engine;
using namespace Reports;
using namespace testing;

namespace {

constexpr int footmen = 107001, spearmen = 107002, guards = 107009, champions = 107010, archers = 107201, stones = 107411;
constexpr auto victory = "The field is yours!", defeat = "How to grow stronger";
constexpr auto adviceToTrain = "FileNode_1", adviceToResearch = "FileNode_3";

class ReplayTest : public Story {
protected:
    // Lets three seconds go by, since a jump to the end asked for right at the start has no
    // effect.
    static BattleScene* begin(MailInfo* report) {
        auto* scene = replay(report);
        hurry(3);
        return scene;
    }
    // False if the fight has not ended within a minute, so callers assert the result before they
    // look at the screen.
    static bool watchToTheEnd(BattleScene* scene) {
        return passUntil([=] { return scene->isOver(); }, 60);
    }
    // Goes phalanx by phalanx, so the order is the same for the same battle. The pointers do not
    // keep the figures alive: ask again after a reset or after the fight has gone on.
    static std::vector<BattleRole*> figuresOf(const BattleScene* scene, bool isAttacker) {
        std::vector<BattleRole*> figures;
        for (auto& phalanx : scene->phalanxes())
            if (phalanx->isAttacker() == isAttacker)
                figures.insert(figures.end(), phalanx->soldiers().begin(), phalanx->soldiers().end());
        return figures;
    }
    /// The one whose report has just been sent.
    static void watchFightWithWolf() {
        // Walks through the mailbox by taps, so that the list of monster reports lies open beneath
        // the replay and there is something to come back to.
        hurry(0.5f);
        tapPicture("icon_op_mail.png");
        hurry(1);
        tapText("Monster reports");
        hurry(1);
        // The cast to a reference throws if the mail is no monster folder, and the folder must
        // hold a report, so a mail has to be sent before this is called.
        auto& folder = dynamic_cast<MailMonsterCellInfo&>(*MailStore::firstMailOfType(MailType::MonsterFolder));
        SharedReports::viewBattleReportToBattleScene(folder.uid, "Wolf Level 1", folder.folderList.front()->uid);
        hurry(3);
    }
    static void leave() {
        press(Key::Back);
        hurry(1.5f);
    }
};

TEST_F(ReplayTest, EndsWithWhatTheBattleHasCostAndBrought) {
    // The totals are those left plus those fallen: 1,200 + 80 = 1,280 and 30 + 170 = 200. The
    // goods come from the reward that ofAttack puts into its reports.
    begin(ofAttack({{champions, 1200, 80}}, {{footmen, 30, 170}}, true))->jumpToEnd();
    EXPECT_THAT(screen(),
                IsSupersetOf({"Rowena: 80 of 1,280 soldiers dead or wounded.\nGarrick: 170 of 200 soldiers dead or wounded.",
                              "Wood +8,000   Food +9,500"}));
}

TEST_F(ReplayTest, WatchingAndSkippingEndAlike) {
    struct Case {
        const char* name;
        std::vector<Troop> own, others;
        bool isWon;
    };
    // Each case is a way in which figures and numbers could disagree about who is left. In
    // "millions" the troop of 2,000,000,005 just fits into an int, while twice as many would not.
    for (auto& [name, own, others, isWon] : {
             Case{"a clear win", {{champions, 40, 8}, {archers, 20, 0}}, {{footmen, 0, 20}}, true},
             {"a loser who had soldiers left", {{footmen, 30, 10}}, {{champions, 60, 4}}, false},
             {"a winner whose survivors are lost in the rounding", {{guards, 4, 0}, {champions, 0, 4}}, {{footmen, 0, 40}}, true},
             {"millions", {{champions, 2'000'000'000, 5}}, {{footmen, 0, 9'000'000}}, true},
             {"nobody at home", {{footmen, 8, 0}}, {}, true},
             {"beaten by forts alone", {{footmen, 0, 8}}, {{stones, 50, 0}}, false},
         }) {
        SCOPED_TRACE(name);
        auto* scene = begin(ofAttack(own, others, isWon));
        // isWon tells whether the attackers won, so passing it as the side picks the winners, and
        // its negation further down picks the losers.
        auto winners = figuresOf(scene, isWon);
        // The winning side may have no figures at all. Where it has some, at least one has to be
        // marked as a survivor, or the fight would leave nobody standing for the victory.
        EXPECT_TRUE(winners.empty() || std::ranges::any_of(winners, &BattleRole::isSurvivor));
        ASSERT_TRUE(watchToTheEnd(scene));
        EXPECT_THAT(screen(), Contains(isWon ? victory : defeat));

        // The buttons of the result take a moment to appear.
        hurry(0.6f);
        tapText("Replay");
        EXPECT_FALSE(scene->isOver());
        hurry(3);
        // A short fight may be over by now, and then there is no "Skip" to tap.
        if (!scene->isOver()) tapText("Skip");
        EXPECT_THAT(screen(), Contains(isWon ? victory : defeat));
        // The losers leave the field to the last figure, even those of the case whose report
        // leaves 30 of them alive.
        EXPECT_THAT(figuresOf(scene, !isWon), IsEmpty());
        leave();
    }
}

TEST_F(ReplayTest, ATapBeforeTheResultsButtonsAreThereBeginsNothingAnew) {
    auto* scene = begin(ofAttack({{footmen, 8, 0}}, {{footmen, 0, 8}}, true));
    scene->jumpToEnd();
    // Much shorter than the 0.6 seconds that other tests wait for the buttons, so the taps fall
    // into the gap between the end and their appearance.
    pass(0.05f);
    for (Vec2 place : {Vec2{512, 90}, Vec2{320, 900}}) {  // where "Skip" was, and on the field
        tap(place);
        EXPECT_TRUE(scene->isOver());
    }
}

TEST_F(ReplayTest, LooksTheSameEachTimeAndLeavesNothingBehind) {
    // Calls replay and not begin, so that the first run is measured from its start, as the second
    // is from the reset.
    auto* scene = replay(ofAttack({{spearmen, 100, 30}, {archers, 40, 0}}, {{footmen, 0, 90}}, true));
    auto fieldLater = [&] {
        pass(5);
        std::vector<std::tuple<float, float, double>> field;
        for (auto* figure : figuresOf(scene, false))
            field.emplace_back(figure->getPositionX(), figure->getPositionY(), figure->hp());
        return field;
    };
    auto first = fieldLater();
    // The 90 footmen are shown by 60 figures, in four phalanxes of 15.
    ASSERT_EQ(first.size(), 4u * 15) << "four full phalanxes";
    Weak<BattleRole> fighter = figuresOf(scene, true).front();
    // Makes sure that the fighter is bound to an enemy who has a target too. Figures that hold on
    // to each other are the ones that could outlive the reset, which the weak pointer would show
    // below.
    ASSERT_TRUE(fighter->target() && fighter->target()->target());
    size_t layers = scene->getChildrenCount();

    scene->resetBattle();
    // The places are compared exactly, so chance or a different course of time steps would show
    // here.
    EXPECT_EQ(fieldLater(), first);
    EXPECT_FALSE(fighter);
    EXPECT_EQ(scene->getChildrenCount(), layers);
}

TEST_F(ReplayTest, TheLargestBattleBeginsSoonWithFewFigures) {
    auto* scene = replay(ofLargestBattle());
    pass(1.6f);
    // Each side has millions of soldiers, so the number of figures has to be bounded by something
    // other than the size of the armies.
    EXPECT_THAT(figuresOf(scene, true), SizeIs(AllOf(Ge(200u), Le(400u))));
    scene->jumpToEnd();
    EXPECT_TRUE(scene->isOver());
}

TEST_F(ReplayTest, SkippingWaitsAndTipsHoldTheFight) {
    auto* scene = replay(ofAttack({{footmen, 40, 0}}, {{footmen, 0, 40}}, true));
    // Asked for this early, neither the jump nor the back key does anything: the same scene is
    // still fighting below.
    scene->jumpToEnd();
    press(Key::Back);
    pass(1.1f);
    tapText("2");  // the seconds until he may skip
    EXPECT_FALSE(scene->isOver());

    pass(1);
    tapText("Tips");
    auto* figure = figuresOf(scene, true).front();
    Vec2 place = figure->getPosition();
    // The fight stands still while the tips are open, so the figure has not moved.
    pass(0.3f);
    EXPECT_EQ(figure->getPosition(), place);
    // Closing the tips lets the fight go on, and the tap itself takes long enough for the figure
    // to have moved by the next line.
    tapPicture("red_no.png");
    EXPECT_NE(figure->getPosition(), place);

    tapText("Tips");
    press(Key::Back);
    pass(0.5f);
    EXPECT_FALSE(isAnyViewOpen());
    EXPECT_EQ(shownReplay(), scene) << "the key closes the tips alone";
}

TEST_F(ReplayTest, LeadsBackOrToAdvice) {
    for (bool takesAdvice : {false, true}) {
        auto* report = ofAttack({{footmen, 0, 8}}, {{footmen, 8, 0}}, false);
        // The report lies open before the replay begins, and both ways out have to lead back to it
        // in the end.
        open(BattleReportMailPopUpView::create(report));
        begin(report)->jumpToEnd();
        hurry(0.6f);
        // The HUD is taken off its layer during the replay and must be back, exactly once, after
        // either way out.
        EXPECT_EQ(scenes().getLevelNode(SceneController::HudLevel)->getChildrenCount(), 0u);
        if (takesAdvice) tap(shownReplay()->findNode(adviceToTrain));
        else tap(shownReplay()->getGuideNode("quit"));
        hurry(1.5f);
        EXPECT_EQ(scenes().currentSceneId, SceneController::City);
        EXPECT_EQ(scenes().getLevelNode(SceneController::HudLevel)->getChildrenCount(), 1u);
        EXPECT_EQ(popups().getCurrViewCount(), 1);
        // Quitting shows the report at once. The advice shows its own view first, and the report
        // returns when that one is closed with the back key.
        EXPECT_EQ(front<BattleReportMailPopUpView>() != nullptr, !takesAdvice);
        if (takesAdvice) press(Key::Back);
        hurry(0.5f);
        EXPECT_TRUE(front<BattleReportMailPopUpView>());
        popups().removeAllPopupView();
    }
}

TEST_F(ReplayTest, LeadsBackToThePlaceOnTheWorldMapFromWhichItWasOpened) {
    constexpr Vec2 place{300, 300};
    // Goes through the player's own kingdom and another one, as the way back has to restore the
    // kingdom as well as the place in it.
    for (int kingdom : {ownKingdom(), 3}) {
        openWorldIn(kingdom, world().getIndexIn(kingdom, place));
        hurry(3);
        begin(ofAttack({{footmen, 8, 0}}, {{footmen, 0, 8}}, true));
        leave();
        ASSERT_TRUE(isInWorld());
        EXPECT_EQ(shownKingdom(), kingdom);
        EXPECT_LT(WorldMapView::instance()->getViewCenterTilePoint().distance(place), 3);
        // Starts the next round from the city, so that the world is opened afresh.
        scenes().gotoScene(SceneController::City);
        hurry(3);
    }
}

TEST_F(ReplayTest, WhoHasNoAcademyIsAdvisedToBuildOne) {
    std::erase_if(state().imperialInfo, [](auto& entry) { return entry.second.type == BuildingType::Research; });
    begin(ofAttack({{footmen, 0, 8}}, {{footmen, 8, 0}}, false))->jumpToEnd();
    hurry(0.6f);
    tap(shownReplay()->findNode(adviceToResearch));
    ASSERT_TRUE(passUntil([] { return scenes().currentSceneId == SceneController::City; }));
    pass(0.5f);
    EXPECT_THAT(screen(), Contains(textFor(Text::buildAcademyFirst)));
}

TEST_F(ReplayTest, TheHudReturnsWholeAlsoWhenAnAdviceLeadsNowhere) {
    begin(ofAttack({{footmen, 0, 8}}, {{footmen, 8, 0}}, false))->jumpToEnd();
    // The barracks vanish only when the battle is over, so the advice is tapped while its goal no
    // longer exists. The player must still reach the city with the HUD in view.
    std::erase_if(state().imperialInfo, [](auto& entry) { return entry.second.type == BuildingType::Barracks; });
    hurry(0.6f);
    tap(shownReplay()->findNode(adviceToTrain));
    ASSERT_TRUE(passUntil([] { return scenes().currentSceneId == SceneController::City; }));
    EXPECT_TRUE(isNodeVisible(hud().m_store));
    EXPECT_TRUE(isNodeVisible(hud().gongneng_jiesuo));
}

TEST_F(ReplayTest, WhoLogsOutMeanwhileLeavesTheNextLordNothing) {
    auto* report = ofAttack({{footmen, 8, 0}}, {{footmen, 0, 8}}, true);
    // Leaves a view to return to. Logging out has to drop it together with the replay, or the next
    // lord would find the report of the last one.
    open(BattleReportMailPopUpView::create(report));
    begin(report);
    LogoutCommand::logOutHere();
    settle();
    logIn();
    dismissGreetings();
    EXPECT_FALSE(isAnyViewOpen());
    press(Key::Back);
    EXPECT_TRUE(front<YesNoDialog>()) << "there is nowhere to go back to";
}

TEST_F(ReplayTest, TheHudShowsWhatWasGainedMeanwhile) {
    begin(ofAttack({{footmen, 8, 0}}, {{footmen, 0, 8}}, true));
    hud().updateChatInfo(0);  // as a line in the chat does
    // Set straight in the state without any news of it, so the HUD has to read the resources anew
    // when it returns.
    state().resourceInfo.wood = 777'700;
    leave();
    EXPECT_THAT(screen(), Contains("777.7K"));
}

TEST_F(ReplayTest, VictoryIsThatOfTheViewersSide) {
    struct Case {
        const char *sharedBy, *attackersHelper, *defendersHelper;
        bool isVictory;
    };
    for (auto [sharedBy, attackersHelper, defendersHelper, isVictory] : {
             Case{"", rowena, "", true},
             {"", "", rowena, false},
             {"stranger", "", "", true},
             {"garrick", rowena, "", false},
         }) {
        auto* report = ofAttack({}, {}, true);
        // The winner is set within the same call, so the attacker has won in every case, and
        // victory means that the viewer counts as one of the attackers.
        report->atkUser = recordOf({{"uid", report->winner = "stranger"}, {"name", "Stranger"}});
        report->chatReportKey = sharedBy;
        report->atkHelper = listOf({boxed(attackersHelper)});
        report->defHelper = listOf({boxed(defendersHelper)});
        RoleConfig::shareConfig()->sharedReport = report;
        RoleConfig::shareConfig()->pveResult = nullptr;
        EXPECT_EQ(ReplayedBattle::find(report->uid)->isVictory, isVictory) << sharedBy << ' ' << attackersHelper;
    }
}

TEST_F(ReplayTest, ABattleOfOthersNamesItsWinnerAndAdvisesNobody) {
    auto* report = ofAttack({{footmen, 0, 8}}, {{footmen, 8, 0}}, false);
    // Replaced after ofAttack has already noted Garrick as the winner, so the result stays his and
    // neither lord is the player.
    report->atkUser = recordOf({{"uid", osmund}, {"name", "Osmund"}});
    report->chatReportKey = osmund;
    begin(report)->jumpToEnd();
    EXPECT_THAT(screen(), Contains("Winner: Garrick"));
    for (auto* toThePlayer : {victory, defeat}) EXPECT_THAT(screen(), Not(Contains(toThePlayer)));
}

TEST_F(ReplayTest, EachSideOfABattleBetweenLordsHasItsOwnColours) {
    // Fills by hand what find reads; "made_up" is the uid that ofAttack gives to its reports.
    RoleConfig::shareConfig()->sharedReport = ofAttack({{footmen, 8, 0}}, {{footmen, 0, 8}}, true);
    RoleConfig::shareConfig()->pveResult = nullptr;
    auto battle = ReplayedBattle::find("made_up");
    EXPECT_FALSE(battle->attacker.usesArtB);
    EXPECT_TRUE(battle->defender.usesArtB);
}

TEST_F(ReplayTest, ShowsEnemiesWhoseKindThePlayerDoesNotHave) {
    constexpr int steelGuards = 107015;  // research opens them
    auto* scene = begin(ofAttack({{footmen, 8, 0}}, {{steelGuards, 0, 8}}, true));
    EXPECT_THAT(figuresOf(scene, false), Not(IsEmpty()));
}

TEST_F(ReplayTest, ShowsTheChosenFightWithAMonsterAndNoReportThatIsGone) {
    RoleConfig::shareConfig()->sharedReport = ofAttack({}, {}, true);
    // A uid that does not match the report at hand finds nothing, and opening it leaves the player
    // in the city.
    EXPECT_FALSE(ReplayedBattle::find("gone"));
    SharedReports::viewBattleReportToBattleScene("gone");
    EXPECT_EQ(scenes().currentSceneId, SceneController::City);

    // The result shows the 2 of rewardAdd as gained, not the 9 of count.
    auto* loot = recordOf({{"itemId", "200201"}, {"count", 9}, {"rewardAdd", 2}});
    sendMail(server, recordOf({{"type", +MailType::MonsterFolder},
                               {"def", recordOf({{"id", "9651"}, {"mchp", 0}, {"mmhp", 100}})},
                               {"att", recordOf({{"total", 12}, {"exp", 250}})},
                               {"rateReward", listOf({recordOf({{"type", 7}, {"value", loot}})})},
                               {"atkReport", linesOf({{archers, 12, 0}})},
                               {"defReport", linesOf({{footmen, 0, 8}})}}));
    watchFightWithWolf();
    ASSERT_TRUE(shownReplay());
    EXPECT_THAT(screen(), IsSupersetOf({"Rowena", "Wolf Level 1"}));
    EXPECT_THAT(figuresOf(shownReplay(), true), SizeIs(12));
    EXPECT_THAT(figuresOf(shownReplay(), false), SizeIs(8));
    shownReplay()->jumpToEnd();
    EXPECT_THAT(screen(), IsSupersetOf({victory, "Speed-up: 1 minute +2   Experience +250"}));

    // As when another device has deleted the folder, and the next report has begun a new one
    Mailbox(server).group(MailType::MonsterFolder)->set("uid", "begun_anew");
    fetchState();
    hurry(0.6f);
    tapText("Leave");
    hurry(1.5f);
    EXPECT_TRUE(front<MailMonsterListView>()) << "back at the report";
    // The new folder has to take the place of the old one, not to stand beside it.
    EXPECT_EQ(std::ranges::count(state().mailList, +MailType::MonsterFolder, [](auto& entry) { return entry.second->type; }), 1);
    EXPECT_FALSE(isNodeVisible(hud().m_buildNode)) << "the HUD leaves it the screen";
    press(Key::Back);
    hurry(1);
    EXPECT_TRUE(front<MailPopUpView>()) << "and from there at the mailbox";
}

TEST_F(ReplayTest, ALostFightWithAMonsterNamesBothSides) {
    // Of the monster's side 6 are left and 2 have fallen, which the result tells as 2 of 8.
    sendMail(server, recordOf({{"type", +MailType::MonsterFolder},
                               {"def", recordOf({{"id", "9651"}, {"mchp", 60}, {"mmhp", 100}})},
                               {"atkReport", linesOf({{archers, 0, 12}})},
                               {"defReport", linesOf({{footmen, 6, 2}})}}));
    watchFightWithWolf();
    ASSERT_TRUE(shownReplay());
    EXPECT_THAT(screen(), IsSupersetOf({"Rowena", "Wolf Level 1"}));
    shownReplay()->jumpToEnd();
    EXPECT_THAT(
        screen(),
        IsSupersetOf({defeat, "Rowena: 12 of 12 soldiers dead or wounded.\nWolf Level 1: 2 of 8 soldiers dead or wounded."}));
}

TEST_F(ReplayTest, APhalanxKeepsAboutAsManyAsTheReport) {
    struct Case {
        int count, alive;
        size_t figures, survivors;
    };
    // No scene is opened here that could have loaded the configuration of the phalanxes, so it is
    // done by hand.
    RoleConfig::shareConfig()->initPhalanxConfig();
    // Sixty soldiers share 15 figures, four to each, while ten or fewer get a figure each. Here
    // the second number is how many of the first are alive, unlike in Troop, where the two add up.
    for (auto [count, alive, figures, survivors] : {Case{60, 60, 15, 15}, {10, 0, 10, 0}, {1, 1, 1, 1}, {5, 2, 5, 2}}) {
        auto* phalanx = makeInitialised<PhalanxInBattle>(std::vector<CollectPhanlx>{{footmen, count, alive}}, true,
                                                         Node::create(), false);
        EXPECT_EQ(phalanx->soldiers().size(), figures) << count;
        EXPECT_EQ(std::ranges::count_if(phalanx->soldiers(), [](auto& figure) { return figure->isSurvivor(); }), survivors)
            << count;
    }
}

TEST_F(ReplayTest, TheWinnersBarTellsHisLossesHoweverTheFightIsWatched) {
    auto attackersLeft = [](BattleScene* scene) {
        auto* bar = dynamic_cast<ProgressBar*>(scene->findNode("lifeBar1"));
        // A missing bar gives -1 both times and would pass the comparison; the check against 75
        // catches it.
        return bar ? bar->getPercent() : -1;
    };
    auto* report = ofAttack({{champions, 60, 20}}, {{footmen, 0, 20}}, true);
    auto* scene = begin(report);
    ASSERT_TRUE(watchToTheEnd(scene));
    float watched = attackersLeft(scene);
    scene->resetBattle();
    hurry(3);
    scene->jumpToEnd();
    EXPECT_EQ(watched, attackersLeft(scene));
    // Of 80 champions 60 are left, which is 75 percent. The tolerance allows for the rounding to
    // whole figures.
    EXPECT_NEAR(watched, 75, 10);
}

TEST_F(ReplayTest, FiguresOfATypeSpreadOverTheirEnemies) {
    auto figure = [](bool isAttacker, int row) { return BattleRole::createRole(footmen, isAttacker, 1, row, 0, false, false); };
    std::vector<CCSafeObject<BattleRole>> enemies{figure(false, 0), figure(false, 1)};
    std::vector<int> rows;
    // The order matters. The first attacker takes the enemy in his own row 1. For row 4 that enemy
    // is nearer too, but he is taken, so the choice falls on row 0. Now both have one attacker
    // each, and row 3 goes to the nearer one again.
    for (int row : {1, 4, 3}) {
        auto* attacker = figure(true, row);
        attacker->step(enemies);
        rows.push_back(attacker->target()->rowIndex());
    }
    EXPECT_THAT(rows, ElementsAre(1, 0, 1));
}

TEST(ArrowTest, FliesAnArcNoseFirst) {
    auto* arrow = Node::create();
    auto* flight = ArrowPathBezier::create(1, {.end = {300, 0}, .control = {100, 80}});
    flight->start(arrow);
    flight->show(0.5f);
    // Half way along the curve: half of the control point (100, 80) plus a quarter of the end
    // (300, 0) gives (125, 40).
    EXPECT_EQ(arrow->getPosition(), (Vec2{125, 40}));
    // The curve itself is level at this point, so the raised nose reflects the way flown since the
    // start.
    EXPECT_LT(arrow->getRotation(), 0);
    // Something else lifts the arrow by 10 in flight. The path must add to this and not overwrite
    // it, so the arrow ends at a height of 10 instead of 0.
    arrow->setPositionY(50);
    flight->show(1);
    EXPECT_EQ(arrow->getPosition(), (Vec2{300, 10}));
    EXPECT_GT(arrow->getRotation(), 0);
}

}  // namespace
