#include "game/base/LocalController.h"
#include "game/chat/service/GameHost.h"
#include "game/chat/service/MailHandles.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/login/LogoutCommand.h"
#include "game/mail/MailService.h"
#include "game/mail/reports/BattleReportMailPopUpView.h"
#include "game/mail/reports/SharedReports.h"
#include "game/mail/store/MailConversations.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/mail/MailTypes.h"
#include "game/models/State.h"
#include "game/texts/mail/Chat.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"
#include "host/answers/chat/Channels.h"
#include "host/java/CallRecorder.h"
#include "host/server/mail/Mailbox.h"
#include "tests/game/chat/ServiceFixture.h"

#include <future>

using namespace chatservice;
using namespace engine;
using namespace testing;
using java::callNative;

namespace {

class ServiceExportsTest : public ServiceFixture {
protected:
    ServiceExportsTest() {
        logInWithoutScene();
        settle();
    }

    // Lays the records down as one page under an index, as the game does before it tells the
    // service the number to fetch. A page already under that index is replaced.
    static void park(Dictionary* pages, int index, std::initializer_list<Object*> records) {
        auto* page = Array::create();
        for (auto* record : records) page->add(record);
        pages->set(index, page);
    }
    static ChatMailInfo* message(std::string_view text) { return ChatMailInfo::create(ChatInfo(json(text)), true); }
    // The kind chooses where the page is looked for: "0" means the chat's batches, "1" and "2"
    // those of the mail service.
    static auto fetch(int index, const char* kind) {
        return recordsIn<MsgItem>(callNative(GAME_HOST(getChatInfoArray), index, kind));
    }
};

TEST_F(ServiceExportsTest, RequestsReachTheServerOrAreDropped) {
    // A case without a command is one that must send nothing at all.
    struct Case {
        std::function<void()> call;
        std::string command = {}, params = "{}";
    };
    // Lists cross as one text with bars, so "7|8" becomes ["7", "8"]. A room without a name takes
    // those of its members, "Ann|Bo". Among the dropped are a channel number with no command for
    // it, a room with no member ids, a kick without a name, room records from sequence 0, and a
    // null room id.
    const Case cases[] = {
        {[] { callNative(GAME_HOST(sendChatMessage), "hi 🏰", 0, 42); }, "chat.country",
         R"({"msg": "hi 🏰", "sendLocalTime": "42"})"},
        {[] { callNative(GAME_HOST(sendChatMessage), "hi", 1, 42); }, "al.msg"},
        {[] { callNative(GAME_HOST(sendChatMessage), "hi", 2, 42); }},
        {[] { callNative(GAME_HOST(requestChatMsg), 2); }, "chat.get", R"({"type": 2})"},
        {[] { callNative(GAME_HOST(requestChatMsg), 1); }},
        {[] { callNative(GAME_HOST(getMsgBySeqId), 3, 9, 0, "1"); }, "chat.get.by.seq",
         R"({"start": "3", "end": "9", "type": 0, "id": "1"})"},
        {[] { callNative(GAME_HOST(sendHornMessage), "hi", true, 7); }, "chat.notice", R"({"itemId": "200011", "usePoint": 1})"},
        {[] { callNative(GAME_HOST(shieldPlayer), "7"); }, "chat.lock", R"({"uid": "7"})"},
        {[] { callNative(GAME_HOST(banPlayerByIndex), "7", 1); }, "chat.ban", R"({"uid": "7"})"},
        {[] { callNative(GAME_HOST(unBanPlayer), "7"); }, "chat.unban", R"({"uid": "7"})"},
        {[] { callNative(GAME_HOST(searchPlayer), "Ann"); }, "world.search.user", R"({"name": "Ann"})"},
        {[] { callNative(GAME_HOST(getMultiUserInfo), "7|8"); }, "get.user.info.multi", R"({"uids": ["7", "8"]})"},
        {[] { callNative(GAME_HOST(readMail), "m", 2); }, "mail.read.status", R"({"uid": "m", "type": 2})"},
        {[] { callNative(GAME_HOST(requestMoreMail), "7", "m", 5); }, "mread.chat", R"({"fromUser": "7", "num": 5})"},
        {[] { callNative(GAME_HOST(sendMailMsg), "Ann", "T", "hi", "a", "m", true, 0, "42", "7"); }, "mail.send",
         R"({"name": "Ann", "title": "T", "contents": "hi", "allianceId": "a", "sendLocalTime": "42", "targetUid": "7"})"},
        {[] { callNative(GAME_HOST(deleteSingleMail), 1, 2, "m", ""); }, "mail.delete", R"({"uids": "m"})"},
        {[] { callNative(GAME_HOST(deleteMutiMail), "", ""); }},
        {[] { callNative(GAME_HOST(createChatRoom), "Ann|Bo", "7|8", "", "hi"); }, "chat.room.mk",
         R"({"name": "Ann|Bo", "members": ["7", "8"], "msg": "hi"})"},
        {[] { callNative(GAME_HOST(createChatRoom), "Ann", "", "Hall", "hi"); }},
        {[] { callNative(GAME_HOST(inviteChatRoomMember), "r", "Ann", "9|7|8"); }, "chat.room.member.invite",
         R"({"id": "r", "members": ["9", "7", "8"]})"},
        {[] { callNative(GAME_HOST(kickChatRoomMember), "r", "Ann", "7"); }, "chat.room.member.kick",
         R"({"id": "r", "members": ["7"]})"},
        {[] { callNative(GAME_HOST(kickChatRoomMember), "r", "", "7"); }},
        {[] { callNative(GAME_HOST(modifyChatRoomName), "r", "Hall"); }, "chat.room.name", R"({"id": "r", "name": "Hall"})"},
        {[] { callNative(GAME_HOST(getChatRoomMsgRecord), "r", 4, 9); }, "chat.room.msg",
         R"({"id": "r", "seqId": "4", "count": 9})"},
        {[] { callNative(GAME_HOST(getChatRoomMsgRecord), "r", 0, 9); }},
        {[] { callNative(GAME_HOST(sendChatRoomMsg), "r", "hi", "42"); }, "chat.room.send", R"({"id": "r", "msg": "hi"})"},
        {[] { callNative(GAME_HOST(quitChatRoom), "r"); }, "chat.room.member.quit", R"({"id": "r"})"},
        {[] { callNative(GAME_HOST(quitChatRoom), std::shared_ptr<java::Object>()); }},
    };
    for (auto& [call, command, params] : cases) {
        // Forgets the requests of the case before, so that an empty list really means that this
        // call sent nothing.
        sent.clear();
        call();
        settle();
        if (command.empty()) EXPECT_THAT(sent.names(), IsEmpty());
        else EXPECT_TRUE(sent.has(command, params));
    }
}

TEST_F(ServiceExportsTest, MessagesAreFetchedByTheirKind) {
    auto* report = message(
        R"({"senderName": "Zoë 🏰", "msg": "won 🏰", "post": 4, "reportUid": "r1", "seqId": 5, "sendLocalTime": "42"})");
    // Set once more on the finished object, so that the castle is in the text at the time of the
    // fetch, whatever the parsing made of it.
    report->msg = "won 🏰";
    // The dictionary in the middle is no message. It must come out as null in its place, so that
    // the records after it keep their positions.
    park(chat().m_chatBatches, 90, {report, Dictionary::create(), message(R"({"msg": "hi", "reportUid": "r2"})")});
    // Each record takes local references to Java objects, and their number is limited within a
    // native call. The count must be the same after the fetch, or a long page could use them up.
    size_t references = java::localReferences();
    auto page = fetch(90, "0");
    EXPECT_EQ(java::localReferences(), references);
    ASSERT_THAT(page, ElementsAre(NotNull(), IsNull(), NotNull()));
    // The castle is replaced in the message but not in the name. reportUid becomes the attachment
    // of the first, which has a post; the last has none, so its attachment stays empty.
    EXPECT_EQ(std::tie(page[0]->name, page[0]->msg, page[0]->attachmentId, page[0]->sequenceId, page[0]->sendLocalTime),
              std::tuple("Zoë 🏰", "^_^", "r1", 5, 42));
    EXPECT_EQ(std::tie(page[2]->msg, page[2]->attachmentId), std::tuple("hi", ""));
    // A fetch of kind "0" takes the page away.
    EXPECT_THAT(fetch(90, "0"), IsEmpty());

    park(mailService().mailMsgBatches, 90, {report});
    // The order matters, as all five fetches share one page: "" and "0" do not find it, "2" reads
    // it and leaves it, the first "1" takes it, and the second finds nothing.
    for (auto [kind, size] : {std::pair("", 0), {"0", 0}, {"2", 1}, {"1", 1}, {"1", 0}})
        EXPECT_THAT(fetch(90, kind), SizeIs(size)) << kind;
}

TEST_F(ServiceExportsTest, MailsAreFetchedOnceAndPlayersAgain) {
    park(mailService().mailDataBatches, 90,
         {json(R"({"uid": "m", "createTime": "1700000005999", "fromUser": "7", "type": "2"})")});
    auto mails = recordsIn<MailData>(callNative(GAME_HOST(getMailDataArray), 90));
    ASSERT_THAT(mails, SizeIs(1));
    // Milliseconds become whole seconds, cut off and not rounded: 1700000005999 gives 1700000005.
    // The type arrives as text and leaves as a number.
    EXPECT_EQ(std::tie(mails[0]->uid, mails[0]->createTime, mails[0]->fromUid, mails[0]->type),
              std::tuple("m", 1700000005, "7", 2));
    EXPECT_FALSE(callNative(GAME_HOST(getMailDataArray), 90));

    park(chat().m_userInfoBatches, 90, {json(R"({"uid": "7", "userName": "Ann", "serverId": 3})")});
    // Unlike mails, a page of players stays after it is fetched and can be read again.
    for (int again = 0; again < 2; ++again) {
        auto users = recordsIn<UserInfo>(callNative(GAME_HOST(getUserInfoArray), 90));
        ASSERT_THAT(users, SizeIs(1));
        EXPECT_EQ(std::tie(users[0]->userName, users[0]->serverId), std::tuple("Ann", 3));
    }
    // An empty page gives an array with nothing in it, an unknown index gives null; the caller can
    // tell the two apart.
    park(chat().m_userInfoBatches, 91, {});
    EXPECT_TRUE(callNative(GAME_HOST(getUserInfoArray), 91));
    EXPECT_FALSE(callNative(GAME_HOST(getUserInfoArray), 92));
}

TEST_F(ServiceExportsTest, AHandleBringsItsMailOnce) {
    // The reply value decides the donate text: 7 gives "0" and 8 gives "1".
    for (auto [reply, donate] : {std::pair(7, "0"), {8, "1"}}) {
        // Held here because the data is read after the handle has been used up.
        CCSafeObject<Dictionary> data = json(R"({"mailInfo": {"uid": "kept", "type": 2, "createTime": "42"}})");
        data->dictionary("mailInfo")->set("reply", reply);
        int handle = MailHandles::getInstance()->give(data);
        // Two numbers that were never given out must do nothing, and neither must the handle's
        // second use: it would multiply the time again, and 42 would become 42000000 instead of
        // 42000.
        for (int number : {0, 123456, handle, handle}) callNative(GAME_HOST(transportMailInfo), number);
        EXPECT_EQ(data->dictionary("mailInfo")->text("createTime"), "42000");
        EXPECT_EQ(data->dictionary("mailInfo")->text("donate"), donate);
        // The mail has reached the store. Taking it also removes it, so the second round cannot
        // find the first one's mail.
        EXPECT_TRUE(MailStore::takeMail("kept"));
    }
}

TEST_F(ServiceExportsTest, APlaceLiesAtHomeWhicheverMapIsOpen) {
    // Indices count from 1, row by row: one full row of the home kingdom plus 3 is column 2 of row
    // 1, both counted from 0. Dividing by the side of the open fight map would give another place.
    constexpr int index = WorldGeometry::kingdomSide + 3, fightSide = 301;
    world().enterMap(MapType::KingdomFight, fightSide, fightSide);
    EXPECT_EQ(callNative(GAME_HOST(getPointByIndex), index), "2_1");
}

TEST_F(ServiceExportsTest, TheHornHasAPriceAndMayBeBanned) {
    chat().setNoticePrice(200);
    // 0 means that a horn is at hand; without one the answer is the price, here 200.
    EXPECT_EQ(callNative(GAME_HOST(isHornEnough)), 0);
    toolOf(ItemId::Horn).setCNT(0);
    EXPECT_EQ(callNative(GAME_HOST(isHornEnough)), 200);
    EXPECT_TRUE(callNative(GAME_HOST(isCornEnough), 1));
    EXPECT_FALSE(callNative(GAME_HOST(isCornEnough), INT32_MAX));

    // No ban comes first, while no popup is open. The second, of a day, an hour, a minute and a
    // second, must open one, and the comparison reads true as 1.
    for (int seconds : {0, 90061}) {
        chat().setNoticeBanTime(double(unixTime() + seconds));
        EXPECT_EQ(callNative(GAME_HOST(getHornBanedTime)), seconds);
        EXPECT_EQ(popups().getCurrViewCount(), seconds > 0);
    }
}

TEST_F(ServiceExportsTest, TheInputBarReachesItsListenerWhileThatLives) {
    struct Board final : ChatServiceMessageListener {
        void sendMessage(const std::string& text) override { heard += "sent " + text; }
        void onTextChanged(const std::string& text) override { heard += "typed " + text + ", "; }
        std::string heard;
    };
    auto board = std::make_unique<Board>();
    Bridge::setSendMessageListener(board.get());
    callNative(GAME_HOST(onTextChanged), "h");
    callNative(GAME_HOST(sendMessage), "hi");
    EXPECT_EQ(board->heard, "typed h, sent hi");
    // The listener goes without being unset by hand, and the back press that follows must not
    // reach it.
    board.reset();
    callNative(GAME_HOST(onBackPressed));
}

TEST_F(ServiceExportsTest, AnotherThreadWaitsForTheGame) {
    Bridge::m_channelType = 0;
    // A call without an answer is queued for the game's thread and returns at once. The thread has
    // ended, yet no frame has passed, so the channel is still 0.
    std::thread([] { callNative(GAME_HOST(postCurChannel), 3); }).join();
    EXPECT_EQ(Bridge::m_channelType, 0);

    // A call with an answer blocks its thread until the game has run it. Frames must pass here
    // meanwhile; simply waiting on the result would hold up the very thread that has to produce
    // it.
    auto text = std::async(std::launch::async, [] { return callNative(GAME_HOST(getLang1ByKey), Text::sharedAttackWon, "Ann"); });
    while (text.wait_for(std::chrono::milliseconds(1)) != std::future_status::ready) pass(0.02f);
    EXPECT_EQ(text.get(), textFor(Text::sharedAttackWon, "Ann"));
    // The queue has been worked through by now, including the earlier change of channel.
    EXPECT_EQ(Bridge::m_channelType, 3);
}

TEST_F(ServiceExportsTest, AFetchThatTheGameIsTooLateForLeavesThePage) {
    park(chat().m_chatBatches, 90, {message(R"({"msg": "hi"})")});
    // Waiting with get() lets no frame pass, so the fetch gives up and comes back empty. The
    // settle() after it runs what is still queued, and that must not take a page nobody is waiting
    // for.
    EXPECT_THAT(std::async(std::launch::async, [] { return fetch(90, "0"); }).get(), IsEmpty());
    settle();
    EXPECT_THAT(fetch(90, "0"), SizeIs(1));
}

class ServiceVisitTest : public ServiceFixture {
protected:
    // The old line is put on the server before logging in, so that the login brings it along. The
    // channel's seqId matches that of its one line.
    ServiceVisitTest() {
        server.changePlayer(rowena);
        auto& channel = *channelOf(server, ChatChannel::Country);
        channel.set("seqId", 1);
        listAt(channel, "lines").add(json(R"({"senderUid": "7", "type": 0, "seqId": 1, "time": 1, "msg": "Good morning"})"));
        logIn();
        dismissGreetings();
    }

