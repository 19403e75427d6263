#pragma once

#include <string>

class PracticeServer;

// For the anniversary page, which tells of the first time that the player has attacked a city, and defended his own.
void noteAttackOn(PracticeServer& server, const std::string& lordName);
void noteDefence(PracticeServer& server);
