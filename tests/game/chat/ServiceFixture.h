#pragma once

#include "host/java/ChatService.h"
#include "host/java/Machine.h"
#include "tests/game/chat/ChatFixture.h"

/// Has the log-in data say that chat and conversations are the chat service's.
inline void giveChatToService(PracticeServer&, engine::Dictionary& logInData) {
    auto* settings = logInData.dictionary("dataConfig");
    settings->dictionary("function_on")->set("k2", 1);
    settings->dictionary("function_on2")->set("k6", 1);
}

/// A game whose server gives chat and conversations to the chat service. Nobody has logged in yet.
class ServiceFixture : public ChatFixture {
protected:
    using Bridge = ChatServiceVantor;

    ServiceFixture() {
        service.staysOpen = true;
        service.lieOver(game, server);
        server.onLogIn(giveChatToService);
    }
    ~ServiceFixture() override {
        Bridge::isForumShowing = false;
        Bridge::m_autoTranslateWithGoogle = 0;
    }

    ChatService service;
};
