#pragma once

#include "engine/base/Values.h"

#include <functional>
#include <map>

class PracticeServer;
class Reply;

/// What "winpoints.use" does for each skill of the data table. Its "skill_point" are taken afterwards, unless it has refused.
struct WinPointSkills : std::map<int, std::function<void(PracticeServer&, const engine::Dictionary& request, Reply&)>> {};
