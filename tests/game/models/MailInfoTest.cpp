/*
 * Feeds server-style JSON to the mail models and compares the words, tab, messages and lists they
 * hold afterwards. A small text table and a player called Ada are set up first, because parsing
 * turns text keys and names into finished sentences. Several tests then parse into the same mail
 * again: known entries must be updated rather than added twice, and finished sentences must not be
 * worded a second time. The last test runs on a fixture without the small table and asks only that
 * a sender and a title exist.
 */
#include "engine/system/Json.h"
#include "game/models/mail/MailFolderInfo.h"
#include "tests/game/StateTest.h"
#include "tests/game/TestTables.h"

#include <fmt/format.h>

using namespace engine;

namespace {

// One key and its text per line, with {0}, {1} and so on filled in while parsing. The space at the
// end of 105589 counts: it separates the prefix from the message in "[All] March!".
constexpr auto texts = R"(105547={0} against {1}
102187=You
108678=My city
105117=Victory
105118=Defeat
105549=Draw
105548=Result: {0}
105305=Kingdom
105522=Scouts
105523=City seen
105567=Troops seen
114102=Stopped
114005=Nothing seen
105517=From {0}
102272=Level {0}
108576=Sawmill
108577=Quarry
105589=[All] 
3000002=Herald
101007=News from {0}
gift={0} sends {1} for {2}
dragon_title=A dragon!
dragon=Beware of the dragon
)";

class MailInfoTest : public StateTest {
protected:
    // The battle cases depend on this name: an attacker called Ada is worded "You", a defender
    // called Ada "My city".
    MailInfoTest() { player().name = "Ada"; }

    // The folder tests pass their own mail class. The JSON is parsed into a fresh object, so
    // nothing carries over from one call to the next unless a test parses into the returned mail
    // again.
    template <class Mail = MailInfo>
    static Mail* mailFrom(std::string_view json) {
        auto* mail = Mail::create();
        mail->parse(parseJsonDictionary(json));
        return mail;
    }

    TestTables tables{"", texts};
};

// Checks sender, title and contents together, since one kind may build them from the same field.
// Gathering mail (type 5) has "level,kind" in its title: "3,0" gives "Level 3 Sawmill", a lone "7"
// falls back to level 0 and kind 0, and a missing title gives "Level 1 Quarry". Type 29 needs five
// parts between the bars, and with four the text stays as sent. In "105523105554" the first six
// digits are the key of "City seen".
TEST_F(MailInfoTest, EachKindIsWordedInItsOwnWay) {
    struct Case {
        const char *json, *sender, *title, *contents;
    };
    const Case cases[] = {
        {R"({"type":4,"contents":{"atkName":"Ada","defName":"Bea","win":0}})", "Victory", "You against Bea", "Result: Victory"},
        {R"({"type":4,"contents":{"atkName":"Bea","defName":"Ada","win":1}})", "Defeat", "Bea against My city", "Result: Defeat"},
        {R"({"type":4,"contents":{"atkName":"Bea","defName":"Cid","win":0}})", "Victory", "Bea against Cid", "Result: Victory"},
        {R"({"type":4,"title":"old","contents":"no battle"})", "Victory", " against My city", "Result: Victory"},
        {R"({"type":5,"title":"3,0"})", "", "Level 3 Sawmill", "From Level 3 Sawmill"},
        {R"({"type":5})", "", "Level 1 Quarry", "From Level 1 Quarry"},
        {R"({"type":5,"title":"7"})", "", "Level 0 Sawmill", "From Level 0 Sawmill"},
        {R"({"type":6,"title":"1"})", "Scouts", "City seen", ""},
        {R"({"type":6,"title":"3"})", "Scouts", "Troops seen", ""},
        {R"({"type":6,"contents":"105523105554","itemIdFlag":1})", "City seen", "City seen", ""},
        {R"({"type":8,"contents":"114005","itemIdFlag":1})", "Scouts", "Stopped", "Nothing seen"},
        {R"({"type":29,"title":"t","contents":"gift|Bea|XYZ|Roses|$5","itemIdFlag":1})", "Kingdom", "News from (XYZ)Bea",
         "(XYZ)Bea sends Roses for $5"},
        {R"({"type":29,"title":"t","contents":"gift|Bea||Roses|$5"})", "Kingdom", "News from Bea", "Bea sends Roses for $5"},
        {R"({"type":29,"title":"t","contents":"gift|Bea|Roses|$5"})", "Kingdom", "t", "gift|Bea|Roses|$5"},
        {R"({"type":2,"title":"dragon_title","contents":"dragon","fromName":"3000002","itemIdFlag":1})", "Herald", "A dragon!",
         "Beware of the dragon"},
        {R"({"type":2,"title":"unknown","itemIdFlag":1})", "Kingdom", "", ""},
        {R"({"type":28,"fromName":"Bea","title":"Roses"})", "Bea", "Roses", ""},
        {R"({"type":0,"oldName":"B","fromName":"Bea","title":"t","contents":"Hello"})", "B", "Hello", "Hello"},
    };
    for (auto& [json, sender, title, contents] : cases) {
        SCOPED_TRACE(json);
        auto* mail = mailFrom(json);
        EXPECT_EQ(mail->oldName, sender);
        EXPECT_EQ(mail->title, title);
        EXPECT_EQ(mail->contents, contents);
        // The mail now holds finished sentences, so a second reading has to start from the JSON
        // again and end with the same words.
        mail->parse(parseJsonDictionary(json));
        EXPECT_EQ(mail->title, title) << "read again";
        EXPECT_EQ(mail->contents, contents) << "read again";
    }
}

