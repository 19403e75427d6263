#pragma once

#include "game/mail/reading/MailReadingView.h"

/// News of a new version of the game, with gifts for those who have it.
class MailAnnouncePopUp : public MailReadingView {
public:
    static MailAnnouncePopUp* create(MailInfo* mail) { return engine::makeInitialised<MailAnnouncePopUp>(mail); }
    bool init(MailInfo* mail);

private:
    void addHead(ListRows& rows) override;
    void addContents(ListRows& rows) override;
    MainAction mainAction() override;
};
