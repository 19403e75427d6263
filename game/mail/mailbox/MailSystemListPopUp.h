/*
 * Binds the general mail list to one folder: the rows it shows and the server list it names are
 * both derived from the same `m_folder`, so they cannot drift apart.
 */
#pragma once

#include "game/mail/mailbox/MailListView.h"

/// All mails of one folder.
class MailSystemListPopUp : public MailListView {
public:
    /// A folder is a `MailTab`.
    static MailSystemListPopUp* create(int folder) { return engine::makeInitialised<MailSystemListPopUp>(folder); }
    bool init(int folder);

private:
    MailLines generateDataArr() const override { return linesOfFolder(m_folder); }
    int totalOnServer() const override;
    int serverList() const override { return MailList::ofTab(m_folder); }
    void readAll() override;
    void tellOfReward() const override;
    void deleteMailcellByIndex(int index);
};
