#pragma once

#include "engine/widgets/ControlButton.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/chat/window/MessagesView.h"
#include "game/models/mail/MailInfo.h"
#include "game/ui/text/TextMeasure.h"

/// A conversation by mail: with a player, with a moderator, or in a chat room.
class MailDialogView : public MessagesView {
public:
    static MailDialogView* create(MailInfo* mail) { return engine::makeInitialised<MailDialogView>(mail); }
    bool init(MailInfo* mail);

    void sendMessage(const std::string& text) override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void onExit() override;

    /// A reply may have put a newer record in the place of the one shown.
    MailInfo& mail();
    bool isRoom() { return mail().type == MailType::ChatRoom; }
    bool hasMore() { return isRoom() ? ChatRooms::hasOlder(mail()) : std::ssize(mail().dialogs) < mail().totalNum; }
    bool isToAllies();
    void fill();
    void refresh();
    void showSaveState();
    void sendReloadMoreMail();

    void onPostBtnClick();
    /// Saves the conversation, or lets it be deleted again.
    void onAddSaveClick();

    CCSafeObject<MailInfo> m_mailInfo;
    TextMeasure m_measure{24};
    CCSafeObject<engine::Node> m_saveNode;
    /// `m_unSaveBtn` shows while the conversation is not saved, and saves it; `m_addSaveBtn` does the contrary.
    CCSafeObject<engine::ControlButton> m_unSaveBtn, m_addSaveBtn;
};
