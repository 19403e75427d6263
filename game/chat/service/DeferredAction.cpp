/*
 * Turns a request left by the chat service into a call on the chat controller, the world or the
 * mail store. The action's name picks the branch, and the other fields change meaning with it.
 * JNIScheduleObject runs it on a copy and reads returnToChatAfterPopup afterwards, since running
 * may clear that flag.
 */
#include "game/chat/service/DeferredAction.h"

#include "game/base/LocalController.h"
#include "game/chat/ChatController.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/mail/MailOpening.h"
#include "game/mail/store/MailStore.h"
#include "game/texts/mail/Letters.h"
#include "game/ui/hints/Hints.h"
#include "game/world/WorldController.h"
#include "game/world/WorldTravel.h"

using namespace engine;

namespace {

/// Opens a mail, or says that it is gone: the chat service may still list it.
void openMail(const std::string& uid) {
    if (auto* mail = MailStore::findMail(uid)) MailOpening::showMailPopupFromAnroid(mail);
    else CCCommonUtils::tellInDialog(textFor(Text::mailIsGone));
}

}  // namespace

bool DeferredAction::run() {
    auto& action = actionAfterResume;
    bool opensThere = action == "sendMail" && ChatServiceVantor::enableNativeMail;
    bool leadsAway = action == "gotoCoordinate";
    // In both cases there is no view of the game to wait for, so the flag goes before the caller
    // looks at it.
    if (opensThere || leadsAway) returnToChatAfterPopup = false;

    // For "gotoCoordinate", uid "120" and name "45" make the point {120, 45}.
    if (action == "joinAlliance") chat().joinAlliance(uid);
    else if (action == "sendMail") chat().sendMail(name, uid);
    else if (action == "showPlayerInfo" || action == "showPlayerInfo@mod") chat().showPlayerInfo(uid);
    else if (action == "joinAllianceBtnClick") chat().joinAllianceBtnClick();
    else if (action == "viewBattleReport") chat().viewBattleReport(uid, attachmentId);
    else if (action == "viewDetectReport") chat().viewDetectReport(uid, attachmentId);
    else if (action == "banPlayer") chat().shieldPlayer(uid);  // the service calls it so to block somebody
    else if (action == "gotoCoordinate")
        openWorldTile(world().getIndexIn(ownKingdom(), {float(integerOf(uid)), float(integerOf(name))}));
    else if (action == "showMailPopup") openMail(uid);
    else if (action == "showEquipment") chat().viewEquipment(attachmentId);
    else return false;
    return true;
}

// Blocking somebody leaves nothing to close, so the caller must start the return by itself.
bool DeferredAction::opensView() const { return actionAfterResume != "banPlayer"; }
