#pragma once

#include "game/net/BannerCommand.h"
#include "game/net/Query.h"
#include "game/net/SelectiveCommand.h"
#include "game/world/marches/MarchOrder.h"

/// Sends a march, with a signature over what it says. The march itself comes with a push. The player is told why it is refused,
/// unless he lacks stamina.
class WorldMarchCommand : public BannerCommand {
public:
    explicit WorldMarchCommand(const MarchOrder& order);
    void send() override;

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    MarchMethodType m_type;
    int m_point;
    int m_staminaCost;
};

/// Asks whether a target is still what the map shows, and whether marching there ends the player's protection
/// ("needBreakShield").
class WorldMarchCheck : public BannerCommand, public Query {
public:
    WorldMarchCheck(int point, WorldCityType cityType, MarchMode mode);

    /// Whether a refusal rules the march out; the player has been told then. After any other, the march may be tried.
    static bool isTargetGone(const engine::Dictionary* params);

protected:
    void handleRefusal(engine::Dictionary* params) override;
};

/// Speeds a march up with an item, which the sender takes off. The new time comes with a push.
class WorldMarchSpeedUpCommand : public BannerCommand {
public:
    WorldMarchSpeedUpCommand(const std::string& uuid, const std::string& itemUuid);
};

/// Calls a march home, with an item if it is on its way. It turns with a push.
class WorldMarchCancelCommand : public BannerCommand {
public:
    WorldMarchCancelCommand(const std::string& uuid, const std::string& itemUuid);
};

/// Asks who is in a march. For black knights the sender adds "msFlag" = 1.
class WorldMarchDetailUpdateCommand : public SelectiveCommand, public Query {
public:
    explicit WorldMarchDetailUpdateCommand(const std::string& uuid);

protected:
    bool isAnswer(const engine::Dictionary* params) const override { return echoes(params, "uuid"); }
};

/// Asks where the player's marches really are.
class WorldMarchTimeUpCheckCommand : public CommandBase, public Query {
public:
    WorldMarchTimeUpCheckCommand() : CommandBase("world.user.march") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
};

/// Asks what a march has brought home.
class WorldResourceUpdateCommand : public SelectiveCommand {
public:
    explicit WorldResourceUpdateCommand(const std::string& uuid);

protected:
    bool isAnswer(const engine::Dictionary* params) const override;
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;

private:
    std::string m_uuid;
};
