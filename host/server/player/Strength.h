#pragma once

#include <cstdint>
#include <functional>
#include <string_view>

class PracticeServer;

// How strong the player is, as the practice server reckons it: his bonuses and his power.

/// What all sources add up to for an `Effect`: a percentage, or an amount that is added.
double bonusOf(PracticeServer& server, int effect);
/// How long work of so many seconds takes with the bonus of an effect that speeds it up.
int64_t secondsWithBonus(PracticeServer& server, double seconds, int effect);
void addBonusSource(PracticeServer& server, std::function<double(PracticeServer&, int effect)> source);
/// What a text of the tables such as "53;5|50;5" gives for an effect.
double bonusIn(std::string_view effects, int effect);

enum class Power { Lord, Buildings, Research, Army, Traps, Equipment, Generals, Quests };

int64_t powerOf(PracticeServer& server, Power source);
int64_t totalPowerOf(PracticeServer& server);
/// Changes the player's power and tells the game. A gain is a deed.
void addPower(PracticeServer& server, Power source, int64_t amount);
