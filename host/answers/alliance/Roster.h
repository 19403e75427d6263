#pragma once

#include "game/models/alliance/AllianceInfo.h"
#include "game/texts/alliance/Alliance.h"
#include "host/server/people/Alliances.h"
#include "host/server/PracticeServer.h"

#include <array>

// What the answers about alliances share.

namespace Refusal {
inline constexpr auto InAlliance = Text::alreadyInAlliance;
inline constexpr auto AllianceFull = "alliance_full";
inline constexpr auto NoFunds = "alliance_no_funds";
inline constexpr auto NoContribution = "alliance_no_contribution";
}  // namespace Refusal

/// Kinds of lines in an alliance's history.
namespace AllianceEvent {
enum : int { Researched = 2, Joined = 3, Left = 4 };
}

/// Where an alliance has its own names for the ranks, from the lowest.
inline constexpr std::array rankNameKeys = {"rankone", "ranktwo", "rankthree", "rankfour", "rankfive"};

/// The player's rank in his alliance; 0 without one.
inline int ownRank(PracticeServer& server) { return ownAlliance(server) ? membership(server).integer("rank") : 0; }

/// Whether an alliance is of the player's kingdom: he can join no other.
bool isInOwnKingdom(PracticeServer& server, const engine::Dictionary& alliance);
bool hasRoom(PracticeServer& server, const engine::Dictionary& alliance);
/// Makes a lord a member, and ends all his applications and invitations.
void admit(PracticeServer& server, engine::Dictionary& alliance, const Lord& lord, int rank = AllianceRank::Lowest);
/// Ends a lord's membership, whoever has decided that, and settles what he and the others have out in the world for each other.
void release(PracticeServer& server, engine::Dictionary& alliance, const Lord& lord);
/// The player's alliance as one who has just joined is told of it.
engine::Dictionary* welcomeOf(PracticeServer& server);

/// Whether a name or a tag is fit for an alliance, and no other has it. `key` is "alliancename" or "abbr".
bool isAvailable(PracticeServer& server, const char* key, const std::string& text);

/// Takes the records out of a list that have this text at a key. Says whether there was one.
bool removeRecords(engine::Array& list, const char* key, const std::string& value);
/// Answers with the "page" of a list that a request asks for, and the "total".
void answerPage(const engine::Dictionary& request, Reply& reply, size_t total, size_t onPage,
                const std::function<engine::Dictionary*(size_t index)>& entryAt);
