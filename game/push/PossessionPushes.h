#pragma once

#include "game/push/PushBase.h"

// What the player owns has changed without his doing.

/// Items have come.
class ItemAddPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// Items have gone.
class ItemDelPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// Somebody has let off fireworks.
class ItemUsePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The player has another amount of gold.
class DiamondChangePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The player has other amounts of resources; generals may have learnt something, too.
class ResourcesPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The player's record has changed: his power, his victories.
class PlayerInfoPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// Producers have been emptied.
class ResBuildingsPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};
