#pragma once

#include "game/base/NotBuilt.h"
#include "game/net/CommandBase.h"

/// Looks for players by name. The Java chat gets them, too, when it has asked.
class WorldSearchUserCommand : public CommandBase {
public:
    WorldSearchUserCommand(const std::string& name, int page) : CommandBase("world.search.user") {
        putParam("name", name);
        putParam("page", page);
    }

protected:
    void handleSuccess(engine::Dictionary*) override { notBuilt("hand the players that were found to the Java chat"); }
};
