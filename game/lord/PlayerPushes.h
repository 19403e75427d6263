#pragma once

#include "game/push/PushBase.h"

/// The lord has gained experience, and perhaps a level.
class UserDataUpdatePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The lord has recovered some energy.
class EnergyPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The stamina of a march that came to nothing is given back.
class StaminaRollbackPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// One of the player's marches gathers at another speed.
class ResourceSpeedPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The player has another number of win points.
class PushAssetsUpdate : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The picture that the player has uploaded was accepted or refused.
class CustomPicPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The reward for an advertisement has come.
class AdRewardPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// News of the tavern, of which the game shows nothing.
class TavernPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary*) {}
};

// Nothing in the game uses this class.
/// Buildings have changed what the player owns.
class UpBuildingsPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The server stops, and the game with it.
class ServerStop : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};
