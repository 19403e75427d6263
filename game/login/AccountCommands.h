#pragma once

#include "game/net/CommandBase.h"

/// Tells the server the device's advertising id, which it has missed.
class UserBindGaidCommand : public CommandBase {
public:
    explicit UserBindGaidCommand(std::string_view gaid) : CommandBase("bind.gaid") { putParam("gaid", gaid); }
};
