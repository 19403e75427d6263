/*
 * These tests play the king's court through its views: appointing and dismissing officers, giving
 * presents, changing banner, palace and name, and reading leaderboards. A test usually sets up
 * offices on the server, crowns the player if needed, opens a view and taps texts or pictures. It
 * then checks the screen, the requests sent or the server's records. Some delay or replace answers
 * to see what a view shows before it knows enough.
 */
#include "engine/input/TextInput.h"
#include "game/alliance/members/AllianceInviteView.h"
#include "game/base/LocalController.h"
#include "game/common/Bonuses.h"
#include "game/kingdom/court/CheckKingdomView.h"
#include "game/kingdom/court/CountryChooseFlagView.h"
#include "game/kingdom/court/KingChangePalaceView.h"
#include "game/kingdom/court/KingdomAppointView.h"
#include "game/kingdom/court/KingsGiftView.h"
#include "game/kingdom/court/ManagerKingdomView.h"
#include "game/kingdom/News.h"
#include "game/kingdom/RankCommands.h"
#include "game/kingdom/ranks/AllianceDonateRankView.h"
#include "game/kingdom/ranks/RankListView.h"
#include "game/models/State.h"
#include "game/models/world/OfficeInfo.h"
#include "game/texts/Dialogs.h"
#include "game/texts/lord/Kingdom.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/server/people/Lords.h"
#include "host/server/people/Offices.h"
#include "host/server/player/Strength.h"
#include "host/server/PracticeServer.h"
#include "host/server/Records.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/Story.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/ui/Typing.h"

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {

constexpr int masterBuilder = 216005;

class Court : public Story {
protected:
    // The crown is given on the server alone, and the second that passes lets the game hear of it.
    // Tests that slow the server down do so after this call.
    void crownPlayer() {
        appoint(server, OfficeInfo::king, server.uid());
        pass(1);
    }
};

}  // namespace

TEST_F(Court, TheKingAppointsAndDismissesAnOfficer) {
    crownPlayer();
    open(KingdomAppointView::create(wulfric, "Wulfric"));
    tapText("Servants");
    tapText("Appoint");
    tapText("Confirm");
    // Which office the tap chose is left open, so the server is asked. Without an office there
    // would be no row to look up below, hence the ASSERT.
    auto office = officeOf(server, wulfric);
    ASSERT_NE(office, 0);

    open(ManagerKingdomView::create());
    // The row holds the key of the name, and textFor turns it into the words on the screen.
    tapText(textFor(rowFor(office)->text("name")));
    tapText("Dismiss");
    tapText("Confirm");
    EXPECT_EQ(officeOf(server, wulfric), 0);
    EXPECT_THAT(screen(), Not(Contains("Dismiss")));
}

TEST_F(Court, TheKingReadsWhatOfficeALordHoldsAlready) {
    constexpr int jester = 216009;
    appoint(server, jester, wulfric);
    // An empty uid clears the office, so that it is free for Leofric later on.
    appoint(server, masterBuilder, "");
    crownPlayer();
    open(KingdomAppointView::create(wulfric, "Wulfric"));
    tapText("Appoint");
    EXPECT_THAT(screen(), Contains(HasSubstr("Wulfric is Jester already")));

    auto ally = *lordOf(server, leofric);
    appoint(server, jester, leofric);
    open(AllianceInviteView::create({.mode = AllianceInviteView::Office, .posId = masterBuilder}));
    tapAndWait(ally.name);
    EXPECT_THAT(screen(), Contains(HasSubstr(ally.name + " is Jester already")));
    // The warning doesn't forbid the appointment. Confirming moves Leofric from one office to the
    // other, and officeOf then finds the new one.
    tapAndWait("Confirm");
    EXPECT_EQ(officeOf(server, leofric), masterBuilder);
}

