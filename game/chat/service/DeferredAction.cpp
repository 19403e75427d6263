#include "game/chat/service/DeferredAction.h"

#include "game/base/NotBuilt.h"

bool DeferredAction::run() { return notBuilt("do what the Java chat has asked for"); }
