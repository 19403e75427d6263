#pragma once

#include "game/base/LocalController.h"
#include "game/models/mail/ChatInfo.h"
#include "game/texts/world/Marches.h"

/// What is said in the chat; `ChatController::say` says it.
struct ChatLine {
    /// Words of the game, which each reader sees in his own language. `post` is a `ChatPost`.
    template <class... Arguments>
    static ChatLine ofGame(int post, const char* key, const Arguments&... arguments);

    /// The line with a note that a tap leads on.
    ChatLine withHint(std::string_view hintKey = Text::tapToSee) const;

    std::string text;
    int post = ChatPost::Plain;
    std::string sendLocalTime = {};  // of a line from the Java part
    // What readers see instead of `text`, where it is given
    std::string key = {};
    engine::Array* arguments = nullptr;
};

template <class... Arguments>
ChatLine ChatLine::ofGame(int post, const char* key, const Arguments&... arguments) {
    ChatLine line{.text = textFor(key, arguments...), .post = post, .key = key};
    if constexpr (sizeof...(arguments) > 0) {
        line.arguments = engine::Array::create();
        (line.arguments->add(arguments), ...);
    }
    return line;
}
