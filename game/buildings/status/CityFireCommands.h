#pragma once

#include "game/net/BannerCommand.h"

/// Repairs the wall a little. Its sender takes "cityDefValue" and "lastCityDefTime".
class AddDefenseCommand : public BannerCommand {
public:
    AddDefenseCommand() : BannerCommand("world.user.rcd") {}
};

/// Puts the city's fire out for gold. Its sender takes "cityDef" and "lastCityDefTime".
class BuyCityDefCommand : public BannerCommand {
public:
    BuyCityDefCommand() : BannerCommand("buy.citydef") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
