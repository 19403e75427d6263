#include "game/chat/ChatServiceVantor.h"

#include "game/app/NotBuilt.h"

void ChatServiceVantor::exitChatActivityFromGame() { notBuilt("close the Java chat"); }
void ChatServiceVantor::flyHint(std::string_view, std::string_view, std::string_view text, float, float, bool) {
    notBuilt(fmt::format("show a hint in the Java chat: {}", text));
}
void ChatServiceVantor::flySystemUpdateHint(double, bool, bool, std::string_view text, std::string_view) {
    notBuilt(fmt::format("show news in the Java chat: {}", text));
}
void ChatServiceVantor::showChatActivityFromGame() { notBuilt("open the Java chat"); }
void ChatServiceVantor::disableChatInputView() { notBuilt("hide the chat's input line"); }
void ChatServiceVantor::goBackToNewMailList() { notBuilt("go back to the list of system mails"); }
void ChatServiceVantor::resetPlayerFirstJoinAlliance() { notBuilt("tell the chat that the player is in no alliance"); }
