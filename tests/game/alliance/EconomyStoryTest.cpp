/*
 * Plays the economy of an alliance through taps: calls for help, donations, the shop, research,
 * caravans, blocks and the announcement. Tests usually prepare the server's records or the
 * client's state, tap texts on the screen, and compare the new texts with the models. Several make
 * the order of messages awkward on purpose, with pushes that overtake answers, refusals or a held
 * connection, because counts and prices must come out right in those cases too. Changes made on
 * the server alone stay unseen by the client until a push, a command or fetchState brings them.
 */
#include "engine/scene/Director.h"
#include "engine/widgets/Slider.h"
#include "game/alliance/AllianceHelpView.h"
#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/HomeCommands.h"
#include "game/alliance/economy/AllianceDonateView.h"
#include "game/alliance/economy/AllianceScienceDonateView.h"
#include "game/alliance/economy/AllianceSciences.h"
#include "game/alliance/economy/AllianceScienceView.h"
#include "game/alliance/economy/AllianceShopView.h"
#include "game/alliance/economy/Caravan.h"
#include "game/alliance/News.h"
#include "game/alliance/settings/AllianceEditAnnounceView.h"
#include "game/alliance/settings/AllianceUnlockView.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/research/ScienceCommands.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/texts/alliance/Territory.h"
#include "game/texts/castle/City.h"
#include "game/texts/castle/CityInfo.h"
#include "game/texts/Dialogs.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/WaitInterface.h"
#include "game/ui/text/InputFieldMultiLine.h"
#include "host/answers/city/Harvest.h"
#include "host/server/people/Alliances.h"
#include "host/server/Records.h"
#include "host/server/ServerCity.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/buildings/CityInfo.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using testing::Contains, testing::Not;

