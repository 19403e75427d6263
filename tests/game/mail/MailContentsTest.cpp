/*
 * Checks how raw mail data turns into titles, texts and fields a player can read. Some tests word
 * a letter directly, others store a mail through MailFixture with its detail or have the server
 * send it, and then read the resulting MailInfo. Battle and monster reports go one step further,
 * through ReportHeadline. Tables of cases hold the expected English words, so a change in the
 * texts shows here as well.
 */
#include "engine/system/Json.h"
#include "game/base/text/TimeTexts.h"
#include "game/common/texts/Names.h"
#include "game/common/VipUtil.h"
#include "game/mail/reports/ReportWording.h"
#include "game/mail/store/MailStore.h"
#include "game/mail/store/MailWording.h"
#include "game/models/world/MonsterSearchResultInfo.h"
#include "game/texts/mail/Mail.h"
#include "tests/game/mail/MailFixture.h"

using namespace engine;

namespace {

class MailContentsTest : public MailFixture {
protected:
    // Wraps the detail in a mail of alliance RVN and stores it together with its contents. The
    // doubled braces are fmt's way of writing a single one. Each call uses the uid "m" again, so a
    // result should be read before the next call.
    static MailInfo& withDetail(int type, std::string_view detail) {
        return store(fmt::format(R"({{"uid": "m", "type": {}, "alliance": "RVN", "detail": {}}})", type, detail), true);
    }
};

TEST_F(MailContentsTest, KeysAndArgumentsBecomeWords) {
    using namespace MailType;
    // The number after the type is itemIdFlag. For Studio letters it decides whether keys are
    // looked up at all: "101007|Ada" stays as it is with 0, while texts with 1 are worded.
    struct Case {
        int type, itemIdFlag;
        std::string contents, shown;
    };
    auto date = CCCommonUtils::timeStampToDate(86400);
    // The expected date comes from the game's own formatter, so the test does not depend on how a
    // date is written. It takes seconds, whereas the letters carry milliseconds: 86400 here is
    // 86400000 there, or 8.64E7. Places are single numbers: 1204 reads as X:2 Y:1 and 1 as X:0
    // Y:0, which fits counting from 1 along rows of 1201. A span of 86400 seconds shows as
    // 24:00:00, and one second more brings in the days.
    const Case cases[] = {
        {Scout, 0, "Ada", "Ada has sent scouts against you."},
        {Scout, 0, "Ada|2|0", "Ada has scouted your troops at a resource site."},
        {Scout, 1, Text::scoutFindings, "What scouts have found"},
        {System, 0, "Friends,luck,more", "Friends bring you luck."},
        {FormattedNotice, 1, "jc340033|Ada|RVN|105549|4.99", "(RVN)Ada has sent you Draw x  $4.99."},
        {FormattedNotice, 1, "jc340033|Ada| |105549|4.99", "Ada has sent you Draw x  $4.99."},
        {TimedNotice, 1, "138086|Ada|1204|86400|86400000", "Ada has beaten  (X:2 Y:1)  at 24:00:00 and won " + date + "."},
        {TimedNotice, 1, "138086|Ada|1|86401|86400000", "Ada has beaten  (X:0 Y:0)  at 1d 00:00:01 and won " + date + "."},
        {VipNotice, 1, "101007|2", "News from " + VipUtil::getVipName(2)},
        {KeyedNotice, 0, "101007|Ada", "News from Ada"},
        {KeyedNotice, 0, "101007|Ada|", "News from Ada"},
        {KeyedNotice, 0, "jc340003|Ada|1|5", "The level of the alliance Ada has changed from Band to Realm."},
        {KeyedNotice, 0, "jc340033|Ada|1|5", "Ada has sent you 1 x 5."},
        {KeyedNotice, 0, "jc340004|Ada|Bo|2|7", "Ada has led the alliance Bo from League to ."},
        {KeyedNotice, 0, "jc340004||Bo|2|3", " has led the alliance Bo from League to Order."},
        {KeyedNotice, 0, "138086|RVN|Bo|1|3", "(RVN) has beaten Bo at  (X:0 Y:0)  and won Order."},
        {KeyedNotice, 0, "115494|Ada|1|2|3|4|5", "Ada has brought home 1 wood, 2 food, 3 iron, 4 stone and 5 silver."},
        {KeyedNotice, 0, "Plain words.", "Plain words."},
        {Studio, 0, "101007|Ada", "101007|Ada"},
        {Studio, 1, "105719|86400000", "Your protection ends on " + date + "."},
        {Studio, 1, "105719|8.64E7", "Your protection ends on " + date + "."},
        {Studio, 1, "133059|24", "Your alliance has withstood wave XXIV."},
        {Studio, 1, "133059|30", "Your alliance has withstood wave 30."},
        {Studio, 1, "101007|133019|9", "News from Stage IX"},
        {Studio, 1, "115336|Ada|Bo|1204|0", "At (X:2 Y:1) Ada is attacking Bo."},
        {Studio, 1, "115336|Ada|Bo|1204|0|0", "At (X:2 Y:1) Ada is attacking Bo."},
        {Studio, 1, "105547@200013@1010,5", "Gift box vs. \nTroop attack +5%\n"},
        {Studio, 1, "105547@200013@1010,-5;3,1", "Gift box vs. \nTroop attack -5%"},
        {Studio, 1, "138068|A|B", "[color=ffA22200]A[/color] has been beaten by [color=ff865200]B[/color] at  and lost ."},
        {Studio, 1, "1|2|3|4|5|6|7|8", "1|2|3|4|5|6|7|8"},
        {Studio, 1, "", ""},
    };
    for (auto& [type, itemIdFlag, contents, shown] : cases) {
        auto* letter = MailInfo::create();
        letter->type = type;
        letter->itemIdFlag = itemIdFlag;
        // The title is set beforehand because wording may replace it, but must never leave it
        // empty.
        letter->title = "News";
        MailWording::word(*letter, contents);
        EXPECT_EQ(letter->showContent, shown) << contents;
        EXPECT_NE(letter->title, "") << contents;
    }
}

TEST_F(MailContentsTest, EachKindTakesItsOwnDetail) {
    using namespace MailType;
    EXPECT_EQ(withDetail(GeneralTraining, R"({"expAdd": 40})").trainExp, std::vector<int64_t>{40});
    // The scouts' message key overrides the place: the detail says 1, but the mail ends up with
    // the mark for stopped scouts.
    EXPECT_EQ(withDetail(ScoutReport, R"({"contents": "114005", "pointType": 1})").pointType, stoppedScouts);
    EXPECT_TRUE(withDetail(Occupation, R"({"isTreasureMap": true})").isTreasureMap);
    // The empty first entry has to keep its place in the list, so the experience of 8 is found at
    // index 1.
    EXPECT_EQ(
        withDetail(PalaceExploration, R"({"explore": [{}, {"exp": 8}]})").palaceExplore->as<MonsterSearchResultInfo>(1)->exp, 8);
    EXPECT_TRUE(withDetail(Exploration, R"({"fightResult": 2})").exploreWon);
    EXPECT_EQ(withDetail(AllianceInvitation, R"({"learderName": "Ada"})").leaderName, "Ada");
    EXPECT_EQ(withDetail(AllianceApplication, R"({"applicantId": "7"})").applicantId, "7");
    EXPECT_EQ(withDetail(TeleportInvitation, R"({"deal": 1, "pic": "0"})").teleportDeal, 1);
    // The same contents are filled with different names: a removal takes the alliance of the mail
    // itself, a refusal the one in its detail.
    EXPECT_EQ(withDetail(AllianceRemoval, R"({"contents": "101007|x", "alliancename": "Owls"})").title, "News from RVN");
    EXPECT_EQ(withDetail(AllianceRefusal, R"({"contents": "101007|x", "alliancename": "Owls"})").title, "News from Owls");
    EXPECT_EQ(withDetail(AllianceRefusal, R"({"dialog": "101007", "kickerName": "Ada"})").showContent, "News from Ada");
    // Only the member marked as leader is named; the other entry leaves no trace in the text.
    EXPECT_EQ(withDetail(WorldBoss, R"({"attList": [{"name": "Ada", "leader": 1}, {"name": "Bo"}]})").showContent,
              "Ada has led the fight.");
    // Storing these mails along with their contents must not raise the totals of the tabs.
    EXPECT_EQ(counts().sysT + counts().fightT, 0);
}

// The player's uid is 100000417. Being the attacker or one of the attacker's helpers puts the
// player on the attacking side, anything else on the defending one. The winner and the kind of
// place then choose the words.
TEST_F(MailContentsTest, ABattleIsToldFromThePlayersSide) {
    struct Case {
        const char *attacker, *battle, *title, *description;
    };
    constexpr auto self = R"("atkUser": {"uid": "100000417"})", other = R"("atkUser": {"uid": "7", "name": "Ada"})";
    constexpr auto helped = R"("atkUser": {"uid": "7"}, "atkHelper": ["100000417"])";
    // The sums come from the detail built below. Attackers have beaten 1234560 + 2 + 5 = 1234567
    // and lost 3 + 4 = 7. Defenders have beaten 1000 + 100 by generals + 10 by towers + 1 in forts
    // = 1111 and lost 9.
    constexpr auto ofAttacker = "Beaten: 1,234,567 Lost: 7", ofDefender = "Beaten: 1,111 Lost: 9";
    // An empty winner counts as a defence that held, just like a winner who is not the attacker.
    // In the sixth case defGen is absent after a lost attack, and the report has no numbers to
    // give.
    const Case cases[] = {
        {self, R"("battleType": 3, "winner": "100000417", "defGen": [])", "Your attack has succeeded", ofAttacker},
        {helped, R"("battleType": 3, "winner": "8", "defGen": [], "pointType": 10)", "Your attack on the throne has failed",
         ofAttacker},
        {other, R"("battleType": 3, "winner": "8", "defGen": [], "pointType": 25)", "You have held a trebuchet", ofDefender},
        {other, R"("battleType": 3, "winner": "", "defGen": [], "pointType": 25)", "You have held a trebuchet", ofDefender},
        {other, R"("battleType": 3, "winner": "7", "defGen": [], "pointType": 12, "pointId": 5)", "Ada vs. You", ofDefender},
        {self, R"("battleType": 3, "winner": "8")", "", "Not a soldier came back to tell of it."},
        {other, R"("battleType": 6, "winner": "7")", "Monster siege", "Your defence has fallen"},
        {self, R"("battleType": 7, "winner": "8", "defGen": [], "pointType": 23)", "Your attack on a banner has failed",
         "Beaten: 1,234,567  Lost: 7"},
        {other, R"("battleType": 1)", "", ""},
    };
    for (auto& [attacker, battle, title, description] : cases) {
        // Every case gets the same losses for both sides, so a wrong side shows at once in the
        // numbers. The filled-in text goes to withDetail as an argument, so its braces are not
        // read as places to fill.
        auto headline = ReportHeadline::ofBattle(
            withDetail(MailType::Battle, fmt::format(R"({{{}, {}, "atkArmyTotal": {{"kill": 1234560, "dead": 3, "hurt": 4}},
            "atkGenKill": ["2", "5"], "defArmyTotal": {{"kill": 1000, "dead": 9}}, "defGenKill": ["100"],
            "defTowerKill": [{{"kill": 10}}], "defFortLost": [{{"kill": 1}}]}})",
                                                     attacker, battle)));
        EXPECT_EQ(headline.title, title) << battle;
        EXPECT_EQ(headline.description, description) << battle;
    }
    // This defence names no attacker at all. Only the beginning of the title is checked, as the
    // name of the place comes from elsewhere.
    auto& palace = withDetail(MailType::Battle, R"({"battleType": 3, "winner": "8", "pointType": 12, "pointId": 577081})");
    EXPECT_THAT(ReportHeadline::ofBattle(palace).title, testing::MatchesRegex("You have held .+"));
}

