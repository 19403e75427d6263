#pragma once

#include "host/server/people/Lords.h"

#include <functional>
#include <initializer_list>
#include <string_view>

class Reply;

// The alliances stand in `world("alliances")` by their "uid", in the words in which the game reads them: "alliancename", "abbr",
// "icon", "allianceLevel", "alliancepoint", "territoryNum". Lists and records in them stay on the server.
// What is the player's own ("rank", "accPoint", "point", "jointime") stands in `player()`'s "alliance".

/// The alliance of this "uid"; null for none.
engine::Dictionary* allianceOf(PracticeServer& server, const std::string& allianceId);
/// The player's alliance; null for none.
engine::Dictionary* ownAlliance(PracticeServer& server);
/// The letters that stand before the names of an alliance's members; empty without an alliance.
std::string tagOf(PracticeServer& server, const std::string& allianceId);
/// "rank", "accPoint" and what else is the player's own in his alliance.
engine::Dictionary& membership(PracticeServer& server);

/// The player's alliance when his rank has a right, an attribute of the table's group "rank" such as "kick"; without a right,
/// when he has one. Else it refuses and returns null.
engine::Dictionary* allianceWithRight(PracticeServer& server, Reply& reply, std::string_view right = {});
/// The player's alliance when he is one of its officers. Else it refuses and returns null.
engine::Dictionary* ledAlliance(PracticeServer& server, Reply& reply);

/// Answers a command about the player's alliance.
using AllianceAnswer =
    std::function<void(PracticeServer& server, engine::Dictionary& alliance, const engine::Dictionary& request, Reply& reply)>;
/// Registers the answer to a command that is every member's, only for ranks with a right, or only for officers. The others are
/// refused.
void onAlliance(PracticeServer& server, std::string_view command, AllianceAnswer answer);
void onAlliance(PracticeServer& server, std::string_view command, std::string_view right, AllianceAnswer answer);
void onLedAlliance(PracticeServer& server, std::string_view command, AllianceAnswer answer);

/// An alliance's members, the highest ranks first.
std::vector<Lord> membersOf(PracticeServer& server, const std::string& allianceId);
/// The lord with this uid; nothing when he is none of an alliance's members.
std::optional<Lord> memberCalled(PracticeServer& server, const std::string& uid, const engine::Dictionary& alliance);
/// The kingdom where an alliance's leader is at home, and its territory.
int kingdomOfAlliance(PracticeServer& server, const engine::Dictionary& alliance);
/// An alliance's fortresses, see `Territory`.
std::vector<engine::Ref<engine::Dictionary>> fortressesOf(PracticeServer& server, const engine::Dictionary& alliance);
/// How many members an alliance has room for.
int roomIn(const engine::Dictionary& alliance);
int researchLevelsOf(const engine::Dictionary& alliance);
/// What an alliance's research gives its members for an `Effect`.
double allianceBonusOf(const engine::Dictionary& alliance, int effect);
/// What an alliance's ground gives its members there, by the alliance's level.
double groundBonusOf(const engine::Dictionary& alliance, int effect);

/// An alliance as anybody may see it, with leader, members and power.
engine::Dictionary* describeAlliance(PracticeServer& server, const engine::Dictionary& alliance);
/// The player's alliance with all that members know, as the log-in sends it; empty when he has none.
engine::Dictionary* describeOwnAlliance(PracticeServer& server);
/// How far one of an alliance's researches is, by its row of the table's group "alliancescience", and the list of all.
engine::Dictionary* describeAllianceResearch(const engine::Dictionary& alliance, const engine::Dictionary& row);
engine::Array* describeAllianceResearch(const engine::Dictionary& alliance);
/// Tells the game of changed values of the player's alliance.
void pushAllianceUpdate(PracticeServer& server);

/// Gives a lord an alliance and a rank in it, or takes both with an empty id. No alliance is told; `AllianceSteps` follow.
void setMembership(PracticeServer& server, const std::string& uid, const std::string& allianceId, int rank);

/// What lords have out in the world with their allies is settled by steps: `server.part<AllianceSteps>().push_back(step)`. They
/// run when a lord has joined or left an alliance, and look only at how things stand then.
struct AllianceSteps : std::vector<std::function<void(PracticeServer&)>> {};
void followAlliances(PracticeServer& server);

/// Adds a line to an alliance's history, see `AllianceEventInfo`; a member who plays hears of it.
void addAllianceEvent(PracticeServer& server, engine::Dictionary& alliance, int type,
                      std::initializer_list<std::string> parameters);
/// Changes an alliance's funds; a member who plays hears of it.
void addAlliancePoints(PracticeServer& server, engine::Dictionary& alliance, int64_t points);
