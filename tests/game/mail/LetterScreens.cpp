/*
 * Pairs each mail screen's name with the step that brings it up. A step opens a mail of the player
 * by its uid, has the server send a new one and then opens that, or builds a mail from JSON in the
 * game alone and hands it straight to a view. Some entries add a prepare function that sets a rank
 * or a version. A suffix after an underscore tells variants of one view apart.
 */
#include "engine/system/Json.h"
#include "game/items/ItemId.h"
#include "game/mail/letters/MailGiftItemView.h"
#include "game/mail/letters/MailReadPopUpView.h"
#include "game/mail/MailOpening.h"
#include "game/mail/reports/MonsterAttackPopUpView.h"
#include "game/mail/reports/OccupyMailPopUpView.h"
#include "game/mail/reports/ReportCells.h"
#include "game/mail/reports/ResourceMailPopUpView.h"
#include "game/mail/reports/WorldBossMailView.h"
#include "game/mail/reports/WorldBossRewardMailView.h"
#include "game/mail/store/MailContents.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "host/server/mail/Mailbox.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/screens/Screens.h"

using namespace engine;

namespace {

/// Opens one of Rowena's mails, whose contents have yet to come.
ScreenStep read(const char* uid) {
    // The step runs long after this function has returned, and it keeps only the pointer. The text
    // must therefore outlive it, as the string literals in the table do; the same holds for the
    // JSON given to receive and show.
    return [=] { MailOpening::openMailReadPop(uid); };
}

/// Opens a mail with a question to the player. The server has it, too: the game asks there whether the question is still open.
ScreenStep receive(const char* json) {
    return [=](PlayedGame& game) {
        // The uid is known only once the server has taken the mail, so it is fetched inside the
        // step. The short pass gives the mail time to reach the game before it is opened by that
        // uid.
        auto uid = sendMail(game.server, parseJsonDictionary(json));
        PlayedGame::pass(0.2f);
        MailOpening::openMailReadPop(uid);
    };
}

/// Shows a mail that only the game knows. It takes the game, so that the random player, who would delete it, stays away.
template <class View>
ScreenStep show(const char* json) {
    return [=](PlayedGame&) {
        auto* data = parseJsonDictionary(json);
        auto* mail = make<MailInfo>();
        mail->parse(data);
        // This fills in what opening a mail by its uid would otherwise have to fetch. The flag
        // below then marks the contents as present, and the time is set by hand because the JSON
        // in the table brings none.
        MailContents::loadContent(*mail, data->dictionary("detail"), data->text("contents"));
        mail->isReadContent = true;
        mail->createTime = gameTime();
        openFullView(View::create(mail));
    };
}

// To add a screen, choose read when the player already has such a mail, receive when the view asks
// the server about it, and show when a view needs contents that no stored mail has, such as an
// empty report.
const Screens letters{
    {"MailReadPopUpView", read("mail_3")},
    {"MailReadPopUpView_notice", read("mail_of_kind_10")},
    {"MailReadPopUpView_invitation", receive(R"({"type": 17, "alliance": "WLF", "fromName": "Baldur",
        "contents": "Hunt with us!", "detail": {"deal": 0, "alliancename": "Iron Wolves", "learderName": "Baldur",
                   "curMember": 40, "maxMember": 50, "fightpower": 2400000, "iconAlliance": "Wolf"}})")},
    {"MailReadPopUpView_dismissal", read("mail_of_kind_27")},
    {"MailReadPopUpView_teleport", read("mail_of_kind_26")},
    {"MailReadPopUpView_application",
     receive(R"({"type": 25, "title": "An application", "fromName": "Warin", "contents": "Have you room?",
        "detail": {"deal": 0, "applicantName": "Warin", "applicantPower": 21000}})"),
     {.prepare = [](PlayedGame& game) { takeRank(game.server, AllianceRank::Officer); }}},
    {"MailReadPopUpView_everything", show<MailReadPopUpView>(R"({"type": 1, "fromName": "Osmund", "pic": "g015", "like": 1,
        "donate": 1, "share": 1, "contents": "See <a href=\"https://example.org\">our page</a>!\nOsmund",
        "rewardId": "wood,0,12000|goods,200201,3|honor,0,50|general,240001,1|exp,0,400"})")},
    {"MailAnnouncePopUp", read("mail_of_kind_16"), {.prepare = [] { state().version = "1.0.0"; }}},
    {"MailGiftReadPopUpView", read("mail_of_kind_28")},
    {"MailGiftItemView", [] { openPopup(MailGiftItemView::create(ItemId::Gift)); }},
    {"ResourceMailPopUpView", show<ResourceMailPopUpView>(R"({"type": 5, "pointId": 769204,
        "detail": {"level": 4, "reward": [{"t": 0, "v": 1234567}, {"t": 5, "v": 12}]}})")},
    {"MonsterAttackPopUpView", show<MonsterAttackPopUpView>(R"({"type": 18, "title": "Victory", "rewardId": "exp,0,300",
        "detail": {"atkArmyTotal": {"num": 290, "dead": 2, "hurt": 8}}})")},
    {"OccupyMailPopUpView", read("mail_of_kind_9")},
    {"OccupyMailPopUpView_taken", show<OccupyMailPopUpView>(R"({"type": 9, "detail": {"pointId": 769208, "pointType": 2,
        "user": {"name": "Baldur", "lv": 24}, "arms": [{"armyId": "107009", "armyNum": 1234}, {"armyId": "1", "armyNum": 5}]}})")},
    {"WorldBossMailView", read("mail_of_kind_30")},
    {"WorldBossMailView_empty", show<WorldBossMailView>(R"({"type": 30, "detail": {"def": {"id": 9801, "mmhp": 0}}})")},
    {"WorldBossRewardMailView", show<WorldBossRewardMailView>(R"({"type": 30, "share": 1, "rewardId": "goods,200201,2|iron,0,900",
        "detail": {"attList": [{"name": "Osmund", "leader": 1}]}})")},
};

}  // namespace
