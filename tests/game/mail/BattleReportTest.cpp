/*
 * Opens battle and scout reports in a played game and checks the words, figures and buttons that
 * the player then sees. Most reports are made from a JSON text in BattleReports.h with small
 * changes laid over it, while others are already in the story's mailbox, such as mail_5. A test
 * either asks the report classes directly, or puts the mail on the server, opens it, lets time
 * pass and reads the texts on the screen. Time belongs to the story, so the steps that let it pass
 * must stay between a tap and what is expected of it.
 */
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/lord/profile/GeneralsPopupView.h"
#include "game/mail/reports/BattleReport.h"
#include "game/mail/reports/BattleReportMailPopUpView.h"
#include "game/mail/reports/ReportSharing.h"
#include "game/mail/reports/ReportWording.h"
#include "game/mail/reports/scouting/ScoutSections.h"
#include "game/mail/reports/SharedReports.h"
#include "game/mail/store/MailContents.h"
#include "game/mail/store/MailStore.h"
#include "game/quests/advice/PromoteInfoView.h"
#include "game/texts/mail/BattleReports.h"
#include "game/texts/mail/Chat.h"
#include "game/texts/mail/MailThreads.h"
#include "game/ui/sheets/Sheets.h"
#include "game/world/WorldController.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/Story.h"
#include "tests/game/battle/Reports.h"
#include "tests/game/mail/BattleReports.h"
#include "tests/game/mail/Threads.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using namespace BattleReports;
using testing::Contains;
using testing::HasSubstr;
using testing::IsSupersetOf;
using testing::Not;

namespace {

// Every text gets a bar after it, the last one too, so {"Fallen", "400"} becomes "Fallen|400|". A
// search for that finds neighbours in their order, and does not mistake 4001 for 400.
std::string joined(const std::vector<std::string>& texts) {
    std::string all;
    for (auto& text : texts) all += text + "|";
    return all;
}

struct BattleReportTest : Story {
    std::string read(int type, std::string_view json, std::string_view changes = "{}") {
        // Older popups go first, so that screen() cannot find the texts of a report read earlier
        // in the same test.
        popups().removeAllPopupView();
        auto uid = openReport(*this, type, json, changes);
        pass(1);
        return uid;
    }
    static std::string scouted(std::string_view json) {
        // The sheets are held in a local variable, so they are there while the blocks are built
        // and until the last text has been read.
        Sheets sheets{Sheet::common(5), Sheet::common(105), Sheet::common(206), Sheet::common(500)};
        std::string all;
        for (auto* block : ScoutSections::of(*mailOf(MailType::ScoutReport, json))) all += joined(textsOn(block));
        return all;
    }
};

TEST_F(BattleReportTest, IsToldFromItsOwnersSideButOnlyThePlayerIsYou) {
    struct Case {
        const char *sharer, *changes, *fight, *caption, *shareKey, *opponent;
        BattleReport::Result result;
    };
    using enum BattleReport::Result;
    // Each row lays its changes over lostCity, where Baldur attacks Rowena's city and wins. An
    // empty sharer means that the player reads her own mail. Otherwise the result is told from the
    // sharer's side: Baldur's row with pointType 10 is Won, though the player herself has lost.
    // Sigrid counts as an attacker because lostCity names her in atkHelper, and Edda as a defender
    // through defHelper.
    for (auto& row : std::initializer_list<Case>{
             {"", "{}", "(WLF)Baldur vs. My city", "Your defence has fallen", Text::sharedDefenceLost, "(WLF)Baldur", Lost},
             {"", R"({"pointType": 24})", "(WLF)Baldur vs. My village", "Your defence has fallen", Text::sharedDefenceLost,
              "(WLF)Baldur", Lost},
             {"", R"({"winner": "", "battleType": 2})", "(WLF)Baldur vs. You", "Draw", Text::sharedDefenceDrawn, "(WLF)Baldur",
              Draw},
             {"", R"({"winner": "", "pointType": 25})", "(WLF)Baldur vs. You", "You have held a trebuchet",
              Text::sharedDefenceDrawn, "(WLF)Baldur", Draw},
             {"", R"({"winner": "100000417", "battleType": 7, "pointType": 23, "atkAlliance": {}})",
              "Team of (WLF)Baldur vs. You", "You have held the banner", Text::sharedDefenceWon, "(WLF)Baldur", Won},
             {"baldur", R"({"pointType": 10})", "(WLF)Baldur vs. You", "Winner: (WLF)Baldur", Text::sharedAttackWon,
              "(RVN)Rowena", Won},
             {"baldur", R"({"winner": "100000417"})", "(WLF)Baldur vs. My city", "Winner: You", Text::sharedAttackLost,
              "(RVN)Rowena", Lost},
             {"sigrid", R"({"winner": "", "atkAlliance": {}, "defUser": {"uid": "ulf", "name": "Ulf"}})",
              "Team of (WLF)Baldur vs. Ulf", "Draw", Text::sharedAttackDrawn, "Ulf", Draw},
             {"edda", R"({"defHelper": ["edda"], "atkUser": {"uid": "baldur", "name": "Monster"}})", "Monster vs. My city",
              "Winner: Monster", Text::sharedDefenceLost, "Monster", Lost},
             {"baldur", R"({"winner": "WelfareUid", "defUser": {"uid": "WelfareUid"}})", "(WLF)Baldur vs. Dragon Hunt",
              "Winner: Dragon Hunt", Text::sharedAttackLost, "Dragon Hunt", Lost},
             {rowena, "{}", "(WLF)Baldur vs. My city", "Your defence has fallen", Text::sharedDefenceLost, "(WLF)Baldur",
              Lost}}) {
        SCOPED_TRACE(row.changes);
        auto* mail = mailOf(MailType::Battle, lostCity, row.changes);
        mail->chatReportKey = row.sharer;
        // The first character of the sharer becomes a bool: an empty text starts with the closing
        // zero and gives false, any other gives true.
        mail->isBattleContent = *row.sharer;
        BattleReport report(mail);
        EXPECT_EQ(report.getReportResult(), row.result);
        EXPECT_EQ(report.whoFoughtWhom(), row.fight);
        EXPECT_EQ(BattleBanner::of(report).caption, row.caption);
        EXPECT_THAT(report.shareLine(), testing::Pair(row.shareKey, row.opponent));
    }
}

TEST_F(BattleReportTest, OnlyThePlayersOwnSoldiersNeedHisBeds) {
    constexpr auto village = R"({"pointType": 24})",
                   guardedVillage = R"({"pointType": 24, "defHelpReport": [{"name": "Rowena", "armyInfo": [{"dead": 7}]}]})",
                   alliesCity = R"({"defUser": {"uid": "edda"}, "defHelper": ["100000417"],
                                    "defHelpReport": [{"name": "Rowena", "armyInfo": [{"dead": 5}]}, {"name": "Osmund"}]})";
    // The plain report gives the city's 400 dead. In a village those 400 are not counted, and only
    // the 7 beside Rowena's name are. In Edda's city Rowena is a helper with 5 dead, and Osmund's
    // entry without armyInfo must do no harm.
    for (auto [changes, dead] : {std::pair{"{}", 400}, {village, 0}, {guardedVillage, 7}, {alliesCity, 5}})
        EXPECT_EQ(BattleReport(mailOf(MailType::Battle, lostCity, changes)).ownDead(), dead) << changes;
}

