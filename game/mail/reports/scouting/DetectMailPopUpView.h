#pragma once

#include "game/mail/reading/MailReadingView.h"
#include "game/models/mail/MailInfo.h"
#include "game/ui/lists/ListRows.h"

/// What the player's scouts have found, or who has sent scouts against him.
class DetectMailPopUpView : public MailReadingView {
public:
    static DetectMailPopUpView* create(MailInfo* mail) { return engine::makeInitialised<DetectMailPopUpView>(mail); }
    bool init(MailInfo* mail);

private:
    void addHead(ListRows& rows) override;
    void addContents(ListRows& rows) override;
    MainAction mainAction() override;

    bool isWarning() const;
    void onShareClick();

    Sheets m_sheets{Sheet::common(5), Sheet::common(500)};
};
