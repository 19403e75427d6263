/*
 * Checks what the mailbox shows for a mail without opening it: headline, second line and place in
 * the list. Mails are written as JSON, put into the store by the fixture, and then turned into a
 * MailSummary or into the rows of the mailbox and its folders. The expected texts are those the
 * player reads, so a change of wording shows up here as well as a change of logic.
 */
#include "game/mail/mailbox/MailLines.h"
#include "game/mail/mailbox/MailSummary.h"
#include "game/mail/store/MailRemoval.h"
#include "tests/game/mail/MailFixture.h"

using namespace engine;
using testing::ElementsAre;

namespace {

class MailSummaryTest : public MailFixture {
protected:
    // Marks folders by a prefix, so that a folder and the mail it is named after can be told apart
    // in one list.
    static std::vector<std::string> uidsOf(const MailLines& lines) {
        std::vector<std::string> uids;
        for (auto& [mail, isFolder] : lines) uids.push_back((isFolder ? "folder of " : "") + mail->uid);
        return uids;
    }
};

TEST_F(MailSummaryTest, EachKindHasItsHeadlineAndLine) {
    struct Case {
        const char *mail, *name, *line;
    };
    // The player's uid is 100000417. If that uid is the winner, the attack succeeded; if "7" wins,
    // atkUser tells whether the player's attack or his defence was lost. Without army totals the
    // line says that nobody came back. In the exploration only the first reward of type 6 is
    // shown, 1,500 and not 1,501, while the losses are summed: 5 + 7 = 12 traps.
    const Case cases[] = {
        {R"("type": 24, "fromName": "Ada", "alliance": "RVN", "contents": "one\ntwo")", "[MOD](RVN)Ada", "one two"},
        {R"("type": 4, "contents": {"win": 1}, "detail": {"battleType": 2, "msReport": 1, "atkUser": {"uid": "MonsterUid"}})",
         "Defeat", "Monster vs. You"},
        {R"("type": 4, "detail": {"battleType": 3, "winner": "100000417", "atkUser": {"uid": "100000417"}, "defGen": [],
            "atkArmyTotal": {"kill": 1200, "dead": 3}})",
         "Your attack has succeeded", "Beaten: 1,200 Lost: 3"},
        {R"("type": 4, "detail": {"battleType": 3, "winner": "7", "atkUser": {"uid": "100000417"}})",
         "Your army has been wiped out", "Not a soldier came back to tell of it."},
        {R"("type": 4, "detail": {"battleType": 3, "winner": "7", "atkUser": {"uid": "7"}})",
         "Your defenders have been wiped out", "Not a soldier came back to tell of it."},
        {R"("type": 4, "detail": {"battleType": 3, "winner": "7", "pointType": 10, "atkUser": {"uid": "100000417"}})",
         "Your attack on the throne has failed", "Not a soldier came back to tell of it."},
        {R"("type": 5, "collect": [{"uid": "r", "reward": [{"t": 0, "v": 12000}]}])", "Gathering reports", "+ 12,000"},
        {R"("type": 5, "collect": [{"uid": "r"}])", "Gathering reports", "Somebody else has taken the target."},
        {R"("type": 6, "title": "1", "detail": {"contents": "Ada"})", "Your city has been scouted",
         "Ada has sent scouts against you."},
        {R"("type": 8, "detail": {"pointType": 14, "user": {"noDef": 1, "abbr": "W"}})", "What scouts have found at a fortress",
         "Scouted: (W)Fortress 1"},
        {R"("type": 8, "detail": {"contents": "114005"})", "Scouting failed",
         "The scouts were stopped before they saw anything."},
        {R"("type": 8, "pointId": 5, "detail": {"pointType": 12, "user": {"name": "Ada"}})", "", "Scouted: Ada"},
        {R"("type": 9, "detail": {"pointId": 2404, "isTreasureMap": true})", "Your troops have found a treasure",
         "Digging at X:1 Y:2."},
        {R"("type": 14, "detail": {"reward": [{"type": 0, "value": 9}, {"type": 6, "value": 1500}, {"type": 6, "value": 1}],
            "trap": {"107000": 5, "107001": 7}})",
         "Exploration", "EXP +1,500  Lost: 12"},
        {R"("type": 30, "detail": {"attList": [{"name": "Al", "leader": 1}, {"name": "Bo"}]})", "Boss report",
         "Al has led the fight."},
    };
    for (auto& [fields, name, line] : cases) {
        // Each case is stored under the same uid "a", so the fields of the table are all that
        // differs.
        auto summary = MailSummary::of(store(fmt::format(R"({{"uid": "a", {}}})", fields), true));
        EXPECT_EQ(summary.name, name) << fields;
        EXPECT_EQ(summary.line, line) << fields;
    }
}

