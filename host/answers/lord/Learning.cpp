/*
 * Judges whether a tree of skills or talents may take on new levels, and tells how many points the
 * player has for it. `whyNotLearn` changes nothing, so a caller has to ask it before storing the
 * levels.
 */
#include "host/answers/lord/Learning.h"

#include "game/base/text/Rows.h"
#include "game/lord/LordLevels.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"

using namespace engine;

namespace Refusal {
constexpr auto NoPoints = "skill_no_points";
constexpr auto SkillLocked = "skill_locked";
}  // namespace Refusal

namespace {

// One met need is enough: "a;3|b;5" is open with b at 5, even without a.
bool isOpen(const std::string& needs, const Dictionary& levels) {
    return needs.empty() || std::ranges::any_of(rowsIn<std::string, int>(needs, "|;", rows::OrMore), [&](auto& needed) {
               auto& [id, level] = needed;
               return levels.integer(id) >= level;
           });
}

}  // namespace

const char* whyNotLearn(const Dictionary& levels, const Dictionary& old, int points, TreeColumns columns) {
    for (auto& id : old.keys())
        if (levels.integer(id) < old.integer(id)) return Refusal::NotAllowed;  // only a reset takes points back
    for (auto& id : levels.keys()) {
        int level = levels.integer(id);
        if (level < 1 || level > rowFor(id)->integer(columns.highest)) return Refusal::BadRequest;
        if (!isOpen(rowFor(id)->text(columns.needs), levels)) return Refusal::SkillLocked;
        // A level costs one point, and the whole tree is counted, not just what is new: levels 3
        // and 4 against 6 points leave -1, which is refused.
        points -= level;
    }
    return points < 0 ? Refusal::NoPoints : nullptr;
}

int pointsOf(PracticeServer& server) { return LordLevels::pointsAt(userOf(server).integer("level")); }
