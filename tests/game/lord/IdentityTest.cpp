/*
 * Checks how a lord changes his name, portrait and signature, what each change costs, and what the
 * popups say meanwhile. A typed name is first judged by the game itself, then by a check on the
 * server, and the server judges again when the change is sent, so the two verdicts may differ. A
 * change uses up its item if he has one and is offered for gold if he has none; the tests compare
 * item counts and gold before and after.
 */
#include "engine/draw/SpriteFrame.h"
#include "engine/widgets/EditBox.h"
#include "game/alliance/settings/AllianceEditAnnounceView.h"
#include "game/base/LocalController.h"
#include "game/common/texts/NameTexts.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/items/use/UseToolView.h"
#include "game/lord/cards/RoleInfoView.h"
#include "game/lord/identity/ChangeAutograghView.h"
#include "game/lord/identity/ChangeNickNameView.h"
#include "game/lord/identity/ChangePicView.h"
#include "game/lord/identity/FallChangeView.h"
#include "game/lord/pictures/ChangePicPopupView.h"
#include "game/models/State.h"
#include "game/settings/CDkeyPopUpView.h"
#include "game/texts/Dialogs.h"
#include "game/texts/lord/Cards.h"
#include "game/texts/lord/Profile.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/server/player/Goods.h"
#include "host/server/player/User.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/ui/Typing.h"

using namespace engine;
using testing::Contains;
using testing::Not;

