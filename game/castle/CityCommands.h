#pragma once

#include "game/net/BannerCommand.h"

/// Collects the militia that has gathered.
class HavestMilitiaManCommand : public BannerCommand {
public:
    HavestMilitiaManCommand() : BannerCommand("world.militiaMan.collect") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Settles a lost city elsewhere. Its sender takes "point", "cityDefValue" and "lastCityDefTime".
class RebuildCommand : public CommandBase {
public:
    RebuildCommand() : CommandBase("world.user.rcr") {}
};

// Nothing in the game uses this class.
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