TEST_F(BattleReportTest, ShowsLootLossesAndBonusesOnceTheyHaveCome) {
    read(MailType::Battle, lostCity);
    auto page = joined(screen());
    // Baldur has won, so the reward of 8000 and 9500 is shown to Rowena as a loss, with a minus.
    EXPECT_THAT(screen(), IsSupersetOf({"Defeat", "-8,000", "-9,500", "Power: -1,234", "Power: -80"}));
    EXPECT_THAT(screen(), Contains(textFor(Text::woundedFoundNoBed, "400")));
    // The 100 beaten are gathered from several places in lostCity: 50 by the army, 5 and 6 from
    // defGenKill, 19 by the tower and 20 by the traps.
    EXPECT_THAT(page, HasSubstr("Beaten|100|Fallen|400|Wounded|507|Survivors|93|Traps lost|88|"));
    // Here 900 from the army and 7 from atkGenKill make 907. The attacker has no traps in the
    // report, and the row still appears with 0.
    EXPECT_THAT(page, HasSubstr("Beaten|907|Fallen|30|Wounded|70|Survivors|12,000|Traps lost|0|"));
    EXPECT_LT(page.find("(RVN)Rowena|"), page.find("(WLF)Baldur|"));
    // Effect 1010 comes twice for the attacker, as 3 and as 25.9. The expected +25% shows that the
    // two are not added and that the fraction is cut off. Effect 1030 with the value 0 gets no row
    // on his side.
    EXPECT_THAT(page, HasSubstr("Bonuses|Troop defence|+12%|Bonuses|Troop attack|+25%|Troop health|+9%|"));

    tapText("Details");
    // The page is a copy of the texts, so it has to be read again after the tap. The report lists
    // 3001, 3010 and 3005, but the rows are expected from the largest to the smallest.
    page = joined(screen());
    EXPECT_LT(page.find("3,010"), page.find("3,005"));
    EXPECT_LT(page.find("3,005"), page.find("3,001"));
    EXPECT_THAT(screen(), Contains("Sigrid"));
    // Both lists of generals in lostCity are empty, so even their heading must be missing.
    EXPECT_THAT(screen(), Not(Contains("Generals")));
    press(Key::Back);
    pass(0.5f);
    tapText("Grow stronger");
    EXPECT_TRUE(front<PromoteInfoView>());
}

