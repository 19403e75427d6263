#pragma once

#include "game/net/CommandBase.h"

#include <map>

/// Saves who stands on the wall. A negative `autoType` leaves it as it is whether the wall is manned by itself.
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

/// Changes the general who defends the city.
class CityDefenceCommand : public CommandBase {
public:
    explicit CityDefenceCommand(const std::string& generalUuid) : CommandBase("general.def.ch") { putParam("uuid", generalUuid); }
};

/// Repairs the wall a little. Its sender takes "cityDefValue" and "lastCityDefTime".
class AddDefenseCommand : public CommandBase {
public:
    AddDefenseCommand() : CommandBase("world.user.rcd") {}

protected:
    void handleRefusal(engine::Dictionary* params) override;
};

/// Puts the city's fire out for gold. Its sender takes "cityDef" and "lastCityDefTime".
class BuyCityDefCommand : public CommandBase {
public:
    BuyCityDefCommand() : CommandBase("buy.citydef") { setRefusalNotice(RefusalNotice::Banner); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Builds a city anew that has burnt down. Its sender takes "point", "cityDefValue" and "lastCityDefTime".
class RebuildCommand : public CommandBase {
public:
    RebuildCommand() : CommandBase("world.user.rcr") {}
};

/// Opens a hidden city.
class UnlockHiddenCityCommand : public CommandBase {
public:
    explicit UnlockHiddenCityCommand(int cityId) : CommandBase("scenes.unlock.city"), m_cityId(cityId) {
        putParam("cityId", cityId);
    }
    bool handleRecieve(engine::Dictionary* reply) override;

protected:
    void handleRefusal(engine::Dictionary*) override { callFail(NetResult::create(NetResult::ConnectionLost)); }

private:
    int m_cityId;
};
