#pragma once

#include "game/mail/reading/MailReadingView.h"

/// A gift from another player, to be taken and thanked for.
class MailGiftReadPopUpView : public MailReadingView {
public:
    static MailGiftReadPopUpView* create(MailInfo* mail) { return engine::makeInitialised<MailGiftReadPopUpView>(mail); }
    bool init(MailInfo* mail);

private:
    void addHead(ListRows& rows) override;
    void addContents(ListRows& rows) override;
    MainAction mainAction() override;
};
