/*
 * Tests the tools that other tests rely on: the journals of sent commands and posted news, the bad
 * connections of `PoorLine`, and the taps that find things in a list. `Greeting` serves the first
 * two. It sends a number, and only a successful answer makes it post "greeted", so counting that
 * news tells whether an answer got through.
 */
#include "game/base/News.h"
#include "game/net/CommandBase.h"
#include "game/texts/Dialogs.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"

using namespace engine;

namespace {

struct Greeting : CommandBase {
    Greeting() : CommandBase("greet") { putParam("times", 2); }
    void handleSuccess(Dictionary* params) override { post(NewsName("greeted"), params); }
};

struct JournalTest : RunningGame {};

TEST_F(JournalTest, TellsWhatWasSentAndPosted) {
    logInWithoutScene();
    answerWith("greet", R"({"by": {"name": "Osmund", "level": 3}})");
    deliver(new Greeting);

    EXPECT_TRUE(sent.has("greet", R"({"times": 2})"));
    // In a sent command the value, its type and the key must all fit: 2 is neither 3 nor the
    // string "2".
    for (auto* other : {R"({"times": 3})", R"({"times": "2"})", R"({"to": 2})"}) EXPECT_FALSE(sent.has("greet", other)) << other;
    EXPECT_FALSE(sent.has("login"));
    // Naming a part is enough, even inside a nested dictionary: the name is left out here. The
    // answer's number 3 is matched by the string "3".
    EXPECT_TRUE(posted.has("greeted", R"({"by": {"level": "3"}})"));

    refuse("greet", Text::notEnoughGold);
    deliver(new Greeting);
    // The first greeting was posted, yet the count is 0, so it covers only what the latest
    // delivery brought.
    EXPECT_EQ(posted.count("greeted"), 0);
}

struct PoorLineTest : RunningGame {
    int countHeard() {
        deliver(new Greeting);
        return posted.count("greeted");
    }
};

TEST_F(PoorLineTest, IsPoorUntilAllThatWasWrongHasEnded) {
    logInWithoutScene();
    answerWith("greet", "{}");
    // Two troubles overlap and are healed in either order; after the first heal the other must
    // still block the answer.
    for (bool isFirstOver : {true, false}) {
        auto first = PoorLine::losing(server), second = PoorLine::unanswered(server);
        EXPECT_EQ(countHeard(), 0);
        (isFirstOver ? first : second).heal();
        EXPECT_EQ(countHeard(), 0);
        (isFirstOver ? second : first).heal();
        EXPECT_EQ(countHeard(), 1);
    }
    {
        // Leaving the block destroys `line` and lets the held answer through, so the count rises
        // to 1 without another delivery.
        auto line = PoorLine::holding(server, "greet");
        EXPECT_EQ(countHeard(), 0);
    }
    EXPECT_EQ(posted.count("greeted"), 1) << "it was on its way";
}

struct FingerTest : Story {};

TEST_F(FingerTest, FindsWhatStandsFarDownAList) {
    // Forty rows of height 100 in a table of height 300: about three show at a time, and the last
    // begins 3,900 from the top.
    struct LongList : PopupBaseView, TableViewDataSource, TableViewDelegate {
        LongList() {
            auto* table = TableView::create(this, {600, 300});
            table->setTableDelegate(this);
            addChild(table);
            setContentSize({600, 300});
        }
        ssize_t numberOfCellsInTableView(TableView*) override { return 40; }
        Size cellSizeForTable(TableView*) override { return {600, 100}; }
        TableViewCell* tableCellAtIndex(TableView*, ssize_t row) override {
            auto* cell = make<TableViewCell>();
            auto* label = make<Label>();
            label->setString(fmt::format("Row {}", row));
            // Row 7 alone is a picture, so `tapPicture` has just one thing to find.
            Node* shown = row == 7 ? static_cast<Node*>(CCLoadSprite::createSprite("loading_1.png")) : label;
            shown->setPosition(300, 50);
            cell->addChild(shown);
            return cell;
        }
        void tableCellTouched(TableView*, TableViewCell* cell) override { tapped.push_back(cell->getIdx()); }
        std::vector<ssize_t> tapped;
    };
    Ref list = make<LongList>();
    openAsPopup(list.get());
    // The search has to go to the very end first and then back up twice.
    tapText("Row 39");
    tapText("Row 20");
    tapPicture("loading_1.png");
    EXPECT_THAT(list->tapped, testing::ElementsAre(39, 20, 7));
}

}  // namespace
