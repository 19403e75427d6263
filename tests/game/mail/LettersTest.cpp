#include "engine/system/Json.h"
#include "game/alliance/AllianceManager.h"
#include "game/alliance/search/SearchResultViews.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/chat/service/GameHost.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/kingdom/court/KingdomRemoveAppointView.h"
#include "game/mail/letters/ChooseUserView.h"
#include "game/mail/letters/MailDialogView.h"
#include "game/mail/letters/MailGiftCell.h"
#include "game/mail/letters/MailGiftItemView.h"
#include "game/mail/letters/MailWritePopUpView.h"
#include "game/mail/mailbox/MailPopUpView.h"
#include "game/mail/MailController.h"
#include "game/mail/MailOpening.h"
#include "game/mail/reading/MailMarkup.h"
#include "game/mail/reading/MailReadingView.h"
#include "game/mail/reports/MonsterAttackPopUpView.h"
#include "game/mail/store/MailStore.h"
#include "game/mail/store/ServiceForms.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "game/models/world/OfficeInfo.h"
#include "game/models/world/RankInfo.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/mail/Chat.h"
#include "game/texts/mail/Letters.h"
#include "game/texts/mail/Mail.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/text/InputFieldMultiLine.h"
#include "game/world/WorldMapView.h"
#include "host/java/Machine.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/people/Alliances.h"
#include "host/server/Records.h"
#include "host/server/ServerCity.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Restart.h"
#include "tests/game/app/Story.h"
#include "tests/game/ui/Typing.h"

using namespace engine;
using testing::Contains;
using testing::Not;