TEST_F(MailInfoTest, EachKindHasItsTab) {
    // The index is the mail type, 0 to 33, so the order matters: type 13 is the only one in tab 3,
    // while 4, 6, 8, 9 and 30 share tab 4.
    const int tabs[] = {0, 0, 1, 1, 4, 1, 4, 1, 4, 4, 2, 1, 1, 3, 1, 2, 2, 1, 1, 1, 0, 1, 1, 0, 0, 1, 1, 1, 1, 1, 4, 0, 1, 1};
    for (int type = 0; type < int(std::size(tabs)); ++type)
        EXPECT_EQ(mailFrom(fmt::format(R"({{"type":{}}})", type))->tabType, tabs[type]) << type;
    // The tab of type 23 depends on the player's flag at the time of parsing: 2 and 5 lead to tab
    // 5, 1 and 4 to tab 0. The flag is therefore set before each mail is made.
    for (auto [flag, tab] : {std::pair{1, 0}, {2, 5}, {4, 0}, {5, 5}}) {
        player().gmFlag = flag;
        EXPECT_EQ(mailFrom(R"({"type":23})")->tabType, tab) << flag;
    }
}

TEST_F(MailInfoTest, AConversationGrowsOnlyByNewMessages) {
    // The text "broken" is no message and is skipped, so three entries give two dialogs. The title
    // follows the newest message, and 1999 milliseconds are cut to 1 second.
    auto* mail = mailFrom(
        R"({"type":1,"chats":[{"uid":"a","contents":"one"},"broken",{"uid":"b","contents":"two","createTime":1999}]})");
    ASSERT_EQ(mail->dialogs.size(), 2u);
    EXPECT_EQ(mail->title, "two");
    EXPECT_EQ(mail->dialogs[1]->createTime, 1);

    // Message "b" is known by its uid and only gets its new status, while "c" is added: two
    // dialogs become three, not four.
    mail->parse(parseJsonDictionary(
        R"({"type":1,"chats":[{"uid":"b","contents":"two","createTime":1999,"status":1},{"uid":"c","contents":"three"}]})"));
    ASSERT_EQ(mail->dialogs.size(), 3u);
    EXPECT_EQ(mail->dialogs[1]->status, 1);
    EXPECT_EQ(mail->title, "three");
}

