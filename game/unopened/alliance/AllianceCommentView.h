#pragma once

#include "game/base/CCSafeObject.h"
#include "game/chat/ChatController.h"
#include "game/chat/window/ChatCell.h"
#include "game/chat/window/MessagesView.h"

/// An alliance's board. Comments come from the view's own box, or from the input bar of the chat service.
class AllianceCommentView : public MessagesView {
public:
    static AllianceCommentView* create(const std::string& allianceId) {
        return engine::makeInitialised<AllianceCommentView>(allianceId);
    }
    bool init(const std::string& allianceId);

    void sendMessage(const std::string& text) override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void onExit() override;

    void takeInputBar(float = 0);
    WordsBox board() const { return {WordsBox::Board, m_allianceId}; }
    void fetchComments();
    void updateChat();
    /// Whether the player writes too fast, which he is told then.
    bool tellIfTooFast() const;
    void countSecond() { ++m_secondsSincePost; }
    void onPostBtnClick();

    std::string m_allianceId;
    int m_secondsSincePost = 10;
    TextMeasure m_measure{ChatCell::fontSize};
    CCSafeObject<ChatController> m_chat;  // a log-out may come before the board closes
    CCSafeObject<engine::Label> m_inputNum;
};