namespace {

std::string described(const MailRuns& runs) {
    std::string text;
    for (auto& run : runs) text += fmt::format("[{} {}{}]", run.text, int(run.color.r), run.link.empty() ? "" : " " + run.link);
    return text;
}

TEST(MailMarkup, LinksAndColoursBecomePassages) {
    const std::pair<const char*, const char*> cases[] = {
        {R"(a<a href="https://x.org">b</a>c)", "[a 102][b 255 https://x.org][c 102]"},
        {R"(<a href="file:///etc/passwd">b</a>)", "[b 102]"},
        {R"(<a color="300,0,0">a</a><a href="http://x">b</a>)", R"([a 44][<a href="http://x">b</a> 102])"},
        {R"(</a>"><a href="x)", R"([</a>"><a href="x 102])"},
        {"a\r\nb", "[a\nb 102]"},
    };
    for (auto [text, runs] : cases) EXPECT_EQ(described(markedRuns(text)), runs);
    EXPECT_EQ(described(wordedRuns("[color=ffA22200]a[/color]b")), "[a 162][b 102]");
}

class Letters : public Story {
protected:
    using Story::Story;

    std::string receive(std::string_view mail) {
        auto uid = sendMail(server, json(mail));
        pass(0.1f);
        return uid;
    }
    static void open(const std::string& uid) {
        MailOpening::openMailReadPop(uid);
        hurry(0.6f);
    }
    static void confirm() {
        auto* dialog = front<YesNoDialog>();
        ASSERT_TRUE(dialog);
        dialog->keypressedBtnOk();
        hurry(0.6f);
    }
    static MailInfo* mail(const std::string& uid) { return MailStore::findMail(uid); }
};

TEST_F(Letters, ARewardIsCollectedBeforeItsMailCanGo) {
    auto gold = player().gold;
    openFullView(MailPopUpView::create(0));
    open("mail_3");
    tapAndWait("Delete");
    EXPECT_THAT(screen(), Contains("Collect this message's reward first."));
    popups().removeAllFlyHints();
    tapAndWait("Collect");
    EXPECT_EQ(player().gold, gold + 50);
    EXPECT_THAT(screen(), Contains("Collected"));

    tapPicture("mail_unsaved.png");
    hurry(0.3f);
    EXPECT_EQ(Mailbox(server).find("mail_3")->integer("save"), 1);
    tapAndWait("Delete");
    EXPECT_TRUE(front<MailReadingView>());
    tapPicture("mail_saved.png");
    hurry(0.3f);

    tapAndWait("Delete");
    confirm();
    EXPECT_FALSE(Mailbox(server).find("mail_3"));
    EXPECT_TRUE(front<MailPopUpView>());
}

// The boxes of a new letter
void writeReceiver(std::string_view name) { typeInto<InputFieldMultiLine>(0, name); }
void writeWords(std::string_view text) { typeInto<InputFieldMultiLine>(1, text); }

void beginLetterTo(std::string_view name) {
    openFullView(MailWritePopUpView::create());
    writeReceiver(name);
    writeWords("Make haste");
}

void beginLetterToCouncil() {
    openFullView(MailWritePopUpView::create());
    java::callNative(GAME_HOST(selectChatRoomMember), "", "Osmund, Edda", fmt::format("{}|{}", osmund, edda));
    PlayedGame::hurry(1.5f);
    writeWords("At dawn");
}

std::string typed() {
    std::string all;
    for (auto* box : allShown<InputFieldMultiLine>()) all += box->getText() + "|";
    return all;
}

TEST_F(Letters, ALetterOnItsWayIsNotWrittenAnewUnlessItComesBack) {
    auto sendAndLeave = [&](const char* name) {
        beginLetterTo(name);
        server.delay = 2;
        tapPicture("icon_op_mail.png");
        hurry(0.5f);
        popups().removeAllPopupView();
        openFullView(MailWritePopUpView::create());
        EXPECT_EQ(typed(), "||");
        hurry(3);
        server.delay = 0;
        popups().removeAllPopupView();
        openFullView(MailWritePopUpView::create());
    };
    sendAndLeave("osmund");
    EXPECT_EQ(typed(), "||");
    popups().removeAllPopupView();
    sendAndLeave("rowena");
    EXPECT_EQ(typed(), "rowena|Make haste|") << "she can't write to herself";
}

TEST_F(Letters, ALetterWhoseAnswerIsLostIsNotWrittenAnewUnlessItNeverArrived) {
    for (bool leaves : {false, true}) {
        for (bool arrives : {false, true}) {
            SCOPED_TRACE(fmt::format("leaves {}, arrives {}", leaves, arrives));
            beginLetterTo("osmund");
            if (!arrives) server.doorkeeper = [](auto& name, Reply&) { return name != "mail.send"; };
            loseAnswerTo(server, [&] {
                tapPicture("icon_op_mail.png");
                if (leaves) popups().removeAllPopupView();
            });
            server.doorkeeper = nullptr;
            EXPECT_EQ(front<MailWritePopUpView>() != nullptr, !leaves && !arrives);
            popups().removeAllPopupView();
            openFullView(MailWritePopUpView::create());
            EXPECT_EQ(typed(), arrives ? "||" : "osmund|Make haste|");
            for (auto* box : allShown<InputFieldMultiLine>()) box->setText("");
            popups().removeAllPopupView();
            skip(120);
        }
    }
}

/// The wrapping has gone with it, whatever the box shows of its receivers.
TEST_F(Letters, AGiftWhoseAnswerIsLostIsNotSentTwice) {
    for (int item : {+ItemId::Gift, +ItemId::AllianceGift, +ItemId::AllianceMove})
        toolOf(item).setCNT(ServerCity(server).addItem(item, 4).integer("count"));
    for (int wrapping : {+ItemId::Gift, +ItemId::AllianceGift}) {
        for (bool arrives : {true, false}) {
            SCOPED_TRACE(fmt::format("wrapping {}, arrives {}", wrapping, arrives));
            openFullView(MailWritePopUpView::createWithGift("", ItemId::AllianceMove, wrapping));
            tapPicture("search_icon.png");
            tapAll({"Osmund"});
            if (wrapping == ItemId::AllianceGift) tapText("Confirm");
            int before = toolOf(wrapping).getCNT();
            if (!arrives) server.doorkeeper = [](auto& name, Reply&) { return name != "mail.gift.send"; };
            loseAnswerTo(server, [&] {
                tapPicture("icon_op_mail.png");
                tapAndWait("Confirm");
            });
            server.doorkeeper = nullptr;
            EXPECT_EQ(toolOf(wrapping).getCNT(), before - arrives);
            EXPECT_EQ(front<MailWritePopUpView>() != nullptr, !arrives);
            popups().removeAllPopupView();
            skip(120);
        }
    }
}

TEST_F(Letters, AGiftThatHasGoneIsNotWrittenAnewThoughThePhoneEndsTheGame) {
    auto write = [] {
        openFullView(MailWritePopUpView::createWithGift("osmund", ItemId::AllianceMove, ItemId::Gift));
        return typed();
    };
    auto anew = write();
    writeWords(" It is for you");
    auto written = typed();
    for (bool arrives : {false, true}) {
        server.carrier = [](auto&&...) {};
        if (!arrives) server.doorkeeper = [](auto& name, Reply&) { return name != "mail.gift.send"; };
        tapPicture("icon_op_mail.png");
        hurry(0.5f);
        tapAndWait("Confirm");
        loseApp(*this, 3600);
        server.carrier = nullptr;
        server.doorkeeper = nullptr;
        logIn();
        dismissGreetings();
        EXPECT_EQ(write(), arrives ? anew : written);
    }
}

TEST_F(Letters, AGiftInDoubtIsNotSentAgain) {
    openFullView(MailWritePopUpView::createWithGift("osmund", ItemId::AllianceMove, ItemId::Gift));
    server.carrier = [](auto&&...) {};
    auto send = [] {
        tapPicture("icon_op_mail.png");
        hurry(0.5f);
    };
    send();
    tapAndWait("Confirm");
    cutLine(server);
    hurry(25);
    send();
    EXPECT_THAT(screen(), Contains("Your order is on its way."));
    server.carrier = nullptr;
    server.isOpen = true;
    EXPECT_TRUE(passUntil([] { return !front<MailWritePopUpView>(); }, 30));
    EXPECT_EQ(sent.count("mail.gift.send"), 1);
}

TEST_F(Letters, AChatRoomWhoseAnswerIsLostIsNotMadeTwice) {
    for (bool arrives : {true, false}) {
        SCOPED_TRACE(fmt::format("arrives {}", arrives));
        beginLetterToCouncil();
        if (!arrives) server.doorkeeper = [](auto& name, Reply&) { return name != "chat.room.mk"; };
        loseAnswerTo(server, [] { tapPicture("icon_op_mail.png"); });
        server.doorkeeper = nullptr;
        EXPECT_EQ(front<MailWritePopUpView>() != nullptr, !arrives);
        popups().removeAllPopupView();
        skip(120);
    }
}

TEST_F(Letters, ARoomIsNotMadeAgainBeforeItIsKnownToBeMissing) {
    beginLetterToCouncil();
    auto send = [] {
        tapPicture("icon_op_mail.png");
        hurry(0.2f);
    };
    server.carrier = [](auto&&...) {};
    send();
    server.carrier = nullptr;
    server.delay = 2;
    server.loseConnection();
    EXPECT_TRUE(
        passUntil([] { return std::ranges::any_of(screen(), [](auto& text) { return text.starts_with("No answer"); }); }, 30));
    hurry(0.5f);
    send();
    send();
    EXPECT_TRUE(passUntil([] { return !front<MailWritePopUpView>(); }, 30));
    hurry(3);
    EXPECT_EQ(sent.count("chat.room.mk"), 1);
}

TEST_F(Letters, ALetterWaitsOverNightWhoeverHasEndedTheGame) {
    enum { Begun, Sent, SentAndLeft };
    for (int telling = 0; telling < 6; ++telling) {
        int story = telling % 3;
        auto* endApp = telling < 3 ? restartApp : loseApp;
        beginLetterTo("osmund");
        cutLine(server);
        hurry(0.5f);
        if (story != Begun) tapPicture("icon_op_mail.png");
        if (story == SentAndLeft) popups().removeAllPopupView();
        endApp(*this, 8 * 3600);
        server.isOpen = true;
        logIn();
        dismissGreetings();
        openFullView(MailWritePopUpView::create());
        EXPECT_EQ(typed(), "osmund|Make haste|") << telling;
        for (auto* box : allShown<InputFieldMultiLine>()) box->setText("");
        popups().removeAllPopupView();
    }
}

TEST_F(Letters, ALetterThatHasLongWaitedForALineGoesWhenHeSendsItAgain) {
    for (bool hasLeft : {false, true}) {
        beginLetterTo("osmund");
        cutLine(server);
        hurry(0.5f);
        tapPicture("icon_op_mail.png");
        if (hasLeft) popups().removeAllPopupView();
        skip(3600);
        server.isOpen = true;
        EXPECT_TRUE(passUntil([] { return transport().isAtRest(); }, 60));
        if (hasLeft) openFullView(MailWritePopUpView::create());
        EXPECT_EQ(typed(), "osmund|Make haste|") << hasLeft;
        EXPECT_EQ(sent.count("mail.send"), 0);
        tapPicture("icon_op_mail.png");
        hurry(1);
        EXPECT_EQ(sent.count("mail.send"), 1);
        EXPECT_FALSE(front<MailWritePopUpView>());
        sent.clear();
    }
}

TEST_F(Letters, ALetterThatWasAnsweredHasArrived) {
    beginLetterTo("osmund");
    server.carrier = [](auto&&...) {};
    tapPicture("icon_op_mail.png");
    cutLine(server);
    server.carrier = nullptr;
    sendMail(server, recordOf({{"type", +MailType::Conversation}, {"fromUid", osmund}, {"contents", "I come"}}));
    server.isOpen = true;
    EXPECT_TRUE(passUntil([] { return !front<MailWritePopUpView>(); }, 60));
    openFullView(MailWritePopUpView::create());
    EXPECT_EQ(typed(), "||");
}

TEST_F(Letters, ALetterThatIsCancelledWithoutALineNeverGoes) {
    beginLetterTo("osmund");
    cutLine(server);
    hurry(0.5f);
    tapPicture("icon_op_mail.png");
    tapAndWait("Cancel");
    EXPECT_FALSE(front<MailWritePopUpView>());
    server.isOpen = true;
    EXPECT_TRUE(passUntil([] { return transport().isAtRest(); }, 60));
    EXPECT_EQ(sent.count("mail.send"), 0);
    openFullView(MailWritePopUpView::create());
    EXPECT_EQ(typed(), "||");
}

TEST_F(Letters, ALetterWaitsUntilItIsSent) {
    auto send = [] {
        tapPicture("icon_op_mail.png");
        hurry(1);
    };
    openFullView(MailWritePopUpView::create());
    send();
    EXPECT_THAT(screen(), Contains("Choose who is to get this mail."));
    writeReceiver(" osmund ");
    send();
    EXPECT_THAT(screen(), Contains("Write your message first."));
    writeWords("Shall we ride at dawn?");
    press(Key::Back);  // puts the keyboard away
    press(Key::Back);
    hurry(1);
    EXPECT_FALSE(front<MailWritePopUpView>());

    openFullView(MailWritePopUpView::create("Baldur"));
    EXPECT_EQ(typed(), "Baldur||");
    popups().removeAllPopupView();
    openFullView(MailWritePopUpView::create());
    EXPECT_EQ(typed(), " osmund |Shall we ride at dawn?|");
    send();
    auto* conversation = MailConversations::findConversation(osmund, MailType::Player);
    EXPECT_TRUE(sent.has("mail.send", R"({"name": "osmund"})"));
    ASSERT_TRUE(conversation);
    EXPECT_EQ(conversation->oldName, "Osmund");

    openFullView(MailWritePopUpView::create());
    EXPECT_EQ(typed(), "||");
    writeReceiver("rowena");
    writeWords("Dear me");
    send();
    EXPECT_THAT(screen(), Contains("You can't write to yourself."));
    EXPECT_EQ(typed(), "rowena|Dear me|");

    tapText("Cancel");
    hurry(1);
    openFullView(MailWritePopUpView::create());
    EXPECT_EQ(typed(), "||") << "what is given up waits no longer";
}

TEST_F(Letters, ARoomIsMadeForThoseInTheBoxAndNobodyElse) {
    auto choose = [](const char* names, const char* uids) {
        java::callNative(GAME_HOST(selectChatRoomMember), "", names, uids);
        hurry(1.5f);
    };
    auto send = [] {
        writeWords("At dawn");
        tapPicture("icon_op_mail.png");
        hurry(1);
    };
    constexpr auto council = "Osmund, Edda and Baldur", councillors = "100000102|100000103|100000250";
    openFullView(MailWritePopUpView::create());
    choose(council, councillors);
    press(Key::SelectAll);
    tap(allShown<InputFieldMultiLine>().at(0));
    press(Key::SelectAll);
    type("Osric");
    send();
    EXPECT_EQ(sent.count("chat.room.mk"), 0);
    EXPECT_TRUE(sent.has("mail.send", R"({"name": "Osric"})"));

    openFullView(MailWritePopUpView::create());
    choose(council, councillors);
    java::callNative(GAME_HOST(createChatRoom), "Ann", "7", "Hall", "Hi");
    hurry(1);
    sent.clear();
    ASSERT_TRUE(front<MailWritePopUpView>());
    send();
    EXPECT_TRUE(sent.has("chat.room.mk", R"({"members": ["100000102", "100000103", "100000250"]})"));

    openFullView(MailWritePopUpView::create());
    java::callNative(GAME_HOST(createChatRoom), "Ann", "7", "Hall", "Hi");
    hurry(1);
    sent.clear();
    writeReceiver("Osric");
    send();
    EXPECT_TRUE(sent.has("mail.send", R"({"name": "Osric"})"));
}

TEST_F(Letters, WhatTheServerRefusesCanBeTriedAgain) {
    refuse("mail.reward", Text::alreadyInAlliance);
    open("mail_3");
    for (int tries = 1; tries <= 2; ++tries) {
        tapAndWait("Collect");
        confirm();
        EXPECT_EQ(sent.count("mail.reward"), tries);
    }
    EXPECT_TRUE(mail("mail_3")->hasRewardToTake());
}

TEST_F(Letters, ContentsThatNeverComeAreAskedForOnce) {
    answerWith("mail.read", R"({"result": []})");
    sent.clear();
    open("mail_3");
    EXPECT_EQ(sent.count("mail.read"), 1);
    EXPECT_THAT(screen(), Contains("A gift from the king"));
}

TEST_F(Letters, ContentsWhoseAnswerIsLostAreAskedForAgain) {
    server.carrier = [](auto&, Dictionary*, bool) {};
    open("mail_3");
    server.carrier = nullptr;
    server.loseConnection();
    EXPECT_TRUE(passUntil([] { return mail("mail_3")->isReadContent; }));
    EXPECT_TRUE(front<MailReadingView>());
}

TEST_F(Letters, AMailIsDeletedThoughTheMailboxHoldsItNoMore) {
    auto uid = receive(R"({"type": 2, "title": "Old", "contents": "Old"})");
    open(uid);
    state().mailList.erase(uid);
    int total = state().mailCountObj.sysT;
    tapAndWait("Delete");
    confirm();
    EXPECT_FALSE(Mailbox(server).find(uid));
    EXPECT_EQ(state().mailCountObj.sysT, total - 1);
}

TEST_F(Letters, ACampWithoutAListOfTroopsHasNotFailed) {
    for (auto [arms, hasFailed] : {std::pair("", false), {R"("arms": [], )", true}}) {
        open(receive(fmt::format(R"({{"type": 9, "detail": {{{}"pointId": 769208, "pointType": 2}}}})", arms)));
        EXPECT_EQ(std::ranges::count(screen(), textFor(Text::reportPlaceOccupied)), hasFailed) << arms;
        popups().removeAllPopupView();
    }
}

TEST_F(Letters, AViewFollowsItsMailWhenTheMailboxIsFilledAnew) {
    auto uid = receive(R"({"type": 2, "title": "More", "contents": "Take it all.", "rewardId": "wood,0,500"})");
    open(uid);
    tapAndWait("Collect all of this kind");
    EXPECT_FALSE(mail("mail_3")->hasRewardToTake());
    EXPECT_THAT(screen(), testing::IsSupersetOf({"Collected", "×500"}));
}

TEST_F(Letters, AMailOfALaterPageCanGoOnceAllIsCollected) {
    auto* old = json(R"({"type": 2, "title": "Old", "contents": "Old", "rewardId": "wood,0,500", "createTime": 1000})");
    auto uid = sendMail(server, old);
    for (int newer = 0; newer < 20; ++newer) receive(R"({"type": 2, "contents": "News", "rewardId": "wood,0,5"})");
    open(uid);
    tapAndWait("Collect all of this kind");
    ASSERT_FALSE(mail(uid));
    EXPECT_THAT(screen(), Contains("Collected"));
    tapAndWait("Delete");
    confirm();
    EXPECT_FALSE(Mailbox(server).find(uid));
}

TEST_F(Letters, AfterSharingTheNextAbsenceIsAPauseAgain) {
    open(receive(R"({"type": 2, "title": "News", "share": 1, "contents": "Tell your friends!"})"));
    tapText(textFor(Text::mailShareGame));
    popups().removeAllPopupView();
    pass(0.5f);
    EXPECT_FALSE(state().isLeavingForExternal);
}

TEST_F(Letters, AnyTextIsOnlyShown) {
    auto text = "\xff\xe4{0}%s" + std::string(1'000'000, 'W') + "<a href=\"";
    for (int type : {MailType::Gift, MailType::AllianceInvitation, MailType::Notice2}) {
        auto uid = sendMail(server, recordOf({{"type", type}, {"title", text}, {"contents", text}, {"fromName", text}}));
        pass(0.1f);
        open(uid);
        EXPECT_TRUE(front<MailReadingView>());
        popups().removeAllPopupView();
    }
}

TEST_F(Letters, AnAnnouncementOffersWhatFitsTheApp) {
    state().version = "1.0.0";
    struct Case {
        const char *version, *address;
        bool collects, updates;
    };
    for (auto [version, address, collects, updates] :
         {Case{"1.0.0", "market://x", true, false}, Case{"0.100.0", "", true, false}, Case{"1.3.0", "market://x", false, true},
          Case{"1.3.0", "", false, false}, Case{"1.2", "market://x", false, false}}) {
        state().updateUrl = address;
        state().updateApk.clear();
        open(receive(fmt::format(R"({{"type": 16, "version": "{}", "contents": "News", "rewardId": "gold,0,5"}})", version)));
        EXPECT_EQ(std::ranges::count(screen(), "Collect"), collects) << version;
        EXPECT_EQ(std::ranges::count(screen(), "Update"), updates) << version;
        tapAndWait("Delete");
        bool isKept = std::ranges::count(screen(), textFor(Text::mailStillHasReward)) > 0;
        EXPECT_EQ(isKept, std::string_view(version) != "1.2") << version;
        popups().removeAllFlyHints();
        popups().removeAllPopupView();
    }
}

TEST_F(Letters, AGiftIsTakenAndItsGiverIsThankedWhoeverBearsHisNameNow) {
    constexpr auto nameOfAnother = "Baldur";
    auto& item = toolOf(200201);
    int before = item.getCNT();
    open(receive(fmt::format(R"({{"type": 28, "fromUid": "{}", "fromName": "{}", "contents": "For you",
                                  "rewardId": "goods,200201,2"}})",
                             osmund, nameOfAnother)));
    tapAndWait("Accept the gift");
    EXPECT_EQ(item.getCNT(), before + 2);
    tapAndWait("Say thanks");
    tapPicture("icon_op_mail.png");
    settle();
    EXPECT_EQ(posted.count("mail_send_success"), 1);
    EXPECT_FALSE(Mailbox(server).conversationWith(baldur, false));
}

TEST_F(Letters, AGiftIsChosenFromWhatThePlayerMayGiveAway) {
    toolOf(200202).giftFlag = 0;
    EXPECT_THAT(giftableItems(), testing::AllOf(Contains(200201), Not(Contains(200202)), Not(Contains(ItemId::Gift))));

    Story::open(MailWritePopUpView::createWithGift("Osmund", -1, ItemId::Gift));
    tapPicture("icon_kuang.png");
    hurry(0.3f);
    tapPicture("item_200201.png");
    hurry(0.3f);
    EXPECT_TRUE(front<MailWritePopUpView>());
    EXPECT_THAT(screen(), Contains(toolOf(200201).getName()));
}

TEST_F(Letters, AnAllyWhoHasLeftIsNoLongerChosenForAGift) {
    toolOf(200201).setCNT(3);
    Story::open(MailWritePopUpView::createWithGift("", 200201, ItemId::AllianceGift));
    tapPicture("search_icon.png");
    tapAll({"Edda", "Osric", "Osmund", "Confirm"});
    ASSERT_THAT(typed(), testing::StartsWith("(3)Osric;Edda;Osmund|"));

    struct Case {
        const char* leaver;
        void (*close)();
        const char* others;
    };
    for (auto& [leaver, close, others] :
         {Case{edda, [] { tapText("Confirm"); }, "(2)Osric;Osmund"}, Case{osmund, [] { tapText("Cancel"); }, "(1)Osric"},
          Case{osric, [] { press(Key::Back); }, ""}}) {
        tapPicture("search_icon.png");
        setMembership(server, leaver, "", 0);
        fetchState();
        close();
        settle();
        EXPECT_TRUE(front<MailWritePopUpView>());
        EXPECT_THAT(typed(), testing::StartsWith(std::string(others) + "|"));
    }
}

TEST_F(Letters, WhoLeavesTheAllianceChoosesNoMoreAmongItsMembers) {
    Story::open(ChooseUserView::create(USER_SOURCE::Alliance, 0, "", ""));
    setMembership(server, server.uid(), "", 0);
    fetchState();
    EXPECT_THAT(screen(), Contains(textFor(Text::notInAlliance)));
    confirm();
    EXPECT_FALSE(isAnyViewOpen());
}

/// Nobody can tell of words to many whether they have arrived, but for those that never went out.
TEST_F(Letters, AGiftThatFoundNoLineWaitsInItsBoxAndNobodyWonders) {
    Story::open(MailWritePopUpView::createWithGift("", 200201, ItemId::AllianceGift));
    post("msg.user.choose", Ref(parseJson(R"(["100000134;100000135", "Osmund;Baldur", 2])")));
    writeWords("For your wall");
    cutLine(server);
    tapPicture("icon_op_mail.png");
    hurry(0.5f);
    confirm();
    ASSERT_TRUE(transport().countUnderWay() > 0);
    hurry(21);
    server.isOpen = true;
    EXPECT_FALSE(passUntil([] { return std::ranges::count(screen(), textFor(Text::wordsMayHaveArrived)) > 0; }, 12));
    EXPECT_THAT(typed(), testing::HasSubstr("For your wall"));
}

TEST_F(Letters, WhoConfirmsHisReceiversBeforeTheListIsThereStillReadsTheirNames) {
    Story::open(MailWritePopUpView::createWithGift("", 200201, ItemId::AllianceGift));
    server.delay = 3;
    openFullView(ChooseUserView::create(USER_SOURCE::Alliance, 0, "", std::string(osmund) + ",100000000"));
    pass(1);
    tapText("Confirm");
    hurry(4);
    tapText("Confirm");
    hurry(1);
    EXPECT_THAT(typed(), testing::HasSubstr("(1)Osmund")) << "the other has left the alliance";
}

TEST_F(Letters, AnInvitationThatCannotBeFollowedStaysOpen) {
    auto uid = receive(R"({"type": 17, "contents": "Come!", "detail": {"deal": 0, "allianceId": "al_wolves"}})");
    open(uid);
    tapAndWait("Join");
    EXPECT_EQ(sent.count("al.acceptinvite"), 0);
    EXPECT_EQ(mail(uid)->deal, 0);
    tapAndWait("Decline");
    EXPECT_EQ(mail(uid)->deal, 1);
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(Letters, OnlyOfficersAnswerApplications) {
    answerWith("al.acceptapply", "{}");
    auto uid = receive(R"({"type": 25, "contents": "May I?", "detail": {"deal": 0, "applicantId": "100000134"}})");
    takeRank(server, 3);
    open(uid);
    EXPECT_THAT(screen(), Not(Contains("Accept")));
    popups().removeAllPopupView();
    takeRank(server, AllianceRank::Officer);
    open(receive(R"({"type": 25, "contents": "May I?", "detail": {"deal": 0, "allianceId": "al_before", "applicantId": "7"}})"));
    EXPECT_THAT(screen(), Not(Contains("Accept"))) << "he wrote to the alliance that the player had before";
    popups().removeAllPopupView();
    open(uid);
    tapAndWait("Accept");
    EXPECT_TRUE(sent.has("al.acceptapply", fmt::format(R"({{"playerId": "100000134", "mailId": "{}"}})", uid)));
}

TEST_F(Letters, WhatHasBeenAnsweredElsewhereAsksNoMore) {
    takeRank(server, AllianceRank::Officer);
    for (auto* text : {R"({"type": 25, "contents": "May I?", "detail": {"deal": 0, "applicantId": "100000134"}})",
                       R"({"type": 17, "contents": "Come!", "detail": {"deal": 0, "allianceId": "al_wolves"}})"}) {
        auto uid = receive(text);
        auto* button = mail(uid)->type == MailType::AllianceInvitation ? "Decline" : "Refuse";
        open(uid);
        EXPECT_THAT(screen(), Contains(button));
        popups().removeAllPopupView();
        Mailbox(server).settle(uid);  // in the list of the applicants, or by another officer
        open(uid);
        EXPECT_THAT(screen(), Not(Contains(button)));
        popups().removeAllPopupView();
    }

    auto uid = receive(R"({"type": 26, "fromName": "Osmund", "detail": {"deal": 0, "message": "mail_move_invitation"}})");
    for (bool isSettled : {false, true}) {
        if (isSettled) Mailbox(server).settle(uid);
        open(uid);
        EXPECT_EQ(std::ranges::count(screen(), textFor(Text::invitationIsOver)), isSettled) << "an invitation to move";
        popups().removeAllPopupView();
    }
}

TEST_F(Letters, ARefusedAnswerTellsWhy) {
    takeRank(server, AllianceRank::Officer);
    struct Case {
        const char *command, *button, *mail;
    };
    constexpr auto application = R"({"type": 25, "contents": "May I?", "detail": {"deal": 0, "applicantId": "100000134"}})";
    constexpr auto invitation = R"({"type": 17, "contents": "Come!", "detail": {"deal": 0, "allianceId": "al_wolves"}})";
    for (auto [command, button, text] : {Case{"al.acceptapply", "Accept", application},
                                         {"al.refuseapply", "Refuse", application},
                                         {"al.refuseinvite", "Decline", invitation}}) {
        refuse(command, "alliance_full");
        open(receive(text));
        tapAndWait(button);
        EXPECT_THAT(screen(), Contains(textFor("alliance_full"))) << command;
        popups().removeAllPopupView();
        popups().removeAllFlyHints();
    }
}

TEST_F(Letters, NobodyIsLedToALetterToHimself) {
    Ref self = recordOf({{"uid", player().uid}, {"name", player().name}});
    Ref office = OfficeInfo::create();
    office->uid = office->playerName = player().uid;
    Ref led = make<AllianceInfo>();
    led->leaderUid = player().uid;
    const std::pair<std::function<PopupBaseView*()>, const char*> cards[] = {
        {[=] { return KingdomRemoveAppointView::create(office); }, "101205"},
        {[=] { return SearchPlayerInfoBtnView::create(make<PlayerSearchInfo>(self)); }, "105308"},
        {[=] { return SearchAllianceInfoView::create(led); }, "115026"}};
    for (auto& [card, button] : cards) {
        Story::open(card());
        tapAndWait(textFor(button));
        EXPECT_FALSE(front<MailDialogView>()) << button;
        popups().removeAllPopupView();
    }
}

TEST_F(Letters, AnInvitationToMoveIsDeclinedForGoodOrLeadsToTheMap) {
    auto* invitation =
        R"({"type": 26, "fromName": "Osmund", "detail": {"deal": 0, "message": "mail_move_invitation", "targetPoint": 769230}})";
    auto declined = receive(invitation);
    open(declined);
    tapAndWait("Decline");
    EXPECT_EQ(Mailbox::detailOf(*Mailbox(server).find(declined))->integer("deal"), 1);

    auto followed = receive(invitation);
    open(followed);
    tapText("Accept");
    EXPECT_TRUE(passUntil([] { return WorldMapView::instance() != nullptr; }));
    EXPECT_NE(mail(followed)->deal, 1);
}

TEST_F(Letters, AChestGivesTheReward) {
    auto uid = receive(R"({"type": 2, "contents": "Loot", "rewardId": "wood,0,500"})");
    Story::open(MonsterAttackPopUpView::create(mail(uid)));
    tapPicture("mail_chest.png");
    hurry(0.6f);
    EXPECT_FALSE(Mailbox::hasRewardToTake(*Mailbox(server).find(uid)));
    EXPECT_FALSE(mail(uid)->hasRewardToTake());
}

class NewcomersLetters : public Letters {
protected:
    NewcomersLetters() : Letters(newcomer) {}
};

TEST_F(NewcomersLetters, AnInvitationLeadsIntoTheAlliance) {
    open(receive(R"({"type": 17, "contents": "Come!", "detail": {"deal": 0, "allianceId": "al_wolves"}})"));
    tapAndWait("Join");
    EXPECT_TRUE(player().isInAlliance());
    EXPECT_FALSE(front<MailReadingView>());
}

TEST_F(NewcomersLetters, AnInvitationThatIsAnsweredLateClosesNoLetterThatWasBegunMeanwhile) {
    open(receive(R"({"type": 17, "contents": "Come!", "detail": {"deal": 0, "allianceId": "al_wolves"}})"));
    server.delay = 25;
    tapText("Join");
    hurry(21);
    Story::open(MailWritePopUpView::create());
    hurry(6);
    EXPECT_TRUE(player().isInAlliance());
    EXPECT_TRUE(front<MailWritePopUpView>());
}

}  // namespace
