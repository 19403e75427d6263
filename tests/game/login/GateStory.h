#pragma once

#include "engine/system/HttpClient.h"
#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/texts/Login.h"
#include "tests/game/app/Story.h"

#include <gmock/gmock.h>

/// The fixture of stories in which a player leaves the city, and comes back through the gate.
class GateStory : public Story {
protected:
    using Story::Story;

    static bool shows(const std::string& text) { return std::ranges::count(screen(), text) > 0; }
    static void await(const std::function<bool()>& isSo) {
        auto afterRequests = [&] {
            engine::HttpClient::shared().finishRequests();
            return isSo();
        };
        ASSERT_TRUE(passUntil(afterRequests, 25)) << testing::PrintToString(screen());
    }
    static void awaitAndTap(const std::string& text) {
        await([&] { return shows(text); });
        pass(0.3f);  // he reads it first
        tapText(text);
    }
    /// As soon as the kingdoms are there and he has seen it.
    static void tapEnter() {
        await([] { return shows("Change ›"); });
        pass(0.3f);
        tapText(textFor(Text::enterGame));
    }
    static void enterCity() {
        auto skip = textFor(Text::skipIntroduction);
        auto isInCity = [] { return scenes().currentSceneId == SceneController::City; };
        tapEnter();
        await([&] { return isInCity() || shows(skip); });
        if (!isInCity()) tapText(skip);
        await(isInCity);
        dismissGreetings();
    }
};
