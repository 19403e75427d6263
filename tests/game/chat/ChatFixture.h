#pragma once

#include "game/chat/ChatController.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/mail/MailController.h"
#include "game/models/State.h"
#include "tests/game/app/RunningGame.h"

/// A game in which somebody is about to log in and talk.
class ChatFixture : public RunningGame {
protected:
    using Texts = std::vector<std::string>;

    // Allies of Rowena
    static constexpr auto godric = "100000102", edda = "100000103", osric = "100000104";

    ~ChatFixture() override {
        ChatServiceVantor::enableNativeMail = ChatServiceVantor::isChatShowing = false;
        popups().removeAllPopupView();
    }

    static void settle() { pass(0.2f); }

    /// Of the pages that wait for the Java chat, which are then taken.
    static std::vector<size_t> takeSizes(engine::Dictionary* pages) {
        std::vector<size_t> sizes;
        for (auto& index : pages->keys()) sizes.push_back(pages->array(index)->size());
        pages->clear();
        return sizes;
    }
};
