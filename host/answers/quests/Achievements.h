#pragma once

#include "engine/base/Values.h"

#include <string>

class PracticeServer;

/// What others read of the achievements of somebody who has played: "achieveNum", the share that he has claimed, and "medalList".
engine::Dictionary* honoursOf(PracticeServer& server, const std::string& uid);
