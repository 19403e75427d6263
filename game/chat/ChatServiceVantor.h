#pragma once

/// The screens of chat and mail in the app's Java part.
struct ChatServiceVantor {
    static inline bool isChatShowing = false;
    static inline bool isForumShowing = false;
    static inline bool isAccountChanged = false;  // what the screens know of the player is out of date

    static void disableChatInputView();
    static void goBackToNewMailList();
    /// The next alliance is a first one again: the chat greets its newcomer.
    static void resetPlayerFirstJoinAlliance();
};
