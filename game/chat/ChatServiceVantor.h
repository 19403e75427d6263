#pragma once

#include <string_view>

/// The screens of chat and mail in the app's Java part.
struct ChatServiceVantor {
    static inline bool isChatShowing = false;
    static inline bool isForumShowing = false;
    static inline bool isAccountChanged = false;  // what the screens know of the player is out of date

    /// Closes the chat: the player is back in the game.
    static void exitChatActivityFromGame();
    /// Shows a hint within the chat, which covers the game's own.
    static void flyHint(std::string_view icon, std::string_view title, std::string_view text, float seconds, float offset, bool placeholder);

    static void disableChatInputView();
    static void goBackToNewMailList();
    /// The next alliance is a first one again: the chat greets its newcomer.
    static void resetPlayerFirstJoinAlliance();
    /// Players whom the chat may have to show, and when they last changed; joined by "_".
    static void notifyUserUids(std::string_view uids, std::string_view times);
};
