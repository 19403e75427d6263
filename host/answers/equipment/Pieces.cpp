/*
 * Finds, makes and describes the player's pieces of equipment; a uuid names one piece, an item id
 * its kind.
 */
#include "host/answers/equipment/Pieces.h"

#include "game/base/LocalController.h"
#include "game/models/items/RewardInfo.h"
#include "host/server/player/Rewards.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"

using namespace engine;

Dictionary* pieceInBag(PracticeServer& server, const std::string& uuid) {
    auto* piece = findRecord(piecesOf(server), "uuid", uuid);
    return piece && !piece->flag("on") ? piece : nullptr;
}

Dictionary& addPiece(PracticeServer& server, int itemId) {
    auto* granted = grant(server, *listOf({rewardOf(RewardType::Equipment, 1, itemId)}));
    // Only the uuid is taken from what the grant returns; the caller gets the record in the
    // player's own list.
    return *pieceInBag(server, granted->dictionary(0)->dictionary("value")->text("uuid"));
}

EquipmentInfo equipmentKind(int itemId) { return EquipmentInfo(groupFor("equipment")->dictionary(itemId)); }
