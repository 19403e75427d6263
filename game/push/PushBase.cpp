#include "game/push/PushBase.h"

#include "game/app/NotBuilt.h"

void PushBase::handleResponse(engine::Dictionary* message) { notBuilt("handle the push " + message->text("cmd")); }
