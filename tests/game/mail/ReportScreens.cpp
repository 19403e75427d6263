/*
 * Builds a table of named mail report screens, each paired with the step that brings its view up.
 * A step opens a mail by its uid, hands a report to the game as base JSON with a second JSON of
 * changes, or creates the detail view directly. Several rows share one base report and differ in
 * the changes, so each shows another state of the same view.
 */
#include "game/mail/reports/MailBattleDetailView.h"
#include "game/mail/store/MailContents.h"
#include "game/models/mail/MailInfo.h"
#include "tests/game/mail/BattleReports.h"
#include "tests/game/screens/Screens.h"

using namespace engine;
using namespace BattleReports;

namespace {

// The step copies the pointer and not the text, so the string must outlive the table; literals do.
ScreenStep read(const char* uid) {
    return [=] { MailOpening::openMailReadPop(uid); };
}

ScreenStep battle(const char* json, const char* changes = "{}") {
    return [=](PlayedGame& game) { openReport(game, MailType::Battle, json, changes); };
}

ScreenStep scouting(const char* json, const char* changes = "{}") {
    return [=](PlayedGame& game) { openReport(game, MailType::ScoutReport, json, changes); };
}

// Nothing is opened while the table is built: even the mail of BattleReport_details is made inside
// its lambda, when the step runs.
const Screens reports{
    {"BattleReport", read("mail_5")},
    {"BattleReport_defeat", battle(lostCity)},
    {"BattleReport_streak",
     battle(lostCity, R"({"isResourceShieldState": true, "atkAlliance": {}, "ckfWarInfo": {"score": 30, "winNum": 4}})")},
    {"BattleReport_boss",
     battle(
         lostCity,
         R"({"winner": "100000417", "atkUser": {"uid": "100000417", "name": "Rowena", "pic": "g012"}, "defUser": {"npcId": "9801"}})")},
    {"BattleReport_untold", battle(R"({"battleType": 3, "winner": "baldur", "warPoint": 783618,
        "atkUser": {"uid": "100000417"}, "defUser": {"uid": "baldur", "name": "Baldur"}})")},
    {"BattleReport_monsters",
     battle(monsterWave, R"({"atkUser": {"uid": "9901", "monster": true, "pic": "icon_heiqishi", "pointId": 783618}})")},
    {"BattleReport_siege", battle(R"({"msReport": 1, "killRound": 12, "userScore": 4300})")},
    {"BattleReport_details", [] { openPopup(MailBattleDetailView::create(mailOf(MailType::Battle, lostCity))); }},
    {"DetectMail", scouting(scoutedCity)},
    {"DetectMail_rest",
     scouting(scoutedCity,
              R"({"user": 0, "resource": {"wood": 5, "isResourceShieldState": true}, "defence": {}, "rein_detail": []})")},
    {"DetectMail_banner", scouting(R"({"pointType": 23, "user": {"noDef": 1, "level": 1, "abbr": "WLF", "pointId": 783618}})")},
    {"DetectMail_warning", read("mail_of_kind_6")},
    {"ExploreMail", read("mail_of_kind_14")},
};

}  // namespace