// Only the short contents are there, no detail. The headline must be drawn from them and the line
// must name the two sides, rather than report an army wiped out for want of totals.
TEST_F(MailSummaryTest, ABattleWhoseReportHasNotComeIsNotYetLost) {
    auto& report = store(R"({"uid": "a", "type": 4, "contents": {"win": 0, "atkName": "Rowena", "defName": "Osmund"}})");
    auto summary = MailSummary::of(report);
    EXPECT_EQ(summary.name, "Victory");
    EXPECT_EQ(summary.line, "You vs. Osmund");
}

// The line of the folder follows its newest report, even when that one brought nothing and an
// older one did. Once the newest is removed, the older one speaks for the folder again.
TEST_F(MailSummaryTest, AGroupTellsOfItsNewestReportAlone) {
    auto rich = R"({"type": 5, "reward": [{"t": 0, "v": 5000}]})", poor = R"({"type": 5})";
    // Looks the folder up on each call, since the store may have changed between two looks.
    auto line = [] { return MailSummary::of(*MailStore::firstMailOfType(MailType::ResourceFolder)).line; };
    receive(rich);
    EXPECT_EQ(line(), "+ 5,000");
    auto last = receive(poor);
    EXPECT_EQ(line(), "Somebody else has taken the target.");
    MailRemoval::removeOneMailResource(MailStore::firstMailOfType(MailType::ResourceFolder)->uid, last);
    EXPECT_EQ(line(), "+ 5,000");
}

// The limit is 2 letters, but a cut text is 5 long with its three dots. Five letters therefore
// stay whole and six are cut. Letters are counted and not bytes, as each of these takes two.
TEST_F(MailSummaryTest, TextsAreOnlyCutWhereThatShortensThem) {
    EXPECT_EQ(resizeString("äöüäö", 2), "äöüäö");
    EXPECT_EQ(resizeString("äöüäöü", 2), "äö...");
}

// In the mailbox the folders come first, then the unread mails, newest first, then "read", though
// it is the latest of them. Notices also put unread ones ahead: "read news" is last despite its
// time of 3. Reports ignore the status, so the read "fight" stands before the unread "old fight".
// A conversation without words and a folder without trips get no row.
TEST_F(MailSummaryTest, FoldersComeFirstThenUnreadMailsAndReportsGoByTimeAlone) {
    struct Case {
        const char* uid;
        int type, status, second;
    };
    const Case cases[] = {{"old news", 10, 0, 1}, {"news", 16, 0, 2},   {"read news", 15, 1, 3}, {"old fight", 4, 0, 1},
                          {"fight", 8, 1, 2},     {"read", 2, 1, 9},    {"old tax", 11, 0, 1},   {"tax", 11, 0, 2},
                          {"no words", 1, 0, 5},  {"no trips", 5, 0, 5}};
    // The three zeros turn the seconds of the table into milliseconds: 2 becomes 2000.
    for (auto [uid, type, status, second] : cases)
        store(fmt::format(R"({{"uid": "{}", "type": {}, "status": {}, "createTime": {}000}})", uid, type, status, second));

    EXPECT_THAT(uidsOf(linesOfMailbox()), ElementsAre("folder of news", "folder of fight", "tax", "old tax", "read"));
    EXPECT_THAT(uidsOf(linesOfFolder(MailTab::Notices)), ElementsAre("news", "old news", "read news"));
    EXPECT_THAT(uidsOf(linesOfFolder(MailTab::Reports)), ElementsAre("fight", "old fight"));
}

}  // namespace
