#pragma once

/// The screens of chat and mail in the app's Java part.
struct ChatServiceVantor {
    static inline bool isChatShowing = false;
    static inline bool isForumShowing = false;

    static void disableChatInputView();
    static void goBackToNewMailList();
    /// The next alliance is a first one again: the chat greets its newcomer.
    static void resetPlayerFirstJoinAlliance();
    /// Opens the chat on a channel, see ChatChannel.
    static void showChatActivityFromGame(int channel);
    /// The game's own screens are back in front.
    static void postUIShow();
};
