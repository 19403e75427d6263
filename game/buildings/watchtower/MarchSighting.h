#pragma once

#include "game/models/world/EnemyInfo.h"

#include <string>

/// How the watchtower's screens tell of a march that comes.
namespace MarchSighting {

/// A march that comes; null once it is off the watchtower's list.
const EnemyInfo* find(const std::string& uuid);

int64_t secondsLeft(const EnemyInfo& march);

/// The lord or the monster who comes.
std::string senderOf(const EnemyInfo& march);
/// The list and the details have words of their own for some marches.
enum class Wording { List, Details };
std::string kindOf(const EnemyInfo& march, Wording wording);
/// What happens when the march arrives, and how long that takes yet.
std::string countdownOf(const EnemyInfo& march, Wording wording);
/// The colour in which a march is told of: green for one that does no harm.
engine::Color3 colorOf(const EnemyInfo& march);

void showSender(engine::Node* holder, const EnemyInfo& march, float size);
/// Shows a monster on the ground and in the frame that tell how strong its look is.
void showMonster(engine::Node* holder, const std::string& look, float size);

}  // namespace MarchSighting
