/*
 * Builds the king's decrees and handles the replies to his presents. Each decree is one
 * "kingdom.king.exec" command, told apart by its "type" number and carrying the parameter that
 * belongs to it. The static functions pair the two and return a new command, which the caller has
 * to send.
 */
#include "game/kingdom/KingdomCommands.h"

#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/texts/lord/Kingdom.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

// A template because a decree's value may be text or a number. It can be defined here since it is
// private and the functions that use it are all in this file.
template <class T>
KingdomExecCommand::KingdomExecCommand(Type type, std::string_view key, const T& value) : DialogCommand("kingdom.king.exec") {
    putParam("type", int(type));
    putParam(key, value);
}

KingdomExecCommand* KingdomExecCommand::aboutOffice(Type type, const std::string& uid, int officeId) {
    auto* command = new KingdomExecCommand(type, "uid", uid);
    // The office goes out as text, whereas favourResource sends its number as an int.
    command->putParam("posId", std::to_string(officeId));
    return command;
}

KingdomExecCommand* KingdomExecCommand::appoint(const std::string& uid, int officeId) {
    return aboutOffice(Appoint, uid, officeId);
}
KingdomExecCommand* KingdomExecCommand::remove(const std::string& uid, int officeId) {
    return aboutOffice(Remove, uid, officeId);
}
KingdomExecCommand* KingdomExecCommand::changeBanner(const std::string& banner) {
    return new KingdomExecCommand(Banner, "banner", banner);
}
KingdomExecCommand* KingdomExecCommand::rename(const std::string& name) { return new KingdomExecCommand(Rename, "name", name); }

KingdomExecCommand* KingdomExecCommand::favourResource(int resourceType) {
    return new KingdomExecCommand(ResourceFocus, "resType", resourceType);
}

KingdomExecCommand* KingdomExecCommand::changePalace(const std::string& pictureId) {
    return new KingdomExecCommand(Palace, "palace", pictureId);
}

KingsGiftGetInfoCommand::KingsGiftGetInfoCommand() : BannerCommand("Get.King.Present.Info") { putParam("uid", player().uid); }

void KingsGiftPostCommand::handleSuccess(Dictionary*) { CCCommonUtils::flyWarning(textFor(Text::kingsPresentSent)); }

// Handles a single refusal, that the receiver already has a present; others keep their usual
// notice.
void KingsGiftPostCommand::handleRefusal(Dictionary* params) {
    constexpr auto hasOneAlready = Text::lordHasKingsPresent;
    if (params->text("errorCode") != hasOneAlready) return;
    // The name comes from the constructor, which keeps it for this message.
    CCCommonUtils::flyWarning(textFor(hasOneAlready, m_receiverName));
    // The player has just been told, so no further notice is wanted.
    setRefusalNotice(RefusalNotice::None);
}
