/*
 * Tests the pages on which an alliance is changed, by tapping and typing as a player would. The
 * fixture makes the player leader, so that a test starts with every right and lowers the rank
 * where it matters. The results are read in up to four places: the screen, the orders that were
 * sent, the server's record and the game's own model. Much of it concerns what happens when an
 * order is refused, delayed or loses its answer, as typed text must then neither vanish unseen nor
 * be paid for twice.
 */
#include "game/alliance/News.h"
#include "game/alliance/settings/AllianceChangeFunCell.h"
#include "game/alliance/settings/FlagChoosers.h"
#include "game/alliance/settings/RecruitmentEditors.h"
#include "game/alliance/settings/UpdateAllianceInfoView.h"
#include "game/base/LocalController.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/State.h"
#include "game/settings/options/LanguageTile.h"
#include "game/texts/mail/Mailbox.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/text/InputFieldMultiLine.h"
#include "host/server/people/Alliances.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/ui/Reading.h"
#include "tests/game/ui/Typing.h"

using namespace engine;
using namespace testing;

namespace {

class AllianceSettings : public Story {
protected:
    AllianceSettings() { takeRank(server, AllianceRank::Leader); }

    // Closes whatever is open first, so a test may call it again and get a fresh page each time.
    // Without a kind all rows start closed.
    static void open(int kind = UpdateAllianceInfoView::noRow) {
        popups().removeAllPopupView();
        Story::open(UpdateAllianceInfoView::create(kind));
    }

    /// Adds and opens a row that no rank is offered.
    static void openExtra(AllianceChangeFunCell::Kind kind) {
        open();
        shown<UpdateAllianceInfoView>()->addRow("Extra", kind);
        shown<UpdateAllianceInfoView>()->openRow(kind);
        pass(0.1f);
    }

