#pragma once

#include "game/push/PushBase.h"

/// An activity that counts points has begun or changed.
class ActivityPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The player has another score in the current event.
class ActivityScorePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A line of news from an event.
class ActivityEventPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// Something has been put into the player's stocking.
class ChristmasPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The player's hunters have met something.
class ExplorePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The player's fishermen have caught something.
class FishPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};
