#pragma once

#include "engine/system/Json.h"
#include "game/chat/ChatController.h"
#include "host/answers/chat/Channels.h"
#include "tests/game/app/PlayedGame.h"

/// Has a lord of the practice server say something, with more of a line's keys as JSON.
inline void say(PracticeServer& server, int channel, const std::string& uid, std::string_view text,
                std::string_view more = "{}") {
    auto* line = engine::parseJsonDictionary(more);
    line->set("msg", std::string(text));
    speak(server, channel, *lordOf(server, uid), line);
}

/// What has been said in a channel, as the game knows it.
inline std::vector<std::string> wordsIn(int channel) {
    std::vector<std::string> words;
    for (auto& line : *chat().linesOf(channel)) words.push_back(line.msg);
    return words;
}
