/*
 * Moves the player's city or village, within a kingdom or to another, and uses skills and teleport
 * invitations. CityMoveCommand holds what moves within a kingdom share: it ends an invitation,
 * reads the defence and puts the city on its new tile; its subclasses add how the move is paid, by
 * item or by gold. A move to another kingdom doesn't pass through it, since the player then
 * changes servers.
 */
#include "game/world/commands/MoveCommands.h"

#include "game/alliance/AllianceManager.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/channel/FBUtilies.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/common/texts/Names.h"
#include "game/items/ItemEffects.h"
#include "game/items/ItemId.h"
#include "game/items/ItemNews.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/texts/items/Items.h"
#include "game/ui/hints/Hints.h"
#include "game/world/MapUpdates.h"
#include "game/world/News.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

void readDefence(const Dictionary* params) {
    // The time goes with the value: it is renewed only when the reply brings one, so an old value
    // never looks freshly read.
    if (params->readIfPresent("cityDefValue", state().cityDefValue)) state().cityDefReadTime = mapTime();
}

}  // namespace

CityMoveCommand::CityMoveCommand(std::string_view name, int point, int village) : TileCommand(name, point) {
    putParam("index", village);
    setRefusalNotice(RefusalNotice::Banner);
}

void CityMoveCommand::addMailUid(const std::string& uid) {
    // Left out when empty, because handleSuccess takes the presence of "mailId" as the sign that
    // an invitation is to be ended.
    if (!uid.empty()) putParam("mailId", uid);
}

void CityMoveCommand::handleSuccess(Dictionary* params) {
    if (getData()->has("mailId")) alliances().endTeleport(getData()->text("mailId"));
    readDefence(params);

    // Read from the reply, not from what was asked: a random move asks for tile 0 and learns its
    // place only here. Without a valid tile nothing moves on the map, though invitation and
    // defence have been dealt with by then.
    int point = pointIn(params, "point");
    if (!world().isTileIndex(point)) return;
    // Index 0 stands for the city itself. Any other is a village, and the city's own place must
    // not change with it.
    if (getData()->integer("index") == 0) moveOwnCity(point);
    if (auto* view = WorldMapView::instance()) view->onCityMoveCallback(point);
}

WorldCityMoveCommand::WorldCityMoveCommand(int point, const std::string& itemUuid, int village)
    : CityMoveCommand("world.mv", point, village) {
    putParam("itemUUid", itemUuid);
}

void WorldCityMoveCommand::setAlMovType(int type) {
    m_allianceMoveType = type;
    putParam("alMove", 1);
}

void WorldCityMoveCommand::handleSuccess(Dictionary* params) {
    spendItem(params->integer("index") != 0);
    CityMoveCommand::handleSuccess(params);
    // Comes last, so that listeners find the item taken and the city moved.
    postItemUse();
}

// Takes off the item that paid for the move. An alliance move is looked for first, whatever its
// tile; then tile 0 means a random move; what remains is a scroll for city or village.
void WorldCityMoveCommand::spendItem(bool isVillage) const {
    if (m_allianceMoveType >= 1) {
        tools().takeOne(ItemId::AllianceMove);
        auto name = toolOf(ItemId::AllianceMove).getName();
        auto icon = CCCommonUtils::getIcon(ItemId::AllianceMove);
        CCCommonUtils::flyHintWithDefault(icon, textFor(Text::itemUsedTitle), textFor(Text::itemUsed, name));
    } else if (getPoint() == 0) {
        tools().takeOne(ItemId::RandomMove);
    } else {
        int scroll = isVillage ? ItemId::VillageMove : ItemId::Move;
        bool isNamed = toolOf(scroll).uuid == getData()->text("itemUUid");  // then a free scroll that has come since is kept
        // When the command named the scroll, that one is taken. Otherwise a free scroll goes
        // first, and the ordinary one only if takeUsed finds no free one to take.
        if (isNamed || !tools().takeUsed(ItemId::FreeMove)) tools().takeUsed(scroll);
    }
}

void WorldCityMoveGoldCommand::handleSuccess(Dictionary* params) {
    CityMoveCommand::handleSuccess(params);
    player().readGold(params, "remainGold");
}

// A refusal names the player's gold "gold", while a success calls it "remainGold".
void WorldCityMoveGoldCommand::handleRefusal(Dictionary* params) { player().readGold(params, "gold"); }

WorldCrossCityMoveCommand::WorldCrossCityMoveCommand(int point, const std::string& itemUuid, int serverId)
    : ServerChangeCommand("cross.world.mv") {
    putParam("point", point);
    putParam("itemUUid", itemUuid);
    putParam("serverId", serverId);
    setRefusalNotice(RefusalNotice::Banner);
}

/// Leaves the player's chat rooms before he follows his city: this kingdom's server hears nothing more of him once the game has
/// hung up.
void WorldCrossCityMoveCommand::handleSuccess(Dictionary* params) {
    // The reference keeps the reply alive, as the rooms may be left only after this method has
    // returned.
    chatRooms().quitAllChatRoom([params = Ref<Dictionary>(params)] {
        if (FBUtilies::fbIsLogin()) FBUtilies::fbLogout();
        follow(params);
    });
}

void WorldCrossCityMoveCommand::handleFailure() {
    if (auto* view = WorldMapView::instance()) view->cancelCrossCityMove();
}

WinPointsUseCommand::WinPointsUseCommand(int skill) : DialogCommand("winpoints.use") {
    putParam("skillId", std::to_string(skill));
}

void WinPointsUseCommand::handleSuccess(Dictionary* params) {
    params->readIfPresent("remainPoints", player().winPoint);
    // Defence and statuses are read only for a skill that works like an item; the news goes out
    // for every skill.
    if (auto* effect = params->as<Dictionary>("itemEffectObj")) {
        readDefence(params);
        takeStatuses(toolOf(params->integer("itemId")), effect);
    }
    post(News::winPointsChanged);
}

bool TeleportInvitationCommand::handleRecieve(Dictionary* reply) {
    // A reply without "params" is turned down before the base class can read it.
    return reply->has("params") && CommandBase::handleRecieve(reply);
}

InviteTeleportCommand::InviteTeleportCommand(const std::string& targetUid, const std::string& allianceId, int targetPoint)
    : TeleportInvitationCommand("al.invite.move") {
    putParam("targetUid", targetUid);
    putParam("allianceId", allianceId);
    // A negative tile means that none was chosen and is not sent; tile 0 is.
    if (targetPoint >= 0) putParam("targetPoint", targetPoint);
}

void InviteTeleportCommand::handleSuccess(Dictionary*) { alliances().endInviteTeleport(); }
