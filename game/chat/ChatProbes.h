#pragma once

/// Fixed requests with which a developer tries a server's chat.
class ChatProbes {
public:
    /// Has the server send a mail to try things with.
    static void testMailCommand();

    // Nothing in the game calls these.
    static void testCommand() { testMailCommand(); }
    static void testGetNewMsg();
    static void testGetMsgBySeqId();
    static void testGetChatRoomMember();
    static void testMultiUserInfo();
};
