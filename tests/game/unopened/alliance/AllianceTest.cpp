/*
 * Plays through alliance views the way a player would, with the server's records changed behind
 * the client's back. Views are opened, texts tapped and written, and the tests then read the
 * screen or the server's own record. Several tests depend on client and server disagreeing for a
 * while, so the order of changing the server, fetching and tapping matters.
 */
#include "game/base/LocalController.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/chat/window/ChatView.h"
#include "game/chat/window/CommentBoard.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/State.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/text/InputFieldMultiLine.h"
#include "game/unopened/alliance/AllianceCommentView.h"
#include "game/unopened/alliance/economy/AllianceMarketView.h"
#include "game/unopened/alliance/joining/AllianceApplyView.h"
#include "host/server/people/Alliances.h"
#include "host/server/people/Lords.h"
#include "host/server/Records.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/chat/Writing.h"
#include "tests/game/ui/Finding.h"

using namespace engine;
using testing::Contains;

namespace {

using UnopenedAlliance = Story;

TEST_F(UnopenedAlliance, TheBoardTakesCommentsFromTheInputBarButNotTooFast) {
    open(AllianceCommentView::create("al_ravens"));
    ASSERT_TRUE(ChatServiceVantor::sendMessageListener);
    // Both are sent without a pause, so the second falls under the limit: one command goes out.
    for (auto* text : {"We have.", "And more"}) ChatServiceVantor::sendMessageListener->sendMessage(text);
    pass(0.5f);
    EXPECT_THAT(screen(), testing::IsSupersetOf({"Have you room for an archer?", "We have."}));
    EXPECT_EQ(sent.count("al.comment"), 1);
}

TEST_F(UnopenedAlliance, TheBoardKeepsWhatIsNotSentYet) {
    open(AllianceCommentView::create("al_lance"));
    write("Well fought!");
    press(Key::Back);
    pass(1);
    // The same list and alliance id lead to the same draft, although another view asks for it.
    open(ChatView::create(CommentBoard::list, "al_lance", 0));
    EXPECT_EQ(shown<InputFieldMultiLine>()->getText(), "Well fought!");
}

TEST_F(UnopenedAlliance, TheBoardThatWasOpenedOnALostLineFillsWhenItIsBack) {
    loseAnswerTo(server, [] { openFullView(AllianceCommentView::create("al_ravens")); });
    EXPECT_THAT(screen(), Contains("Have you room for an archer?"));
}

TEST_F(UnopenedAlliance, WhoWasRemovedWhileTheLineWasDownLeavesTheMarket) {
    open(AllianceMarketView::create());
    ASSERT_THAT(screen(), Contains("Send resources"));
    setMembership(server, server.uid(), "", 0);
    // Until this the client still believes in its membership; the new state makes the open market
    // give way.
    fetchState();
    EXPECT_THAT(screen(), Contains(textFor(Text::notInAlliance)));
    press(Key::Back);
    EXPECT_EQ(front(), nullptr);
}

TEST_F(UnopenedAlliance, AnApplicantLeavesTheListWhenTheServerHasTakenTheAnswer) {
    takeRank(server, AllianceRank::Officer);
    listAt(*ownAlliance(server), "applicants").add(recordOf({{"uid", "100000250"}}));
    open(AllianceApplyView::create());
    // The view was opened as an officer, but the server now refuses. The applicant must stay
    // listed, or there would be no "Accept" to tap below.
    takeRank(server, 1);
    tapText("Refuse");
    tapText("Confirm");
    takeRank(server, AllianceRank::Officer);
    tapText("Accept");
    EXPECT_THAT(screen(), Contains("Nobody has applied."));
    EXPECT_EQ(lordOf(server, "100000250")->allianceId, "al_ravens");
}

}  // namespace
