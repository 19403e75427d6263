#pragma once

#include <string_view>

/// The screens of chat and mail in the app's Java part.
struct ChatServiceVantor {
    static inline bool isChatShowing = false;
    static inline bool isForumShowing = false;

    /// Closes the chat: the player is back in the game.
    static void exitChatActivityFromGame();
    /// Shows a hint within the chat, which covers the game's own.
    static void flyHint(std::string_view icon, std::string_view title, std::string_view text, float seconds, float offset, bool placeholder);

    /// The same for news of the server; `secondsLeft` counts down to its stop when that is announced.
    static void flySystemUpdateHint(double secondsLeft, bool isCountdown, bool rollsAtOnce, std::string_view text, std::string_view icon);
    /// Opens the chat on the channel `m_channelType`.
    static void showChatActivityFromGame();
    static inline int m_channelType = 0;

    static void disableChatInputView();
    static void goBackToNewMailList();
    /// The next alliance is a first one again: the chat greets its newcomer.
    static void resetPlayerFirstJoinAlliance();
};
