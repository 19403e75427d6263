#pragma once

#include "game/net/BannerCommand.h"

/// Keeper of the player's dragons, who stand in `GlobalData::dragonList`.
class DragonController : public engine::Object {
public:
    static DragonController* getInstance();

    void setDragonDataFromServer(const engine::Dictionary* data);

    // Nothing in the game calls these. They are false when the player has no such dragon.
    bool startFeedDragon(int dragonId);
    bool startSellDragon(int dragonId);
};

inline DragonController& dragons() { return *DragonController::getInstance(); }

/// A request about one dragon. Its answer changes nothing here.
class DragonCommand : public BannerCommand {
protected:
    DragonCommand(std::string_view name, const std::string& uuid) : BannerCommand(name) { putParam("uuid", uuid); }
};

class DragonFeedCommand : public DragonCommand {
public:
    explicit DragonFeedCommand(const std::string& uuid) : DragonCommand("dragon.feed", uuid) {}
};

class DragonSellCommand : public DragonCommand {
public:
    explicit DragonSellCommand(const std::string& uuid) : DragonCommand("dragon.sell", uuid) {}
};
