#include "game/mail/MailController.h"

#include "game/app/LocalController.h"

MailController* MailController::getInstance() {
    static MailController controller;
    return &controller;
}

std::string MailController::getAllianceName(const std::string& number) {
    auto index = engine::integerOf(number);
    return index >= 1 && index <= 6 ? textFor("W" + std::to_string(100099 + index)) : std::string();
}
