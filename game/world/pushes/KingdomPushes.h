#pragma once

#include "game/push/PushBase.h"

// The politics of the kingdom, announced to all. The palaces of the zodiac share the pushes of the throne.

/// A kingdom or a palace has a new ruler.
class PushKingdomKing : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A kingdom has a new name.
class PushKingdomName : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// Somebody has taken the throne.
class PushKingdomThroneOwne : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// How long the holder of the throne has to keep it yet, to win the war.
class PushKingdomThroneOwnerCountdown : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The war is won. The winners have some time to choose their ruler.
class PushKingdomWinner : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The throne has a new look.
class PushKingdomThronePic : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The kingdom has a new banner.
class PushKingdomBanner : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The king favours a resource.
class PushKingdomRes : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A player has been given an office.
class OfficerAddPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A player has lost his office.
class OfficerClearPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A player has become guardian of a palace.
class GuardianAddPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A player is guardian no more.
class GuardianClearPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};