TEST_F(Court, WhoLooksForALordAndFindsNobodyReadsSo) {
    crownPlayer();
    // An empty reply has no list of lords at all, and it must read like a search without a match.
    answerWith("world.search.user", "{}");
    open(AllianceInviteView::create({.mode = AllianceInviteView::Office, .posId = masterBuilder}));
    typeInto(0, "Nobody");
    tapAndWait("Search");
    EXPECT_THAT(screen(), Contains("Nothing was found."));
}

TEST_F(Court, WhenTheLastPresentIsGivenNobodyIsAskedWhoGetsIt) {
    crownPlayer();
    open(KingsGiftView::create());
    auto labels = allShown<engine::Label>();
    // The search compares the text of each label. Its result is used without a check, so the test
    // relies on the button being there.
    tapAndWait(*std::ranges::find(labels, textFor(Text::givePresent), &engine::Label::getString));  // there is one such chest
    tapAndWait(lordOf(server, leofric)->name);
    tapAndWait("Confirm");
    // If the game asked for another receiver, that view would lie in front. 0/1 says that no
    // present of this kind is left.
    EXPECT_TRUE(front<KingsGiftView>());
    EXPECT_THAT(screen(), Contains(HasSubstr("0/1")));
}

TEST_F(Court, WhoCrownsHimselfRulesAtOnce) {
    open(CheckKingdomView::create());
    // The leaderboard covers the kingdom's view while the crown arrives. It must stay in front,
    // and only when it is left does the king's view show in place of the one for ordinary lords.
    open(RankListView::create(RankListView::PlayerPower));
    crownPlayer();
    EXPECT_TRUE(front<RankListView>());
    leaveView(front());
    pass(1);
    EXPECT_TRUE(front<ManagerKingdomView>());
}

TEST_F(Court, WhoIsNotTheKingReadsThatHeCantDismiss) {
    appoint(server, masterBuilder, leofric);
    open(CheckKingdomView::create());
    // The button can be tapped by anyone, but for a lord who isn't king it leads to an explanation
    // and not to the question whether he is sure.
    tapAll({"Master Builder", "Dismiss"});
    EXPECT_THAT(screen(), Contains(textFor(Text::onlyKingDismisses)));
    EXPECT_FALSE(front<YesNoDialog>());
}

TEST_F(Court, NobodyLosesHisOfficeToAKingWhoHasNotHeardOfHim) {
    appoint(server, masterBuilder, leofric);
    crownPlayer();
    // Answers now take 3 seconds and each view gets only 1, so both are seen before they know who
    // holds which office. Appointing then could replace an officer without a warning, so neither
    // view may offer it.
    server.delay = 3;
    openFullView(KingdomAppointView::create(wulfric, "Wulfric"));
    pass(1);
    EXPECT_THAT(screen(), Not(Contains("Appoint")));
    openFullView(ManagerKingdomView::create());
    pass(1);
    tapPicture("icon_crown.png");
    EXPECT_TRUE(front<ManagerKingdomView>()) << "who is king is not known yet";
}

TEST_F(Court, TheKingChoosesAnAllyWhoseOfficeTellsItsBonus) {
    auto lords = allLords(server);
    // Looks for a made-up lord of the first lord's alliance who holds no office, so that no
    // warning about another office comes between the taps. The result is used unchecked: there
    // must be such a lord.
    auto ally = *std::ranges::find_if(lords, [&](auto& lord) {
        return lord.isMadeUp && lord.allianceId == lords.front().allianceId && officeOf(server, lord.uid) == 0;
    });
    appoint(server, masterBuilder, "");
    crownPlayer();
    hurry(3);
    tapPicture("icon_crown.png");
    tapText("Master Builder");
    tapText("Appoint");
    tapText(ally.name);
    tapText("Confirm");
    EXPECT_EQ(holderOf(server, masterBuilder), ally.uid);
    pass(1);
    tapText("Master Builder");
    // Only the end of the text is compared, as something may stand before the name.
    EXPECT_THAT(screen(), Contains(testing::EndsWith(ally.name)));
    EXPECT_THAT(screen(), Contains("Building speed +10%"));
}

