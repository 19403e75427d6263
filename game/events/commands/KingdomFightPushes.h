#pragma once

#include "game/push/PushBase.h"

/// Somebody keeps winning.
class CKFWarInfoPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// Somebody has ended another's streak of wins.
class CKFWarWinEndPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The streaks of two cities after their battle.
class CKFWorldWarInfoPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The player's tasks in the fight have changed.
class PushCKFTaskComplete : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The player has to go home from another kingdom.
class PushLeaveCrossServiceActivity : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};
