#pragma once

#include "game/mail/mailbox/MailLines.h"
#include "game/models/Fields.h"
#include "game/ui/controls/CheckBoxZem.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

#include <set>

/// What the mailbox and its folders share: the rows, their contents and pages from the server, and the marking of many.
class MailListView : public PopupBaseView, public engine::ScrollViewDelegate {
public:
    HudTitle hudTitle() const override { return HudTitle::Mail; }
    /// Ends the marking of many first.
    void goBack() override;

    // Nothing in the game calls these. A layout with tabs or a plain bar may bind them.
    /// The tab among the first three that has something to read.
    int getOpenType() const;
    void onUserMailClick() { switchTo(MailTab::Personal); }
    void onSystemMailClick() { switchTo(MailTab::System); }
    void onSaveMailClick() { switchTo(MailTab::Notices); }
    void onWriteClick();
    void onDeleteClick() { Btnmailshanchu(); }
    void onAddSaveClick();

protected:
    bool initList(int folder);
    void onEnter() override;
    void onExit() override;

    /// What the list shows now.
    virtual MailLines generateDataArr() const = 0;
    /// How many mails of this list the server has.
    virtual int totalOnServer() const = 0;
    /// The `MailList` of its pages.
    virtual int serverList() const = 0;
    virtual void readAll() = 0;
    virtual void tellOfReward() const = 0;

    /// Lists the mails anew.
    virtual void refreshView();
    virtual bool hasMore() const;
    void sendReloadMoreMail();
    /// Asks for older mails when too few are left to fill the screen.
    void fillGap();
    void leaveEditMode();
    void showUnreadMarks();
    bool isAwaitingContents() const { return m_isAwaitingContents; }
    const MailLines& lines() const { return m_lines; }
    engine::Node* listArea() const { return m_listContainer; }

    int m_folder = 0;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void scrollViewDidScroll(engine::ScrollView*) override;

    void catchUp();
    void refetchLaterPages();
    int countInPages() const;
    void refreshDataList();
    /// Asks for the contents that are missing.
    void getDataContent();
    /// Adds the page that has come.
    void refreshAddList(int added);
    void onPageRefused();
    void switchTo(int folder);

    bool areAllSelected() const;
    void selectAll(bool selected);
    std::string deletionQuestion() const;
    void askToDelete();
    void deleteMails(const MailLines& selected);
    void onEditAllMail(bool isEditing);
    void onCheckBoxClick(CheckBoxZem& box);

    /// Reads all.
    void Btnmailyuebu();
    /// Begins the marking.
    void Btnmailguanli();
    /// Ends the marking.
    void Btnmailfangqi();
    /// Asks whether to delete what is marked.
    void Btnmailshanchu();
    /// Marks all, or none.
    void Btnmailquanxuan();
    void onAllSelected() { Btnmailquanxuan(); }
    void onDelete();
    void onWriteMailBtnClick();

    Sheets m_sheets{Sheet::common(6)};
    MailLines m_lines;
    std::set<CCSafeObject<MailInfo>, std::less<const MailInfo*>> m_askedFor;  // their contents: none is asked for twice
    bool m_isAwaitingContents = false, m_isAwaitingPage = false, m_isRefetching = false;
    bool m_hasAskedInVain = false;  // an empty list has been answered, and is still empty
    bool m_isPageRefused = false;   // the player may ask again
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_BGNode, m_listContainer, m_wheelNode, m_browsingNode, m_nodeEdit;
    CCSafeObject<engine::Label> m_noMail;
    CCSafeObject<engine::ControlButton> m_mailYuedu;  // reads all
    CCSafeObject<engine::Sprite> m_userUnreadNode, m_sysUnreadNode, m_saveUnreadNode;
    CCSafeObject<CheckBoxZem> m_checkBox;
};
