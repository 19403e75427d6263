/*
 * Takes the replies about the alliance's ground and its level. A search for a city place ends in a
 * dialog that tells why there is none or, if the player has not gone on to something else, in the
 * offer to move there. The replies about level and territory are written into the record behind
 * `ownAlliance()` before their news is posted, so that listeners already find the new values in
 * it.
 */
#include "game/alliance/commands/GroundCommands.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/News.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/models/alliance/AllianceTerritoryInfo.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/texts/alliance/Alliance.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/world/map/CityMoves.h"

using namespace engine;

namespace {

// Real tiles are above 0, so these two cannot be mistaken for one.
constexpr int noRoom = 0, noTerritory = -1;  // in place of a tile

// Any other answer below 1, such as -2, shows nothing, and neither does -1 after a search near the
// leader.
void tellWhyNot(AlPointFindCommand::Place place, int answer) {
    bool isNearLeader = place == AlPointFindCommand::NearLeader;
    if (answer == noRoom) CCCommonUtils::tellInDialog(textFor(isNearLeader ? Text::noPlaceNearLeader : Text::noPlaceOnTerritory));
    else if (answer == noTerritory && !isNearLeader) CCCommonUtils::tellInDialog(textFor(Text::allianceHasNoTerritory));
}

/// Notes the alliance's fortresses under their numbers, by which its record knows them.
void noteFortresses(const Array* buildings) {
    // The record is not emptied first: a fortress replaces the one noted under its number, and the
    // other numbers stay as they are.
    for (auto* entry : recordsOf(buildings)) {
        AllianceTerritoryInfo building;
        building.parseInfo(entry);
        if (building.type == TerritoryType::Fortress) ownAlliance().territory[building.count] = {building.uid, building.name};
    }
}

}  // namespace

void AlPointFindCommand::handleSuccess(Dictionary* params) {
    int index = 0;
    // Without this check a reply that lacks the tile would leave 0 and be told as `noRoom`.
    if (!params->readIfPresent("targetPoint", index)) return;
    // This comes before the check of whereabouts, so the player learns of a failed search even if
    // he has gone on.
    if (index <= 0) return tellWhyNot(m_place, index);
    if (m_whereabouts.hasGoneOn()) return;
    popups().removeAllPopupView();
    if (toolOf(ItemId::AllianceMove).getCNT() <= 0) return;
    CityMoves::offerMoveTo(index, m_place == NearLeader ? WorldJump::ToLeader : WorldJump::ToTerritory);
}

void AllianceLevelUpCommand::handleSuccess(Dictionary* params) {
    readPresent(params, {{"allianceLevel", ownAlliance().allianceLevel}, {"allianceMaxMan", ownAlliance().maxMember}});
    post(News::allianceGrew, params);
}

void AllianceTerritoryShowCommand::handleSuccess(Dictionary* params) {
    readAll(params, {{"flagnum", ownAlliance().flagNum},
                     {"flagBuildCount", ownAlliance().flagBuildCount},
                     {"flagBuildMax", ownAlliance().flagBuildMax},
                     {"flagBuildAllMax", ownAlliance().flagBuildAllMax},
                     {"boosPutCount", ownAlliance().bossPutCount},
                     {"bossPutMax", ownAlliance().bossPutMax},
                     {"bossPointId", ownAlliance().bossPointId},
                     {"bossId", ownAlliance().bossId},
                     {"bossPrice", ownAlliance().bossPrice},
                     {"itemUUid", ownAlliance().bossItemUuid}});
    noteFortresses(params->array("territory"));
    // All banners write to the same value, so the last one that has "maxDef" decides it.
    for (auto* banner : recordsOf(params->array("territoryFlag"))) banner->readIfPresent("maxDef", state().territoryFlagMax);
    // The whole reply goes along, because of the buildings the record has kept only the
    // fortresses.
    post(News::territoryCame, params);
}
void AllianceTerritoryShowCommand::handleFailure() { post(News::territoryRefused); }

// Nothing in the game calls these.

void AllianceTerritoryCheckIfStorageCommand::handleSuccess(Dictionary* params) { post(News::warehouseChecked, params); }
