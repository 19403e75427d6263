#pragma once

#include "game/push/PushBase.h"

/// Quests have come nearer to their end, or new ones have begun.
class QuestDataPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// Achievements have come nearer, or are reached.
class AchieveCompletePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// Tells nothing that the game needs.
class AchievementPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary*) {}
};

/// The player has done something for the day's tasks.
class DailyActivePush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};
