#pragma once

#include "engine/system/Json.h"
#include "host/answers/chat/Channels.h"
#include "tests/game/app/PlayedGame.h"

/// Has a lord of the practice server say something, with more of a line's keys as JSON.
inline void say(PracticeServer& server, int channel, const std::string& uid, std::string_view text,
                std::string_view more = "{}") {
    auto* line = engine::parseJsonDictionary(more);
    line->set("msg", std::string(text));
    speak(server, channel, *lordOf(server, uid), line);
}
