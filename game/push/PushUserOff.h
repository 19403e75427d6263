#pragma once

#include "game/push/PushBase.h"

/// The account is in use on another device: the game stops here.
class PushUserOff : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};