TEST_F(BattleReportTest, IsOpenedFromTheMailboxAndReplayed) {
    tapPicture("icon_op_mail.png");
    pass(0.5f);
    tapAndWait("Battle reports");
    tapText("Your attack has succeeded");
    pass(1);
    EXPECT_THAT(screen(), IsSupersetOf({"You vs. (WLF)Baldur", "1,350"}));
    // The advice to grow stronger goes with a defeat, as in the test above, and not with this
    // victory.
    EXPECT_THAT(screen(), Not(Contains("Grow stronger")));
    tapText("Replay");
    ASSERT_TRUE(passUntil(Reports::shownReplay));
    EXPECT_EQ(RoleConfig::shareConfig()->reportUid, "mail_5");
}

TEST_F(BattleReportTest, AnOpenReportIsReplayedAndReadAgainThoughItsPageHasNotComeAgain) {
    MailOpening::openMailReadPop("mail_5");
    settle();
    // From here on the server's page lacks the older mails, so the fetched state no longer brings
    // mail_5, while its popup is still open.
    leaveOutOlderMails(server);
    fetchState();
    tapText("Replay");
    ASSERT_TRUE(passUntil(Reports::shownReplay));
    // Fetching once more during the replay checks the way back too: the report has to open again
    // although the newest state does not hold it.
    fetchState();
    press(Key::Back);
    settle();
    EXPECT_TRUE(passUntil([] { return front<BattleReportMailPopUpView>(); }));
    EXPECT_THAT(screen(), Contains("You vs. (WLF)Baldur"));
}

TEST_F(BattleReportTest, WhoHasScoutedTheCityCanBeLookedUp) {
    MailOpening::openMailReadPop("mail_of_kind_6");
    pass(1);
    tapAndWait("Baldur has sent scouts against you.");
    EXPECT_TRUE(front<GeneralsPopupView>());
}