TEST_F(Court, AKingWhoHasBuiltHisPalaceIsOfferedNoOther) {
    crownPlayer();
    open(KingChangePalaceView::create("301"));
    // On page 1 the first tap sends nothing yet, so the count is 0 until the choice is confirmed.
    // On page 2 the count is still 1: the second palace leads to no request.
    for (int page : {1, 2}) {
        shown<engine::PageView>()->setCurrentPage(page);
        tapAndWait(textFor(Text::buildThisPalace));
        EXPECT_EQ(sent.count("kingdom.king.exec"), page - 1);
        if (page == 1) tapAndWait(textFor(Text::confirm));
    }
}

TEST_F(Court, AKingReadsThatHeMayChangeHisBannerOnceAndWhatHeHasChanged) {
    crownPlayer();
    open(ManagerKingdomView::create());
    tapAndWait(textFor(Text::kingdomBanner));
    tapPicture("FR.png");
    tapAndWait(textFor(Text::confirm));
    EXPECT_THAT(screen(), Contains(HasSubstr("only once in your reign")));
    tapAndWait(textFor(Text::confirm));
    // Both changes are marked as made in the server's record, and the game learns of it by
    // fetching its state. From then on each of the three choices has to answer with the hint.
    for (auto* made : {"chThronePicFlag", "chNameFlag"}) server.world("kingdom").dictionary("reign")->set(made, true);
    fetchState();
    for (auto* change : {Text::kingdomBanner, Text::kingsPalace, Text::newKingdomName}) {
        tapAndWait(textFor(change));
        EXPECT_THAT(screen(), Contains(textFor(Text::royalChangeIsMade))) << change;
        // Otherwise the hint of one change would still be shown and satisfy the check for the
        // next.
        popups().removeAllFlyHints();
    }
}

TEST_F(Court, TheKingIsNotOfferedHimself) {
    crownPlayer();
    open(AllianceInviteView::create({.mode = AllianceInviteView::Office, .posId = masterBuilder}));
    // An ally has to be listed, or the missing name of the king would prove nothing.
    EXPECT_THAT(screen(), Contains(lordOf(server, leofric)->name));
    EXPECT_THAT(screen(), Not(Contains(ownLord(server).name)));
}

TEST_F(Court, AnOfficeGivesItsBonusForAsLongAsItIsHeld) {
    constexpr int jester = 216009, speed = Effect::BuildingSpeed;
    // Both values are read before any office is given. With b as the start, the game and the
    // server have to go through b + 10, b, b - 10 and b again, so a bonus that outlives its office
    // shows in the next step.
    auto inGame = CCCommonUtils::getEffectValueByNum(speed);
    auto onServer = bonusOf(server, speed);
    for (auto [office, bonus] : {std::pair(masterBuilder, 10), {jester, -10}}) {
        for (bool isHeld : {true, false}) {
            appoint(server, office, isHeld ? server.uid() : "");
            pass(1);
            EXPECT_FLOAT_EQ(CCCommonUtils::getEffectValueByNum(speed), inGame + (isHeld ? bonus : 0)) << office;
            EXPECT_DOUBLE_EQ(bonusOf(server, speed), onServer + (isHeld ? bonus : 0)) << office;
        }
    }
}

TEST_F(Court, ANameThatTheServerDislikesStaysRefusedAndAGoodOneIsProclaimed) {
    crownPlayer();
    open(ManagerKingdomView::create());
    tapText("New name");
    tapText("Ashmoor");
    auto* box = engine::TextInput::shared().getTarget();
    ASSERT_TRUE(box);
    // The second text is added to the first, so the box holds "Av" and then "Avalon". The flag is
    // also the number of Confirm buttons expected: none while the name is refused, one when it is
    // accepted.
    for (auto [typed, isTaken] : {std::pair("Av", false), {"alon", true}}) {
        box->insertText(typed);
        pass(1);
        tapText("Rename");
        EXPECT_EQ(std::ranges::count(screen(), "Confirm"), isTaken);
    }
    // Confirm is asked for twice, as with the banner, before the name reaches the server.
    tapText("Confirm");
    tapText("Confirm");
    EXPECT_EQ(server.world("kingdom").text("kingdomName"), "Avalon");
    EXPECT_THAT(screen(), Contains("Kingdom Avalon"));
}

