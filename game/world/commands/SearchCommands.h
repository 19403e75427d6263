#pragma once

#include "game/net/DialogCommand.h"
#include "game/net/Query.h"
#include "game/net/SelectiveCommand.h"

/// Looks for the nearest tile of a kind and level. The map goes there.
class WorldSearchPointCommand : public SelectiveCommand, public Query {
public:
    WorldSearchPointCommand(int type, int level);

protected:
    bool isAnswer(const engine::Dictionary* params) const override { return params->has("worldPoint") || isRefusal(params); }
    void handleSuccess(engine::Dictionary* params) override;
};

// Nothing in the game uses this class.
/// Looks for a free place for whom a mail has invited. `News::freePlaceSought` tells everybody how that has ended.
class GetNearestPointCommand : public CommandBase, public Query {
public:
    explicit GetNearestPointCommand(const std::string& mailUid) : CommandBase("point.nearest.find"), m_mailUid(mailUid) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override { handleSuccess(params); }

private:
    std::string m_mailUid;
};

/// Asks where the alliance's leader lives. `News::leaderPlaceCame` tells everybody.
class GetAllianceMemberPointCommand : public DialogCommand, public Query {
public:
    GetAllianceMemberPointCommand() : DialogCommand("world.al.leader.pt") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
