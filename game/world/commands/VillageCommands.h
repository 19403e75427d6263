#pragma once

#include "game/net/BannerCommand.h"

// A village's id is the tile that it stands on.

/// Inspects one of the player's villages, which makes it prosper.
class WorldVillageDetectCommand : public BannerCommand {
public:
    explicit WorldVillageDetectCommand(int villageId);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Puts a village's fire out: with the item for that, or for gold when the player has none.
class WorldVillageOUTFIRECommand : public BannerCommand {
public:
    explicit WorldVillageOUTFIRECommand(int villageId);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
