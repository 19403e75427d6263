#pragma once

#include "game/net/BannerCommand.h"

/// Repairs the wall a little. Its sender takes "cityDefValue" and "lastCityDefTime".
class AddDefenseCommand : public CommandBase {
public:
    AddDefenseCommand() : CommandBase("world.user.rcd") {}

protected:
    void handleRefusal(engine::Dictionary* params) override;
};

/// Puts the city's fire out for gold. Its sender takes "cityDef" and "lastCityDefTime".
class BuyCityDefCommand : public BannerCommand {
public:
    BuyCityDefCommand() : BannerCommand("buy.citydef") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
