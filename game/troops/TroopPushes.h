#pragma once

#include "game/push/PushBase.h"

// The player's forces have changed without his doing.

/// There are other numbers of soldiers and forts.
class ArmyInfoPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A new type of soldier can be trained.
class ArmyOpenPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A new type of fort can be built.
class FortOpenPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// Types of soldiers and forts have other values.
class GeneralUpdateDataPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// Generals have gained experience.
class GeneralPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// Wounded have come to the hospital.
class HospitalReceivePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// Others stand on the wall.
class DefencePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The soldiers have eaten.
class ArmyFoodPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};
