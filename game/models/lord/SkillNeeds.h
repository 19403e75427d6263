#pragma once

#include <string>
#include <vector>

/// Another skill, and how far it must be learned.
struct SkillNeed {
    std::string skillId;
    int points;
};

/// What opens a skill of an ability tree: each of these does. None for one that is open from the beginning.
std::vector<SkillNeed> needsOfSkill(const std::string& skillId);
