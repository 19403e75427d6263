/*
 * Posts a line about a report to the alliance's chat and keeps the pause between two posts in the
 * report itself, as shareEndTime.
 */
#include "game/mail/reports/ReportSharing.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/chat/ChatCommands.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/mail/MailTypes.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/mail/BattleReports.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

void shareReport(MailInfo& report, const std::string& key, const std::optional<std::string>& name) {
    constexpr int pause = 600;
    int64_t now = gameTime();
    // The wait is told in started minutes: 599 seconds left give 599 / 60 + 1 = 10, and 0 left
    // still give 1.
    if (report.shareEndTime >= now)
        return CCCommonUtils::flyWarning(textFor(Text::sharingReportMustWait, CC_ITOA((report.shareEndTime - now) / 60 + 1)));

    bool isBattle = report.type == MailType::Battle;
    ChatLine line{.text = textFor(key, name.value_or("")),
                  .post = isBattle ? ChatPost::Battle : ChatPost::Report,
                  .key = key,
                  .arguments = name ? listOfOne(*name) : Array::create()};
    auto* command = new CountryChatCommand(ChatChannel::Alliance, line);
    command->putParam("reportUid", report.uid);
    if (isBattle) command->putParam("reportLang", key);
    // A failure ends the pause at once, so the player can try again without waiting.
    command->setFailCallback(Callback::create(&report, [&report](Object*) { report.shareEndTime = 0; }));
    // Sharing at 1000 sets 1599. The check above still refuses at 1599 and lets through at 1600.
    report.shareEndTime = now + pause - 1;  // the last second of the pause
    sendAndWait(command);
}

// Reports opened from the chat have isBattleContent set by sharedMail, so they cannot be passed
// on.
bool canBeShared(const MailInfo& report) { return report.isReadContent && !report.isBattleContent && player().isInAlliance(); }
