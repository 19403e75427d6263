#pragma once

#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

/// Asks for the marches and rallies of the alliance and against it.
class GetAllianceWarListCommand : public DialogCommand, public Query {
public:
    GetAllianceWarListCommand() : DialogCommand("alliance.team.ls") {}
};

/// Dissolves a rally.
class CancelAllianceTeamCommand : public DialogCommand {
public:
    explicit CancelAllianceTeamCommand(const std::string& teamUid) : DialogCommand("alliance.team.cancel") {
        putParam("teamUid", teamUid);
    }
};

// Nothing in the game uses this class.
class JoinAllianceTeamCommand : public DialogCommand {
public:
    JoinAllianceTeamCommand() : DialogCommand("alliance.team.join") {}
};

/// Asks for the allies' troops in the player's city.
class AllianceRallyListCommand : public DialogCommand, public Query {
public:
    AllianceRallyListCommand() : DialogCommand("al.ref.list") {}
};

/// Asks how many "forces" of allies stand in the city on a tile, and for their "max".
class AllianceReinforceSoldier : public DialogCommand, public Query {
public:
    explicit AllianceReinforceSoldier(int point) : DialogCommand("al.ref.cnt") { putParam("point", point); }
};

/// Sends an ally's troops home, from the city or from a rally.
class YuanYunReturnCommand : public DialogCommand {
public:
    explicit YuanYunReturnCommand(const std::string& uuid, const std::string& teamId = {}) : DialogCommand("al.ref.return") {
        putParam("uuid", uuid);
        if (!teamId.empty()) putParam("teamId", teamId);
    }
};

/// Asks for the battles that follow those that are shown.
class AllianceFightBulletinCommand : public DialogCommand, public Query {
public:
    static constexpr int pageSize = 20;

    explicit AllianceFightBulletinCommand(int start, int count = pageSize) : DialogCommand("al.fight.bulletin") {
        putParam("start", start);
        putParam("end", start + count);
    }
};

/// Marks the tile at which the alliance is to rally; 0 takes the mark off.
class AllianceMarkLineCommand : public DialogCommand {
public:
    /// What to send for a tile: 0 if it is marked already. `mainIndex` is where a large object is marked; -1 for a small one.
    static int markFor(int tileIndex, int mainIndex);

    explicit AllianceMarkLineCommand(int rallyPoint) : DialogCommand("leader.rally.point") { putParam("rallyPoint", rallyPoint); }
};

/// Gives a member one of the leader's orders.
class AllianceOrderCommand : public DialogCommand {
public:
    AllianceOrderCommand(const std::string& uid, int order) : DialogCommand("leader.command.send") {
        putParam("uid", uid);
        putParam("command", order);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