namespace {

constexpr int commonFields = 750001;

// Adds helpers for buttons that share a title, for sliders, and for the state of the research that
// the stories donate to.
class AllianceEconomyStory : public Story {
protected:
    // The index counts only labels with exactly this title, from 0. If there are fewer, at()
    // throws and the test fails there instead of tapping elsewhere.
    static void tapButton(std::string_view title, size_t index) {
        auto labels = allShown<Label>();
        std::erase_if(labels, [&](Label* label) { return label->getString() != title; });
        tap(labels.at(index));
        pass(0.5f);
    }
    static void donateLeast() { tapButton("Donate", 0); }
    // Drags from just inside the left edge to well beyond the right one, so that the end is surely
    // reached. A slider 200 wide around x = 300 is dragged from 202 to 430.
    static void slideToEnd(size_t index) {
        auto* slider = allShown<Slider>().at(index);
        Vec2 middle = middleOf(slider), half{slider->getContentSize().width / 2, 0};
        touch(middle - half + Vec2{2, 0}, middle + half + Vec2{30, 0});
        pass(0.1f);
    }
    // Writes stars and progress into the server's record, leaving the level as it is, and then has
    // the client load the research. Without the command the views would go on showing the old
    // values.
    void setResearch(int star, int progress) {
        update(*ownAlliance(server)->dictionary("science")->dictionary(commonFields),
               *recordOf({{"star", star}, {"currentPro", progress}}));
        deliver(new ScienceDataInitCommand);
    }
};

// Follows one call for help through its life: asked once, answered by allies, and over in the end.
// The queue is held by reference, so its end can be compared before and after.
TEST_F(AllianceEconomyStory, RowenaAsksForHelpAndHerQueueShortens) {
    constexpr int builders = 1101, wall = 3;
    auto& queue = state().allQueuesInfo.at(builders);
    double end = queue.updateTime;
    tapRoom(wall);
    tapText("Ask allies");
    tapRoom(wall);
    EXPECT_THAT(screen(), testing::AllOf(Contains(textFor(Text::buildingDetails)), Not(Contains("Ask allies"))))
        << "once for each work";
    // The button on the HUD has no title, only a number: the sum of calls for help, wars and
    // donations left. It must be worked out now, after the call was added.
    tapText(CC_ITOA(ownAlliance().helpcount + ownAlliance().militaryNum + player().remainNum));
    auto most = CC_ITOA(4 + ServerCity(server).levelOf(BuildingType::Embassy));
    EXPECT_THAT(screen(), Contains("Help 0/" + most));

    skip(11);
    EXPECT_THAT(screen(), Contains("Help 2/" + most));
    // Two helps have come within the 11 seconds and together take 120 seconds off the work.
    EXPECT_EQ(queue.updateTime, end - 120);

    int64_t contribution = ownAlliance().accPoint;
    tapText("Help all");
    // Helping all earns 20 points of contribution and clears the others' calls, but nobody can
    // help himself.
    EXPECT_EQ(ownAlliance().accPoint, contribution + 20);
    EXPECT_EQ(shown<ListView>()->count(), 1) << "her own call stays";
    skip(300);
    EXPECT_THAT(screen(), Contains("Nobody needs help at the moment."));
}

// With two calls the number leads to the list of help; with none it leads to the alliance's home.
// The count is set directly, so the news must be posted for the HUD to show the new number, which
// is then tapped by its text.
TEST_F(AllianceEconomyStory, TheNumberOnTheHudOpensCallsForHelpOrElseTheHome) {
    for (auto [calls, onView] : {std::pair(2, "Help all"), {0, "Write to all members"}}) {
        ownAlliance().helpcount = calls;
        post(News::helpCallsCounted);
        tapAndWait(CC_ITOA(calls + ownAlliance().militaryNum + player().remainNum));
        EXPECT_THAT(screen(), Contains(onView));
        popups().removeAllPopupView();
        pass(0.5f);
    }
}

// The push about the donation overtakes its answer. If the gains were worked out as a difference
// to the state at the time of the answer, they would read as nothing; the thanks must still name
// 40 and 50.
TEST_F(AllianceEconomyStory, TheThanksNameWhatADonationBringsAlsoWhenNewsOfItCameFirst) {
    open(AllianceDonateView::create());
    hearNewsFirst(server, [] { tapText(textFor(Text::priceBeforeAmount) + "2,000"); });
    EXPECT_EQ(sent.count("al.donate"), 1);
    EXPECT_THAT(textsOn(Director::shared().getRunningScene()), Contains(textFor(Text::donationGains, "40", "50")));
}

TEST_F(AllianceEconomyStory, TradeWaitsUntilTheTradingPostStands) {
    // Level 0 is set in the client's own record, and the refusal comes from there when the market
    // is opened.
    city().getFunbuildById(city().getMaxLvBuildByType(BuildingType::TradingPost)).level = 0;
    alliances().openMarketView();
    pass(0.5f);
    EXPECT_THAT(screen(), Contains(textFor(Text::tradeNeedsTradingPost)));
}

// The rank is checked twice, when the letter is opened and again when it is sent, as it can change
// while he writes.
TEST_F(AllianceEconomyStory, OnlyOfficersWriteToAllMembers) {
    tapText("Alliance");
    auto* home = front();
    tapText("Write to all members");
    EXPECT_EQ(front(), home);
    EXPECT_THAT(screen(), Contains(textFor(Text::needsLeaderOrOfficer)));
    takeRank(server, AllianceRank::Officer);
    tapText("Write to all members");
    EXPECT_NE(front(), home);
    // Lowers the rank while the letter is already open.
    takeRank(server, 3);
    hurry(3);
    tapText("Send");
    EXPECT_THAT(screen(), Contains(textFor(Text::needsLeaderOrOfficer))) << "he has lost his rank since";
}

TEST_F(AllianceEconomyStory, AlliesCanBeAskedForWorkThatHasJustBegun) {
    constexpr int hall = 1;
    state().freeSpdT = 0;
    tapRoom(hall);
    // The first tap opens the upgrade and the second one starts it; only then is there work that
    // allies can help with.
    tapText("Upgrade");
    tapText("Upgrade");
    tapRoom(hall);
    tapText("Ask allies");
    EXPECT_THAT(screen(), Contains(textFor(Text::helpRequestSent)));
}

// Keeps the list and the count in step through three cases: a refusal to help all leaves both at
// 2, a help that succeeds takes both to 1, and a refused single help leaves them there.
TEST_F(AllianceEconomyStory, OnlyHelpThatWasGivenLeavesTheList) {
    open(AllianceHelpView::create());
    auto* list = shown<ListView>();
    refuse("al.helpall", Refusal::NotYet);
    tapText("Help all");
    tapText(textFor(Text::confirm));
    EXPECT_EQ(std::pair(list->count(), ownAlliance().helpcount), std::pair(2, 2));

    tapButton("Help", 0);
    EXPECT_TRUE(sent.has("al.renderhelp", R"({"helpId": "help_1"})"));
    EXPECT_EQ(std::pair(list->count(), ownAlliance().helpcount), std::pair(1, 1));

    refuse("al.renderhelp", Refusal::NotYet);
    tapButton("Help", 0);
    EXPECT_EQ(std::pair(list->count(), ownAlliance().helpcount), std::pair(1, 1));
}

// A refusal leaves the list empty too, but that must not be read as an answer without calls.
TEST_F(AllianceEconomyStory, ARefusalDoesNotSayThatNobodyNeedsHelp) {
    refuse("al.showhelp", Refusal::NotYet);
    open(AllianceHelpView::create());
    EXPECT_THAT(screen(), Not(Contains(textFor(Text::nobodyNeedsHelp))));
}

// The call ends by time, without anybody helping. It has to vanish from the list, from the count
// and from the number on the HUD, which is computed anew for the last check; the old number must
// be gone.
TEST_F(AllianceEconomyStory, ACallThatEndsLeavesTheListAndEveryCount) {
    auto onHud = [] { return CC_ITOA(ownAlliance().helpcount + ownAlliance().militaryNum + player().remainNum); };
    auto before = onHud();
    open(AllianceHelpView::create());
    EXPECT_EQ(shown<ListView>()->count(), 2);
    ownAlliance(server)->array("helps")->dictionary(0)->set("ends", ServerTime::now());
    skip(1);
    EXPECT_EQ(std::pair(shown<ListView>()->count(), ownAlliance().helpcount), std::pair(1, 1));
    popups().removeAllPopupView();
    pass(0.5f);
    EXPECT_THAT(screen(), testing::AllOf(Contains(onHud()), Not(Contains(before))));
}

// The push says that the call has all its 9 helpers and removes it; a second later the answer to
// the tap arrives for the same call. Both would lower the count, but it may only fall from 2 to 1,
// not to 0.
TEST_F(AllianceEconomyStory, ACallThatNeedsNobodyElseBeforeTheAnswerComesIsCountedOnce) {
    open(AllianceHelpView::create());
    answerWith("al.renderhelp", "{}");
    server.delay = 1;
    tapButton("Help", 0);
    deliverPush("push.al.help.update", R"({"helpId": "help_1", "nowCount": 9, "maxCount": 9})");
    pass(1);
    EXPECT_EQ(std::pair(shown<ListView>()->count(), ownAlliance().helpcount), std::pair(1, 1));
}

// Here the push brings the new total, 1, which includes the help just given. The answer that
// follows must not take off another one.
TEST_F(AllianceEconomyStory, ACountThatIsToldAheadOfTheAnswerHoldsTheHelpAlready) {
    open(AllianceHelpView::create());
    answerWith("al.renderhelp", "{}");
    server.delay = 1;
    tapButton("Help", 0);
    deliverPush("push.al.update", R"({"alliance": {"helpcount": 1}})");
    pass(1);
    EXPECT_EQ(std::pair(shown<ListView>()->count(), ownAlliance().helpcount), std::pair(1, 1));
}

TEST_F(AllianceEconomyStory, DonationsCostWhatTheySayAndLockedOnesAreNotSent) {
    // An unusual number, so that finding it on the screen can only mean the badges.
    toolOf(ItemId::VeteransBadge).setCNT(777);
    open(AllianceDonateView::create());
    int64_t gold = player().gold;
    tapText("Price: 10");
    EXPECT_EQ(player().gold, gold - 10);
    EXPECT_THAT(screen(),
                testing::IsSupersetOf({"Your contribution: 3,240", "9 left today", "Contribution +120, alliance points +150"}));

    int64_t wood = state().resourceInfo.wood;
    // This answer names the contribution but no gold. As the gold stays at 10 less although the
    // price was tapped again, the client takes it from the server's answer and does not subtract
    // it itself.
    answerWith("al.donate", R"({"honor": 3300})");
    tapText("Price: 10");
    EXPECT_EQ(player().gold, gold - 10);
    EXPECT_GE(state().resourceInfo.wood, wood);

    tapText("Price: 200");
    EXPECT_THAT(screen(), Contains("Your alliance's level is too low for that. Level needed: Duchy"));
    // Still two: the locked donation is turned down by the client and never reaches the server.
    EXPECT_EQ(sent.count("al.donate"), 2);

    EXPECT_THAT(screen(), Contains("777"));
    popups().removeAllPopupView();
    EXPECT_THAT(screen(), Not(Contains("777"))) << "badges are counted only where they can be given";
}

TEST_F(AllianceEconomyStory, WhoHasDonatedAllMayDoSoAgainAfterMidnight) {
    server.player()->dictionary("playerInfo")->set("remainNum", 0);
    tapText("Alliance");
    EXPECT_THAT(screen(), Contains("(0 left today)"));
    // Moves to one second after the next midnight, with the home still open, so the view has to
    // notice the new day by itself.
    skip(double(state().getTomorrowTime() - unixTime() + 1));
    EXPECT_THAT(screen(), Contains("(10 left today)"));
}

TEST_F(AllianceEconomyStory, APriceIsNoLongerRedOnceTheGoldIsThere) {
    // Looks the label up each time, because the view may replace it when the gold changes. The
    // price must be on the screen, as the result of the search is followed unchecked.
    auto colour = [] {
        auto labels = allShown<Label>();
        return (*std::ranges::find(labels, "Price: 10", &Label::getString))->getColor();
    };
    player().setGold(5);
    open(AllianceDonateView::create());
    auto whenLacking = colour();
    player().setGold(50);
    pass(0.1f);
    EXPECT_NE(colour(), whenLacking);
}

// Buys as many as the slider allows: 2,800 for seven pieces is 400 each, and the 320 left over
// would not pay for an eighth. Before that, a tap on goods that need a higher level must open
// nothing, so the shop stays the only popup.
TEST_F(AllianceEconomyStory, TheShopSellsAsManyAsTheContributionPays) {
    auto& item = toolOf(200008);
    int had = item.getCNT();
    open(AllianceShopView::create());
    tapPicture("icon_kuang_gantan.png");
    pass(0.5f);
    EXPECT_THAT(screen(), Contains(testing::HasSubstr(textFor(Text::howContributionIsEarned)))) << "how contribution is earned";
    front()->closeSelf();
    pass(0.5f);
    tapText("Alliance level needed: Order");
    EXPECT_EQ(popups().getCurrViewCount(), 1);

    tapText("In stock");
    EXPECT_THAT(screen(), Contains("×3"));
    tapText(item.getName());
    slideToEnd(0);
    tapText("2,800");
    tapText(textFor(Text::confirm));
    EXPECT_THAT(screen(), testing::Not(Contains("×3")));
    EXPECT_EQ(item.getCNT(), had + 7);
    EXPECT_EQ(popups().getCurrViewCount(), 1);
    EXPECT_THAT(screen(), Contains("320"));
}

// Each least donation adds 20: from 370 to 390, and then the last of the five stars is full at
// 400. Only then may the research start, and no sooner.
TEST_F(AllianceEconomyStory, AnOfficerFillsTheLastStarAndStartsTheResearch) {
    takeRank(server, AllianceRank::Officer);
    setResearch(5, 370);
    tapText("Alliance");
    tapText("Research");
    EXPECT_THAT(screen(), Not(Contains("Start")));
    tapText("Common Fields");
    donateLeast();
    EXPECT_THAT(screen(), Contains("390/400"));
    constexpr Vec2 lastOffer{530, 170};
    donateLeast();
    EXPECT_THAT(screen(), Contains(textFor(Text::allianceResearchCanStart)));
    // Taps where the last offer was. A player who taps fast hits this place after the offers have
    // gone, and the view must stay open.
    tap(lastOffer);
    EXPECT_TRUE(front<AllianceScienceDonateView>()) << "she may go on tapping";

    popups().removePopupView(front());
    tapText("Start");
    EXPECT_THAT(screen(), testing::AllOf(Contains("Level 5"), Not(Contains("Start"))));
    // After 50 minutes the research is done, and the view must show what it counts towards.
    skip(50 * 60);
    EXPECT_THAT(screen(), Contains("Opens with more research: 7/10"));
    tapText("1");
    EXPECT_EQ(shown<ListView>()->count(), 2) << "two folded floors";
}

// A star takes 400, and what is left over goes to the next: 390 + 20 gives star 2 with 10/400, and
// then 30/400. The view has to stay with the same research when a star fills up.
TEST_F(AllianceEconomyStory, WhoDonatesAgainAndAgainGivesToTheResearchThatHeHasChosen) {
    setResearch(1, 390);
    open(AllianceScienceView::create());
    tapText("Common Fields");
    for (auto* progress : {"10/400", "30/400"}) {
        donateLeast();
        EXPECT_THAT(screen(), Contains(progress));
    }
    EXPECT_EQ(AllianceSciences::get(commonFields).star, 2);
}

// She joined 60 seconds ago and must wait 7200, so 7140 are left, which is 1:59:00. A moment later
// the text begins with 01:58. The client refuses by itself, so nothing is sent.
TEST_F(AllianceEconomyStory, WhoHasJustJoinedReadsWhenHeMayDonate) {
    player().isfirstJoin = 0;
    ownAlliance().joinTime = gameTime() - 60;
    state().allianceScienceK3 = 7200;
    open(AllianceScienceView::create());
    tapText("Common Fields");
    donateLeast();
    EXPECT_THAT(screen(), Contains(testing::StartsWith("You have only just joined. You can donate in 01:58:")));
    EXPECT_EQ(sent.count("al.science.donate"), 0);
}

// The second floor is unfolded by hand while locked. Reaching level 10 unlocks it, and the reload
// that tells of this must not fold it up again.
TEST_F(AllianceEconomyStory, AFloorThatIsLookedAtStaysOpenWhenItUnlocks) {
    constexpr auto opensLater = "Brotherhood";
    open(AllianceScienceView::create());
    tapText("2");
    EXPECT_THAT(screen(), Contains(opensLater));
    ownAlliance(server)->dictionary("science")->dictionary(commonFields)->set("level", 10);
    deliver(new ScienceDataInitCommand);
    EXPECT_THAT(screen(), Contains(opensLater));
}

// While the line is held, the food is taken off at once, before any answer. A second tap after the
// wait cover has gone must send nothing, since the amounts on the offers may change with the
// answer.
TEST_F(AllianceEconomyStory, WhoDonatesAgainBeforeTheAnswerGivesNothingElseThanHeReads) {
    openPopup(AllianceScienceDonateView::create(commonFields));
    settle();
    auto held = state().resourceInfo.food;
    auto line = PoorLine::holding(server);
    donateLeast();
    EXPECT_EQ(state().resourceInfo.food, held - 1000);
    // One second longer than the cover stays over the screen, so that the next tap does reach the
    // button.
    hurry(WaitInterface::longestOverScreen + 1);
    tapButton("Donate", 1);
    EXPECT_EQ(sent.count("al.science.donate"), 1);
    line.heal();
    hurry(1);
    EXPECT_THAT(screen(), Contains("4,000"));
    tapButton("Donate", 1);
    EXPECT_EQ(sent.count("al.science.donate"), 2);
}

TEST_F(AllianceEconomyStory, ARefusedDonationIsNotShownAndAPauseEndsForGold) {
    setResearch(1, 390);
    open(AllianceScienceView::create());
    tapText("Common Fields");
    // Changes the server only: the client still believes that a donation is possible, sends it and
    // is refused. The progress must stay at 390.
    update(*server.player()->dictionary("alliance"),
           *recordOf({{"donateAvailable", 0}, {"donateCDTime", ServerTime::now() + 5 * ServerTime::hour}}));
    donateLeast();
    tapText(textFor(Text::confirm));
    EXPECT_THAT(screen(), Contains("390/400"));

    pushAllianceUpdate(server);
    pass(0.5f);
    int64_t gold = player().gold;
    // Keeps the food aside and sets it to 0 in one step. Whoever lacks the goods must not be
    // offered to pay gold for the end of a pause that he could not use.
    auto food = std::exchange(state().resourceInfo.food, 0);
    donateLeast();
    EXPECT_THAT(screen(), Not(Contains("End pause"))) << "what is donated after it is missing";
    popups().removeAllPopupView();

    state().resourceInfo.food = food;
    open(AllianceScienceView::create());
    tapText("Common Fields");
    donateLeast();
    tapText("End pause");
    // The pause ends for 19 gold, and afterwards donations are possible again.
    EXPECT_EQ(player().gold, gold - 19);
    EXPECT_EQ(ownAlliance().donateAvailable, 1);
}

TEST_F(AllianceEconomyStory, ACaravanTakesNoMoreThanFitsAndSetsOut) {
    stopDeliveries(server);
    constexpr int tradingPost = 14;
    tapRoom(tradingPost);
    tapText("Send resources");
    tapText("Osmund");
    pass(1);
    tapText("Send resources");
    // The trading post grows on the server while the caravan's view is already open, so the
    // sliders must follow the larger load that fetchState brings.
    own(server, BuildingType::TradingPost, tradingPost, city().getMaxLvByType(BuildingType::TradingPost) + 1);
    int64_t formerCapacity = Caravan().getCapacity();
    fetchState();
    int64_t capacity = Caravan().getCapacity(), wood = state().resourceInfo.wood;
    ASSERT_GT(capacity, formerCapacity);
    // There must be more wood than the caravan can carry; otherwise the wood and not the load
    // would stop the slider.
    ASSERT_LT(capacity, wood);
    slideToEnd(0);
    // The first slider has used up the load, so the second can add nothing. That wood later falls
    // by the full capacity confirms it.
    slideToEnd(1);
    EXPECT_THAT(screen(), Contains("Load: " + shareText(capacity, capacity)));

    tapButton("Send resources", 0);
    EXPECT_EQ(state().resourceInfo.wood, wood - capacity);
    EXPECT_TRUE(passUntil([] { return scenes().currentSceneId == SceneController::World; }));
}

// The rank is lowered on the server after the view has opened, so the button is still there and it
// is the server that refuses. The alliance must stay on the list until a later request succeeds.
TEST_F(AllianceEconomyStory, ABlockIsLiftedOnlyWhenTheServerAgrees) {
    takeRank(server, AllianceRank::Officer);
    deliver(new AllianceCommentShieldAdd("", "al_wolves"));
    open(AllianceUnlockView::create());
    EXPECT_THAT(screen(), Contains(textFor(Text::boardBlocksNoPlayer)));
    tapText("Alliances");
    setMembership(server, server.uid(), player().allianceId, 3);
    tapButton("Unblock", 0);
    EXPECT_THAT(screen(), Contains("(WLF) Iron Wolves"));

    takeRank(server, AllianceRank::Officer);
    tapButton("Unblock", 0);
    EXPECT_THAT(screen(), Contains(textFor(Text::boardBlocksNoAlliance)));
}

TEST_F(AllianceEconomyStory, AnOfficerRewritesTheAnnouncement) {
    takeRank(server, AllianceRank::Officer);
    auto old = ownAlliance().announce;
    openAsPopup(AllianceEditAnnounceView::create(old, true));
    // The tap puts the cursor into the field, so that the typed words are added to the old text.
    // The keyboard is closed before saving.
    tapText(old);
    type(" Bring axes.");
    shown<InputFieldMultiLine>()->closeIME();
    tapText("Save");
    EXPECT_EQ(ownAlliance().announce, old + " Bring axes.");
    EXPECT_EQ(popups().getCurrViewCount(), 0);
}

// Saving a text that was not changed sends nothing. If the field cut a long text on opening, it
// would differ from the old one, and a request would be sent with the shortened words.
TEST_F(AllianceEconomyStory, WhoOnlyLooksAtTheLongestAnnouncementShortensNothing) {
    constexpr size_t longest = 469;
    takeRank(server, AllianceRank::Officer);
    std::string text(longest, 'a');
    ownAlliance().announce = text;
    openAsPopup(AllianceEditAnnounceView::create(text, true));
    tapText(text);
    tapText("Save");
    EXPECT_EQ(sent.count("al.attr"), 0);
}

}  // namespace
