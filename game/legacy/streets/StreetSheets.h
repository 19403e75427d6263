#pragma once

#include "game/ui/sheets/Sheets.h"

/// The pictures of the old city's street life, and those of its soldiers.
inline constexpr Sheet streetSheet{"Imperial/Streets.plist", 0};
inline constexpr Sheet soldierSheet{"Battle/Battle_soldier.plist", 0};
