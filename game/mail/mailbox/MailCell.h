#pragma once

#include "engine/widgets/ScrollView.h"
#include "game/mail/mailbox/MailLines.h"
#include "game/ui/lists/ListRows.h"

/// A row of the mailbox or of a folder. A tap opens or marks it, a swipe to the left uncovers its delete button.
class MailCell : public ListRow {
public:
    MailCell();
    void setData(const MailLine& line);
    void onTapped() override;

    // Nothing in the game calls these.
    /// Shrinks away, and deletes its mail.
    void onPlayRemove();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onExit() override;
    void refreshView();
    void showSummary();
    void refreshStatus();
    void addPicFlag();
    void showDelState();

    engine::ScrollView* list() const;
    void followFingers();
    void slide(const engine::Touch* touch);
    void settle(const engine::Touch* touch);
    void slideTo(float x);
    /// Slides the row shut.
    void setDeleteStatusFlag(bool atOnce);

    void showReadPopUp();
    /// Marks the mail for deletion, or not.
    void deleteMailByOp();
    void onDeleteMail();
    void onRemoveSaveClick();

    static inline engine::Weak<MailCell> s_swipedOpen;  // at most one is

    MailLine m_line;
    bool m_isSliding = false;  // with a finger
    CCSafeObject<engine::NineSlice> m_deleteBG;
    CCSafeObject<engine::Node> m_moveNode, m_picNode, m_gainIcon, m_editNode, m_touchLayer;
    CCSafeObject<engine::Sprite> m_unreadNumBG, m_mailRwardIcon, m_removeBG, m_sprSel;
    CCSafeObject<engine::Label> m_unreadNumText, m_nameText, m_timeText, m_summaryText, m_resultText;
};
