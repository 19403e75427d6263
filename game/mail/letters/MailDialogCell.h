#pragma once

#include "engine/draw/NineSlice.h"
#include "engine/widgets/ControlButton.h"
#include "game/models/mail/MailInfo.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/text/TextMeasure.h"

/// One message of a conversation: the player's on the right, any other on the left.
class MailDialogCell : public ListRow {
public:
    static void addRow(ListRows& rows, MailDialogInfo& message, MailInfo& mail, bool showTime, TextMeasure& measure);

    MailDialogCell();
    void setData(MailDialogInfo* message, MailInfo* mail, bool showTime, float textHeight);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    struct Sender {
        std::string uid, name, pic;
        int picVer;
    };

    Sender partner() const;
    void showOwnSide();
    void showPartnersSide();
    void showPartnersText(bool translated);
    void fitBubble(engine::Node* bubble, const engine::Label* text) const;

    void onHeadTap();
    void onLanguageTap();
    /// Deletes the message.
    void onTranslateClick();

    CCSafeObject<MailDialogInfo> m_dialogInfo;
    CCSafeObject<MailInfo> m_mailInfo;
    float m_bubbleHeight = 0;
    bool m_translationShown = false;
    /// What ends with 1 is for the player's own messages, with 2 for his partner's; only `m_timeText1` is for both.
    CCSafeObject<engine::Node> m_totalNode, m_timeNode, m_cellnode1, m_headNode1, m_cellnode2, m_headNode2, m_translateNode2,
        m_langNode2;
    CCSafeObject<engine::Label> m_timeText1, m_contentText1, m_contentText2, m_translateLabel2;
    CCSafeObject<engine::NineSlice> m_cellBGSpr1, m_cellBGSpr2;
    CCSafeObject<engine::ControlButton> m_deleteBtn;
};
