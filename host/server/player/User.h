#pragma once

#include "game/models/lord/PlayerGrade.h"
#include "host/server/PracticeServer.h"
#include "host/server/Records.h"

// The parts of the player's record that many answers read and change.

/// Who the player is: name, level, gold, portrait, kingdom.
inline engine::Dictionary& userOf(PracticeServer& server) { return recordAt(*server.player(), "user"); }
/// The player's `PlayerGrade`.
inline int gradeOf(PracticeServer& server) { return userOf(server).integer("gmFlag"); }
/// The tile of the player's city, and all that is counted out there: marches, wall, stamina, militia, taxes.
inline engine::Dictionary& worldOf(PracticeServer& server) { return recordAt(*server.player(), "world"); }
/// The player's energy, his medal, and the strongest monsters that he has beaten.
inline engine::Dictionary& lordRecordOf(PracticeServer& server) { return recordAt(*server.player(), "lord"); }
/// The player's powers, and how he has fared in battle.
inline engine::Dictionary& figuresOf(PracticeServer& server) { return recordAt(*server.player(), "playerInfo"); }
/// What the player has of each resource.
inline engine::Dictionary& resourcesOf(PracticeServer& server) { return recordAt(*server.player(), "resource"); }
/// The buildings of the player's city, and his villages with theirs. The dragons' stand apart, see `ServerCity::listFor`.
inline engine::Array& buildingsOf(PracticeServer& server) { return listAt(*server.player(), "building"); }
/// Whoever works for the player, busy or idle: builders, smiths, healers.
inline engine::Array& queuesOf(PracticeServer& server) { return listAt(*server.player(), "queue"); }
/// The player's generals, the lord himself first.
inline engine::Array& generalsOf(PracticeServer& server) { return listAt(*server.player(), "userGenerals"); }
/// The player's equipment: records with "uuid", "itemId" and "on".
inline engine::Array& piecesOf(PracticeServer& server) { return listAt(*server.player(), "equip"); }
/// Which of the player's soldiers lie wounded, and which of them are being healed.
inline engine::Array& hospitalOf(PracticeServer& server) { return listAt(*server.player(), "hospital"); }
/// The player's unrolled treasure maps. Their "treasureId" is their item, which stays in his bag until they are used up.
inline engine::Array& treasureMapsOf(PracticeServer& server) { return listAt(*server.player(), "treasureMap"); }
/// Whose words the player does not want to read.
inline engine::Array& blockListOf(PracticeServer& server) { return listAt(*server.player(), "chatShield"); }
/// Until when the player is a VIP, and of which level.
inline engine::Dictionary& vipOf(PracticeServer& server) { return recordAt(*server.player(), "vip"); }
/// What the player's statuses add, each with its "stateId".
inline engine::Array& statusBonusesOf(PracticeServer& server) { return listAt(*server.player(), "status"); }
/// When each status that the player has used ends, by its id.
inline engine::Dictionary& statusEndsOf(PracticeServer& server) { return recordAt(*server.player(), "effectState"); }
/// The player's switches, and other small things that he has chosen or bought.
inline engine::Dictionary& choicesOf(PracticeServer& server) { return recordAt(*server.player(), "mixedInfo"); }
