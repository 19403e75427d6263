#include "game/world/commands/WorldActivityGetCommand.h"

#include "game/base/text/Strings.h"
#include "game/world/WorldController.h"

void WorldActivityGetCommand::handleSuccess(engine::Dictionary* params) {
    for (auto& war : *params->array("act")) world().updateWorldActivityTime(CCCommonUtils::castDict(war));
}
