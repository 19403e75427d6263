#pragma once

#include "game/net/CommandBase.h"

#include <map>

/// Saves who stands on the wall. With an `autoType` of 0 or 1 it also sets whether the wall is manned by itself.
class TroopsCommand : public CommandBase {
public:
    TroopsCommand(const std::map<std::string, int>& lineUp, int autoType);
    bool handleRecieve(engine::Dictionary* reply) override;

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
};

/// Lets the wall be manned by itself (1), or no more (0).
class TroopsAutoCommand : public CommandBase {
public:
    explicit TroopsAutoCommand(int autoType) : CommandBase("wall.auto.def") { putParam("autoType", autoType); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
};

// Nothing in the game uses this class.
/// Changes the general who defends the city.
class CityDefenceCommand : public CommandBase {
public:
    explicit CityDefenceCommand(const std::string& generalUuid) : CommandBase("general.def.ch") { putParam("uuid", generalUuid); }
};
