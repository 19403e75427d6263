/*
 * Reads the day's used and greatest number of attempts from the player's record and words what is
 * left.
 */
#include "game/world/model/DailyAttempts.h"

#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/State.h"

DailyAttempts DailyAttempts::atHoarders() { return {player().attm, player().attmmax}; }
DailyAttempts DailyAttempts::inRuins() { return {player().attruins, player().attruinsmax}; }
// A maximum of 0 makes areKnown() false, so the old counts no longer matter.
void DailyAttempts::forget() { player().attmmax = player().attruinsmax = 0; }

// With 6 used of 5 this gives 0, not -1.
std::string DailyAttempts::left() const { return areKnown() ? CC_ITOA(std::max(most - used, 0)) : noFigure; }
