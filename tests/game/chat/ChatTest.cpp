/*
 * Exercises the chat without its window: requests go out, a scriptable server answers or pushes,
 * and the tests look at the lists, costs and kept words that result. ChatTest is logged in before
 * its test body runs, while ChatStory logs in by itself and ChatNewsTest plays with a screen whose
 * texts can be read. Answers need time to arrive, so settle() or pass() stands between asking and
 * checking. The chat and the settings are shared objects, which some tests also change directly to
 * set up a case.
 */
#include "engine/system/Clock.h"
#include "engine/system/HttpClient.h"
#include "engine/system/Json.h"
#include "engine/system/KeyValueStore.h"
#include "game/alliance/AllianceManager.h"
#include "game/base/PlayerObjects.h"
#include "game/base/Settings.h"
#include "game/battle/RoleConfig.h"
#include "game/chat/ChatCommands.h"
#include "game/chat/KeptWords.h"
#include "game/chat/ModerationCommands.h"
#include "game/chat/News.h"
#include "game/chat/OldLines.h"
#include "game/items/ToolController.h"
#include "game/mail/MailService.h"
#include "game/mail/store/MailStore.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "host/answers/chat/Channels.h"
#include "host/server/Delivery.h"
#include "host/server/WebServer.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/chat/ChatFixture.h"
#include "tests/game/chat/SlowService.h"
#include "tests/game/chat/Talk.h"

#include <atomic>

using namespace engine;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// noChannel is a number that belongs to neither chat, for checking what is turned away. The horn
// is an item id, a number here but sent as the text "200011".
constexpr int kingdom = ChatChannel::Country, alliance = ChatChannel::Alliance, noChannel = 1, horn = 200011;

class ChatTest : public ChatFixture {
protected:
    ChatTest() { logInWithoutScene(); }
    // The address is a shared setting, and two tests point it at a WebServer that lives only as
    // long as their body. Clearing it here also covers a body that an ASSERT has ended early.
    ~ChatTest() override { Settings::shared().translationAddress.clear(); }

    // Lets another player speak through the server and waits, so the line has been dealt with when
    // this returns. The doubled braces are fmt's way to write one: a post of 6 gives {"post": 6}.
    void hear(int channel, const char* uid, std::string_view words, int post = ChatPost::Plain) {
        say(server, channel, uid, words, fmt::format(R"({{"post": {}}})", post));
        settle();
    }
    // Hands the lines straight to the chat, so the server knows nothing of them and they carry no
    // seqId. The count is compared before it is lowered, so zero lines end the loop at once.
    static void hearMany(size_t lines) {
        while (lines-- > 0) chat().receiveChat(recordOf({{"type", alliance}, {"msg", "Hi"}}));
    }
};

using ChatStory = ChatFixture;

TEST_F(ChatStory, ANewcomerJoinsAnAllianceAndTalksInIt) {
    logInWithoutScene(newcomer);
    chat().sendCountryChat("Anybody there?", alliance);
    settle();
    EXPECT_THAT(wordsIn(alliance), IsEmpty());

    chat().joinAnnounceInvitation("al_ravens");
    settle();
    ASSERT_TRUE(player().isInAlliance());
    // The spaces around the words must survive: only a line that is nothing but spaces is turned
    // away.
    chat().sendCountryChat(" Hello, Ravens ", alliance);
    settle();
    skip(10);
    ASSERT_THAT(wordsIn(alliance), ElementsAre(" Hello, Ravens ", "Good to hear from you!"));
    EXPECT_EQ(chat().m_allianceMsgs[0].asn, "RVN");
    // The second line comes from a lord of the same alliance, not from the player or a nameless
    // sender.
    EXPECT_EQ(lordOf(server, chat().m_lastAllianceMsg.uid)->allianceId, "al_ravens");

    skip(120);
    EXPECT_EQ(wordsIn(kingdom).size(), 1u) << "others talk by themselves";

    // Both lines are held already, so the history that comes back must add nothing and the count
    // stays at 2.
    chat().sendRequestChat(alliance);
    settle();
    EXPECT_EQ(wordsIn(alliance).size(), 2u);
    alliances().endMembership();
    EXPECT_THAT(wordsIn(alliance), IsEmpty());
    EXPECT_TRUE(chat().m_allianceHasMore) << "the next alliance has a history of its own";
}

