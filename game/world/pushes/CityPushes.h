#pragma once

#include "game/push/PushBase.h"

// What befalls cities and villages.

/// Somebody marches towards the player.
class EnemyReportPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The wall has been hit, and burns.
class BeenAttackedPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A village has been set on fire. What that means comes with `villageResPush`.
class VillageAttackedPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary*) {}
};

/// A village's fire has been put out.
class OutFirePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// One of the player's villages has another stock, state or place.
class villageResPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// News of the monsters' siege of the alliance.
class MonsterAttackPush : public PushBase {
public:
    enum Type : int { SiegeBegins = 1, WaveComes = 2, SiegeEnds = 3 };

    static void handleResponse(engine::Dictionary* message);
};

/// A city or a village has moved.
class WorldTeleportPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A city has fallen to its attacker.
class WorldMarchFallWinPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The player's own city has fallen.
class WorldMarchFallLosePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The player's hold on another city has ended.
class WorldMarchFallWinEndPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The record of a conquest is void.
class WorldMarchFallLoseEndPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};
