#include "game/mail/MailController.h"

MailController* MailController::getInstance() {
    static MailController controller;
    return &controller;
}
