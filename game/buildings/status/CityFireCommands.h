#pragma once

#include "game/net/CommandBase.h"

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
