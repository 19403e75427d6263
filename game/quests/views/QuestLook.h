#pragma once

#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "game/models/quests/QuestInfo.h"

// What the screens of quests and achievements show alike.

void showQuestPicture(engine::Node* holder, const QuestInfo& quest);
/// Fills a bar, and writes "3/10" with no more than the target.
void showQuestProgress(engine::ProgressBar* bar, engine::Label* numbers, int64_t count, int64_t target);
/// The resource that a quest is advertised with; -1 for none.
int headlineTypeOf(const QuestInfo& quest);
/// Whether a quest offers to be claimed.
bool looksFinished(const QuestInfo& quest);
/// The title of a quest's button, which claims it, or leads to where it is done outside the game.
std::string claimTitleOf(const QuestInfo& quest);
