#pragma once

/// Makes the game's own lists, fields and controls known to layouts, which use them by `class="…"`.
void registerControlClasses();
