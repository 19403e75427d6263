#include "game/mail/MailController.h"

#include "game/app/LocalController.h"
#include "game/app/NotBuilt.h"

MailController* MailController::getInstance() {
    static MailController controller;
    return &controller;
}

std::string MailController::getAllianceName(const std::string& number) {
    auto index = engine::integerOf(number);
    return index >= 1 && index <= 6 ? textFor("W00010" + std::to_string(index - 1)) : std::string();
}

void MailController::clearOpMails() { notBuilt("take the marks of mails away"); }