TEST_F(ChatTest, EachRequestIsSentInItsWordsAndAnswered) {
    // Set in the server's own record, since the server decides by that whether a ban is allowed,
    // and the carrier below accepts no reply with an error.
    server.player()->dictionary("user")->set("gmFlag", 3);
    struct Case {
        void (*ask)();
        const char *command, *params;
    };
    // The params name only the entries that matter, as the second ban shows, which leaves out the
    // uid. Order counts: the first two cases put two lines in the kingdom's chat, so its history
    // is asked for from 2, and 2 to 21 is a page of 20. The second argument of banPlayer chooses a
    // duration and is no number of seconds: 3 sends 14400, 4 sends 3600.
    for (auto [ask, command, params] : std::initializer_list<Case>{
             {[] { chat().sendCountryChat("Hi", kingdom, 0, "77"); }, "chat.country",
              R"({"msg": "Hi", "post": 0, "sendLocalTime": "77"})"},
             {[] { chat().sendNotice("Hi", horn, true); }, "chat.notice", R"({"msg": "Hi", "usePoint": 1, "itemId": "200011"})"},
             {[] { chat().sendRequestChat(kingdom); }, "chat.get", R"({"type": 0, "start": 2, "end": 21})"},
             {[] { (new GetMsgBySeqIdCommand(3, 9, 1, ""))->sendAndRelease(); }, "chat.get.by.seq",
              R"({"start": "3", "end": "9", "type": 1})"},
             {[] { chat().getMultiUserInfo({edda}); }, "get.user.info.multi", R"({"uids": ["100000103"], "allservers": "1"})"},
             {[] { (new TranslateCommand("Hallo"))->sendAndRelease(); }, "translate", R"({"msg": "Hallo"})"},
             {[] { chat().banPlayer(edda, 3); }, "chat.ban", R"({"uid": "100000103", "time": 14400})"},
             {[] { chat().banPlayer(edda, 4); }, "chat.ban", R"({"time": 3600})"},
             {[] { chat().unBanPlayer(edda); }, "chat.unban", R"({"uid": "100000103"})"},
             {[] { chat().joinAlliance(edda); }, "get.user.info", R"({"uid": "100000103"})"},
             {[] { chat().reportCustomHeadPic(edda); }, "report.picVer", R"({"uid": "100000103"})"},
             {[] { chat().testMailCommand(); }, "chat.test", R"({"testsysmail": 1})"}}) {
        // Without this a case could pass on a request of an earlier one, as both bans use the same
        // command.
        sent.clear();
        // The carrier stands in for the normal delivery, so it has to pass each reply on itself,
        // or the request would stay unanswered. The leading :: picks the free function over the
        // fixture's own deliver, which takes a command.
        server.carrier = [&](auto& name, Dictionary* reply, bool isReply) {
            EXPECT_EQ(reply->text("errorCode"), "") << name;
            ::deliver(name, reply);
        };
        ask();
        settle();
        EXPECT_TRUE(sent.has(command, params));
    }
    server.carrier = nullptr;
}

TEST_F(ChatTest, ALineIsAnsweredUnderTheNameOfEitherChannel) {
    for (auto [channel, sentAs, answeredAs] :
         {std::tuple(kingdom, "chat.country", "al.msg"), {alliance, "al.msg", "chat.country"}}) {
        // Swaps the name on the reply only: a line sent as chat.country is answered as al.msg, and
        // the other way round.
        server.carrier = [&](auto& name, Dictionary* params, bool) { ::deliver(name == sentAs ? answeredAs : name, params); };
        chat().sendCountryChat("Hi", channel);
        settle();
        EXPECT_EQ(sent.count(sentAs), 1);
        // The request must be closed although its answer bore the other name; otherwise it would
        // count as under way for good.
        EXPECT_EQ(transport().countUnderWay(), 0) << sentAs;
    }
    // The lambda refers to variables of the loop, which are gone by now, so it must not be called
    // again.
    server.carrier = nullptr;
}

TEST_F(ChatTest, ARefusalReachesTheLineThatItIsFor) {
    // The kingdom's request stays open, so two lines are under way when the refusal comes. It has
    // to give the words back to the alliance's box, though the kingdom's line was sent first.
    auto silence = PoorLine::unanswered(server, "chat.country");
    auto refusal = PoorLine::refusing(server, "al.msg", Refusal::NotYet);
    chat().sendCountryChat("to the kingdom", kingdom);
    chat().sendCountryChat("to the allies", alliance);
    settle();
    EXPECT_EQ(keptWords().take(WordsBox::ofList(alliance)).words, "to the allies");
}

