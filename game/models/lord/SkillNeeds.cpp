#include "game/models/lord/SkillNeeds.h"

#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"

using CCCommonUtils::splitString;

/// From a text such as "600101;3|600102;1".
std::vector<SkillNeed> needsOfSkill(const std::string& skillId) {
    std::vector<SkillNeed> needs;
    for (auto& entry : splitString(itemFor(skillId)->text("condition_skill"), "|")) {
        auto parts = splitString(entry, ";");
        if (!parts.empty()) needs.push_back({parts[0], parts.size() > 1 ? engine::intOf(parts[1]) : 0});
    }
    return needs;
}
