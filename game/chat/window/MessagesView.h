#pragma once

#include "engine/draw/NineSlice.h"
#include "engine/widgets/ControlButton.h"
#include "game/chat/KeptWords.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/text/InputFieldMultiLine.h"

#include <memory>

/// What the chat and a conversation by mail share: messages, the newest at the lower end, above a box to write in.
class MessagesView : public PopupBaseView, public ChatServiceMessageListener, public engine::ScrollViewDelegate {
protected:
    static constexpr engine::Size inputSize{460, 60};

    /// Binds "m_infoList", "m_editNode", "m_editBg" and "m_sendBtn".
    void bindLayout(engine::LayoutBinder& layout) override;
    bool initMessages(std::string_view layoutName);

    /// Follows the newest while the player is there, and else keeps before his eyes what he reads. `oldest` is any mark that
    /// changes when older messages have come.
    void showMessages(ListRows rows, const std::string& oldest);
    /// Turns to the readers of this box, to whom the player writes now. What he has begun to write to others waits for him.
    void writeTo(const WordsBox& box);
    /// Leaves the box. What the player has begun to write waits for him: he may write in the same box elsewhere.
    void leaveBox();
    /// Takes the message out of the box, which is empty for the next one. Only then may it go out: if the game ended in between,
    /// words that everybody has read would stand there as if they had never been sent.
    std::string takeMessage();
    /// Leaves the keyboard with the box, though the player has tapped the button beside it.
    void keepWriting();
    /// Lets the list end above the growing box. Where more stands between them, the list gives way to that, too.
    virtual void fitToInput() { placeListAbove(topOfInput()); }
    float topOfInput() const;
    void placeListAbove(float bottom);
    void scrollViewDidScroll(engine::ScrollView*) override;
    bool isAtNewest() const { return m_list->getContentOffset().y > -1; }
    /// Scrolls to the very end of the newest message, be it higher than the list.
    void scrollToNewest() { m_list->setContentOffset({0, std::max(m_list->minContainerOffset().y, 0.f)}); }

    CCSafeObject<engine::Node> m_infoList;
    float m_listTop = 0;
    CCSafeObject<ListView> m_list;
    CCSafeObject<InputFieldMultiLine> m_inputBox;
    CCSafeObject<engine::ControlButton> m_sendBtn;

private:
    Sheets m_sheets{Sheet::common(6)};
    CCSafeObject<engine::Node> m_editNode;
    CCSafeObject<engine::NineSlice> m_editBg;
    WordsBox m_box;
    std::string m_oldest;                     // see `showMessages`
    std::shared_ptr<const void> m_keptLines;  // while the player reads older ones, see `OldLines`
};
