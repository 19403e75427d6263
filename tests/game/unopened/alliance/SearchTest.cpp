/*
 * Tests the alliance search from two sides. The stories tap and type in the running game, then
 * count what was sent and read what the screen says. The last test needs no game and feeds pages
 * made by hand straight to SearchResults.
 */
#include "game/base/LocalController.h"
#include "game/mail/letters/MailDialogView.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/State.h"
#include "game/models/world/RankInfo.h"
#include "game/texts/alliance/AllianceJoining.h"
#include "game/texts/mail/ChatWindow.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/unopened/alliance/search/SearchResults.h"
#include "game/unopened/alliance/search/SearchResultViews.h"
#include "game/unopened/alliance/search/SearchView.h"
#include "host/server/Records.h"
#include "tests/game/app/Story.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/ui/Typing.h"

using namespace engine;
using testing::Contains;

namespace {

using AllianceSearch = Story;

TEST_F(AllianceSearch, AsksOnceForAKeyAndLeadsToTheCard) {
    open(SearchView::create());
    tapText("Alliances");
    typeInto(0, "ti");
    tapText("Search");
    tapText("Confirm");
    typeInto(0, "de");
    tap(shown<EditBox>());
    press(Key::Enter);
    tapText("Search");
    // The count covers all attempts so far: "ti" with its Confirm, Enter after more typing, and
    // another tap on Search. Together they may send one request.
    EXPECT_EQ(sent.count("search.alliance"), 1);
    EXPECT_THAT(screen(), Contains("That is all."));
    // A refused search must leave the earlier results standing, so that their row can still be
    // tapped and opens its card.
    refuse("search.alliance", "refusal_not_found");
    typeInto(0, "x");
    tapText("Search");
    EXPECT_THAT(screen(), Contains("That is all.")) << "of the last search that was answered";
    tapText("(TID) Rising Tide");
    EXPECT_TRUE(shown<SearchAllianceInfoView>());
}

TEST_F(AllianceSearch, LeadsNobodyToALetterToHimself) {
    Ref self = recordOf({{"uid", player().uid}, {"name", player().name}});
    Ref led = make<AllianceInfo>();
    led->leaderUid = player().uid;
    // The cards are kept as functions, so each view is created only when its turn comes.
    const std::pair<std::function<PopupBaseView*()>, const char*> cards[] = {
        {[=] { return SearchPlayerInfoBtnView::create(make<PlayerSearchInfo>(self)); }, Text::writeMail},
        {[=] { return SearchAllianceInfoView::create(led); }, Text::writeToLeader}};
    for (auto& [card, button] : cards) {
        open(card());
        tapAndWait(textFor(button));
        EXPECT_FALSE(front<MailDialogView>()) << button;
        popups().removeAllPopupView();
    }
}

TEST(SearchResults, TellWhetherThereIsMoreAndWhichPageThatIs) {
    struct Case {
        int onPage, total, most;
        SearchResults::Status status;
        int nextPage;
    };
    // With 7 of 20 there is more, and page 2 comes next. 20 of 20 is complete. 20 of 50 would
    // leave 30, but no more than 20 may be shown, so the limit is told instead. A next page of 0
    // goes with each status that loads nothing further.
    const Case cases[] = {{7, 20, 100, SearchResults::MoreToLoad, 2},
                          {20, 20, 100, SearchResults::Complete, 0},
                          {20, 50, 20, SearchResults::AtLimit, 0},
                          {0, 0, 100, SearchResults::NothingFound, 0}};
    for (auto& row : cases) {
        auto* page = recordOf({{"page", 1}, {"key", "abc"}, {"total", row.total}, {"max", row.most}});
        for (int i = 0; i < row.onPage; ++i) listAt(*page, "list").add(Dictionary::create());
        SearchResults results;
        // The entries are empty, so each one is drawn as a mere space.
        results.takePage(page, [](ListRows& rows, const Dictionary*) { rows.addSpace(1); });
        EXPECT_EQ(results.status(), row.status) << row.total;
        EXPECT_EQ(results.nextPage(), row.nextPage) << row.total;
    }
}

}  // namespace
