#pragma once

#include "game/push/PushBase.h"

// Marches set out, turn back and end: the player's own, and those of others that he can see.

/// A march has set out, or has a new way or state.
class WorldMarchPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A march as the list of marches has it.
class WorldMarchAddPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A march is over.
class WorldMarchDeletePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// Another player marches to the same target.
class WorldMarchCompetePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A march has been called home.
class WorldMarchCancelPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A march will arrive sooner.
class WorldMarchSpeedUpPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A march is slowed down or struck for some time.
class WorldTowerPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A march has got what it came for. Its target decides whether it stays.
class WorldMarchWinPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A march has failed and goes home.
class WorldMarchLosePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};
