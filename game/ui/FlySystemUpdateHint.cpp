/*
 * Passes the call on to notBuilt() and leaves the text unread.
 */
#include "game/ui/FlySystemUpdateHint.h"

#include "game/app/NotBuilt.h"

FlySystemUpdateHint* FlySystemUpdateHint::createLocal(std::string_view) { return notBuilt("show a tip"); }
