/*
 * Plays through the game's dialogs and fly hints as a player would, with taps at fixed places and
 * time passed by hand. Callbacks made by the fixture write a word into a shared list, and tests
 * take that list to see which answer was given. What is on screen is read as texts, for dialogs
 * from the front popup and for hints from the hint layer. Time matters throughout: new dialogs
 * ignore taps beside them at first, and hints wait for one another.
 */
#include "engine/draw/SpriteFrame.h"
#include "engine/widgets/ScrollView.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/chat/ChatController.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/login/LogoutCommand.h"
#include "game/models/State.h"
#include "game/texts/Dialogs.h"
#include "game/texts/world/Marches.h"
#include "game/ui/dialogs/ConfirmDialogView.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/dialogs/WarningView.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/FlyHint.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/News.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/popups/WaitInterface.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

namespace {

// Places for a window 640 wide. A single button stands in the middle at 320; with two, they stand
// 112 to either side of it.
constexpr Vec2 middle{320, 568}, ok{320, 429}, yes{208, 429}, no{432, 429}, beside{320, 100}, cross{541, 748};

struct DialogsTest : RunningGame {
    DialogsTest() {
        scenes().currentSceneId = SceneController::City;
        player().gold = 1000;
    }

    // The callback writes into this fixture and keeps the bare pointer to its word, so it is meant
    // for string literals and for dialogs that end with the test.
    Callback* tell(const char* news) {
        return Callback::create(nullptr, [this, news](Object*) { told.emplace_back(news); });
    }
    // Empties the list as well, so each check sees what was told since the last one.
    std::vector<std::string> take() { return std::exchange(told, {}); }
    static std::vector<std::string> read() { return textsOn(front()); }

