#pragma once

class QuestInfo;

// Some quests are done outside the kingdom: in the app store, at a social network, in the store for gold.

/// Whether a quest is one of these, and still open.
bool waitsOutside(const QuestInfo& quest);
/// Takes the player to where such a quest is done, and tells the server.
void goOutsideFor(const QuestInfo& quest);
