/*
 * Walks the player from the Loading scene into the game by tapping on what is written on screen.
 * Tests name a text and not a place: tapText waits until a label with it appears and taps its
 * centre, and goIn strings such taps together into the choice of a kingdom and the entry. All of
 * this waits through passUntil, which finishes HTTP requests and steps frames by hand, and fails
 * the test with the texts then on screen.
 */
#pragma once

#include "engine/scene/Director.h"
#include "engine/system/HttpClient.h"
#include "game/base/LocalController.h"
#include "game/castle/GameConfig.h"
#include "game/login/LogoutCommand.h"
#include "game/models/State.h"
#include "game/texts/Login.h"
#include "game/world/WorldController.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/ui/Reading.h"

#include <ranges>

/// The road from the castle at dusk into the game, as a player's finger goes it.
class LoadingSceneTest : public RunningGame {
protected:
    // GameConfig is a singleton and outlives the fixture, so what one test has set there is
    // emptied before the next one runs.
    ~LoadingSceneTest() override {
        auto& config = *GameConfig::getInstance();
        config.town = config.map = config.battle = {};
        config.purgeData();
        world().zoom = 1;
    }
    static constexpr auto play = Text::playAsGuest, enter = Text::enterGame, skip = Text::skipIntroduction,
                          change = "login_change_server";

    // Stops after 1500 frames, so a state that never comes fails instead of hanging. ASSERT_TRUE
    // leaves only this function: callers go on after a failure, which is why tapText checks its
    // label.
    void passUntil(const std::function<bool()>& isSo) {
        for (int frame = 0; frame < 1500 && !isSo(); ++frame) {
            engine::HttpClient::shared().finishRequests();
            engine::Director::shared().step();
        }
        ASSERT_TRUE(isSo()) << testing::PrintToString(seen());
    }
    void passUntilSceneIs(int id) {
        passUntil([id] { return scenes().currentSceneId == id; });
    }
    static std::vector<std::string> seen() { return textsOn(engine::Director::shared().getRunningScene()); }

    /// The label in front that reads so.
    static engine::Label* labelOf(engine::Node* node, std::string_view text) {
        if (!node->isVisible()) return nullptr;
        auto* label = dynamic_cast<engine::Label*>(node);
        if (label && label->getString() == text) return label;
        // Goes from the last child to the first, so of two equal texts the later child's is taken.
        for (auto& child : node->getChildren() | std::views::reverse)
            if (auto* found = labelOf(child, text)) return found;
        return nullptr;
    }
    /// Taps on what reads so, as soon as it is there.
    void tapText(const std::string& text) {
        engine::Label* label = nullptr;
        passUntil([&] { return (label = labelOf(engine::Director::shared().getRunningScene(), text)); });
        if (!label) return;
        auto [width, height] = label->getContentSize();
        tap(label->toWorld({width / 2, height / 2}));
    }
    void goIn(const std::string& kingdom) {
        tapText(textFor(play));
        tapText(textFor(change));
        pass(0.5f);
        tapText(kingdom);
        tapText(textFor(enter));
    }
    /// Goes into Oakhaven, where the player is Lord900, and skips the story.
    void expectLord900GetsIn() {
        goIn("Oakhaven");
        tapText(textFor(skip));
        passUntilSceneIs(SceneController::City);
        EXPECT_EQ(player().name, "Lord900");
        EXPECT_EQ(server.uid(), newcomer);
    }
    static bool isStoryTold() { return std::ranges::count(seen(), textFor(skip)) > 0; }
    void logOut() {
        LogoutCommand::logOut();
        passUntilSceneIs(SceneController::Loading);
    }
};
