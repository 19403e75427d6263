#pragma once

#include "game/models/mail/MailInfo.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// Whether an invitation or application still waits for its answer.
bool isUnanswered(const MailInfo& mail);

/// Base of the views in which one mail or report is read. It waits for the mail's contents, saves, collects and deletes; a view
/// only says which rows its page has, see `MailRows.h`:
///
///     bool OccupyMailPopUpView::init(MailInfo* mail) { return initWithMail(mail); }
///     void OccupyMailPopUpView::addHead(ListRows& rows) { rows.add<MailBanner>(…); }
///     void OccupyMailPopUpView::addContents(ListRows& rows) { rows.add<MailHeading>(…); }
///
/// Both are asked again whenever the mail has changed.
class MailReadingView : public PopupBaseView {
public:
    /// The stored record, or the last one that was.
    MailInfo& mail() const { return *m_mailInfo; }
    /// Asks the server for the mail's contents.
    void getData();
    /// Takes the mail's reward. `onCollected` runs when the server has given it.
    void collectReward(std::function<void()> onCollected = {});
    /// Goes back to where the mail was opened.
    void leave();

protected:
    /// What the button in the middle of the lower edge does. Without a title it is hidden, without a handler disabled.
    struct MainAction {
        std::string title;
        std::function<void()> handler;
    };

    /// The view is called like the mail's sender, unless it has a title.
    bool initWithMail(MailInfo* mail, std::string_view title = {});
    void setDeleteSound(const char* sound) { m_deleteSound = sound; }
    void refresh();
    /// Notes that the server has given the mail's reward.
    void noteCollected();

    /// Adds what can be shown before the contents have come.
    virtual void addHead(ListRows& rows) = 0;
    virtual void addContents(ListRows& rows) = 0;
    /// What the reward's button does: it collects the reward, if there is one.
    virtual MainAction mainAction();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onExit() override;
    /// False for a report that somebody has shared in the chat.
    bool isOwn() const { return !mail().isBattleContent; }
    void fill();
    void onMailNews(const std::string& uid);
    void showPage();
    void showButtons();
    void onRewardClick();
    void onAddSaveClick();
    void onDeleteClick();
    void onOkDeleteMail();

    Sheets m_sheets{Sheet::common(6), Sheet::common(11), Sheet::common(105), Sheet::common(206)};
    CCSafeObject<MailInfo> m_mailInfo;
    CCSafeObject<ListView> m_list;
    const char* m_deleteSound = "currency";
    bool m_hasAsked = false;  // for contents that have not come since
    CCSafeObject<engine::Node> m_listContainer;
    /// `m_unSaveBtn` shows while the mail is not saved, and saves it; `m_addSaveBtn` does the contrary.
    CCSafeObject<engine::ControlButton> m_addSaveBtn, m_unSaveBtn, m_deleteBtn, m_rewardBtn;
};