TEST_F(ChatTest, WhatMakesNoSenseIsNotSent) {
    sent.clear();
    EXPECT_FALSE(chat().sendCountryChat("   ", kingdom));
    // True does not mean that something was sent: for an unknown channel the call returns true and
    // still sends nothing.
    EXPECT_TRUE(chat().sendCountryChat("Hi", noChannel));
    EXPECT_FALSE(chat().sendRequestChatFromAndroid(noChannel));
    chat().banPlayer("", 0);
    // Edda was never blocked, so there is nothing to lift and no request to make.
    chat().unShieldPlayer(edda, "Edda");
    settle();
    EXPECT_THAT(sent.names(), IsEmpty());
}

TEST_F(ChatTest, HistoryComesInPagesEachToItsChannelAndNothingTwice) {
    sayUnheard(server, kingdom, 1, 39);
    sayUnheard(server, alliance, 1, 2);
    chat().sendRequestChat(kingdom);
    chat().sendRequestChat(kingdom);
    chat().sendRequestChat(alliance);
    settle();
    EXPECT_THAT(wordsIn(alliance), ElementsAre("Line 1", "Line 2"));
    EXPECT_EQ(wordsIn(kingdom).size(), 20u);

    // This line is heard live and sits between two pages of history. The next page then brings the
    // 19 lines left, which makes 20 + 1 + 19 = 40, each of them once and in order.
    hear(kingdom, edda, "Line 40");
    EXPECT_TRUE(chat().sendRequestChat(kingdom));
    settle();
    chat().getNewMsg("");
    settle();
    auto words = wordsIn(kingdom);
    ASSERT_EQ(words.size(), 40u);
    for (size_t i = 0; i < words.size(); ++i) EXPECT_EQ(words[i], fmt::format("Line {}", i + 1));
    // The history is used up, so the game's own request is declined, while the one for the Java
    // chat still goes through.
    EXPECT_FALSE(chat().sendRequestChat(kingdom));
    EXPECT_TRUE(chat().sendRequestChatFromAndroid(kingdom));

    deliverPush("push.chat", R"({"type": 0, "seqId": 40, "msg": "40"})");
    EXPECT_EQ(wordsIn(kingdom).size(), 40u) << "the page has come before the push";
    std::erase_if(chat().m_countryMsgs, [](auto& line) { return line.seqId == 7; });
    deliverPush("push.chat", R"({"type": 0, "seqId": 7, "msg": "late"})");
    EXPECT_EQ(wordsIn(kingdom).back(), "late");
    EXPECT_EQ(chat().m_lastCountryMsg.msg, "Line 40");
}

TEST_F(ChatTest, AReplyOfThousandsOfLinesIsSortedInAMoment) {
    constexpr int count = 10'000;
    auto* reply = Dictionary::create();
    // The ids come shuffled but complete: 7 shares no factor with 10000, so 1 + i * 7 % count hits
    // each number from 1 to 10000 once. For i = 1 it is 8, for i = 1429 it is 10003 % 10000 + 1 =
    // 4.
    for (int i = 0; i < count; ++i)
        listAt(*reply, "msg").add(recordOf({{"type", alliance}, {"seqId", 1 + i * 7 % count}, {"msg", "x"}}));
    // A second line with seqId 5, which must be dropped: the list has to end up with 10000 lines,
    // not 10001.
    listAt(*reply, "msg").add(recordOf({{"type", alliance}, {"seqId", 5}, {"msg", "again"}}));
    double start = secondsWorked();
    chat().retRequestChat(reply, alliance);
    EXPECT_LT(secondsWorked() - start, 4);
    auto& lines = *chat().linesOf(alliance);
    ASSERT_EQ(std::ssize(lines), count);
    for (int i = 0; i < count; ++i) ASSERT_EQ(lines[size_t(i)].seqId, i + 1);
}