// A side is "You" when it has the player's uid or when the report leaves it out. Others are named
// by their npcId, or by their uid if they are marked as monsters.
TEST_F(MailContentsTest, WhoeverHasFoughtABattleIsNamedInItsRow) {
    const std::pair<const char*, std::string> reports[] = {
        {R"({"atkUser": {"uid": "100000417"}, "defUser": {"npcId": "9801"}})", "You vs. " + CCCommonUtils::getNameById("9801")},
        {R"({"atkUser": {"uid": "9701", "monster": true}})", CCCommonUtils::getNameById("9701") + " vs. You"},
    };
    for (auto& [detail, title] : reports) {
        EXPECT_EQ(withDetail(MailType::Battle, detail).title, title);
        // Asks for at least two characters on each side. If the lookup found no name, both the
        // expected and the actual title would lack it and the comparison above would still pass.
        EXPECT_THAT(title, testing::MatchesRegex("..+ vs. ..+"));
    }
}

TEST_F(MailContentsTest, PushedFightsBringTheirReport) {
    // One mail comes with its detail and one without. Only the first counts as having its
    // contents; the other still has to fetch them.
    auto whole = receive(R"({"type": 4, "detail": {"battleType": 1, "atkUser": {"name": "Ada"}}})"),
         bare = receive(R"({"type": 4})");
    EXPECT_TRUE(MailStore::findMail(whole)->isReadContent);
    EXPECT_EQ(MailStore::findMail(whole)->title, "Ada vs. You");
    EXPECT_GT(MailStore::findMail(whole)->createTime, 0);
    EXPECT_FALSE(MailStore::findMail(bare)->isReadContent);

    receive(R"({"type": 18, "def": {"mchp": 5}})");
    receive(R"({"type": 18, "firstKill": 1, "att": {"exp": 12}})");
    // Both monster fights are gathered in one folder mail. The first brings no experience and the
    // second 12, so the sum is 12, and the first kill of the second fight shows in the headline.
    auto& group = *MailStore::firstMailOfType(MailType::MonsterFolder);
    EXPECT_EQ(group.monsterExp, 12);
    EXPECT_THAT(ReportHeadline::ofMonsters(group).description, testing::EndsWith("First victory"));
}

