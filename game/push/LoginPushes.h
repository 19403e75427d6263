#pragma once

#include "game/push/PushBase.h"

/// The log-in data is here: the way is free for commands that have waited, and the data is applied step by step.
class PushInit : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The server could not put the log-in data together.
class PushInitError : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The account is in use on another device: the game stops here.
class PushUserOff : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The server has sent the player away.
class PushUserKick : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A game master has sent the player away.
class PushUserGmOff : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};
