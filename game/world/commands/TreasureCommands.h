#pragma once

#include "game/net/BannerCommand.h"

/// Asks where the player's treasure maps of one kind lead. `News::treasureMapsChanged` tells everybody.
class WorldTreasureMapGetCommand : public BannerCommand {
public:
    explicit WorldTreasureMapGetCommand(int itemId);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Ends a march's digging at once, for gold.
class WorldTreasureMapSpeedupCommand : public BannerCommand {
public:
    explicit WorldTreasureMapSpeedupCommand(const std::string& marchUuid);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Throws a treasure map away. `News::treasureMapsChanged` tells everybody.
class WorldTreasureMapDestroyCommand : public BannerCommand {
public:
    explicit WorldTreasureMapDestroyCommand(const std::string& treasureUuid);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
