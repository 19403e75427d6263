#pragma once

#include <string>

/// What the player has asked for in the chat service's screens, and only the game can show.
struct DeferredAction {
    std::string actionAfterResume = {};
    std::string uid = {};                 // of a player or a mail, or an x coordinate
    std::string name = {};                // of a player, or a y coordinate
    std::string attachmentId = {};        // a report or a piece of equipment
    bool returnToChatAfterPopup = false;  // the service comes back when the views that this opens are closed

    /// False for an action that the game does not know.
    bool run();
    /// Whether there is anything that the player will close.
    bool opensView() const;
};
