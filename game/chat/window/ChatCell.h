#pragma once

#include "engine/draw/NineSlice.h"
#include "engine/widgets/ControlButton.h"
#include "game/models/mail/ChatInfo.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/text/TextMeasure.h"

/// A line of a chat, or a comment on an alliance's board. A `list` is one of `chatLinesOf`.
class ChatCell : public ListRow {
public:
    static constexpr float fontSize = 20;

    /// A row for each line of a list. The measure is one of `fontSize`, and belongs to the screen.
    static ListRows rowsOf(int list, const std::string& boardAllianceId, TextMeasure& measure);

    ChatCell();
    void setData(int list, int index, const std::string& boardAllianceId, float textHeight);

    // Nothing in the game calls these.
    /// Asks whether to block the sender, for a layout that has a button for it.
    void onShieldClick() const;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showHead();
    void showName();
    void showBubble(float growth);
    void showButton();
    void showText(bool translated);

    /// The line in the controller's list, wherever it stands by now; null when it has gone.
    ChatInfo* heldLine() const;
    bool isBoard() const;

    void onWordsTap();
    void onLineTap();
    void checkSender();
    void onJoinClick();
    void onTranslateClick();
    void askForTranslation();

    Sheets m_sheets{Sheet::common(6)};
    int m_list = ChatChannel::Country;
    ChatInfo m_line;  // a copy: the lists change meanwhile
    std::string m_boardAllianceId;
    bool m_isTranslated = false, m_isChecking = false;
    engine::Size m_bubbleSize;  // of a short line
    /// `m_touchNode1` is the bubble with the words, `m_touchNode2` the portrait.
    CCSafeObject<engine::Node> m_topNode, m_timeNode, m_userNode, m_picNode, m_touchNode2, m_msgNode, m_touchNode1, m_badgeNode,
        m_translateNode, m_langNode;
    CCSafeObject<engine::Label> m_timeLabel, m_msgLabel, m_vipLabel, m_nameLabel, m_translateLabel;
    CCSafeObject<engine::NineSlice> m_chatBG, m_sysBG, m_noticeBG;
    CCSafeObject<engine::Sprite> m_left, m_right, m_noticeleft, m_noticeright;
    CCSafeObject<engine::ControlButton> m_joinBtn;
};
