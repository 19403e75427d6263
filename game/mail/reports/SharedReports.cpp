/*
 * Opens reports that players have shared in the chat, and replays a battle in the battle scene. To
 * view a report, its contents are fetched from the server, put into a mail made for the purpose,
 * and shown in a full view. A replay works with a report that the role config finds, and fetches
 * contents first only when a stored mail still lacks them. What follows a fetch runs in the
 * reply's callback, after the calling method has returned.
 */
#include "game/mail/reports/SharedReports.h"

#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/battle/RoleConfig.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/hud/UIComponent.h"
#include "game/mail/commands/MailReadCommands.h"
#include "game/mail/reports/BattleReportMailPopUpView.h"
#include "game/mail/reports/scouting/DetectMailPopUpView.h"
#include "game/mail/store/MailStore.h"
#include "game/models/Fields.h"
#include "game/models/mail/MailInfo.h"
#include "game/net/SendAndOpen.h"
#include "game/texts/mail/Chat.h"
#include "game/texts/mail/Mail.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/popups/Whereabouts.h"

using namespace engine;

namespace {

/// Asks for what a report holds, and tells the player when it is gone.
void fetch(const std::string& reportUid, int type, std::function<void(Dictionary* content)> use) {
    bool isScouting = type == MailType::ScoutReport;
    auto* command = new MailReadCommand(reportUid, std::to_string(type));
    command->setFromChat(isScouting);
    // The captures are copies, because the reply comes when the arguments are gone.
    sendAndOpen(command, [=](Dictionary* params) {
        // The report is the first entry of the result; if there is none, the player reads that the
        // report is gone.
        if (auto* content = params->array("result")->as<Dictionary>(0)) return use(content);
        ChatServiceVantor::goBackToNewMailList();  // the Java part's screens may have asked for the report
        CCCommonUtils::flyWarning(textFor(isScouting ? Text::scoutReportIsGone : Text::battleReportIsGone));
    });
}

MailInfo* sharedMail(int type, const std::string& playerUid, const std::string& reportUid) {
    auto* mail = MailInfo::create();
    mail->type = type;
    mail->uid = reportUid;
    mail->chatReportKey = playerUid;
    // The contents are at hand when this mail is made, so it counts as read. The second flag makes
    // canBeShared refuse it.
    mail->isReadContent = mail->isBattleContent = true;
    return mail;
}

void viewBattleReportSuccess(MailInfo* mail, const Dictionary* content) {
    // The mail is filled before the view is made from it.
    mail->parseBattleMail(content);
    roleConfig().sharedReport = mail;
    openFullView(BattleReportMailPopUpView::create(mail));
}

void viewDetectReportSuccess(MailInfo* mail, Dictionary* content) {
    mail->title = textFor(Text::scoutReport);
    mail->detectContent = content;
    readPresent(content, {{"pointType", mail->pointType}, {"createTime", seconds(mail->createTime)}, {"ckf", mail->ckf}});
    openFullView(DetectMailPopUpView::create(mail));
}

}  // namespace

void SharedReports::viewBattleReport(const std::string& playerUid, const std::string& reportUid) {
    fetch(reportUid, MailType::Battle,
          [=](auto* content) { viewBattleReportSuccess(sharedMail(MailType::Battle, playerUid, reportUid), content); });
}

void SharedReports::viewDetectReport(const std::string& playerUid, const std::string& reportUid) {
    hud().loadMailResource();
    fetch(reportUid, MailType::ScoutReport,
          [=](auto* content) { viewDetectReportSuccess(sharedMail(MailType::ScoutReport, playerUid, reportUid), content); });
}

void SharedReports::viewBattleReportToBattleScene(const std::string& reportUid, const std::string& defenderName,
                                                  const std::string& memberUid) {
    // Whereabouts is taken when the replay is asked for, not when the reply comes. If the player
    // has moved on in between, he is not pulled into a battle.
    auto replay = [=, place = Whereabouts()](Dictionary*) {
        if (place.hasGoneOn()) return;
        auto& config = roleConfig();
        // The report is looked up only now, after a fetch that may have come first; the fetched
        // content itself is not used here.
        config.replayedReport = config.findReport(reportUid);
        if (!config.replayedReport) return CCCommonUtils::flyWarning(textFor(Text::battleReportIsGone));
        config.reportUid = reportUid;
        config.memberUid = memberUid;
        config.defenderName = defenderName;
        // What an earlier battle may have left in the shared config is cleared before the scene
        // changes.
        config.copyId = 0;
        config.pveResult = nullptr;
        ChatServiceVantor::stopReturnToChat();  // the chat would cover the battle
        scenes().gotoScene(SceneController::Battle);
    };
    // Only a stored mail without contents costs a request. In other cases the replay starts at
    // once, and a report that cannot be found is told of there.
    if (auto* mail = MailStore::findMail(reportUid); mail && !mail->isReadContent)
        fetch(reportUid, MailType::MonsterFolder, replay);
    else replay(nullptr);
}