    std::vector<std::string> told;
};

TEST_F(DialogsTest, AQuestionIsAnsweredByItsButtonsOrByATapBeside) {
    struct Case {
        Vec2 place;
        std::vector<std::string> answer;
    };
    for (auto& [place, answer] : {Case{yes, {"yes"}}, Case{no, {"no"}}, Case{beside, {"close"}}, Case{cross, {"close"}}}) {
        auto* dialog = YesNoDialog::show("Shall we march?", tell("yes"), 0, tell("no"));
        dialog->setCloseCallback(tell("close"));
        dialog->showCancelButton();
        // A tap on the dialog itself neither answers nor closes it, which the texts read next
        // confirm.
        tap(middle);
        EXPECT_THAT(read(),
                    ElementsAre(textFor(Text::dialogTitle), "Shall we march?", textFor(Text::cancel), textFor(Text::confirm)));
        // A tap beside is ignored while the dialog is new, so the test waits before tapping.
        pass(0.5f);
        tap(place);
        EXPECT_EQ(take(), answer);
        EXPECT_EQ(front(), nullptr);
    }
}

TEST_F(DialogsTest, TheBackKeyIsNoWayAroundWhatMustFollowADialog) {
    // With the last argument true, the cancel key runs the callback of the one button instead of
    // closing in silence.
    YesNoDialog::showVariableTitle("You have been logged out.", tell("quit"), "Quit", true)->keypressedBtnCancel();
    EXPECT_THAT(take(), ElementsAre("quit"));
}

TEST_F(DialogsTest, ADialogMayStayOpenAfterANo) {
    auto* dialog = YesNoDialog::show("Shall we march?", nullptr, 0, tell("no"));
    dialog->showCancelButton();
    dialog->setCloseOnNoButton(false);
    // The dialog stays open after the first tap, so it is this setting that keeps the second from
    // telling "no" again.
    dialog->setDisableWhenTouched(true);
    tap(no);
    tap(no);
    EXPECT_THAT(take(), ElementsAre("no"));
    EXPECT_EQ(front(), dialog);
}

TEST_F(DialogsTest, ALongTextShowsWholeLinesAndThatItGoesOn) {
    std::string text = "First";
    for (int line = 2; line <= 9; ++line) text += fmt::format("\n{}", line);
    YesNoDialog::showYesDialog(text);
    // Looks for the arrow picture among the sprites shown, the sign that more text follows.
    auto goesOn = [] {
        return std::ranges::any_of(allShown<Sprite>(), [](auto* sprite) {
            return sprite->getFrame() == FrameCache::shared().getFrame("icon_arrow.png");
        });
    };
    auto* box = shown<ScrollView>();
    float lines = box->getViewSize().height / firstOf<Label>(box)->getLineHeight();
    // The box must be a whole number of lines high, or the last one would be cut through.
    EXPECT_NEAR(lines, std::round(lines), 0.01f);
    EXPECT_TRUE(goesOn());
    // Offset zero shows the end of the text, so the arrow has to go.
    box->setContentOffset({});
    EXPECT_FALSE(goesOn());
}

TEST_F(DialogsTest, ATickedBoxTellsOfEveryChange) {
    YesNoDialog::show("Shall we march?", nullptr, 0, nullptr, tell("changed"));
    // The callback already runs once while the dialog opens, before anybody has touched the box.
    EXPECT_THAT(take(), ElementsAre("changed"));
    tap(middle - Vec2{158, 76});
    EXPECT_THAT(take(), ElementsAre("changed"));
    EXPECT_THAT(read(), Contains(textFor(Text::doNotAskAgainToday)));
}

// The time shown is one second less than what is left: 8 reads as 7 and costs 80, 5 reads as 4 and
// costs 50, and 3 reads as 2 and is free. With 1 left the dialog closes without a yes.
TEST_F(DialogsTest, ThePriceOfAWaitFallsUntilItIsFreeAndOver) {
    int left = 8;
    auto wait = [&](int seconds) {
        left -= seconds;  // also more than have passed: allies help
        pass(1);
    };
    YesNoDialog::showTime(
        "Finish now?", tell("yes"), [&] { return left; }, [&] { return left > 3 ? 10 * left : 0; });
    auto timeLeft = [](int seconds) { return textFor(Text::countdownTimeLeft) + "00:00:0" + std::to_string(seconds); };
    EXPECT_THAT(read(), testing::IsSupersetOf({std::string("80"), std::string("Speed up"), timeLeft(7)}));
    wait(3);
    EXPECT_THAT(read(), testing::IsSupersetOf({std::string("50"), timeLeft(4)}));
    wait(2);
    EXPECT_THAT(read(), testing::IsSupersetOf({textFor(Text::freeNow), timeLeft(2)}));
    EXPECT_THAT(read(), Not(Contains("40")));
    wait(2);
    EXPECT_EQ(front(), nullptr);
    EXPECT_THAT(take(), IsEmpty());
}

TEST_F(DialogsTest, AQuestionThatHasLostItsPointClosesAndTakesNoYes) {
    for (bool isTappedAtOnce : {false, true}) {
        bool holds = true;
        YesNoDialog::show("Put out the fire?", tell("yes"))->holdsWhile([&] { return holds; });
        pass(1.1f);
        ASSERT_THAT(read(), Contains("Put out the fire?"));
        holds = false;
        // The tap comes before any time has passed, so the condition must be asked again at the
        // tap and not just at intervals.
        if (isTappedAtOnce) tap(ok);
        else pass(1);
        EXPECT_EQ(front(), nullptr) << isTappedAtOnce;
        EXPECT_THAT(take(), IsEmpty());
    }
}

TEST_F(DialogsTest, WhatWasFreeWhenItWasReadIsAskedAboutAgain) {
    int price = 0;
    YesNoDialog::showTime(
        "Finish now?", tell("yes"), [] { return 3600; }, [&] { return price; });
    ASSERT_THAT(read(), Contains(textFor(Text::freeNow)));
    // The price rises after the player has read that it is free. The first tap must therefore
    // spend nothing and show the new price; the second tap agrees to it.
    price = 3600;
    tap(ok);
    EXPECT_THAT(take(), IsEmpty());
    EXPECT_THAT(read(), testing::IsSupersetOf({std::string("3,600"), std::string("Speed up")}));
    pass(1);
    tap(ok);
    EXPECT_THAT(take(), ElementsAre("yes"));
}

TEST_F(DialogsTest, ACountdownKnowsHowLongTheGameWasInTheBackground) {
    YesNoDialog::showTimeWithDes("Not yet.", "Wait: ", 3600);
    skip(1800);
    // Half of the hour went by in the background. 29:58 is 1798 seconds, so the jump is counted
    // and not just the frames drawn.
    EXPECT_THAT(read(), Contains("Wait: 00:29:58"));
    skip(1800);
    EXPECT_EQ(front(), nullptr);
}

TEST_F(DialogsTest, WhatIsDoneAlreadyIsNotOfferedForGold) {
    // With no seconds left, the dialog does not open at all.
    YesNoDialog::showTime(
        "Finish now?", tell("yes"), [] { return 0; }, 0);
    EXPECT_EQ(front(), nullptr);
}

TEST_F(DialogsTest, AModeratorChoosesForHowLongAPlayerIsSilent) {
    // Set to 0 first, so the 3600 below must come from opening the choice.
    chat().setBanTime(0);
    YesNoDialog::show("Silence?", nullptr)->showMuteTimeNode();
    EXPECT_EQ(chat().getBanTime(), 3600);
    // The choices stand in two rows of two, from one hour to four. The last tap hits none of them
    // and leaves the four hours as they are.
    for (auto [place, seconds] :
         {std::pair(Vec2{112, -6}, 7200), {Vec2{-112, -62}, 10800}, {Vec2{112, -62}, 14400}, {Vec2{0, 100}, 14400}}) {
        tap(middle + place);
        EXPECT_EQ(chat().getBanTime(), seconds);
    }
}

TEST_F(DialogsTest, NewsWaitUntilTheJavaChatIsClosed) {
    ChatServiceVantor::isChatShowing = true;
    // The dialog is returned although it is not on screen yet, so it can still be given a title
    // and a second button while it waits.
    auto* dialog = YesNoDialog::showVariableTitle("The server stops", tell("yes"), "Good", true);
    dialog->setTitileInfo("Maintenance");
    dialog->showCancelButton();
    ChatServiceVantor::isForumShowing = true;
    // While the forum is open, a dialog is not kept for later: the call gives null, and its text
    // does not turn up afterwards.
    EXPECT_EQ(YesNoDialog::showYesDialog("Nobody reads this"), nullptr);
    ChatServiceVantor::isForumShowing = ChatServiceVantor::isChatShowing = false;
    EXPECT_THAT(read(), IsEmpty());
    pass(0.6f);
    EXPECT_THAT(read(), ElementsAre("Maintenance", "The server stops", textFor(Text::cancel), "Good"));
    // This dialog was made with the last argument true, so a tap beside it counts as its answer.
    tap(beside);
    EXPECT_THAT(take(), ElementsAre("yes"));

    ChatServiceVantor::isChatShowing = true;
    // This one has to wait and the next opens after the chat is closed, so the loop below finds
    // the later one on top.
    YesNoDialog::showYesDialog("You may leave");
    ChatServiceVantor::isChatShowing = false;  // for the first has closed it
    YesNoDialog::showYesDialog("You must leave");
    for (auto* news : {"You must leave", "You may leave"}) {
        pass(1);
        EXPECT_THAT(read(), Contains(news)) << "the newer is in front";
        tap(beside);
    }

    ChatServiceVantor::isChatShowing = true;
    YesNoDialog::showYesDialog("The kingdom rests");
    ChatServiceVantor::isChatShowing = false;
    // Throwing away the player's objects must also drop the dialog that still waits.
    PlayerObjects::purge();
    releaseFrameObjects();
    pass(0.1f);
    EXPECT_THAT(read(), IsEmpty()) << "it was meant for the player who has left";
}

TEST_F(DialogsTest, WhatIsMissingCanBeBought) {
    const MissingGoods missing{.wood = 12500, .food = 20, .item = 200201, .itemCount = 2};
    constexpr Vec2 buy{190, 426}, cancel{450, 426}, food{320, 560};
    struct Case {
        Vec2 place;
        std::vector<std::string> answer;
        bool closes;
    };
    // Buying answers, while cancel and a tap beside close in silence. A tap on the food row closes
    // the dialog and opens advice instead, and a tap on its upper part does nothing.
    for (auto& [place, answer, closes] : {Case{buy, {"bought"}, true}, Case{cancel, {}, true}, Case{beside, {}, true},
                                          Case{food, {}, true}, Case{{320, 690}, {}, false}}) {
        popups().addPopupView(ConfirmDialogView::create([&] { return Shortage{missing, 120}; }, tell("bought"), "", "Build"));
        // 12,500 wood is shortened to 12.5K, while the small amounts are written out. 120 is the
        // price that came with the shortage.
        EXPECT_THAT(read(), ElementsAre(textFor(Text::missingGoodsTitle), textFor(Text::askToBuyMissingGoods),
                                        textFor(Text::stillMissing), "12.5K", "20", "2", "Build", "120", textFor(Text::cancel)));
        pass(0.5f);
        tap(place);
        EXPECT_EQ(take(), answer);
        if (place == food) {
            EXPECT_THAT(read(), testing::Contains(textFor(Text::growStronger)));  // advice on how to get more
            // The advice is taken away so that the check below sees whether the dialog beneath it
            // is gone.
            popups().removeLastPopupView();
        }
        EXPECT_EQ(front() == nullptr, closes);
    }
}

TEST_F(DialogsTest, NoneIsClosedByATapThatWasMeantForWhatItCovers) {
    const std::function<void()> dialogs[] = {
        [] { YesNoDialog::showYesDialog("The server stops"); },
        [] { openPopup(WarningView::create("Delete the lord?", "He is gone then.", {})); },
        [] {
            openPopup(ConfirmDialogView::create([] { return Shortage{{.wood = 1}, 1}; }, nullptr));
        },
    };
    for (auto& open : dialogs) {
        open();
        // Both rounds use the same dialog: the tap after 0.1 seconds must leave it open, and the
        // one half a second later closes it.
        for (bool isSeen : {false, true}) {
            pass(isSeen ? 0.5f : 0.1f);
            tap(beside);
            EXPECT_EQ(front() == nullptr, isSeen);
        }
    }
}

TEST_F(DialogsTest, TipsAreAsHighAsTheirTextAndCloseWithATapBeside) {
    std::string story;
    for (int i = 0; i < 60; ++i) story += "Once upon a time\n";
    popups().addPopupView(TipsNewView::create("Story", "Once upon a time", HorizontalAlignment::Left));
    pass(0.5f);
    tap(middle);
    EXPECT_THAT(read(), ElementsAre("Story", "Once upon a time"));
    // 200 above the middle is beside the short tip, but still inside the long one below, which
    // stays open after the same tap.
    tap(middle + Vec2{0, 200});
    EXPECT_EQ(front(), nullptr);

    popups().addPopupView(TipsTextView::create("Story", story));
    tap(middle + Vec2{0, 200});
    EXPECT_THAT(read(), ElementsAre("Story", story, textFor(Text::confirm)));
    tap({320, 197});  // its button
    EXPECT_EQ(front(), nullptr);

    popups().addPopupView(TipsGuideView::create("Look here", 800));
    pass(0.5f);
    tap({320, 800});
    EXPECT_EQ(front(), nullptr);
}

TEST_F(DialogsTest, WaitingKeepsTouchesFromWhatLiesBelow) {
    YesNoDialog::show("Shall we march?", tell("yes"));
    auto* dialog = front();
    // Without a node to cover, no wait is made.
    EXPECT_EQ(WaitInterface::show(nullptr, ok, {100, 100}, 0), nullptr);
    // The last argument holds this wait back for 5 seconds. The test ends its taps well before
    // that, so it must not catch them.
    CCSafeObject<WaitInterface> unseen = WaitInterface::show(dialog, ok, {100, 100}, 0, 5);
    CCSafeObject<WaitInterface> seen = WaitInterface::show(dialog, ok, {100, 100}, 0);
    tap(ok);
    EXPECT_THAT(take(), IsEmpty());
    seen->remove();
    // An opacity of -1 makes a wait without mask, which lets the tap through to the button.
    WaitInterface::show(dialog, ok, {100, 100}, -1);
    pass(0.4f);
    tap(ok);
    EXPECT_THAT(take(), ElementsAre("yes")) << "neither a wait that nobody sees yet nor one without mask is in the way";
}

// Hides the read of the dialog tests: here the texts come from the hint layer and not from the
// front popup.
struct HintsTest : DialogsTest {
    static std::vector<std::string> read() { return textsOn(scenes().getCurrentLayerByLevel(SceneController::HintLevel)); }
    static FlyHint* hint(const char* text, const char* title = "", const char* icon = "") {
        return FlyHint::create(icon, title, text, 1.5f, 0, true);
    }
};

TEST_F(HintsTest, HintsFollowEachOther) {
    hint("Harvest is in");
    hint("Soldiers are ready");
    // The same text is already waiting, so it is not queued twice and the call gives null.
    EXPECT_EQ(hint("Soldiers are ready"), nullptr);
    pass(0.5f);
    EXPECT_THAT(read(), ElementsAre("Harvest is in"));
    pass(1.5f);
    EXPECT_THAT(read(), ElementsAre("Soldiers are ready"));
    // The first hint is read at 0.5 seconds, the second at 2, and by 4.7 both are gone.
    pass(2.7f);
    EXPECT_THAT(read(), IsEmpty());
}

TEST_F(HintsTest, AnAnswerComesBeforeNewsThatWait) {
    hint("Harvest is in");
    CCCommonUtils::flyNews("ui_wood.png", "Troops are back", "They rest.");
    // Asked for last, but shown before the troops' news, which has not begun yet.
    CCCommonUtils::flyWarning("The target is gone.");
    pass(2);
    EXPECT_THAT(read(), ElementsAre("The target is gone."));
    pass(2);
    EXPECT_THAT(read(), ElementsAre("Troops are back", "They rest."));
}

TEST_F(HintsTest, AHintWhoseSceneEndsDoesNotHoldUpTheNext) {
    hint("Harvest is in");
    hint("Soldiers are ready");
    pass(0.1f);
    // Takes the hint away without letting it end by itself. The queue has to notice this, or the
    // second one would wait for ever.
    scenes().getLevelNode(SceneController::HintLevel)->removeAllChildren();
    pass(0.5f);
    EXPECT_THAT(read(), ElementsAre("Soldiers are ready"));
}

TEST_F(HintsTest, AHintThatWasClearedAwayMayComeAgainAtOnce) {
    hint("Harvest is in");
    post(News::hintsMustGo);
    // A repeated text is refused while its hint is shown or waits, so clearing must forget the
    // text at once.
    EXPECT_TRUE(hint("Harvest is in"));
    pass(0.5f);
    EXPECT_THAT(read(), ElementsAre("Harvest is in"));
}

TEST_F(HintsTest, TheNextPlayerReadsNoHintsOfTheLast) {
    hint("Harvest is in");
    hint("Soldiers are ready");
    // The logout must clear the hint on screen and the waiting one, and leave the queue ready for
    // the next player.
    LogoutCommand::logOutHere();
    pass(0.2f);
    EXPECT_THAT(read(), IsEmpty());
    hint("Welcome");
    pass(0.5f);
    EXPECT_THAT(read(), ElementsAre("Welcome"));
}

TEST_F(HintsTest, HintsStandAboveTheFingerWhereThereIsRoom) {
    // A hint stands 140 above the last touch, so 300 gives 440. From 800 there is no room above,
    // and it goes 140 below, to 660.
    for (auto [finger, place] : {std::pair(300.f, 440.f), {800.f, 660.f}}) {
        tap({320, finger});
        auto* shown = hint("Harvest is in");
        EXPECT_EQ(shown->getPosition(), Vec2(320, place));
        shown->removeSelf();
        pass(0.1f);
    }
}

TEST_F(HintsTest, HintsStandAboveAnOpenDialog) {
    float height = Director::shared().getWinSize().height;
    // The first round has no dialog and expects the middle. It opens one at its end, so the second
    // round expects the place near the top.
    for (float place : {height / 2, height - 150}) {
        CCCommonUtils::flyWarning("Harvest is in");
        auto& hints = scenes().getCurrentLayerByLevel(SceneController::HintLevel)->getChildren();
        ASSERT_EQ(hints.size(), 1);
        EXPECT_EQ(hints[0]->getPositionY(), place);
        pass(3);
        YesNoDialog::showYesDialog("The harvest is in.");
        pass(0.5f);
    }
}

TEST_F(HintsTest, AHintCoversNoDialogThatOpensAfterIt) {
    tap({320, 420});  // as in the middle of the map
    auto* shown = hint("Your message is on its way");
    YesNoDialog::showYesDialog("Your message has no text yet.");
    // The touch at 420 had put the hint where the dialog opens, so it must move although it is
    // already shown.
    EXPECT_EQ(shown->getPositionY(), Director::shared().getWinSize().height - 150);
}

TEST_F(HintsTest, ALongHintStaysUntilItIsRead) {
    // A reference to the layer's own list, so it follows hints as they come and go.
    auto& hints = scenes().getCurrentLayerByLevel(SceneController::HintLevel)->getChildren();
    for (auto [text, stays] :
         {std::pair{"Harvest is in", false},
          {"The harvest is in, the barns are full, and the whole village dances until the morning comes", true}}) {
        CCCommonUtils::flyWarning(text);
        // Looks after 2, 3 and 5 seconds: both texts are there at first, the long one alone at the
        // second look, and neither at the third.
        pass(2);
        EXPECT_FALSE(hints.empty()) << text;
        pass(1);
        EXPECT_EQ(!hints.empty(), stays) << text;
        pass(2);
        EXPECT_TRUE(hints.empty()) << text;
    }
}

TEST_F(HintsTest, NewsOfAMailMakeRoomForOthers) {
    auto* mail = hint("You have mail");
    mail->setMailId("m1");
    mail->setPosition(320, 700);
    // A hint with a mail id is moved by this news instead of removed: from 700 up to 820, then
    // down to 660.
    for (float y : {820.f, 660.f}) {
        post(News::hintsMustGo);
        EXPECT_EQ(mail->getPositionY(), y);
    }
    pass(2.8f);
    EXPECT_THAT(read(), IsEmpty());
}

TEST_F(HintsTest, RowsSlideInOneAfterAnother) {
    // Three titles against two texts and two pictures make no rows, and the call gives null.
    EXPECT_EQ(hint("100;200", "Wood;Stone;Iron", "ui_wood.png;ui_stone.png"), nullptr);
    // Each part ends with a semicolon, and the last one does not open a third, empty row.
    auto* rows = hint("100;200;", "Wood;Stone;", "ui_wood.png;ui_stone.png;");
    hint("Harvest is in");  // leaves the rows alone
    EXPECT_THAT(read(), ElementsAre("Wood", "100", "Stone", "200"));
    EXPECT_EQ(rows->getChildren().size(), 2u);
    auto places = [&] { return std::pair(rows->getChildren()[0]->getPositionX(), rows->getChildren()[1]->getPositionX()); };
    // Both rows start just beyond the right edge, 640 being the width of the screen. The first has
    // arrived after 0.32 seconds, the second within another 0.2.
    EXPECT_EQ(places(), std::pair(640.f, 640.f));
    pass(0.32f);
    EXPECT_EQ(places().first, 0);
    EXPECT_GT(places().second, 0);
    pass(0.2f);
    EXPECT_EQ(places().second, 0);
    pass(3);
    EXPECT_THAT(read(), ElementsAre("Harvest is in"));
}

}  // namespace
