/*
 * Turns the "condition_skill" text of a skill's row into a list of needs.
 */
#include "game/models/lord/SkillNeeds.h"

#include "game/base/LocalController.h"
#include "game/base/text/Rows.h"

/// From a text such as "600101;3|600102;1".
std::vector<SkillNeed> needsOfSkill(const std::string& skillId) {
    std::vector<SkillNeed> needs;
    for (auto& [id, level] :
         rowsIn<std::string, std::optional<int>>(rowFor(skillId)->text("condition_skill"), "|;", rows::OrMore))
        needs.push_back({id, level.value_or(0)});
    return needs;
}