namespace {

/// A lord changes his name, his portrait and his signature.
struct IdentityTest : Story {};

TEST_F(IdentityTest, ARefusedNameCostsNothingAndAnAcceptedOneItsItem) {
    tap(Vec2{50, 1085});  // the lord's head in the HUD
    pass(1);
    tapAndWait(textFor(Text::profileDetails));
    tapAndWait(nameWithAlliance(ownAlliance().abbr, player().name));
    answerWith("user.check.nickName", R"({"length": 6, "exist": 0})");  // it is taken between the check and the change
    typeAnew("Osmund");
    tapAndWait(textFor(Text::renameLord));
    EXPECT_THAT(screen(), Contains(textFor("name_taken")));
    EXPECT_EQ(player().name, "Rowena");
    EXPECT_EQ(countOf(ItemId::Rename), 1);

    // Puts the refusal's dialog away. The popup below is still open, so the next name can be typed
    // without starting over, and the one item is still there to pay for it.
    tapAndWait(textFor(Text::confirm));
    typeAnew("Robin");
    auto gold = player().gold;
    tapAndWait(textFor(Text::renameLord));
    EXPECT_TRUE(front<RoleInfoView>());
    EXPECT_THAT(screen(), Contains(nameWithAlliance(ownAlliance().abbr, "Robin")));
    EXPECT_EQ(userOf(server).text("name"), "Robin");
    EXPECT_EQ(countOf(ItemId::Rename), 0);
    EXPECT_EQ(player().gold, gold);

    // The only item is gone now, so the button offers to buy and asks for a confirmation. Nothing
    // is typed here: the name comes from the popup itself.
    tapAndWait(nameWithAlliance(ownAlliance().abbr, "Robin"));
    tapAndWait(textFor(Text::buyAndRename));
    tapAndWait(textFor(Text::confirm));
    EXPECT_NE(player().name, "Robin") << "the die's name, for gold";
    EXPECT_EQ(player().gold, gold - 500);
}

TEST_F(IdentityTest, WhoseItemIsUsedUpElsewhereReadsThePrice) {
    struct Change {
        void (*open)();
        int item;
        const char* price;
    };
    player().pic = "";  // so that the first portrait on show is not his
    auto choosePortrait = [] {
        openAsPopup(ChangePicView::create());
        tapPicture("g008.png");
    };
    for (auto& change : {Change{[] { openPopup(ChangeNickNameView::create()); }, ItemId::Rename, "500"},
                         Change{[] { openPopup(ChangePicPopupView::create()); }, ItemId::Portrait, "200"},
                         Change{choosePortrait, ItemId::Portrait, "200"}}) {
        change.open();
        EXPECT_THAT(screen(), Not(Contains(change.price)));
        // The item is spent on the server and the new count pushed while the popup is open, so the
        // popup has to follow the news and can't rely on the count from its opening.
        pushItem(server, *ServerCity(server).spendItem(change.item));
        pass(0.1f);
        EXPECT_THAT(screen(), Contains(change.price));
        popups().removeAllPopupView();
        // The next change needs its item again: both ways to choose a portrait use the same one.
        giveItem(server, change.item);
    }
}

TEST_F(IdentityTest, UnfitNamesAreExplainedAndNotSent) {
    // Only the server's record is renamed. The game still takes her for Rowena, so it is the
    // server's check that calls "Wren" taken.
    userOf(server).set("name", "Wren");
    openPopup(ChangeNickNameView::create());
    for (auto [name, why] : {std::pair{"(", Text::nameBeginsWithBracket},
                             {"王", Text::nameIsTooShort},
                             {"Al", Text::nameIsTooShort},
                             {"Bartholomew", Text::nameIsTooLong},
                             {"王王王王王王", Text::nameIsTooLong},
                             {" Wren ", Text::nameIsTaken},
                             {"\u3000  ", Text::charactersLeft}}) {
        typeAnew(name);
        EXPECT_THAT(screen(), Contains(textFor(why, "10"))) << name;
        tapAndWait(textFor(Text::renameLord));
    }
    EXPECT_EQ(sent.count("user.modify.nickName"), 0);
    typeAnew("Rosalind");
    EXPECT_THAT(screen(), Contains(textFor(Text::charactersLeft, "2")));
    // Thai and Vietnamese letters count as one each, however many bytes they take: both names have
    // 6, which leaves 4.
    for (auto name : {"นเรศวร", "Nguyễn"}) {
        typeAnew(name);
        EXPECT_THAT(screen(), Contains(textFor(Text::charactersLeft, "4"))) << name;
    }
    typeAnew("王王王王王");
    EXPECT_THAT(screen(), Contains(textFor(Text::charactersLeft, "0")));
}

TEST_F(IdentityTest, AVerdictCountsOnlyForTheNameThatItAnswers) {
    userOf(server).set("name", "Wren");
    openAsPopup(ChangeNickNameView::create());
    // When the button is tapped, 0.8 + 0.6 = 1.4 have passed, less than the server's delay of 2,
    // so no verdict is there yet. The one on "Wre" arrives first, while the field already reads
    // "Wren", and must not let the rename go out.
    server.delay = 2;
    typeAnew("Wre");
    pass(0.8f);
    typeAnew("Wren");
    pass(0.6f);
    tapText(textFor(Text::renameLord));
    hurry(3);
    EXPECT_EQ(sent.count("user.modify.nickName"), 0);
}

TEST_F(IdentityTest, WhyTheServerRefusesANameStandsBelowIt) {
    openAsPopup(ChangeNickNameView::create());
    refuse("user.check.nickName", Text::lineBreaksNotAllowed);
    typeAnew("Robin");
    pass(0.5f);
    EXPECT_THAT(screen(), Contains(textFor(Text::lineBreaksNotAllowed)));
    EXPECT_TRUE(front<ChangeNickNameView>()) << "and no dialog keeps her from typing on";
}

TEST_F(IdentityTest, ANameWhoseCheckGotNoAnswerCountsAsUnknownAndMayBeTried) {
    openAsPopup(ChangeNickNameView::create());
    typeAnew("Robi");
    // The last letter completes "Robin", and the answer to the check of that name is lost. No
    // green mark may claim that the name is free, yet the button has to work.
    loseAnswerTo(server, [] { type("n"); });
    EXPECT_TRUE(std::ranges::none_of(
        allShown<Sprite>(), [](auto* mark) { return mark->getFrame() == FrameCache::shared().getFrame("green_yes.png"); }));
    tapAndWait(textFor(Text::renameLord));
    EXPECT_EQ(player().name, "Robin");
}

TEST_F(IdentityTest, ATapThatPutsTheKeyboardAwayLeavesThePopupOpen) {
    struct Popup {
        void (*open)();
        void (*write)();
    };
    constexpr Vec2 beside{320, 20};
    for (auto& popup : {Popup{[] { openPopup(ChangeAutograghView::create()); }, [] { typeAnew("WELCOME"); }},
                        Popup{[] { openPopup(CDkeyPopUpView::create()); }, [] { typeAnew("WELCOME"); }},
                        Popup{[] { openPopup(AllianceEditAnnounceView::create("Rally!", true)); },
                              [] {
                                  tapText("Rally!");
                                  type("WELCOME");
                              }}}) {
        popup.open();
        settle();
        popup.write();
        // The first tap beside the popup only ends the typing and keeps the text. The same tap
        // closes the popup once the keyboard is away.
        tap(beside);
        hurry(1);
        EXPECT_TRUE(isAnyViewOpen());
        EXPECT_THAT(screen(), Contains(testing::HasSubstr("WELCOME")));
        tap(beside);
        hurry(1);
        EXPECT_FALSE(isAnyViewOpen());
    }
}

TEST_F(IdentityTest, APortraitCostsItsItemAndIsThenOfferedForGold) {
    auto choose = [](const std::string& picture) {
        openAsPopup(ChangePicView::create());
        tapPicture(picture + ".png");
        tapAndWait(textFor(Text::confirm));
    };
    player().pic = "g007";
    choose("g007");
    EXPECT_EQ(sent.count("pic.change"), 0);
    int items = countOf(ItemId::Portrait);
    // With a picVer of 1 he shows a photo of his own, so "g007" is now a real change although pic
    // already holds it. Both sides are set, or the server would judge by another portrait than the
    // game.
    player().picVer = 1;
    update(userOf(server), *recordOf({{"pic", "g007"}, {"picVer", 1}}));
    choose("g007");
    EXPECT_FALSE(player().isUseCustomPic()) << "back from a photo";
    EXPECT_EQ(countOf(ItemId::Portrait), items) << "which is free";
    choose("g008");
    EXPECT_EQ(player().pic, "g008");
    EXPECT_EQ(countOf(ItemId::Portrait), 0);
    // No item is left after "g008", so the next choice leads to the view that offers the item for
    // gold.
    choose("g012");
    EXPECT_TRUE(front<UseToolView>());
}

TEST_F(IdentityTest, CitiesAreSigned) {
    // Without a rename item the popup for names would show its price of 500, and the signature's
    // popup must not.
    toolOf(ItemId::Rename).setCNT(0);
    openAsPopup(ChangeAutograghView::create());
    EXPECT_THAT(screen(), Not(Contains("500"))) << "only a name has a price";
    typeAnew("(no");
    EXPECT_THAT(screen(), Contains(textFor(Text::nameBeginsWithBracket)));
    typeAnew("Keep out");
    tapAndWait(textFor(Text::signProfile));
    EXPECT_EQ(player().autograph, "Keep out");

    openPopup(FallChangeView::create("7"));
    pass(0.5f);
    // Two rows are tapped in turn and only the later one may count. The signature goes to the city
    // of uid "7", so his own autograph has to stay "Keep out".
    for (size_t row : {3, 2}) tap(middleOf(allShown<ListRow>().at(row)));  // he thinks better of it
    pass(0.5f);
    tapAndWait(textFor(Text::confirm));
    EXPECT_TRUE(sent.has("user.modify.autograph", R"({"uid": "7", "autograph": "Our gates are open to friends."})"));
    EXPECT_EQ(player().autograph, "Keep out");
}

}  // namespace
