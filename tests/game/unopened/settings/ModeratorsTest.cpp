/*
 * Plays visits to the moderators' views while answers from the server are lost, late, refused or
 * written by hand. A story opens a view, taps it as a player would and then looks at the gold, the
 * front view, the texts on the screen or the count of sent commands. The server's records and the
 * game's own state are separate, so a story can change one and watch the other.
 */
#include "game/models/State.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/unopened/settings/community/MODContactView.h"
#include "game/unopened/settings/community/MODView.h"
#include "game/world/WorldController.h"
#include "host/server/Records.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/ui/Finding.h"

using namespace engine;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {

using UnopenedModerators = Story;

TEST_F(UnopenedModerators, TheModeratorsLanguagesAreOfferedAlsoWhenTheirListWasLost) {
    loseAnswerTo(server, [] { openFullView(MODContactView::create()); });
    tapPicture("GbUs.png");
    EXPECT_TRUE(front<MODLanguageView>());
}

TEST_F(UnopenedModerators, ARefusedPayLeavesTheGoldAndTheButton) {
    auto gold = player().gold;
    open(MODView::create());
    tapText("Claim my pay");
    EXPECT_EQ(player().gold, gold);

    // The flag goes into the server's record while the view stays open. The same button now brings
    // 200 gold, so the refusal has not used it up.
    recordAt(*server.player(), "user").set("gmFlag", 2);
    tapText("Claim my pay");
    EXPECT_EQ(player().gold, gold + 200);
}

TEST_F(UnopenedModerators, AModeratorWhoAnswersLateDisturbsNobody) {
    auto ask = [] {
        open(MODContactView::create());
        tapText("Write to a moderator");
    };
    // Back closes the view while the answer is under way; an empty front afterwards means that the
    // answer opened nothing.
    answerLate(server, ask, [] { press(Key::Back); });
    EXPECT_FALSE(front());
}

TEST_F(UnopenedModerators, WhoIsNotFoundIsNotAppointed) {
    server.on("mod.search.user", [](const Dictionary& request, Reply& reply) {
        if (request.text("name") == "Ada") reply.params = json(R"({"uid": "12", "name": "Ada"})");
        else reply.refuse(Refusal::NotFound);
    });
    open(MODManagerPopUpView::create(MODManagerPopUpView::Add));
    auto fields = allShown<EditBox>();
    ASSERT_EQ(fields.size(), 2u) << "kingdom and name";
    fields[0]->setText("1");
    auto searchFor = [&](const char* name) {
        fields[1]->setText(name);
        tapPicture("search_target.png");
    };
    // The count runs over the whole story: a second 1 means that nobody was appointed after the
    // first Ada.
    auto countAppointed = [&] {
        hurry(5);
        tap({320, 64});
        settle();
        return sent.count("mod.set");
    };
    searchFor("Ada");
    EXPECT_EQ(countAppointed(), 1);
    // With this delay the search for Adam starts before Ada's answer is there, and her late answer
    // must not leave her ready to be appointed under his name.
    server.delay = 2;
    searchFor("Ada");
    searchFor("Adam");
    EXPECT_EQ(countAppointed(), 1);
}

TEST_F(UnopenedModerators, NoKingdomIsShownWithTheModeratorsOfAnother) {
    WorldController::getServerList();
    settle();
    answerWith("mod.search.mod", R"({"result": [{"uid": "12", "name": "Ada"}]})");
    open(MODManagerPopUpView::create(MODManagerPopUpView::List));
    EXPECT_THAT(screen(), Contains(HasSubstr("Ada")));
    // Ada is still listed when the refusal comes, so the list must be emptied although no new one
    // replaces it.
    refuse("mod.search.mod", Refusal::NotAllowed);
    tapAndWait("Highwater");
    EXPECT_THAT(screen(), Not(Contains(HasSubstr("Ada"))));
}

}  // namespace
