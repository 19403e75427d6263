#pragma once

#include "engine/base/Values.h"

#include <string>

class PracticeServer;

/// How a mail names the rewards that it holds, in its "rewardId".
std::string attachmentOf(const engine::Array& promised);
/// Mails the player rewards, which he takes from there. A mail holds no experience and no power: those he has at once.
void mailRewards(PracticeServer& server, const std::string& title, const std::string& contents, const engine::Array& promised);