TEST_F(ChatTest, TheJavaChatGetsLinesAndPlayersInPages) {
    // While the service is there, pages pile up for the Java chat; without it, as in the next
    // test, they stay empty.
    SlowService service;
    sayUnheard(server, alliance, 1, 45);
    deliver(new GetMsgBySeqIdCommand(1, 45, ServiceChannel::Alliance, ""));
    // 45 lines make pages of 20, 20 and 5. Taking the sizes also empties the queue, so each check
    // below sees only what came after the one before.
    EXPECT_THAT(takeSizes(chat().m_chatBatches), ElementsAre(20, 20, 5));
    EXPECT_EQ(wordsIn(alliance).front(), "Line 1");
    deliver(new GetMsgBySeqIdCommand(50, 60, ServiceChannel::Alliance, ""));
    EXPECT_THAT(takeSizes(chat().m_chatBatches), IsEmpty());
    // A range without lines gives no page, but a request for one single line is answered with an
    // empty page.
    deliver(new GetMsgBySeqIdCommand(50, 50, ServiceChannel::Alliance, ""));
    EXPECT_THAT(takeSizes(chat().m_chatBatches), ElementsAre(0));

    chat().getMultiUserInfo(Texts(21, osmund));
    settle();
    EXPECT_THAT(takeSizes(chat().m_userInfoBatches), ElementsAre(20, 1));
    EXPECT_EQ(chat().m_userInfoByUid->dictionary(osmund)->text("asn"), "RVN");
    // The callback changes the form of what it stores: rank becomes allianceRank, the text "4" a
    // number, and the time in exponent notation a whole number with all its digits.
    chat().getMultiUserInfoCallback(parseJsonDictionary(R"({"uids": [{"uid": "7", "rank": "4", "vipEndTime": 1.798000001E9}]})"));
    EXPECT_EQ(writeJson(chat().m_userInfoByUid->object("7")), R"({"uid":"7","allianceRank":4,"vipEndTime":1798000001})");
}

TEST_F(ChatTest, NothingWaitsForAJavaChatThatIsSwitchedOff) {
    hear(kingdom, edda, "Hi");
    chat().getMultiUserInfo({edda});
    mailService().searchPlayer("Edda");
    settle();
    EXPECT_TRUE(chat().m_userInfoByUid->has(edda));
    for (auto& pages : {chat().m_chatBatches, chat().m_userInfoBatches}) EXPECT_TRUE(pages->empty());
}

TEST_F(ChatTest, OldLinesAreForgottenAndCanBeFetchedAgain) {
    // Says that the history is used up. Dropping the oldest line makes that untrue, so the chat
    // must be ready to ask again.
    chat().m_allianceHasMore = false;
    hearMany(OldLines::mostHeld + 1);
    EXPECT_EQ(wordsIn(alliance).size(), OldLines::mostHeld);
    EXPECT_TRUE(chat().sendRequestChat(alliance));
}

TEST_F(ChatTest, TheJavaChatGetsTheLinesBeforeAllThatItWasTold) {
    SlowService service;
    hearMany(OldLines::mostHeld + 1);
    sent.clear();
    chat().sendRequestChatFromAndroid(alliance);
    settle();
    // The start counts every line that was told, including the one that was dropped since, so it
    // is one more than the list holds.
    EXPECT_TRUE(sent.has("chat.get", fmt::format(R"({{"start": {}}})", OldLines::mostHeld + 1)));
}

TEST_F(ChatTest, TheHornCostsAnItemOrGoldOnceItIsHeard) {
    auto& horns = toolOf(horn);
    auto gold = player().gold;
    chat().sendNotice("One", horn, false);
    chat().sendNotice("Two", horn, true);
    settle();
    // Set only after the first two calls have been answered, or they would be refused as well. The
    // third call then costs neither an item nor gold.
    refuse("chat.notice", Refusal::NotAllowed);
    chat().sendNotice("Three", horn, false);
    settle();
    EXPECT_THAT(wordsIn(kingdom), ElementsAre("One", "Two"));
    EXPECT_EQ(horns.getCNT(), 2);
    EXPECT_EQ(player().gold, gold - 50);
}

TEST_F(ChatTest, BlockedPlayersAreHeardOnlyThroughTheHorn) {
    chat().shieldPlayer(edda);
    settle();
    hear(kingdom, edda, "unheard");
    hear(kingdom, edda, "horn", ChatPost::Horn);
    hear(kingdom, osmund, "other");
    deliver(new ChatLockInfoCommand);
    EXPECT_TRUE(state().chatShieldInfo.loaded);
    chat().unShieldPlayer(edda, "Edda");
    settle();
    hear(kingdom, edda, "again");
    // After the unblocking, the line from the blocked time is there too, and in the place where it
    // was said.
    EXPECT_THAT(wordsIn(kingdom), ElementsAre("unheard", "horn", "other", "again"));
}

