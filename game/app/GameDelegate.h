#pragma once

#include <optional>
#include <string>
#include <vector>

/// How the phone's Java part, or the desktop program, runs the game. The window stands already, and the game's files are found.
///
///     GameDelegate game;
///     game.applicationDidFinishLaunching();
class GameDelegate {
public:
    ~GameDelegate() { applicationWillTerminate(); }

    /// Whether the search paths lead to the packed assets.
    static bool findsAssets();

    /// Starts the game: from now on it lives with each step of the director.
    void applicationDidFinishLaunching();
    /// Pauses the game when the player has left for another app, or the screen went dark.
    void applicationDidEnterBackground();
    void applicationWillEnterForeground();
    /// Whether the game needs its frames also in the background, though nobody sees a picture: for the line to the server, over
    /// which the player chats.
    bool livesInBackground() const;
    /// Takes the game down. It can be launched again, and then knows no more than the device's files, and what Java has told of
    /// the device.
    void applicationWillTerminate();

private:
    std::optional<std::vector<std::string>> m_searchPathsBefore;  // while the game runs
};
