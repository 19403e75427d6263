#pragma once

#include "game/chat/ChatController.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/models/State.h"
#include "tests/game/app/RunningGame.h"

/// A game in which somebody is about to log in and talk.
class ChatFixture : public RunningGame {
protected:
    using Texts = std::vector<std::string>;

    ~ChatFixture() override {
        ChatServiceVantor::enableNativeMail = ChatServiceVantor::isChatShowing = false;
        popups().removeAllPopupView();
    }

    /// Of the pages that wait for the Java chat, which are then taken.
    static std::vector<size_t> takeSizes(engine::Dictionary* pages) {
        std::vector<size_t> sizes;
        for (auto& index : pages->keys()) sizes.push_back(pages->array(index)->size());
        pages->clear();
        return sizes;
    }
};
