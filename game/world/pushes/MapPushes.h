#pragma once

#include "game/push/PushBase.h"

// The world map is no longer as it was fetched.

/// Anything may have changed.
class WorldRefreshPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// Ruins have been explored.
class WorldRelicFinishPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// Somebody has put an item on the map.
class WorldAddItemPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// Who is an ally has changed.
class WorldAllianceRefreshPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// Ruins last until another time.
class WorldRelicUpdatePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The player's city has been destroyed.
class WorldCrashPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A trebuchet shoots.
class WorldTrebuchetAttPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A war has new times.
class WorldActivityPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The player has another number of militia.
class WorldMilitiamanPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

// Nothing in the game uses this class.
/// Tells only the time of the last militia man.
class MillitamanPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A player's city and villages are protected until other times.
class WorldProtectUpdatePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A player's villages alone are protected until other times.
class WorldResourceProtectUpdatePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};
