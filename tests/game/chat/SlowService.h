#pragma once

#include "game/chat/service/ChatServiceVantor.h"
#include "host/java/Class.h"

/// A chat service that hears of the pages that wait for it, and has not fetched them yet. The server has switched it on.
class SlowService {
public:
    SlowService() {
        ChatServiceVantor::enableNativeChat = true;
        m_service.method("notifyMessageIndex", [](int, std::string, std::string, bool) {})
            .method("notifyMailDataIndex", [](int, bool) {})
            .method("notifyUserInfo", [](int) {})
            .method("notifySearchedUserInfo", [](int) {});
    }

private:
    java::Class m_service{"com/ovrin/chatservice/controller/ServiceInterface"};
};
