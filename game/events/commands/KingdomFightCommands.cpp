#include "game/events/commands/KingdomFightCommands.h"

#include "game/events/ActivityController.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"

using namespace engine;

CrossServiceActivityCommand::CrossServiceActivityCommand(const std::string& itemUuid) : ServerChangeCommand("ckf.access") {
    putParam("itemUUid", itemUuid);
}

void CrossServiceActivityCommand::handleSuccess(Dictionary* params) {
    params->dictionary("serverInfo")->readIfPresent("id", player().currentServerId);
    if (!std::exchange(state().isCrossFirstEnter, false)) tools().takeOne(events().kingdomFight.entryItem());
    ServerChangeCommand::handleSuccess(params);
}

/// Tells the player of the refusal, unless the server names neither a reason nor a kingdom: then there is nothing to tell.
void CrossServiceActivityCommand::handleRefusal(Dictionary* params) {
    if (!params->text("errorCode").empty() || params->has("serverInfo")) setRefusalNotice(RefusalNotice::Dialog);
}

void CSALeaveCommand::handleSuccess(Dictionary* params) {
    events().kingdomFight.ckfNeedLeave = 0;
    ServerChangeCommand::handleSuccess(params);
}
