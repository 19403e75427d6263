#pragma once

#include "game/ui/popups/ViewOpening.h"
#include "tests/game/app/RunningGame.h"

/// The fixture of stories told by taps alone: a player who has logged in reads what is on the screen and taps it.
class Story : public RunningGame {
protected:
    static constexpr auto nobody = "";  // has logged in yet when the story begins

    explicit Story(std::string_view player = rowena, int scene = SceneController::City);

    /// All that can be read.
    static std::vector<std::string> screen();

    /// Taps the front-most text that reads so. A list is scrolled to it first.
    static void tapText(std::string_view text);
    /// Taps the front-most picture of this name, for what has no text.
    static void tapPicture(std::string_view name);
    /// Drags the city until a room can be seen, and taps it.
    static void tapRoom(int position);

    /// Taps, and waits until that has had its effect.
    static void tapAndWait(std::string_view text);
    static void tapAndWait(const engine::Node* node);
    /// One text after the other.
    static void tapAll(std::initializer_list<std::string_view> texts);
    /// Opens a full view, and waits until it is filled.
    template <class View>
    static View* open(View* view) {
        openFullView(view);
        settle();
        return view;
    }
    /// The same for a popup.
    template <class View>
    static View* openAsPopup(View* view) {
        openPopup(view);
        settle();
        return view;
    }
};
