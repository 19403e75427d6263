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

/// Lines "Line 1", "Line 2" … of which the game gets no news, as when it doesn't listen yet or the connection is lost.
inline void sayUnheard(PracticeServer& server, int channel, int first, int last) {
    for (int i = first; i <= last; ++i)
        addLine(server, *channelOf(server, channel), *lordOf(server, osmund),
                *recordOf({{"type", channel}, {"msg", fmt::format("Line {}", i)}}));
}

/// What has been said in a channel, as the game knows it.
inline std::vector<std::string> wordsIn(int channel) {
    std::vector<std::string> words;
    for (auto& line : *chat().linesOf(channel)) words.push_back(line.msg);
    return words;
}