// Records arrive here as texts inside JSON and have to be parsed once more. What cannot be read as
// a record is left out without stopping the rest.
TEST_F(MailContentsTest, TheJavaPartsTextsBecomeRecordsAgain) {
    MailStore::addMailFromAndroidToList(json(R"({"uid": "a", "type": 4, "attualContent": {"win": 1},
        "detail": {"atkWarEffect": ["{\"12\":30}", "", "}{", "{1:2:3}"]}})"),
                                        true);
    MailStore::addMailFromAndroidToList(json(R"({"uid": "b", "type": 8, "detail": {"ability": ["{\"1\":2,\"3\":4}"]}})"), true);
    MailStore::addMailFromAndroidToList(json(R"({"uid": "c", "type": 14, "trap": "{107000|4,|1,9}"})"), true);
    EXPECT_EQ(MailStore::findMail("a")->oldName, "Defeat");
    // Of the four texts only the first is a record; the empty and the broken ones vanish. Numbers
    // come out as texts, so 30 becomes "30".
    EXPECT_EQ(writeJson(MailStore::findMail("a")->atkWarEffect), R"([{"12":"30"}])");
    // One text with two pairs becomes two records with one pair each.
    EXPECT_EQ(writeJson(MailStore::findMail("b")->detectContent), R"({"ability":[{"1":"2"},{"3":"4"}]})");
    // The trap text is split at commas and then at bars. "107000|4" gives a key and a value, while
    // "|1" lacks the key and "9" the value, so both are dropped.
    EXPECT_EQ(writeJson(MailStore::findMail("c")->exploreTrap), R"({"107000":"4"})");
    EXPECT_EQ(counts().fightR, 0);
}

}  // namespace
