#pragma once

#include "game/push/PushBase.h"

/// Any sentence of the text table, for all to read.
class PushCommonNotice : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The server is about to stop.
class SystemUpdatePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A friend has helped in the player's mine.
class MineHelpPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A friend asks for help in his mine.
class MineCallHelpPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// When the monsters next come to the ground of the alliance.
class GeMAFRoundInfoCommand : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};
