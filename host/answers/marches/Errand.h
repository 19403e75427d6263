#pragma once

#include "game/texts/world/Marches.h"
#include "game/texts/world/WorldNews.h"
#include "host/answers/marches/March.h"

namespace Refusal {
inline constexpr auto TargetGone = Text::targetIsGone;
inline constexpr auto TargetTaken = Text::targetAlreadyTaken;
inline constexpr auto WrongTarget = "march_wrong_target";
}  // namespace Refusal

/// What marches of a kind, or ordinary ones against a kind of target, are about.
struct Errand {
    using Dictionary = engine::Dictionary;

    /// Checks the player's order and, unless it refuses, takes the price and notes in the march what it will need to know.
    void (*accept)(March& march, const Dictionary& tile, const Dictionary& request, Reply& reply) = nullptr;
    /// Sends the accepted march on its way, where that is more than `setOut`.
    void (*depart)(March& march) = nullptr;
    /// Adds to the reply what the player is told of the march that has left.
    void (*confirm)(const March& march, Reply& reply) = nullptr;
    /// Has a march that has reached its target stay or turn back.
    void (*arrive)(March& march, Dictionary& tile) = nullptr;
    /// Reports that the march has found its target gone, before it turns back. Without this its lord is told that it came in
    /// vain.
    void (*miss)(March& march) = nullptr;
    /// Does the march's work, when the "due" of its stay has come. Unless a new one is set, there is no other.
    void (*work)(March& march) = nullptr;
    /// Settles the stay that the march is about to leave, for whatever reason.
    void (*leave)(March& march) = nullptr;
    /// Gives back what accepting the rally has cost, when it is disbanded before it has left.
    void (*callOff)(March& leader) = nullptr;
    bool hasSoldiers = true;
    bool takesRallies = false;
};

void defineErrand(PracticeServer& server, MarchMethodType kind, const Errand& errand);
void defineErrand(PracticeServer& server, std::initializer_list<WorldCityType> targets, const Errand& errand);
/// The errand of the march's kind, else that of its target. A rally has its own while it gathers.
const Errand& errandOf(const March& march);
const Errand& errandAt(PracticeServer& server, WorldCityType target);

// What errands share

/// How long a sacked city or village burns.
inline constexpr int64_t fireLasts = 30 * ServerTime::minute;

/// Whether a lord is the other one, or in his alliance.
bool isFriend(PracticeServer& server, const Lord& lord, const std::string& otherUid);
/// Whether a thing is safe from all attack: by a shield, or because its holder is a player who is away.
bool isProtected(PracticeServer& server, const engine::Dictionary& tile);
/// Sends a march home that may not attack the lord whom it has come for. Its own lord is told, and so is the other one when his
/// shield has kept it away.
void turnBackUnfought(March& march);
/// Sends a march home that may not attack what it has come for. Its lord is told why, in a text that names the place.
void turnBackUnfought(March& march, const char* reason);
/// Sends a march home that has come too late, or finds nothing to do. Its lord is told so.
void turnBackInVain(March& march);
/// Makes the holder of a thing, if it has one, the march's foe. Refuses and returns false when he may not be attacked.
bool declareWar(March& march, const engine::Dictionary& tile, Reply& reply);
/// Refuses and returns false when the player has used up today's "attv", "attm" or "attruins".
bool mayAttackToday(PracticeServer& server, const std::string& counter, Reply& reply);
