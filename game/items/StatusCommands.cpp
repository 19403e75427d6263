/*
 * Keeps the list of status items in step with the server's answers.
 */
#include "game/items/StatusCommands.h"

#include "game/items/ToolController.h"
#include "game/models/State.h"

using namespace engine;

void ShowStatusItemCommand::handleSuccess(Dictionary* params) {
    auto& inForce = tools().m_statusItems;
    // The answer is the whole list, so statuses that it no longer names must go. Of two with the
    // same "type2" the first one stays.
    inForce.clear();
    for (auto& entry : *params->array("statusItems"))
        if (auto* status = dynamic_cast<Dictionary*>(entry.get())) inForce.try_emplace(status->integer("type2"), status);
}

void CancelStatusItemCommand::handleSuccess(Dictionary*) {
    state().statusEndTime.erase(m_statusId);
    // Both records are erased before the city's look is reset.
    tools().m_statusItems.erase(StatusKind::CitySkin);
    tools().resetMaincityCustom();
}

void CancelStatusItemCommand::handleFailure() { tools().checkMaincityCustom(); }
