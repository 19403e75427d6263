#pragma once

#include "engine/widgets/Label.h"
#include "game/hud/HudNodes.h"

struct ChatInfo;

/// The line above the bottom bar that shows one of two chats: the kingdom's or the alliance's.
class HudChat : public engine::Object {
public:
    explicit HudChat(const HudNodes& nodes);

    /// A finger has moved sideways over the line: far enough it changes the chat, else it was a tap. False when the player has no
    /// alliance whose chat could follow: then the chat's window opens.
    bool onSwipe(float way);
    void onChatBtnClick();
    /// Opens a chat in the game's own window or in Java's.
    static void openChat(int channel);

    void changeChatChannel(int channel);
    /// Shows the newest line, if that channel is the one shown: of the game's own chat, or of Java's.
    void updateChatInfo(int channel);
    void refreshChatInfo(int channel);
    void showCountryIcon(bool country);

private:
    bool isShown(int channel) const;
    /// Shows a channel's newest line. Null invites the player to say something.
    void showLine(int channel, const ChatInfo* line);

    const HudNodes& m_nodes;
    CCSafeObject<engine::Label> m_messageText;
};
