#pragma once

#include "engine/base/Values.h"

#include <string>

class PracticeServer;

// The kingdom's offices, see `OfficeInfo`. `world("kingdom")` has their holders, its "kingdomName", "banner", "resIndex" and
// "thronePic".

/// What a kingdom is called. The one where the made-up lords live has the name of the door through which the player has come, and
/// gives its own to the neighbour who is listed under that.
std::string nameOfKingdom(PracticeServer& server, int kingdom);
/// The uid of who holds an office; empty when it is vacant.
std::string holderOf(PracticeServer& server, int office);
/// The office that a lord holds; 0 for none.
int officeOf(PracticeServer& server, const std::string& uid);
/// What the game shows beside a lord: his "officer", and in "guardian" the palace that he guards. Both are empty for none.
engine::Dictionary* titlesOf(PracticeServer& server, const std::string& uid);
/// Puts a lord into an office in place of its holder, or empties it for an empty uid. Nobody holds two. The game is told.
void appoint(PracticeServer& server, int office, const std::string& uid);
