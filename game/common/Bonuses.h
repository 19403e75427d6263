#pragma once

/// Numbers that name what a bonus changes.
namespace Effect {
enum : int { AllianceMembers = 500 };
}

namespace CCCommonUtils {

/// What everything that grants a bonus adds up to: research, buildings, equipment, offices and, when asked, generals.
float getEffectValueByNum(int effect, bool withGenerals = true);

}  // namespace CCCommonUtils
