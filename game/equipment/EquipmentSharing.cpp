/*
 * Reads which forged pieces may be shared, and sends a chat line with a piece attached to the
 * alliance.
 */
#include "game/equipment/EquipmentSharing.h"

#include "game/base/text/Strings.h"
#include "game/chat/ChatCommands.h"
#include "game/common/Switches.h"
#include "game/models/lord/EquipInfo.h"
#include "game/models/State.h"

using namespace engine;

EquipmentSharing::EquipmentSharing() {
    auto parts = CCCommonUtils::split(state().equipShareText, "|");
    // Anything but two parts leaves the defaults: sharing is not offered, and the lowest colour is
    // 2.
    if (parts.size() != 2) return;
    isOffered = CCCommonUtils::isSwitchOn(parts[0]);
    lowestColour = intOf(parts[1]);
}

void tellAllianceOf(const EquipmentInfo& piece, const ChatLine& line) {
    auto* command = new CountryChatCommand(ChatChannel::Alliance, line);
    command->putParam("equipId", std::to_string(piece.id));
    command->sendAndRelease();
}