    /// Leaves the chat for an action, which shows a dialog besides.
    void leaveAndSeeDialog(const std::string& action, bool comesBack) {
        Bridge::showChatActivityFromGame(ServiceChannel::Country);
        service.leaveFor(action, "7", "Ann", "", comesBack);
        // As long as the dialog is open the chat stays away, even if it is to come back.
        YesNoDialog::showYesDialog("Seen?");
        settle();
        EXPECT_FALSE(service.isOpen);
    }
    // The time that passes after the popups are gone gives the chat the chance to return.
    static void closeViews() {
        popups().removeAllPopupView();
        pass(0.5f);
    }
};

TEST_F(ServiceVisitTest, ThePlayerTalksAndTheServiceKeepsIt) {
    Bridge::showChatActivityFromGame(ServiceChannel::Country);
    callNative(GAME_HOST(sendChatMessage), "Well met", 0, 42);
    settle();
    // Asserted, as back() below needs a line to be there.
    ASSERT_THAT(service.country.messages, ElementsAre(Field(&MsgItem::msg, "Good morning"), _));
    auto& line = service.country.messages.back();
    EXPECT_EQ(std::tie(line.msg, line.isSelfMsg, line.isNewMsg), std::tuple("Well met", true, true));
    // The service tells the game the last line it has, so the number of the new one must be in the
    // channel information.
    EXPECT_THAT(Bridge::getChannelInfo(), HasSubstr(fmt::format("|{}|0", line.sequenceId)));
    // The service has fetched its pages, and nothing is left behind.
    EXPECT_TRUE(chat().m_chatBatches->empty());
}

TEST_F(ServiceVisitTest, AConversationOpensThereAndIsReadOnLeaving) {
    sendMail(server, json(R"({"type": 1, "fromUser": "7", "fromName": "Ann", "contents": "Are you there?"})"));
    settle();
    Bridge::showChatActivityFromGame(ServiceChannel::Country);
    // Writing a mail is an action that leads back into the service: the chat opens again by
    // itself, now at the conversation with this player.
    service.leaveFor("sendMail", "7", "Ann", "", true);
    settle();
    EXPECT_TRUE(service.isOpen);
    EXPECT_EQ(service.shownChannel, ServiceChannel::Conversation);
    EXPECT_THAT(service.conversations["7"].messages, ElementsAre(Field(&MsgItem::msg, "Are you there?")));

    service.close();
    // What closing sets off takes a while: the conversation is marked as read, and both the mail
    // index and the channel go back to their resting values.
    hurry(1.2f);
    EXPECT_EQ(MailConversations::findConversation("7", MailType::Player)->unread, 0);
    EXPECT_EQ(Bridge::m_curSendMailIndex, 0);
    EXPECT_EQ(Bridge::m_channelType, -1);
}

TEST_F(ServiceVisitTest, TheChatComesBackOnlyWhenItWasAskedTo) {
    answerWith("chat.lock", "{}");
    leaveAndSeeDialog("banPlayer", false);
    EXPECT_TRUE(sent.has("chat.lock", R"({"uid": "7"})"));
    // The action does its own work and no other.
    EXPECT_EQ(sent.count("al.invite"), 0);
    closeViews();
    EXPECT_FALSE(service.isOpen);

    leaveAndSeeDialog("banPlayer", true);
    // The return was asked for and is called off before the dialog closes.
    Bridge::stopReturnToChat();
    closeViews();
    EXPECT_FALSE(service.isOpen);

    // An unknown action does not bring the chat back either, even when asked to.
    leaveAndSeeDialog("dance", true);
    closeViews();
    EXPECT_FALSE(service.isOpen);

    leaveAndSeeDialog("banPlayer", true);
    // Recorded from here on, so the opening at the start of the visit is not mistaken for the
    // return. The 0 in the pattern is the country channel.
    java::CallRecorder calls;
    closeViews();
    EXPECT_THAT(calls.take(), Contains(ContainsRegex(R"(showChatActivityFromGame\(\w+, 0, \w+, true)")));

    service.close();
    settle();
    // Three of the four visits were for banPlayer, with one request each; coming back must not
    // repeat the action.
    EXPECT_EQ(sent.count("chat.lock"), 3) << "an action runs once";
}

TEST_F(ServiceVisitTest, TheChatComesBackAtOnceWhenThereIsNothingToSee) {
    // The answers hold no report and no more of the player than an id, so none of the actions
    // leaves a view open that the chat would have to wait for.
    answerWith("mail.read", R"({"result": []})");
    answerWith("get.user.info", R"({"uid": "7"})");
    answerWith("chat.lock", "{}");
    for (auto* action : {"viewBattleReport", "viewDetectReport", "joinAlliance", "banPlayer"}) {
        Bridge::showChatActivityFromGame(ServiceChannel::Country);
        service.leaveFor(action, "7", "Ann", "gone", true);
        settle();
        EXPECT_TRUE(service.isOpen) << action;
        service.close();
        settle();
    }
}

TEST_F(ServiceVisitTest, WhoHasGoneToATileIsNotFetchedBack) {
    Bridge::showChatActivityFromGame(ServiceChannel::Country);
    service.leaveFor("gotoCoordinate", "100", "200", "", true);
    hurry(3);
    // A dialog that comes later has nothing to do with the visit. Closing it must not fetch the
    // chat back, although the action was started with comesBack.
    YesNoDialog::showYesDialog("Something else");
    settle();
    closeViews();
    settle();
    EXPECT_FALSE(service.isOpen);
}

TEST_F(ServiceVisitTest, ASharedBattleIsWatchedWithoutTheChatOverIt) {
    // The report is opened from the player's own mail, which is then taken out of the store, so
    // the battle has to play without it.
    auto uid = MailStore::firstMailOfType(MailType::Battle)->uid;
    Bridge::showChatActivityFromGame(ServiceChannel::Country);
    service.leaveFor("viewBattleReport", "7", "Ann", uid, true);
    settle();
    MailStore::takeMail(uid);  // it is another player's
    SharedReports::viewBattleReportToBattleScene(uid);
    hurry(3);
    EXPECT_FALSE(service.isOpen);
    EXPECT_TRUE(isInScene(SceneController::Battle));

    press(Key::Back);
    hurry(3);
    EXPECT_TRUE(isInCity() && front<BattleReportMailPopUpView>()) << "the report is open again";
}

TEST_F(ServiceVisitTest, AMailLeadsBackToTheList) {
    mailService().setIsNewMailListEnable(true);
    leaveAndSeeDialog("showMailPopup", true);
    java::CallRecorder calls;
    // Going back from a mail opens the list of channels rather than a single chat, and that counts
    // as the chat showing.
    Bridge::goBackToNewMailList();
    EXPECT_THAT(calls.take(), ElementsAre("ServiceInterface.showChannelListFromGame(true)"));
    EXPECT_TRUE(Bridge::isChatShowing);
}

TEST_F(ServiceVisitTest, TheChatDoesNotComeBackForWhoHasLoggedOut) {
    answerWith("chat.lock", "{}");
    for (bool comesBack : {true, false}) {
        leaveAndSeeDialog("banPlayer", comesBack);
        // Logs out with the dialog still open, when a return may be pending. It must be dropped,
        // or the chat would open over the login.
        LogoutCommand::logOutHere();
        settle();
        EXPECT_FALSE(service.isOpen) << comesBack;
        EXPECT_FALSE(Bridge::isChatDialogNeedBack) << comesBack;
        EXPECT_EQ(Bridge::m_channelType, -1) << comesBack;
        // The next round needs a player in the game again.
        logIn();
        dismissGreetings();
    }
}

TEST_F(ServiceVisitTest, CoordinatesLeadToTheMap) {
    // The service may report the action before or after the return to the game, and both orders
    // must reach the tile. The second round uses another tile, 210 instead of 200, so the index
    // left by the first cannot satisfy it.
    for (bool reportsBeforeReturn : {false, true}) {
        service.reportsBeforeReturn = reportsBeforeReturn;
        Bridge::showChatActivityFromGame(ServiceChannel::Country);
        settle();
        Vec2 place{100, reportsBeforeReturn ? 210.f : 200.f};
        service.leaveFor("gotoCoordinate", "100", std::to_string(int(place.y)));
        EXPECT_TRUE(passUntil([&] { return world().openTileIndex == world().getIndexByPoint(place); }, 1));
        EXPECT_TRUE(passUntil([] { return scenes().currentSceneId == SceneController::World; }));
        settle();
        auto* map = WorldMapView::instance()->getMap();
        // The tile is turned into a place on the screen and may lie up to 200 from the centre.
        EXPECT_LT(map->toWorld(map->getViewPointByTilePoint(place)).distance({320, 568}), 200) << "it is in the middle";
    }
}

TEST_F(ServiceVisitTest, CoordinatesAreThoseOfTheKingdomInWhichThePlayerFights) {
    // With the cross-kingdom fight on, the same coordinates must still give the index that the
    // world works out for them.
    state().isCrossFight = true;
    service.leaveFor("gotoCoordinate", "100", "200");
    EXPECT_TRUE(passUntil([&] { return world().openTileIndex == world().getIndexByPoint({100, 200}); }, 1));
}

}  // namespace
