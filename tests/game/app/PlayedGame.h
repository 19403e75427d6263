#pragma once

#include "engine/base/Geometry.h"
#include "engine/input/EventDispatcher.h"
#include "game/app/GameDelegate.h"
#include "game/app/SceneController.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/PopupViewController.h"
#include "host/java/Stores.h"
#include "host/server/PracticeServer.h"

#include <functional>
#include <string>
#include <vector>

/// The whole game with a clock, a store and a folder of its own, its server and a player's finger. Tests have it as
/// `RunningGame`; measurements use it as it is.
class PlayedGame {
public:
    // The practice server's players
    static constexpr auto rowena = "100000417";    // in the middle of the game
    static constexpr auto newcomer = "100000900";  // has just begun

    /// When each game begins: in the evening of a Tuesday.
    inline static int64_t beginning = 1'700'000'000'000;

    /// Starts the game as far as its loading scene.
    explicit PlayedGame(engine::Size window = {640, 1136});
    ~PlayedGame();
    PlayedGame(const PlayedGame&) = delete;

    /// Logs in at the server, and stands in the city or on the world map with the HUD. To find the player otherwise than the
    /// assets have him, change `server.player()` before.
    void logIn(std::string_view player = rowena, int scene = SceneController::City);
    /// Logs in and builds no node: the quick start for controllers, commands and pushes.
    void logInWithoutScene(std::string_view player = rowena);
    /// Builds the HUD, then the first scene.
    static void enterScene(int scene);
    /// Waits for what greets a player who has logged in, and closes it.
    static void dismissGreetings();

    /// Lives through frames. They are what a test's time is spent on: `skip` what takes longer than some seconds.
    static void pass(float seconds);
    /// The same in frames of a tenth of a second, for timers and animations that need not be watched.
    static void hurry(float seconds);
    /// Lives through frames until something is so. False when it is not within some seconds.
    static bool passUntil(const std::function<bool()>& isSo, float mostSeconds = 10);
    /// Moves the clock of game and server at once, then lives through the second in which both notice it.
    static void skip(double seconds);

    static void touch(engine::Vec2 from, engine::Vec2 to);
    static void tap(engine::Vec2 place) { touch(place, place); }
    /// Anywhere on it, as thumbs do: the places differ from tap to tap, but not from run to run.
    static void tap(const engine::Node* node) { tap(somewhereOn(node)); }
    static void press(engine::Key key);
    /// On the keyboard, for the box that listens to it.
    static void type(std::string_view text);
    /// Both are places in the window.
    static engine::Vec2 middleOf(const engine::Node* node);
    static engine::Vec2 somewhereOn(const engine::Node* node);
    /// The view in front, if it is one of this kind; else null.
    template <class View = PopupBaseView>
    static View* front() {
        return dynamic_cast<View*>(popups().getCurrentPopupView());
    }

protected:
    inline static int nextPlace = 0;  // in the row of those that `somewhereOn` takes

private:
    /// What must be so before the server starts, and is put back when it has gone.
    struct Surroundings {
        explicit Surroundings(engine::Size window);
        ~Surroundings();
        std::vector<std::string> searchPaths;
        std::string writablePath;
    } m_surroundings;

public:
    PracticeServer server;
    Stores stores{server};
    GameDelegate game;
};
