#pragma once

#include "game/mail/reading/MailReadingView.h"

/// The report of a place that the player's troops have taken, or found taken.
class OccupyMailPopUpView : public MailReadingView {
public:
    static OccupyMailPopUpView* create(MailInfo* mail) { return engine::makeInitialised<OccupyMailPopUpView>(mail); }
    bool init(MailInfo* mail) { return initWithMail(mail); }

private:
    void addHead(ListRows& rows) override;
    void addContents(ListRows& rows) override;
};
