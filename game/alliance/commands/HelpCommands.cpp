/*
 * Passes the reply's "helps" list on as the result's data.
 */
#include "game/alliance/commands/HelpCommands.h"

void AllianceShowHelpCommand::handleSuccess(engine::Dictionary* params) {
    callSuccess(NetResult::createWithSuccess(params->array("helps")));
}
