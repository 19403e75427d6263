#pragma once

#include "engine/widgets/ControlButton.h"
#include "game/chat/ChatController.h"
#include "game/chat/window/ChatCell.h"
#include "game/chat/window/MessagesView.h"

/// What players write to each other: the chats of kingdom and alliance, or the board of some alliance.
class ChatView : public MessagesView {
public:
    /// `mode` is a `ChatChannel` or `CommentBoard::list`. With `hornMode` 1 the kingdom's chat begins with the horn.
    static ChatView* create(int mode, std::string_view boardAllianceId = {}, int hornMode = 0) {
        return engine::makeInitialised<ChatView>(mode, boardAllianceId, hornMode);
    }
    bool init(int mode, std::string_view boardAllianceId, int hornMode);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void onExit() override;
    void scrollViewDidScroll(engine::ScrollView* list) override;

    void showMode(int mode);
    void changeTo(int mode);
    void enterChannel();
    bool lacksAlliance() const;
    void updateChat();
    bool hasOlder() const;
    void askForOlder();

    void takeWords();
    void showHornLine();
    bool offersHorn() const;
    bool usesHorn() const { return m_isHornChosen && offersHorn(); }
    int mostCharacters() const;
    /// Shows whether the horn is chosen.
    void switchState();
    void fitToInput() override;
    /// Counts the letters.
    void onEditTextEvent();

    void onPostBtnClick();
    void sendNotice();
    void sureSendNoticeByPoint();
    void sureSendNoticeByTool() { blowHorn(false); }
    void blowHorn(bool usePoint);
    std::string takeMessage();
    void countSecond() { ++m_secondsSincePost; }

    /// Takes up the horn, or lays it down.
    void onChangeState();
    void onCountryClick();
    /// Turns to the alliance's chat.
    void onUnionClick();
    void onJoinClick();

    int m_mode = ChatChannel::Country;
    std::string m_boardAllianceId;
    bool m_isHornChosen = false, m_hasInvited = false;
    int m_secondsSincePost = 10;
    TextMeasure m_measure{ChatCell::fontSize};
    CCSafeObject<ChatController> m_chat;  // a log-out may come before the window closes
    CCSafeObject<engine::Node> m_joinNode, m_tabNode, m_noticeBGNode, m_noticeTxtNode;
    CCSafeObject<engine::Label> m_loadingMoreText, m_inputNum;
    CCSafeObject<engine::ControlButton> m_countryBtn, m_unionBtn, m_btnState;
};