TEST_F(MailInfoTest, APlayerMaySayManyThingsInAChatRoom) {
    // Both messages end up with the sender's id as their uid, even the one sent with "x". The uid
    // alone therefore can't tell whether a message is new: the two must not merge, and reading the
    // room twice must not make four.
    constexpr auto room =
        R"({"type":31,"chats":[{"type":31,"uid":"x","fromUid":"bea","contents":"Hi"},{"type":31,"fromUid":"bea","contents":"You?"}]})";
    auto* mail = mailFrom(room);
    mail->parse(parseJsonDictionary(room));
    ASSERT_EQ(mail->dialogs.size(), 2u);
    EXPECT_EQ(mail->dialogs[0]->uid, "bea");
}

TEST_F(MailInfoTest, AMessageKeepsWhatALaterReadingDoesNotName) {
    auto* message = MailDialogInfo::create();
    message->parse(
        parseJsonDictionary(R"({"type":20,"contents":"March!","translationMsg":"Los!","sendLocalTime":"7","tipFlag":"1"})"));
    EXPECT_EQ(message->contents, "[All] March!");
    EXPECT_EQ(message->tipFlag, -1);
    // The same object is read again as type 1, so the "[All] " prefix of type 20 has to go. The
    // translation isn't named and stays, but sendLocalTime is emptied when it is missing.
    message->parse(parseJsonDictionary(R"({"type":1,"contents":"March!","tipFlag":1})"));
    EXPECT_EQ(message->contents, "March!");
    EXPECT_EQ(message->translationMsg, "Los!");
    EXPECT_EQ(message->sendLocalTime, "");
    EXPECT_EQ(message->tipFlag, 1);
}

// A picture of "0" is replaced by g044 when the sender is a player. A sender name that is a text
// key, like 3000002, becomes its text, and the picture is left empty.
TEST_F(MailInfoTest, TeleportInvitationsAlwaysHaveAFace) {
    EXPECT_EQ(mailFrom(R"({"type":26,"fromName":"Bea","pic":"0"})")->pic, "g044");
    auto* official = mailFrom(R"({"type":26,"fromName":"3000002","pic":"0"})");
    EXPECT_EQ(official->oldName, "Herald");
    EXPECT_EQ(official->pic, "");
}

TEST_F(MailInfoTest, ABattleIsCompleteAfterItsReport) {
    auto* mail = MailInfo::create();
    // Both users and the reward must exist even though the JSON names neither user and the reward
    // is empty. The empty general is dropped, and atkReport stays null. Point 1204 counts from 1
    // on a map 1201 wide: 1203 is one full row and 2 more, so x is 2 and y is 1.
    mail->parseBattleMail(parseJsonDictionary(R"({"atkGen":[{}],"atkReport":[1],"warPoint":1204,"reward":""})"));
    EXPECT_TRUE(mail->isBattleContent);
    ASSERT_TRUE(mail->atkUser && mail->defUser && mail->reward);
    EXPECT_TRUE(mail->atkGen.empty());
    EXPECT_FALSE(mail->atkReport);
    EXPECT_EQ(mail->warPoint, Vec2(2, 1));

    // The 7 among the generals is skipped, and a helper that is plain text counts as none. Of the
    // four reward parts two remain; "goods,200101,3" becomes type 7 with id 200101 and amount 3.
    mail->parseBattleMail(parseJsonDictionary(
        R"({"defGen":[{"uuid":"1"},7,{"uuid":"2"}],"defReport":[1],"atkHelper":"none","reward":"goods,200101,3|gem,5,1|exp,0,500|exp","createTime":"1999"})"));
    ASSERT_EQ(mail->defGen.size(), 2u);
    EXPECT_EQ(mail->defGen[1]->uuid, "2");
    EXPECT_TRUE(mail->defReport);
    EXPECT_FALSE(mail->atkHelper);
    EXPECT_EQ(mail->createTime, 1);
    ASSERT_EQ(mail->reward->size(), 2u);
    EXPECT_EQ(writeJson(mail->reward->object(0)), R"({"t":"7","v":"3","id":"200101"})");

    // Reading an ordinary mail into the same object drops everything the battle report left there.
    mail->parse(parseJsonDictionary(R"({"type":4})"));
    EXPECT_FALSE(mail->isBattleContent || mail->atkUser || mail->reward || !mail->defGen.empty());
    EXPECT_EQ(mail->deal, -1);
}

