/*
 * Fetches the one controller, which `PlayerObjects` keeps, for all callers.
 */
#include "game/mail/MailController.h"

#include "game/base/PlayerObjects.h"
#include "game/models/mail/MailInfo.h"

MailController* MailController::getInstance() { return PlayerObjects::get<MailController>(); }
