/*
 * Checks what happens when the server answers after the player has moved on. Typically a test
 * delays the server, starts a request from one screen, changes what is in front, and lets time run
 * past the delay before looking at the front view. A late answer may finish its own work, such as
 * renaming the player or closing the screen that asked, but must not close or cover what was
 * opened since. Tables of requests run one test body over several ways of asking, with the views
 * cleared between rounds.
 */
#include "engine/scene/Director.h"
#include "game/alliance/economy/AllianceDonateView.h"
#include "game/alliance/economy/AllianceResourceTradeView.h"
#include "game/alliance/events/AllianceActivityRewardView.h"
#include "game/alliance/OwnAlliance.h"
#include "game/alliance/settings/AllianceUnlockView.h"
#include "game/alliance/war/YuanJunTipView.h"
#include "game/base/LocalController.h"
#include "game/buildings/income/CollectionInfoView.h"
#include "game/chat/ChatLineActions.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/events/ActivityCommands.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/kingdom/ranks/AllianceDonateRankView.h"
#include "game/lord/identity/ChangeNickNameView.h"
#include "game/lord/profile/GeneralsPopupView.h"
#include "game/mail/letters/MailWritePopUpView.h"
#include "game/mail/News.h"
#include "game/mail/reports/SharedReports.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "game/texts/Dialogs.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/popups/WaitInterface.h"
#include "host/server/Refusal.h"
#include "host/server/ServerCity.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/ui/Finding.h"

using namespace engine;