TEST_F(ChatTest, ABanMarksItsLinesInBothChannels) {
    server.player()->dictionary("user")->set("gmFlag", 3);
    hear(kingdom, edda, "rude");
    hear(kingdom, osmund, "kind");
    hear(alliance, edda, "ruder");
    chat().banPlayer(edda, 1);
    settle();
    for (auto* line : {&chat().m_countryMsgs[0], &chat().m_allianceMsgs[0]}) {
        // Duration 1 stands for 7200 seconds, counted from the game's clock; the tolerance covers
        // the time that passes in between.
        EXPECT_NEAR(line->banTime, gameTime() + 7200, 2);
        EXPECT_EQ(line->banGmName, player().name);
    }
    EXPECT_EQ(chat().m_countryMsgs[1].banTime, 0);

    // The answer names nobody, so the command has to know by its own uid whose lines to clear.
    answerWith("chat.unban", "{}");
    deliver(new ChatUnBanCommand(edda));
    EXPECT_EQ(chat().m_countryMsgs[0].banTime + chat().m_allianceMsgs[0].banTime, 0);
    EXPECT_EQ(posted.count(News::silencedChanged), 1);
}

TEST_F(ChatTest, AlliesHearOnlyOfInvitationsThatWereMade) {
    // Refuses the second invitation only. An invitation is announced to the allies after the
    // server has accepted it, so Nobody must not appear in their chat.
    server.on("al.invite", [](const Dictionary& request, Reply& reply) {
        if (request.text("playerId") == "2") reply.refuse(Refusal::NotFound);
    });
    chat().inviteJoinAlliance("1", "Ivo");
    chat().inviteJoinAlliance("2", "Nobody");
    settle();
    EXPECT_THAT(wordsIn(alliance), ElementsAre(HasSubstr("invited Ivo")));
    EXPECT_TRUE(sent.has("al.msg", R"({"post": 2, "dialog": "115182", "msgarr": ["Ivo"]})"));
}

TEST_F(ChatTest, ASharedBattleKeepsNothingOfTheOneBefore) {
    answerWith("mail.read", R"({"result": [{"winner": "7", "atkHelper": ["8"]}]})");
    chat().viewBattleReport(osmund, "first");
    settle();
    answerWith("mail.read", R"({"result": [{"winner": "9"}]})");
    chat().viewBattleReport(edda, "second");
    settle();
    auto& report = *RoleConfig::shareConfig()->sharedReport;
    // The first argument of viewBattleReport ends up in chatReportKey and the second in uid. The
    // helpers of the first battle must be gone, since the second answer has none to overwrite them
    // with.
    EXPECT_EQ(std::tie(report.uid, report.chatReportKey, report.winner), std::tuple("second", edda, "9"));
    EXPECT_FALSE(report.atkHelper);
}

TEST_F(ChatTest, AReplayThatMustBeFetchedStillShowsTheChosenFight) {
    MailStore::addMail(parseJsonDictionary(R"({"uid": "group", "type": 18})"));
    answerWith("mail.read", R"({"result": [{"u": "group"}]})");
    auto& config = *RoleConfig::shareConfig();
    config.copyId = 5;
    config.memberUid = "earlier";
    chat().viewBattleReportToBattleScene("group", "Ogre Lv.3", "fight");
    // Nothing changes until the answer is in; the chosen fight and the name have to be remembered
    // meanwhile and are set together with it.
    EXPECT_EQ(config.memberUid, "earlier");
    settle();
    EXPECT_TRUE(sent.has("mail.read", R"({"uid": "group", "type": "18"})"));
    EXPECT_EQ(std::tie(config.reportUid, config.defenderName, config.memberUid, config.copyId),
              std::tuple("group", "Ogre Lv.3", "fight", 0));
}

TEST_F(ChatTest, TranslationsGoOnAfterAFailureWhileTheListChanges) {
    WebServer service([](const std::string& request) {
        return request.ends_with("q=Bonjour") ? WebServer::page("200 OK", R"([[["Hello","Bonjour"]],,"fr",,,,0.9])")
                                              : WebServer::page("500 Broken", "");
    });
    Settings::shared().translationAddress = service.url;
    sayUnheard(server, kingdom, 1, 3);
    hear(kingdom, edda, "Cassé");
    hear(kingdom, edda, "Bonjour");
    for (auto& line : chat().m_countryMsgs) chat().m_translateQueue.add(line);
    chat().localTranslate();
    // Three older lines arrive in front while the translation is under way, so the queued lines
    // move from places 0 and 1 to 3 and 4. A result stored by its old place would land on the
    // wrong line.
    chat().sendRequestChat(kingdom);
    ASSERT_TRUE(passUntil([] {
        HttpClient::shared().finishRequests();
        return chat().m_countryMsgs.size() == 5 && !chat().m_countryMsgs[4].translationMsg.empty();
    }));
    EXPECT_EQ(chat().m_countryMsgs[3].translationMsg, "");
    EXPECT_EQ(chat().m_countryMsgs[4].translationMsg, "Hello");
    EXPECT_EQ(chat().m_countryMsgs[4].originalLang, "fr");

    KeyValueStore::shared().set("LanguageTranslation.set.zh-Hant", "1");
    KeyValueStore::shared().set("LanguageTranslation.set.en", "1");
    // The setting's zh-Hant is given out as zh-TW, and the order is not the one in which the
    // settings were made.
    EXPECT_EQ(chat().untranslatedLanguages(), "en|zh-TW");
}

