#pragma once

#include "game/net/CommandBase.h"

/// A bare "stat.tt". How far a new player is, the server hears with other commands: see "guideStep" in `CommandBase`.
class GuideRecordCommand : public CommandBase {
public:
    GuideRecordCommand() : CommandBase("stat.tt") {}
};
