/*
 * Sends the notices that players pay for, and tells a player who is barred from them how long that
 * will last.
 */
#include "game/chat/PaidNotices.h"

#include "engine/base/Log.h"
#include "game/base/LocalController.h"
#include "game/base/text/TimeTexts.h"
#include "game/chat/ChatCommands.h"
#include "game/models/State.h"
#include "game/texts/mail/Chat.h"
#include "game/ui/dialogs/YesNoDialog.h"

void PaidNotices::sendNotice(const std::string& text, int itemId, bool usePoint, const std::string& sendLocalTime) {
    (new NoticeChatCommand(text, itemId, usePoint, sendLocalTime))->sendAndRelease();
}

// Kept between 0 and INT32_MAX: a ban until 1000 gives 60 at time 940, and 0 at time 1200.
int PaidNotices::secondsOfNoticeBan() const { return int(std::clamp<double>(m_noticeBanTime - unixTime(), 0, INT32_MAX)); }

void PaidNotices::showNoticeBan() const {
    int secondsLeft = secondsOfNoticeBan();
    engine::logDebug("errorCode == 105334 lastTime:{}", secondsLeft);
    YesNoDialog::showYesDialog(textFor(Text::hornIsForbidden) + "\n" + textFor(Text::hornBanTimeLeft) + CC_SECTOA(secondsLeft));
}
