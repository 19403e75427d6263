#pragma once

#include "game/mail/reading/MailReadingView.h"

/// A mail of words, with its rewards; or an invitation, an application or a dismissal.
class MailReadPopUpView : public MailReadingView {
public:
    static MailReadPopUpView* create(MailInfo* mail) { return engine::makeInitialised<MailReadPopUpView>(mail); }
    bool init(MailInfo* mail);

private:
    void addHead(ListRows& rows) override;
    void addContents(ListRows& rows) override;
    void addTextAndAnswers(ListRows& rows);
    void addButtons(ListRows& rows);

    void onCollectAllClick();
    void onBlockClick();
    /// Blocks the sender.
    void blockAction();

    Sheets m_socialSheet{Sheet::common(308)};
};
