// Nothing in the game leads here.
#pragma once

#include "game/net/CommandBase.h"

/// Counts a step of the tutorial.
class GuideRecordCommand : public CommandBase {
public:
    GuideRecordCommand() : CommandBase("stat.tt") {}
};
