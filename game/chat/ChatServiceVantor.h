#pragma once

/// The screens of chat and mail in the app's Java part.
struct ChatServiceVantor {
    static inline bool isChatShowing = false;
    static inline bool isForumShowing = false;

    static void disableChatInputView();
    static void goBackToNewMailList();
};
