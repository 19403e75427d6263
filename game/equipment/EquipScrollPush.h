#pragma once

#include "game/push/PushBase.h"

/// Somebody has made something rare.
class EquipScrollPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};