TEST_F(BattleReportTest, ABossMayHaveBillionsOfLives) {
    // All three figures are beyond 2,147,483,647, the largest 32-bit signed number, and
    // 5,000,000,000 does not fit an unsigned one either. One of them comes as text, which has to
    // be read just as widely.
    auto figures = TroopFigures::of(json(R"({"kill": 3000000000, "dead": "4000000000", "num": 5000000000})"));
    EXPECT_EQ(std::tuple(figures.kills, figures.dead, figures.left), std::tuple(3'000'000'000, 4'000'000'000, 5'000'000'000));
}

TEST_F(BattleReportTest, MonstersHaveBlocksOfTheirOwnEvenWhenThereWereNone) {
    read(MailType::Battle, monsterWave);
    // The monsters were 50 left and 200 dead, 250 together, and 200 of 250 are 80.0%.
    EXPECT_THAT(screen(), IsSupersetOf({"250", "80.0%", "64", "120"}));
    for (auto* button : {"Share", "Replay"}) EXPECT_THAT(screen(), Not(Contains(button)));
    // With no attackers listed there is nothing to divide by, and the share must read 0.0%, even
    // though winPercent in the report is still 80.
    read(MailType::Battle, monsterWave, R"({"atkReport": []})");
    EXPECT_THAT(screen(), Contains("0.0%"));
}

TEST_F(BattleReportTest, APlaceLeadsToTheWorld) {
    read(MailType::Battle, lostCity);
    // This is the pointId of Baldur, the attacker in lostCity, so it has to change along with that
    // report.
    auto point = world().getPointByIndex(783618);
    tapText(textFor(Text::reportRowCoordinates, CC_ITOA(int(point.x)), CC_ITOA(int(point.y))));
    ASSERT_TRUE(passUntil([] { return scenes().currentSceneId == SceneController::World; }));
    EXPECT_FALSE(front<BattleReportMailPopUpView>());
}

TEST_F(BattleReportTest, IsSharedOnceInTenMinutesUnlessThatFailed) {
    auto uid = read(MailType::Battle, lostCity);
    // The first try is refused, and a refusal must not start the ten minutes of waiting.
    refuse("al.msg", Refusal::NotFound);
    tapText("Share");
    EXPECT_THAT(screen(), Contains(textFor(Refusal::NotFound)));
    hurry(4);
    answerWith("al.msg", "{}");
    // Forgetting the refused request lets the counts below begin with the one that succeeds.
    sent.clear();
    tapText("Share");
    EXPECT_TRUE(sent.has("al.msg",
                         fmt::format(R"({{"post": 4, "dialog": "115280", "msgarr": ["(WLF)Baldur"], "reportUid": "{}"}})", uid)));
    EXPECT_THAT(screen(), Contains("The report is shared with your alliance."));
    hurry(4);
    // With the 4 seconds before it this makes 590 of 600, so sharing is still barred. The 10
    // seconds that are left are told as a whole minute.
    skip(586);
    tapText("Share");
    EXPECT_EQ(sent.count("al.msg"), 1);
    EXPECT_TRUE(passUntil([] { return joined(screen()).find("again in 1 min.") != std::string::npos; }, 4)) << joined(screen());
    // These 10 seconds, added to the 590, end the wait, and the next tap sends a second message.
    skip(10);
    tapText("Share");
    EXPECT_EQ(sent.count("al.msg"), 2);
}

TEST_F(BattleReportTest, OnASlowLineASecondTapOnShareIsNoMistake) {
    read(MailType::Battle, lostCity);
    // The answer takes 2 seconds and the second tap follows after half a second, so it falls while
    // the first request is still under way.
    server.delay = 2;
    for (int i = 0; i < 2; ++i) {
        tapText("Share");
        pass(0.5f);
    }
    EXPECT_THAT(joined(screen()), Not(HasSubstr("You can share this report again")));
}

TEST_F(BattleReportTest, ASharedReportCanBeWatchedButNotKeptOrPassedOn) {
    SharedReports::viewBattleReport(baldur, "mail_5");
    pass(1);
    // The banner names the winner as it does for a report shared by someone else, instead of
    // speaking of "your attack" as in the mailbox.
    EXPECT_THAT(screen(), IsSupersetOf({"Shared report", "You vs. (WLF)Baldur", "Winner: You"}));
    for (auto* button : {"Share", "Delete"}) EXPECT_THAT(screen(), Not(Contains(button)));
    tapText("Replay");
    EXPECT_TRUE(passUntil(Reports::shownReplay));
}

TEST_F(BattleReportTest, ScoutsTellWhatTheyHaveSeenAndWhatTheyCouldNot) {
    // A missing entry and a zero are told apart: "{}" means that the scouts missed the defenders,
    // a total of 0 that there are none. A tilde marks what is only roughly known, so 3 and about 4
    // soldiers make ~7. The row with "science": 1 holds values of the wrong kind, and the tower
    // after them must still be told.
    for (auto [json, told] : std::initializer_list<std::pair<const char*, std::string>>{
             {scoutedCity, "120,000 + 3,400|"},
             {scoutedCity, "900/2,400|"},
             {scoutedCity, "Reinforcements|~7|"},
             {scoutedCity, "Level ~4|Level 5|Arrow tower|"},
             {"{}", textFor(Text::scoutsMissedDefenders)},
             {"{}", textFor(Text::scoutsMissedReinforcements)},
             {R"({"pointType": 2})", textFor(Text::campTakesNoReinforcements)},
             {R"({"defence": {"total": 0}})", textFor(Text::scoutedNoDefenders)},
             {R"({"defence": {"total": 5}})", textFor(Text::scoutsMissedSoldierKinds)},
             {R"({"rein_about": {"total": 5}})", textFor(Text::scoutsMissedAlliesNames)},
             {R"({"rein_about_detail": 3})", textFor(Text::scoutedNoReinforcements)},
             {R"({"science": 1, "talent": [2], "fort": {}, "tower": {"level": 9}})", "Level 9|"},
             {R"({"pointType": 14, "user": {"noDef": 1, "abbr": "WLF"}})",
              "(WLF)Fortress 1|Defending troops|0|Reinforcements|0|Research|0|"}})
        EXPECT_THAT(scouted(json), HasSubstr(told)) << json;

    // With noDef there is no player to name, so the place itself is the title and also what is
    // shared. Its count tells fortresses apart, and without one it is Fortress 1, as in the last
    // row above.
    for (auto [place, name] : {std::pair(R"({"pointType": 10, "user": {"noDef": 1}})", "Throne"),
                               {R"({"pointType": 14, "user": {"noDef": 1, "abbr": "WLF", "count": 2}})", "(WLF)Fortress 2"}}) {
        read(MailType::ScoutReport, place);
        EXPECT_THAT(screen(), Contains(name));
        tapText("Share");
        EXPECT_TRUE(sent.has("al.msg", fmt::format(R"({{"post": 5, "msgarr": ["{}"]}})", name)));
    }

    auto uid = read(MailType::ScoutReport, scoutedCity);
    tapText("Share");
    // The doubled braces are for fmt, which turns them into single ones. Scout reports are shared
    // as post 5, battle reports as post 4.
    EXPECT_TRUE(sent.has("al.msg",
                         fmt::format(R"({{"post": 5, "dialog": "115297", "msgarr": ["(WLF)Baldur"], "reportUid": "{}"}})", uid)));
}

}  // namespace
