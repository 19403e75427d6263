/*
 * Gives the exports their two common steps: reading Java texts on the calling thread, and passing
 * work on for a logged-in player. An export reads its arguments first and then calls forPlayer
 * with plain C++ values.
 */
#include "game/chat/service/Exporting.h"

#include "engine/base/Log.h"
#include "game/base/java/JavaCall.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/models/State.h"
#include "game/net/NetController.h"

#include <fmt/format.h>

bool isPlayerIn() { return !player().uid.empty() && !transport().getIsLogout(); }

void forPlayer(std::function<void()> work) {
    ifLaunched([work = std::move(work)] {
        // Asked when the work runs, not when it is handed in, so a log-out in between still drops
        // it.
        if (isPlayerIn()) work();
        else engine::logInfo("the chat is left alone: nobody is logged in");
    });
}

void reportUnreadableText(const std::source_location& place) {
    onceLaunched([place] {
        ChatServiceVantor::trackExceptionOnFB("GetStringUTFChars",
                                              fmt::format("{}({}:{})", place.function_name(), place.file_name(), place.line()));
    });
}

std::string readText(JNIEnv* java, jstring text, std::source_location place) {
    if (java && text) return textFromJava(java, text);
    reportUnreadableText(place);
    return {};
}
