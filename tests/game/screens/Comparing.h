#pragma once

#include "tests/game/screens/Screens.h"

#include <set>

/// Whether a wheel turns anywhere.
bool hasWheel(const engine::Node* node = engine::Director::shared().getRunningScene());

/// What can be read in the view in front, or in the scene where none is open, without dates and the times that run.
std::vector<std::string> readScreen();

/// The texts of one reading that another lacks.
std::vector<std::string> without(const std::vector<std::string>& texts, const std::vector<std::string>& others);

/// The line is lost with all that is under way, and the game catches up over the next one.
void renewLine(PracticeServer& server);

/// These read otherwise at another look, also when nothing has happened.
extern const std::set<std::string_view> restless;
/// Whether somebody who has logged in reads the same there at another look.
bool isCalm(const ScreenEntry& entry);
