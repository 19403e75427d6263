/*
 * Supplies sample reports as JSON and two ways to turn them into mail. One way builds a MailInfo
 * in the game alone, for tests that ask the report classes directly. The other keeps a record in
 * the server's mailbox, hands the game the new overview and opens the mail by its uid. Both first
 * lay the caller's changes over the sample, so a test states only what differs. The figures are
 * tied to sums that the tests expect, so changing one here can break several of them.
 */
#pragma once

#include "engine/system/Json.h"
#include "game/initdata/InitSteps.h"
#include "game/mail/MailOpening.h"
#include "game/mail/store/MailContents.h"
#include "game/models/mail/MailInfo.h"
#include "host/answers/marches/Battle.h"
#include "host/server/mail/Mailbox.h"
#include "tests/game/app/PlayedGame.h"

/// Reports as a server may send them, for Rowena.
namespace BattleReports {

/// Baldur and a helper have beaten her city.
inline constexpr auto lostCity = R"({"battleType": 3, "pointType": 1, "warPoint": 769201, "winner": "baldur",
  "atkUser": {"uid": "baldur", "name": "Baldur", "alliance": "WLF", "pic": "g015", "pointId": 783618},
  "defUser": {"uid": "100000417", "name": "Rowena", "alliance": "RVN", "pic": "g012", "pointId": 769201},
  "atkGen": [], "defGen": [], "atkHelper": ["sigrid"], "atkPowerLost": 80, "defPowerLost": 1234,
  "atkArmyTotal": {"kill": 900, "dead": 30, "hurt": 70, "num": 12000}, "defArmyTotal": {"kill": 50, "dead": 400, "hurt": 507, "num": 93},
  "atkGenKill": ["7"], "defGenKill": ["5", "6"], "defTowerKill": [{"level": 4, "kill": 19}],
  "defFortLost": [{"armId": "107411", "num": 10, "dead": 88, "kill": 20}], "defProtectActivate": true,
  "atkReport": [{"armId": "107001", "num": 3001, "dead": 10}, {"armId": "107110", "num": 3010}, {"armId": "107205", "num": 3005}],
  "atkHelpReport": [{"name": "Sigrid", "armyInfo": [{"armId": "107302", "num": 2984, "dead": 20, "hurt": 70, "kill": 900}]}],
  "defReport": [{"armId": "107002", "num": 93, "dead": 400, "hurt": 507, "kill": 50}],
  "atkWarEffect": [{"1040": "9", "1010": "3"}, {"1010": "25.9", "1030": "0"}], "dfWarEffect": [{"1030": "12"}],
  "reward": [{"t": 0, "v": 8000}, {"t": 3, "v": 9500}]})";

// Here the player defends and wins. There are no army totals as in lostCity, so the figures have
// to come from the two lists of troops.
inline constexpr auto monsterWave =
    R"({"battleType": 6, "warPoint": 769201, "winner": "100000417", "userScore": 120, "winPercent": 80,
  "failTimes": 1, "monsterLevel": 3, "atkUser": {"uid": "9701", "monster": true, "pointId": 783618},
  "defUser": {"uid": "100000417", "name": "Rowena", "pic": "g012", "pointId": 769201}, "defPowerLost": 64,
  "atkReport": [{"num": 50, "dead": 200, "hurt": 0}], "defReport": [{"num": 900, "dead": 10, "hurt": 70}]})";

// The total of 1300 defenders is the sum of 900 and 400 below it. Entries marked "about" are those
// that the game shows with a tilde.
inline constexpr auto scoutedCity = R"({"pointType": 1,
  "user": {"uid": "baldur", "name": "Baldur", "abbr": "WLF", "pic": "g015", "level": 24, "pointId": 783618},
  "resource": {"wood": 120000, "wood_not_collected": 3400, "food": 9000, "cityDefValue": 900, "cityDefMax": 2400, "fireTime": 60, "fireSpd": 2},
  "defence": {"total": 1300, "about": true, "arms": [{"id": "107001", "num": 900}, {"id": "107204", "num": 400}]},
  "rein_detail": [{"name": "Sigrid", "abbr": "WLF", "pic": "g008", "level": 12}],
  "rein_about_detail": [[{"armyId": "107101", "count": 3}, {"armyId": "107002", "count": 4, "about": 1}]],
  "fort": {"total": 55, "forts": [{"id": "107411", "num": 55}]}, "tower": [{"level": 4, "about": true}, {"level": 5}, {"level": 6}],
  "science": [{"id": "700100"}, {"id": "700200"}, {"id": "700300"}], "talent": [{"id": "620001", "level": 3}, {"id": "620002", "level": 1}],
  "ability": [{"id": "50000"}]})";

inline engine::Dictionary* detailOf(std::string_view json, std::string_view changes) {
    // The sample is parsed anew on each call, so changes made for one report never reach the next.
    auto* detail = engine::parseJsonDictionary(json);
    update(*detail, *engine::parseJsonDictionary(changes));
    return detail;
}

/// A report that only the game knows, with `changes` to what it holds.
inline MailInfo* mailOf(int type, std::string_view json, std::string_view changes = "{}") {
    auto* mail = MailInfo::create();
    mail->type = type;
    MailContents::loadContent(*mail, detailOf(json, changes), "");
    return mail;
}

/// Puts such a report into the server's mailbox, and opens it before its contents have come. Returns its uid.
inline std::string openReport(PlayedGame& game, int type, std::string_view json, std::string_view changes = "{}") {
    auto* detail = detailOf(json, changes);
    auto* mail = recordOf({{"type", type}, {"detail", detail}, {"pointType", detail->integer("pointType")}});
    // The list entry tells the outcome before the contents have come. It is 1 only if Baldur has
    // won, so any other winner, or none, gives 0.
    if (type == MailType::Battle) mail->set("contents", recordOf({{"win", int(detail->text("winner") == "baldur")}}));
    auto uid = Mailbox(game.server).keep(*mail).text("uid");
    // The game has to learn of the new mail from the overview before it can open it by its uid.
    CCCommonUtils::initMails(Mailbox(game.server).overview());
    MailOpening::openMailReadPop(uid);
    return uid;
}

}  // namespace BattleReports
