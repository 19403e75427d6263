#pragma once

#include "game/login/ServerChangeCommand.h"
#include "game/net/DialogCommand.h"
#include "game/world/commands/TileCommand.h"

/// Moves the player's city, or with a number above 0 one of his villages, within the kingdom.
class CityMoveCommand : public TileCommand {
public:
    /// Names the mail whose invitation the player follows; empty for none.
    void addMailUid(const std::string& uid);

protected:
    CityMoveCommand(std::string_view name, int point, int village);

    bool isAnswer(const engine::Dictionary* params) const override { return fitsPoint(params, "point"); }
    void handleSuccess(engine::Dictionary* params) override;
};

/// Moves with an item, which is taken off when the server agrees. Point 0 is anywhere.
class WorldCityMoveCommand : public CityMoveCommand {
public:
    WorldCityMoveCommand(int point, const std::string& itemUuid, int village = 0);
    /// Makes it a move to the alliance, which takes the item for that. `type` is a `WorldJump`.
    void setAlMovType(int type);

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    void spendItem(bool isVillage) const;

    int m_allianceMoveType = 0;
};

/// Moves for gold.
class WorldCityMoveGoldCommand : public CityMoveCommand {
public:
    explicit WorldCityMoveGoldCommand(int point, int village = 0) : CityMoveCommand("world.mv.gold", point, village) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
};

/// Moves the city to another kingdom.
class WorldCrossCityMoveCommand : public ServerChangeCommand {
public:
    WorldCrossCityMoveCommand(int point, const std::string& itemUuid, int serverId);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;
};

/// Spends win points on a `WinPointSkill`. `News::winPointsChanged` tells everybody.
class WinPointsUseCommand : public DialogCommand {
public:
    explicit WinPointsUseCommand(int skill);
    /// Moves the city to a tile.
    WinPointsUseCommand(int skill, int point) : WinPointsUseCommand(skill) { putParam("point", point); }
    /// Speeds a queue up.
    WinPointsUseCommand(int skill, const std::string& uuid) : WinPointsUseCommand(skill) { putParam("uuid", uuid); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// What is said about an invitation to move near an ally. Its reply may come without a name.
class TeleportInvitationCommand : public DialogCommand {
public:
    bool handleRecieve(engine::Dictionary* reply) override;

protected:
    explicit TeleportInvitationCommand(std::string_view name) : DialogCommand(name) {}
    bool isAnsweredBy(const std::string& name) const override { return name.empty() || DialogCommand::isAnsweredBy(name); }
};

/// Invites an ally, to a tile unless that is -1. `News::invitedToMove` tells everybody.
class InviteTeleportCommand : public TeleportInvitationCommand {
public:
    InviteTeleportCommand(const std::string& targetUid, const std::string& allianceId, int targetPoint = -1);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Turns an invitation down.
class RefuseTeleportCommand : public TeleportInvitationCommand {
public:
    explicit RefuseTeleportCommand(const std::string& mailId) : TeleportInvitationCommand("al.invite.move.refuse") {
        putParam("mailId", mailId);
    }
};
