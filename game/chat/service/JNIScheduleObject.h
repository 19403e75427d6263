#pragma once

#include "engine/base/Object.h"
#include "game/chat/service/DeferredAction.h"

/// Does what follows when the chat service's screens close, and brings them back when the player has seen what he left them for.
class JNIScheduleObject : public engine::Object {
public:
    static JNIScheduleObject* getInstance();

    void setActionAfterResume(DeferredAction action);
    /// Goes on with what the service's screens have left to do, now that the game is in front again; `channel` is the
    /// `ServiceChannel` that was shown last.
    void onResume(int channel);
    /// Brings the chat service's screens back, if they wait for that.
    void goBackToNewMailList();
    void stopReturnToChat();

    /// Asks the server about players, whose uids are joined by "|".
    void getMultiUserInfo(const std::string& uids);
    /// Refreshes the HUD's badge of unread mails.
    void refreshUISoon();
    /// Refreshes the receivers in the view for writing a mail.
    void refreshMailWriteNameSoon();

private:
    void runAfter(float seconds, void (JNIScheduleObject::*step)(float));
    void handleResume(float);
    void showLatestMessage(float);
    void updateMailCell(float);
    void requestUserInfo(float = 0);
    void refreshUI(float);
    void refreshMailWriteName(float);
    void popupCloseEvent();

    DeferredAction m_action;  // once it has run, only its name is kept, for the way back
    bool waitingForReturnToChatAfterPopup = false;
};