TEST_F(ChatTest, NoLineIsTranslatedForWhoHasLoggedOut) {
    // Atomic, so that the handler may count on another thread than the test's.
    std::atomic<int> translated = 0;
    WebServer service([&](const std::string&) {
        ++translated;
        return WebServer::page("500 Broken", "");
    });
    Settings::shared().translationAddress = service.url;
    hear(kingdom, edda, "Un");
    hear(kingdom, edda, "Deux");
    for (auto& line : chat().m_countryMsgs) chat().m_translateQueue.add(line);
    chat().localTranslate();
    // The first line has already been sent for translation; the second still waits in the queue
    // and must not follow once the player is gone. The rounds below give it time to do so.
    PlayerObjects::purge();
    for (int i = 0; i < 3; ++i) {
        HttpClient::shared().finishRequests();
        pass(0.1f);
    }
    EXPECT_EQ(translated, 1);
}

using ChatNewsTest = Story;

TEST_F(ChatNewsTest, ASilencedPlayerReadsForHowLong) {
    // In milliseconds. The extra half hour keeps the rest above two days while the test runs, so
    // the text still begins with "2d 00:".
    auto until = ServerTime::now() + 2 * ServerTime::day + 30 * ServerTime::minute;
    recordAt(server.world("chat"), "bans").set(rowena, recordOf({{"banTime", until}, {"banGmName", "Warden"}}));
    chat().sendCountryChat("Hi", kingdom);
    pass(0.5f);
    EXPECT_THAT(screen(), Contains(HasSubstr("Warden has silenced you. Time left: 2d 00:")));
    popups().removeAllPopupView();

    chat().sendNotice("Hi", horn, false);
    pass(0.5f);
    EXPECT_THAT(screen(), Contains(HasSubstr("horn for now.\nTime left:2d 00:")));
    // The refusal of the horn has left its end with the chat, converted from milliseconds to
    // seconds.
    EXPECT_NEAR(chat().getNoticeBanTime(), double(until) / 1000, 1);
}

TEST_F(ChatNewsTest, ACallForMembersIsPaidForAndReadInTheGamesWords) {
    auto gold = player().gold;
    chat().sendCountryChat("Viens!", kingdom, ChatPost::Recruitment);
    pass(0.5f);
    EXPECT_THAT(screen(), Contains(textFor(Refusal::NotAllowed))) << "only officers may";

    takeRank(server, AllianceRank::Officer);
    chat().sendCountryChat("Viens!", kingdom, ChatPost::Recruitment);
    pass(0.5f);
    // 50 for two attempts: the refused one was free.
    EXPECT_EQ(player().gold, gold - 50);
    // The player's own "Viens!" is replaced by a sentence that names the alliance.
    EXPECT_THAT(chat().m_lastCountryMsg.msg, HasSubstr("Ravens of the North is looking"));
    EXPECT_THAT(screen(), Contains(HasSubstr("is looking for members")));
}

TEST_F(ChatNewsTest, OfBlockedPlayersOnlyTheHornRollsOverTheScreen) {
    chat().shieldPlayer(edda);
    settle();
    // The horn comes last, as its words could otherwise still be on the screen when the call for
    // members is checked.
    for (auto [post, isHeard] : {std::pair(ChatPost::Recruitment, false), {ChatPost::Horn, true}}) {
        say(server, kingdom, edda, "Hear me", fmt::format(R"({{"post": {}}})", int(post)));
        pass(1);
        bool isSeen = std::ranges::any_of(screen(), [](auto& text) { return text.find("Hear me") != std::string::npos; });
        EXPECT_EQ(isSeen, isHeard);
    }
}

}  // namespace