TEST_F(Court, ALateReplyToAnotherLeaderboardIsNotShown) {
    // The list that the view asks for brings only a rank, 77, and no rows. The other command's
    // reply comes while this view is open, and neither its rank nor its rows may show up in it.
    server.on("king.fight.dead.round", [](const engine::Dictionary&, Reply& reply) { reply.set("selfRanking", 77); });
    openFullView(RankListView::create(RankListView::ThroneLosses));
    (new ThroneKillWeekCommand())->sendAndRelease();
    pass(1);
    EXPECT_THAT(screen(), Contains("77"));
    EXPECT_THAT(screen(), Not(Contains(testing::StartsWith("("))));
}

TEST_F(Court, WhoHasNoPlaceOnALeaderboardReadsSo) {
    // A rank left over from another leaderboard. The reply below has no rank of its own, and the
    // view must not show the 5 instead.
    state().playerRankSelf = 5;  // on another one
    answerWith("kill.rank", R"({"serverRanking": []})");
    open(RankListView::create(RankListView::PlayerKills));
    EXPECT_THAT(screen(), Contains("Not ranked"));
}

TEST_F(Court, DonationsWhosePeriodIsOverAreAskedForOnlyNowAndThen) {
    int requests = 0;
    server.on("al.donate.rank.today", [&](const engine::Dictionary&, Reply& reply) {
        ++requests;
        // The entry comes without any time for the end of its period, so the view takes the period
        // as over. In 45 seconds that may lead to one more request after the first, not to one for
        // each update.
        listAt(*reply.params, "donateRank").add(recordOf({{"name", "Edda"}, {"rank", 1}}));
    });
    openFullView(AllianceDonateRankView::create());
    pass(45);
    EXPECT_EQ(requests, 2);
}

TEST_F(Court, DonationsThatWereRefusedAreAskedForOnReturnToTheirTab) {
    refuse("al.donate.rank.week", Refusal::NotAllowed);
    auto* ranks = open(AllianceDonateRankView::create());
    for (int asked : {1, 2}) {
        tapAndWait(textFor(Text::donatedThisWeek));
        EXPECT_EQ(sent.count("al.donate.rank.week"), asked);
        // The refusal may lie in front of the leaderboard and would catch the next tap. With it
        // gone, changing tabs and coming back has to send a second request, since the first
        // brought no list.
        if (front() != ranks) front()->closeSelf();  // which tells of the refusal
        tapAndWait(textFor(Text::donatedToday));
    }
}

TEST_F(Court, TheKingChoosesAnotherBanner) {
    // Until FR is tapped below, no banner has been picked, so Confirm meets the one that flies: US
    // first, then KR once the state is fetched anew. Both times the view stays in front and asks
    // nothing.
    answerWith("kingdom.banner", R"({"banner": "US"})");
    answerWith("kingdom.king.exec", "{}");
    open(CountryChooseFlagView::create());
    tapAndWait(textFor(Text::confirm));
    EXPECT_TRUE(front<CountryChooseFlagView>()) << "it is his banner already";
    answerWith("kingdom.banner", R"({"banner": "KR"})");
    fetchState();
    tapAndWait(textFor(Text::confirm));
    EXPECT_TRUE(front<CountryChooseFlagView>()) << "so is the one that flies since then";
    tapPicture("FR.png");
    // The first tap brings up the question and the second answers it. Only then is the request
    // sent, the news posted and the view closed.
    tapAndWait(textFor(Text::confirm));
    tapAndWait(textFor(Text::confirm));
    EXPECT_TRUE(sent.has("kingdom.king.exec", R"({"type": 2, "banner": "FR"})"));
    EXPECT_TRUE(posted.has(News::kingdomFlagChanged, R"("FR")"));
    EXPECT_FALSE(front<CountryChooseFlagView>());
}
