#include "game/mail/MailController.h"

#include "game/base/LocalController.h"
#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"

MailController* MailController::getInstance() { return PlayerObjects::get<MailController>(); }

std::string MailController::getAllianceName(const std::string& number) {
    auto index = engine::integerOf(number);
    return index >= 1 && index <= 6 ? textFor("W00010" + std::to_string(index - 1)) : std::string();
}

void MailController::addMail(const engine::Dictionary*) { notBuilt("keep a mail"); }
void MailController::sendMail(const std::string&, const std::string&) { notBuilt("write a mail"); }
void MailController::clearOpMails() { notBuilt("take the marks of mails away"); }
void MailController::quitAllChatRoom() { notBuilt("leave all chat rooms"); }
