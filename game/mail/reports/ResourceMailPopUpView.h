/*
 * Supplies the banner and the rows of yield for a single gathering report, while the base class
 * for reading mails takes the mail over in init.
 */
#pragma once

#include "game/mail/reading/MailReadingView.h"

/// The report of one gathering trip.
class ResourceMailPopUpView : public MailReadingView {
public:
    static ResourceMailPopUpView* create(MailInfo* mail) { return engine::makeInitialised<ResourceMailPopUpView>(mail); }
    bool init(MailInfo* mail) { return initWithMail(mail); }

private:
    void addHead(ListRows& rows) override;
    void addContents(ListRows& rows) override;
};
