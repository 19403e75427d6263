#pragma once

/// The "type" of a skill's row. Skills of a type below `Recall` work by themselves.
namespace SkillType {
enum : int {
    Recall = 10,
    Rescue = 11,
    Harvest = 12,
    Gathering = 13,
    Muster = 14,
    Forts = 15,
    Gift = 18,
    Blessing = 19,
    Rest = 20
};
}