namespace {

using LateReplies = Story;

TEST_F(LateReplies, ANewNameClosesOnlyThePopupThatAskedForIt) {
    // Server and client keep their own counts of the item, so both are given one.
    ServerCity(server).addItem(ItemId::Rename, 1);
    toolOf(ItemId::Rename).setCNT(1);
    // Held here because asker is still questioned after it has closed.
    CCSafeObject<PopupBaseView> asker = ChangeNickNameView::create(), other = TipsView::create("Wait for me");
    auto before = player().name;
    openAsPopup(asker.get());
    server.delay = 1;
    tapText("Rename");
    openPopup(other);
    hurry(2);
    EXPECT_NE(player().name, before);
    EXPECT_FALSE(asker->isRunning());
    EXPECT_EQ(front(), other);
}

TEST_F(LateReplies, ALetterThatHasGoneLeavesTheNextOneOnTheTable) {
    open(MailWritePopUpView::create("Osmund", "", "mail_of_kind_28"));
    server.delay = 1;
    tapPicture("icon_op_mail.png");
    // The first letter is left before its answer comes. A new one takes its place, with a room
    // name pending that the old answer must not use up.
    popups().goBackPopupView();
    openFullView(MailWritePopUpView::create());
    chatRooms().setChatRoomInfo("Knights", "Osmund", osmund);
    hurry(2);
    // Shows that the answer has come at all; otherwise the checks below would pass for nothing.
    EXPECT_EQ(posted.count(News::mailSent), 1);
    EXPECT_TRUE(front<MailWritePopUpView>());
    EXPECT_EQ(chatRooms().m_pendingRoomName, "Knights");
}

/// Opened, with wood for an ally chosen.
AllianceResourceTradeView* openTrade() {
    auto* ally = make<PlayerInfo>();
    ally->pointId = 580000;
    auto* trade = AllianceResourceTradeView::create(ally);
    openFullView(trade);
    trade->updateTradeValue(Resource::Wood, 100);
    PlayedGame::hurry(0.5f);
    return trade;
}

TEST_F(LateReplies, GoodsThatHaveLeftCloseOnlyTheScreenThatSentThem) {
    auto* trade = openTrade();
    answerWith("world.march", "{}");
    server.delay = 1;
    tap(trade->findNode("m_btnTrade"));
    openFullView(MailWritePopUpView::create());
    hurry(2);
    EXPECT_EQ(sent.count("world.march"), 1);
    EXPECT_TRUE(front<MailWritePopUpView>());
    // Under the letter no view is left, so the trade screen was closed although it was not in
    // front.
    popups().goBackPopupView();
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(LateReplies, GoodsThatMayHaveLeftAreNotSentTwice) {
    auto* trade = openTrade();
    auto order = [trade] { tap(trade->findNode("m_btnTrade")); };

    refuse("world.march", Refusal::NotAllowed);
    auto wood = state().resourceInfo.wood;
    // Long enough to see the wood deducted before the refusal gives it back.
    server.delay = 0.3f;
    order();
    EXPECT_EQ(state().resourceInfo.wood, wood - 100) << "nothing else is paid with it";
    settle();
    server.delay = 0;
    EXPECT_EQ(state().resourceInfo.wood, wood);
    tapText(textFor(Text::confirm));
    EXPECT_EQ(trade->getCaravan().getAmount(Resource::Wood), 100) << "the server has not taken them";

    // Here the answer is lost, so it is unknown whether the goods have gone. The tap after it
    // sends nothing: one refused order and one lost make 2.
    loseAnswerTo(server, order);
    order();
    EXPECT_EQ(sent.count("world.march"), 2);
}

/// What the server has to answer before a view takes the place of all others, or the player is led elsewhere.
const std::pair<const char*, void (*)()> requests[] = {
    {"his taxes", [] { CollectionInfoView::open(); }},
    {"a writer's alliance", [] { ChatLineActions::joinAlliance(edda); }},
    {"a battle to watch", [] { SharedReports::viewBattleReportToBattleScene("battle"); }},
    {"the boss of an event", [] { (new GetACTBossCommand)->sendAndRelease(); }},
};

TEST_F(LateReplies, CloseNoLetterThatWasBegunMeanwhile) {
    // Stored under the uid that the battle request in the table names.
    auto* battle = MailInfo::create();
    battle->uid = "battle";
    MailStore::storeMail(battle);
    answerWith("mail.read", R"({"result": [{"winner": "7"}]})");
    server.delay = 0.5f;
    for (auto& [what, ask] : requests) {
        SCOPED_TRACE(what);
        ask();
        CCSafeObject<PopupBaseView> letter = MailWritePopUpView::create();
        openFullView(letter);
        hurry(1);
        // An answer may lay its view over the letter; one step back then has to lead to the
        // letter.
        if (front() != letter) press(Key::Back);
        EXPECT_EQ(front(), letter);
        popups().removeAllPopupView();
    }
    // None of the answers may have led the player out of the city either.
    EXPECT_TRUE(isInCity());
}

TEST_F(LateReplies, CloseNoLetterOfOneWhoLeavesHisAlliance) {
    askToLeaveAlliance();
    // The confirmation asks the server, and the letter is opened before the answer comes.
    answerAfterWheel(
        server, [] { tapText("Confirm"); }, [] { open(MailWritePopUpView::create()); });
    EXPECT_FALSE(player().isInAlliance());
    EXPECT_TRUE(front<MailWritePopUpView>());
}

/// What the server has to answer before it can be shown.
const std::pair<const char*, void (*)()> questions[] = {
    {"another lord", [] { GeneralsPopupView::createInfoByUid(edda); }},
    {"an ally to send goods to",
     [] { AllianceResourceTradeView::createResurceTradeByUid({.uid = edda, .pointId = 580000, .castleLevel = 20}); }},
    {"his taxes", [] { CollectionInfoView::open(); }},
    {"a writer's alliance", [] { ChatLineActions::joinAlliance(edda); }},
    {"a shared battle", [] { SharedReports::viewBattleReport(edda, "report"); }},
};

TEST_F(LateReplies, OpenNothingOverWhatThePlayerHasTurnedToSinceTheWheelHasGone) {
    answerWith("mail.read", R"({"result": [{"winner": "7"}]})");
    for (auto& [what, ask] : questions) {
        // Both ways are needed: with a letter open the answer must stay away, without one its view
        // must appear. Otherwise a request that opens nothing at all would pass.
        for (bool writesLetter : {true, false}) {
            SCOPED_TRACE(what);
            answerAfterWheel(server, ask, [=] {
                if (writesLetter) openFullView(MailWritePopUpView::create());
            });
            settle();
            EXPECT_TRUE(isAnyViewOpen());
            EXPECT_EQ(front<MailWritePopUpView>() != nullptr, writesLetter);
            popups().removeAllPopupView();
        }
    }
}

TEST_F(LateReplies, KeepNoWheelOverTheCityWhenTheScreenThatAskedIsClosed) {
    const std::pair<const char*, void (*)()> screens[] = {
        {"donors", [] { openFullView(AllianceDonateRankView::create()); }},
        {"donations", [] { openFullView(AllianceDonateView::create()); }},
        {"blocked writers", [] { openFullView(AllianceUnlockView::create()); }},
        {"rewards of the siege", [] { openPopup(AllianceActivityRewardView::create()); }},
        {"room for an ally's soldiers", [] { openPopup(YuanJunTipView::create(580000)); }},
    };
    takeRank(server, AllianceRank::Officer);  // nobody else sees the blocked writers
    // Far longer than the 0.3 s after which the screen is closed, so the answer is still
    // outstanding then.
    server.delay = 5;
    for (auto& [name, show] : screens) {
        SCOPED_TRACE(name);
        show();
        hurry(0.3f);
        press(Key::Back);
        EXPECT_FALSE(isAnyViewOpen());
        // Searched from the scene down, since with the views closed there is none in front to
        // search.
        EXPECT_FALSE(firstOf<WaitInterface>(Director::shared().getRunningScene()));
    }
}

}  // namespace
