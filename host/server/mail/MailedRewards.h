#pragma once

#include "engine/base/Values.h"

#include <string>

class PracticeServer;

/// Mails the player rewards, which he takes from there. A mail holds no experience and no power: those he has at once.
void mailRewards(PracticeServer& server, const std::string& title, const std::string& contents, const engine::Array& promised);
