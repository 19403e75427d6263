#pragma once

#include "engine/base/Values.h"

/// News from the server that no command has asked for.
class PushBase : public engine::Object {
public:
    /// Hands a message to the handler of its "cmd".
    static void handleResponse(engine::Dictionary* message);
};
