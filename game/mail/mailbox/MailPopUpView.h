#pragma once

#include "game/mail/mailbox/MailListView.h"

/// The mailbox: a row for each folder, then conversations and the system's mails.
class MailPopUpView : public MailListView {
public:
    /// Nothing that is shown depends on `openType`.
    static MailPopUpView* create(int openType) { return engine::makeInitialised<MailPopUpView>(openType); }
    bool init(int openType);

    /// The list, whose tag is the row of the monsters' reports; null while it is empty.
    engine::Node* getGuideNode() const;

    // Nothing in the game calls these.
    /// Reads the mails that the check box has marked.
    void onAllReadClick();

private:
    void onEnter() override;
    MailLines generateDataArr() const override { return linesOfMailbox(); }
    int totalOnServer() const override;
    int serverList() const override { return MailList::Mailbox; }
    void readAll() override;
    void tellOfReward() const override;
    void refreshView() override;
    bool hasMore() const override;
    /// Closes the gap that a row has left.
    void closeUp();
};