    Dictionary& onServer() { return *ownAlliance(server); }
};

TEST_F(AllianceSettings, EachRankIsOfferedWhatItMayChange) {
    const std::pair<int, std::vector<std::string>> cases[] = {
        {3, {}},
        {4, {"Announcement", "Introduction", "Recruitment"}},
        {5, {"Announcement", "Introduction", "Recruitment", "Name", "Tag"}},
    };
    for (auto& [rank, rows] : cases) {
        takeRank(server, rank);
        open();
        // Compares the whole list, so a row too many or in another order fails as well.
        EXPECT_EQ(textsOn(shown<UpdateAllianceInfoView>()), rows) << rank;
    }
}

TEST_F(AllianceSettings, RowsComeAndGoWithTheRankWhileTheyAreOpen) {
    open();
    tapText("Introduction");
    tapText("Edit");
    type(" By the sea.");
    // Rank 4 takes the Name row away and rank 5 brings it back. The introduction is being edited
    // all the while and must keep what was typed.
    for (auto [rank, hasName] : {std::pair{4, false}, {5, true}}) {
        server.push("player.rank", recordOf({{"rank", rank}}));
        pass(0.5f);
        // The count is compared with a bool, so true stands for exactly one such row and false for
        // none.
        EXPECT_EQ(std::ranges::count(screen(), "Name"), hasName) << rank;
        EXPECT_THAT(shown<InputFieldMultiLine>()->getText(), EndsWith(" By the sea.")) << rank;
    }
    server.push("player.rank", recordOf({{"rank", 1}}));
    pass(0.5f);
    EXPECT_THAT(textsOn(shown<UpdateAllianceInfoView>()), IsEmpty());
}

TEST_F(AllianceSettings, ARefusedAnnouncementStaysADraft) {
    auto before = ownAlliance().announce;
    open();
    tapText("Announcement");
    tapText(before);  // where it will be typed
    type(" Or at nine.");
    // The rank is lost between typing and saving, so the announcement is refused and Confirm
    // closes the notice.
    takeRank(server, AllianceRank::Lowest);
    tapText("Save");
    tapText("Confirm");
    EXPECT_EQ(ownAlliance().announce, before);

    takeRank(server, AllianceRank::Officer);
    tapText("Introduction");
    EXPECT_FALSE(shown<InputFieldMultiLine>()) << "one row is open at a time";
    tapText("Announcement");
    // Nothing is typed again here: the draft has outlived the refusal and the opening of another
    // row.
    tapText("Save");
    EXPECT_EQ(onServer().text("announce"), before + " Or at nine.");
    EXPECT_THAT(screen(), Contains(before + " Or at nine."));
}

TEST_F(AllianceSettings, OnlyAFreeNameOrTagOfTheRightLengthIsSent) {
    struct Case {
        AllianceChangeFunCell::Kind kind;
        const char *typed, *button;
        int checks, changes;
    };
    // Checks are the questions whether a name or tag is free, changes the orders that follow. Two
    // letters or seventeen are wrong for a name and are not even asked about, while WLF is asked
    // about, turns out to be taken and goes no further.
    const Case cases[] = {
        {AllianceChangeFunCell::Name, "Ab", "Change", 0, 0},
        {AllianceChangeFunCell::Name, "Abcdefghijklmnopq", "Change", 0, 0},
        {AllianceChangeFunCell::Name, "Crows", "Change", 1, 1},
        {AllianceChangeFunCell::Tag, "RVN", "Free", 0, 0},
        {AllianceChangeFunCell::Tag, "WLF", "Free", 1, 0},
        {AllianceChangeFunCell::Tag, "CR", "Free", 1, 0},
        {AllianceChangeFunCell::Tag, "CRW", "Free", 1, 1},
    };
    for (auto& row : cases) {
        open(row.kind);
        // Forgets the orders of the rows before, so that the counts below belong to this row
        // alone.
        sent.clear();
        typeInto(0, row.typed);
        tapText(row.button);
        EXPECT_EQ(sent.count("al.name") + sent.count("al.abbr"), row.checks) << row.typed;
        EXPECT_EQ(sent.count("al.attr"), row.changes) << row.typed;
    }
    EXPECT_EQ(ownAlliance().name + ownAlliance().abbr, "CrowsCRW");
    EXPECT_THAT(screen(), Contains("500")) << "the next tag has its price";
}

TEST_F(AllianceSettings, ANameWhoseCheckGotNoAnswerMayBeTried) {
    open(AllianceChangeFunCell::Name);
    typeInto(0, "Crow");
    // The question goes out while the last letter is typed, and its answer never comes. That must
    // not block the button, since the server judges the name again anyway when the change arrives.
    loseAnswerTo(server, [] { type("s"); });
    tapText("Change");
    EXPECT_EQ(ownAlliance().name, "Crows");
}

TEST_F(AllianceSettings, TheSwitchClosesTheAllianceAndRestrictionsAreCapped) {
    open(AllianceChangeFunCell::Recruitment);
    // The knob is found by its distance from the middle of the editor, so this offset has to
    // follow when the page is laid out anew. It sits on the right while the alliance is open, and
    // dragging it to the left closes it.
    auto knob = middleOf(shown<RecruitmentEditor>()) + Vec2{60, 103};
    touch(knob, knob - Vec2{100, 0});
    pass(0.5f);
    EXPECT_EQ(onServer().integer("recruit"), 0);

    typeInto(0, "99");
    typeInto(1, "1200");
    tapText("Save");
    // The castle level of 99 is cut to 30, while the power of 1200 is stored as typed.
    EXPECT_EQ(onServer().integer("castleRestriction"), 30);
    EXPECT_EQ(ownAlliance().powerRestriction, 1200);

    ownAlliance().recruit = 1;  // another officer has been faster
    constexpr Vec2 boxForAll{-242, 169};
    // The game already believes the alliance to be open while the server still has it closed, so
    // only an order that is really sent can make the next check hold.
    tap(middleOf(shown<RecruitmentEditor>()) + boxForAll);
    pass(0.5f);
    EXPECT_EQ(onServer().integer("recruit"), 1);
    // The alliance is open at this point, so the first tap closes it and the second opens it
    // again.
    for (int recruit : {0, 1}) {
        tap(knob);
        pass(0.6f);
        EXPECT_EQ(onServer().integer("recruit"), recruit) << "a tap turns the switch over";
    }
}

TEST_F(AllianceSettings, WhatIsTypedOutlivesTheOtherOrdersOfItsPage) {
    // Closed on both sides before the page opens, so the knob starts on the left, where turnSwitch
    // takes hold of it.
    onServer().set("recruit", 0);
    ownAlliance().recruit = 0;
    open(AllianceChangeFunCell::Recruitment);
    auto typed = [] { return allShown<EditBox>().at(0)->getText() + "/" + allShown<EditBox>().at(1)->getText(); };
    auto turnSwitch = [] {
        auto knob = middleOf(shown<RecruitmentEditor>()) + Vec2{-60, 103};
        touch(knob, knob + Vec2{100, 0});
        pass(0.5f);
    };
    typeInto(0, "12");
    typeInto(1, "3400");
    // The first turn is refused and the second accepted, and the two restrictions, typed but not
    // saved, must survive both.
    refuse("al.attr", Text::cannotBeDoneHere);
    turnSwitch();
    tapText("Confirm");
    EXPECT_EQ(typed(), "12/3400") << "after a refusal";
    hurry(1);
    // The test supplies this answer itself, so the game's own value is what gets checked
    // afterwards.
    answerWith("al.attr", "{}");
    turnSwitch();
    EXPECT_EQ(ownAlliance().recruit, 1);
    EXPECT_EQ(typed(), "12/3400");

    open(AllianceChangeFunCell::Name);
    typeInto(0, "Crows");
    // With the answer a second away, the second name is typed while the first is still under way.
    // Only Crows is stored, and the field is empty in the end.
    server.delay = 1;
    tapText("Change");
    pass(0.2f);
    typeInto(0, "Nest");
    hurry(2);
    EXPECT_EQ(ownAlliance().name, "Crows");
    EXPECT_EQ(allShown<EditBox>().at(0)->getText(), "") << "nothing can be typed that would be lost";
}

TEST_F(AllianceSettings, ANameWhoseAnswerIsLostIsPaidOnce) {
    open(AllianceChangeFunCell::Name);
    typeInto(0, "Crows");
    loseAnswerTo(server, [] { tapText("Change"); });
    // The change went through although its answer was lost, and the game has learned of it by now.
    // A second tap therefore has nothing left to send.
    ASSERT_EQ(ownAlliance().name, "Crows");
    sent.clear();
    tapAndWait("Change");
    EXPECT_EQ(sent.count("al.attr"), 0);
}

TEST_F(AllianceSettings, OnlyTheTitlesThatWereTypedChange) {
    openExtra(AllianceChangeFunCell::RankTitles);
    typeInto(0, "Eg");
    typeInto(2, "Crow");
    tapText("Change");
    // Two letters are too few for a title, and one bad title holds back the whole order, the good
    // one included.
    EXPECT_EQ(sent.count("al.rankname.set"), 0);
    // The letter is added to what stands in the field, making it Egg. Scout, which nobody touched,
    // has to stay.
    typeInto(0, "g");
    tapText("Change");
    EXPECT_THAT(screen(), IsSupersetOf({"Egg", "Scout", "Crow"}));

    openExtra(AllianceChangeFunCell::TerritoryNames);
    typeInto(0, "Nest");
    typeInto(4, "Nowhere");
    tapText("Change");
    // The fifth field has no territory behind it: its uid goes out empty, and the name typed there
    // is dropped.
    EXPECT_TRUE(sent.has("al.territoryname.set", R"({"nameOne": "Nest", "nameFive": "", "uidFive": ""})"));

    openExtra(AllianceChangeFunCell::Language);
    tapText("Deutsch");
    EXPECT_EQ(onServer().text("language"), "115602");
}

TEST_F(AllianceSettings, ARankWithTheRightChangesFlagAndEmblem) {
    // A reference into the game's own table of rights and not a copy, so the change works at once
    // but also has to be undone at the end.
    auto& leadersRights = *rowFor(7105);
    leadersRights.set("flag", 1);  // no screen leads there: the table grants it to nobody
    for (int rank : {4, 5}) {
        takeRank(server, rank);
        popups().removeAllPopupView();
        openAsPopup(AllianceCheckView::create());
        tapPicture("Knight.png");
        tapText("Change");
        // Rank 4 has no such right, so his choice changes nothing and the icon is still Snow; rank
        // 5 gets the Knight.
        EXPECT_EQ(ownAlliance().icon, rank == 5 ? "Knight" : "Snow");
    }
    EXPECT_FALSE(isAnyViewOpen());

    openAsPopup(ChangeAllianceFlagView::create());
    tapPicture("Alliance_symbol007.png");
    // The button is found by the price written on it.
    tapText("200");
    EXPECT_EQ(onServer().text("icon"), "Alliance_symbol007");
    // One notice for the Knight and one for the symbol; the vain attempt with rank 4 must not post
    // any.
    EXPECT_EQ(posted.count(News::allianceFlagChanged), 2);
    // The table outlives this test, so the right is taken back for those that follow.
    leadersRights.set("flag", 0);
}

}  // namespace
