#pragma once

#include "game/ui/popups/ViewOpening.h"
#include "tests/game/app/PlayedGame.h"

/// Something done in the game: `[] { … }`, or `[](PlayedGame& game) { … }` where the server is needed.
struct ScreenStep : std::function<void(PlayedGame&)> {
    using function::function;
    ScreenStep(std::invocable auto step) : function([step](PlayedGame&) { step(); }), leavesServerAlone(true) {}

    bool leavesServerAlone = false;
};

/// Where and as whom a screen is opened, if not in the city as Rowena.
struct ScreenSetting {
    int scene = SceneController::City;  // in `Loading` nobody is logged in
    const char* player = PlayedGame::rowena;
    ScreenStep beforeLogIn;       // changes what the server knows: `game.server.player()`
    ScreenStep prepare;           // in the scene; what it asks of the server is answered before the screen opens
    ScreenStep then;              // between its first frame and the look at it
    ScreenStep close;             // for what is neither popup nor full view
    std::string expectedWarning;  // a part of a line in the log that is no fault here
};

struct ScreenEntry {
    std::string name;  // of its test and its screenshots: letters, digits and underscores
    ScreenStep open;
    ScreenSetting setting;
};

/// A feature's table of screens, in a file `Screens.cpp` beside its tests:
///
///     const Screens city{
///         {"RoomBuild", [] { openFullView(RoomBuild::create(13)); }},
///         {"RoomBuild_firstFarm", [] { openFullView(RoomBuild::create(19)); }, {.player = PlayedGame::newcomer}},
///     };
struct Screens {
    Screens(std::initializer_list<ScreenEntry> entries);
    /// Those of all features.
    static const std::vector<ScreenEntry>& all();
    static const ScreenEntry& named(std::string_view name);
};

/// The names of the screens that fit, for a suite that asks the same of each:
///
///     INSTANTIATE_TEST_SUITE_P(, EveryOrder, testing::ValuesIn(screensWhere(isLoggedIn)), nameOfScreen);
std::vector<std::string> screensWhere(const std::function<bool(const ScreenEntry&)>& fits);
inline constexpr auto nameOfScreen = [](auto& test) { return std::string(test.param); };
/// Whether its screen is opened by somebody who has logged in.
bool isLoggedIn(const ScreenEntry& entry);

/// Opens a popup that holds nothing but a part of a screen.
void openPart(engine::Node* part);

/// A game in which one screen is about to be opened.
class ScreenVisit {
public:
    ScreenVisit(const ScreenEntry& entry, engine::Size window);
    ~ScreenVisit();

    /// Returns with the screen's first frame. False when none comes.
    bool open();
    /// Lets all happen that the screen is to show.
    void settle();
    void close();
    PlayedGame& game() { return m_game; }

private:
    /// Sheets that an earlier game has loaded would hide that this screen forgets its own.
    struct FreshSheets;

    const ScreenEntry& m_entry;
    std::unique_ptr<FreshSheets> m_sheets;
    PlayedGame m_game;
};
