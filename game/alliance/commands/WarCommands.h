#pragma once

#include "game/net/CommandBase.h"

/// Asks for the marches and rallies of the alliance and against it.
class GetAllianceWarListCommand : public CommandBase {
public:
    GetAllianceWarListCommand() : CommandBase("alliance.team.ls") { setRefusalNotice(RefusalNotice::Dialog); }
};

/// Dissolves a rally.
class CancelAllianceTeamCommand : public CommandBase {
public:
    explicit CancelAllianceTeamCommand(const std::string& teamUid) : CommandBase("alliance.team.cancel") {
        putParam("teamUid", teamUid);
        setRefusalNotice(RefusalNotice::Dialog);
    }
};

class JoinAllianceTeamCommand : public CommandBase {
public:
    JoinAllianceTeamCommand() : CommandBase("alliance.team.join") { setRefusalNotice(RefusalNotice::Dialog); }
};

/// Asks for the allies' troops in the player's city.
class AllianceRallyListCommand : public CommandBase {
public:
    AllianceRallyListCommand() : CommandBase("al.ref.list") { setRefusalNotice(RefusalNotice::Dialog); }
};

/// Asks how many "forces" of allies stand in the city on a tile, and for their "max".
class AllianceReinforceSoldier : public CommandBase {
public:
    explicit AllianceReinforceSoldier(int point) : CommandBase("al.ref.cnt") {
        putParam("point", point);
        setRefusalNotice(RefusalNotice::Dialog);
    }
};

/// Sends an ally's troops home, from the city or from a rally.
class YuanYunReturnCommand : public CommandBase {
public:
    explicit YuanYunReturnCommand(const std::string& uuid, const std::string& teamId = {}) : CommandBase("al.ref.return") {
        putParam("uuid", uuid);
        if (!teamId.empty()) putParam("teamId", teamId);
        setRefusalNotice(RefusalNotice::Dialog);
    }
};

/// Asks for the battles that follow those that are shown.
class AllianceFightBulletinCommand : public CommandBase {
public:
    static constexpr int pageSize = 20;

    explicit AllianceFightBulletinCommand(int start, int count = pageSize) : CommandBase("al.fight.bulletin") {
        putParam("start", start);
        putParam("end", start + count);
        setRefusalNotice(RefusalNotice::Dialog);
    }
};

/// Marks the tile at which the alliance is to rally; 0 takes the mark off.
class AllianceMarkLineCommand : public CommandBase {
public:
    /// What to send for a tile with its own index and that of the building it is part of: the marked one loses its mark.
    static int markFor(int firstIndex, int secondIndex);

    explicit AllianceMarkLineCommand(int rallyPoint) : CommandBase("leader.rally.point") {
        putParam("rallyPoint", rallyPoint);
        setRefusalNotice(RefusalNotice::Dialog);
    }
};

/// Gives a member one of the leader's orders.
class AllianceOrderCommand : public CommandBase {
public:
    AllianceOrderCommand(const std::string& uid, int order) : CommandBase("leader.command.send") {
        putParam("uid", uid);
        putParam("command", order);
        setRefusalNotice(RefusalNotice::Dialog);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