TEST_F(MailInfoTest, AMonsterFightTellsHowItEnded) {
    struct Case {
        const char* json;
        int state;
        size_t rewards;
    };
    // Remaining hit points decide between survived and killed, firstKill comes before them, and a
    // stat of 0 comes before firstKill. In the first case one sent reward and the 250 experience
    // make two rewards.
    const Case cases[] = {
        {R"({"def":{"mchp":5},"att":{"exp":250},"rateReward":[{"type":"0","value":"9"}]})", MailMonsterInfo::MonsterSurvived, 2},
        {R"({"def":{"mchp":0},"rateReward":"none"})", MailMonsterInfo::MonsterKilled, 0},
        {R"({"firstKill":1,"att":"broken"})", MailMonsterInfo::FirstKill, 0},
        {R"({"firstKill":1,"stat":0})", MailMonsterInfo::Counted, 0},
    };
    for (auto& [json, state, rewards] : cases) {
        SCOPED_TRACE(json);
        auto* data = parseJsonDictionary(json);
        auto* fight = MailMonsterInfo::create();
        // Both readings use the same dictionary. If the experience were added to the sent list
        // itself, the second reading would find three rewards.
        for (int reading = 0; reading < 2; ++reading) {
            fight->parse(data);
            EXPECT_EQ(fight->state, state);
            EXPECT_EQ(fight->rateReward->size(), rewards);
        }
    }
}

TEST_F(MailInfoTest, FoldersKeepEachReportOnce) {
    constexpr auto fights =
        R"({"type":18,"unread":2,"totalNum":9,"monster":[{"uid":"a","att":{"exp":7}},{"uid":"b","att":{"exp":8}}]})";
    auto* monsters = mailFrom<MailMonsterCellInfo>(fights);
    // Reports are matched by uid, so the second reading leaves two. The counters are replaced, not
    // summed, and the experience is that of the first report, 7, not 8.
    monsters->parse(parseJsonDictionary(fights));
    EXPECT_EQ(monsters->folderList.size(), 2u);
    EXPECT_EQ(monsters->unread, 2);
    EXPECT_EQ(monsters->totalNum, 9);
    EXPECT_EQ(monsters->monsterExp, 7);

    auto* gathering = mailFrom<MailResourceCellInfo>(
        R"({"type":5,"collect":[{"uid":"a","reward":[{"t":"2","v":"300"}]},{"uid":"b"}]})");
    EXPECT_TRUE(gathering->hasReward);
    EXPECT_EQ(gathering->firstRewardType, 2);
    EXPECT_EQ(gathering->firstRewardValue, 300);
    // Report "a" is known and "c" is new, which makes three. The reward flag follows the latest
    // reading, which names no reward.
    gathering->parse(parseJsonDictionary(R"({"type":5,"collect":[{"uid":"c"},{"uid":"a"}]})"));
    EXPECT_FALSE(gathering->hasReward);
    EXPECT_EQ(gathering->folderList.size(), 3u);

    // A reward of type 0 and amount 0 is left out, so one of the two remains.
    auto* help = mailFrom<MailResourceHelpCellInfo>(
        R"({"type":21,"collect":[{"uid":"a","reward":[{"t":0,"v":0},{"t":1,"v":5}]}]})");
    ASSERT_EQ(help->folderList.size(), 1u);
    EXPECT_EQ(help->folderList[0]->reward->size(), 1u);
}

using MailTexts = StateTest;

// Goes through types 2 to 33, leaving out the five that players write themselves, whose sender and
// title come from the player. The wording is not compared, only that there is some.
TEST_F(MailTexts, EveryMailHasASenderAndATitle) {
    for (int type = 2; type <= 33; ++type) {
        bool isFromPlayer = type == 20 || type == 23 || type == 24 || type == 28 || type == 31;
        if (isFromPlayer) continue;
        auto* mail = MailInfo::create();
        mail->parse(parseJsonDictionary(fmt::format(R"({{"type":{},"title":"105550","fromName":"Bea","contents":{{}}}})", type)));
        EXPECT_NE(mail->oldName, "") << type;
        EXPECT_NE(mail->title, "") << type;
    }
}

}  // namespace
