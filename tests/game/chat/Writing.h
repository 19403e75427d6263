#pragma once

#include "game/common/texts/NameTexts.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/text/InputFieldMultiLine.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/ui/Reading.h"

// What a player does in a window of messages.

/// Types into the box, and leaves the keyboard open.
inline void write(std::string_view text) {
    PlayedGame::tap(shown<InputFieldMultiLine>());
    PlayedGame::pass(0.1f);
    PlayedGame::type(text);
}

/// Drags a list upwards, or downwards for a negative way, and waits until it rests.
inline void pull(ListView* list, float way) {
    auto middle = PlayedGame::middleOf(list);
    PlayedGame::touch(middle, middle + engine::Vec2{0, way});
    PlayedGame::pass(1.5f);
}

/// What somebody might write to do harm, and what is then read.
inline std::vector<std::pair<std::string, std::string>> hostileTexts() {
    auto same = [](std::string text) { return std::pair(text, text); };
    return {
        same(R"(<a color="255,0,0">gold</a> <img src="../../x"> [url]http://example.org[/url])"),
        same("{0} {1} {} %s %n 105316"),
        {"a\xFF\xC3z\xF0\x9F", "a\uFFFD\uFFFDz\uFFFD"},
        {std::string(1'000'000, 'W'), std::string(longestShownMessage, 'W') + "..."},
        {std::string(1'000'000, '\n'), std::string(longestShownMessage, '\n') + "..."},
    };
}
