#pragma once

#include "game/net/CommandBase.h"

/// Asks what taxes the city has ready.
class WorldImposeQueryCommand : public CommandBase {
public:
    WorldImposeQueryCommand() : CommandBase("world.impose.query") {}
};
