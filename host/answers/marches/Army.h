#pragma once

#include "engine/base/Values.h"

#include <map>
#include <string_view>

class PracticeServer;
struct Lord;

/// How many soldiers or forts there are of each type.
using Army = std::map<int, int64_t>;

/// The army of a text of the tables such as "107001;8|107101;3".
Army armyOf(std::string_view text, double share = 1);
/// A share of what a made-up lord has, which follows from his castle.
Army armyOf(const Lord& lord, double share);
/// What the player has at home of his "army" or his "fort".
Army atHome(PracticeServer& server, const char* list);

int64_t sizeOf(const Army& army);
/// Cuts an army down to the room that there is, with the same share of each type.
Army fitted(Army army, int64_t room);
/// An attribute of the soldiers' rows, added up over all of them.
double sumOf(const Army& army, const char* attribute);
engine::Array* listArmy(const Army& army, const char* idKey = "armyId", const char* countKey = "count");

/// How many soldiers the player may send in one march.
int64_t largestMarch(PracticeServer& server);
/// How many soldiers of allies a lord's city takes.
int64_t roomForHelp(PracticeServer& server, const Lord& host);
/// How much of a load one piece of a `Resource` takes up.
int weightOf(PracticeServer& server, int resource);
/// How many of all the player's soldiers or forts are at home and away.
engine::Array* countUnits(PracticeServer& server, const char* list = "army");
void pushUnits(PracticeServer& server);
