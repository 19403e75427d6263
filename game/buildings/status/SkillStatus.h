#pragma once

/// What a lord's skills put in force for his city, by the numbers of the server's "effectState". No item does the same.
namespace SkillStatus {
enum : int { Blessing = 501050, Protection = 501051 };
}
