#pragma once

#include "game/push/PushBase.h"

// Who belongs to the alliance

/// The player has been taken in.
class AllianceJoinPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The player has been removed.
class AllianceLeavelPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The alliance is no more.
class AllianceDismissPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// Somebody else leads the alliance now.
class PushAllianceLeaderTrans : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The player has another rank.
class PushPlayerAllianceRank : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// Values of the alliance's record have changed.
class PushAllianceUpdate : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// How many wars the alliance is in.
class PushAllianceNum : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// Somebody has applied.
class AllianceApplyNumPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// An application has been answered.
class AllianceApplyHandleNumPush : public AllianceApplyNumPush {};

// What it does together

/// A member calls for help.
class AlliacnePushHelpNew : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A call has been answered; the player's own work gets shorter.
class AlliacnePushHelpUpdate : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

// Nothing in the game uses this class.
/// A call is over.
class AlliacnePushHelpRemove : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// Where the alliance rallies, and where its leader lives.
class AlliacneMarkLinePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The alliance's history has a new line.
class AllianceEventPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The alliance's shop has been stocked.
class AllianceShopPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The alliance's funds have changed.
class AlliancePointPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The alliance's research has gone on.
class PushAllianceScience : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A battle has been fought. The bulletin is fetched when it is looked at.
class PushAllianceFightBulletin : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// An army will reach its rally earlier.
class PushAllianceMarchSpd : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

// Nothing in the game uses this class.
/// How the siege of the monsters goes.
class PushAllianceActivityMsg : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};
