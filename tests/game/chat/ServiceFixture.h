#pragma once

#include "engine/system/Json.h"
#include "game/chat/ChatController.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/mail/MailController.h"
#include "host/java/ChatService.h"
#include "host/java/Machine.h"
#include "tests/game/app/RunningGame.h"

/// A game whose server gives chat and conversations to the chat service. Nobody has logged in yet.
class ServiceFixture : public RunningGame {
protected:
    using Bridge = ChatServiceVantor;

    ServiceFixture() {
        service.staysOpen = true;
        server.onLogIn([](PracticeServer&, engine::Dictionary& data) {
            auto* settings = data.dictionary("dataConfig");
            settings->dictionary("function_on")->set("k2", 1);
            settings->dictionary("function_on2")->set("k6", 1);
        });
    }
    ~ServiceFixture() override {
        Bridge::isChatShowing = Bridge::isForumShowing = Bridge::enableNativeMail = Bridge::isChatDialogNeedBack = false;
        Bridge::m_rememberPosition = Bridge::m_isNoticItemUsed = false;
        Bridge::m_autoTranslateWithGoogle = 0;
        popups().removeAllPopupView();
    }

    static ChatController& chat() { return *ChatController::getInstance(); }
    static MailController& mail() { return *MailController::getInstance(); }
    static engine::Dictionary* json(std::string_view text) { return dynamic_cast<engine::Dictionary*>(engine::parseJson(text)); }
    static void settle() { pass(0.2f); }

    ChatService service;
};
