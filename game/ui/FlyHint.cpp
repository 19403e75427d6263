#include "game/ui/FlyHint.h"

#include "game/app/NotBuilt.h"

void FlyHint::show() { notBuilt("show a hint: " + text); }
