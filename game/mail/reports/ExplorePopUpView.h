#pragma once

#include "game/mail/reading/MailReadingView.h"
#include "game/models/mail/MailInfo.h"
#include "game/ui/lists/ListRows.h"

/// The report of an exploration: how long it took, what was found and who was lost.
class ExplorePopUpView : public MailReadingView {
public:
    static ExplorePopUpView* create(MailInfo* mail) { return engine::makeInitialised<ExplorePopUpView>(mail); }
    bool init(MailInfo* mail);

private:
    void addHead(ListRows& rows) override;
    void addContents(ListRows& rows) override;
    void addGet(ListRows& rows);
    void addLost(ListRows& rows);

    Sheets m_sheets{Sheet::common(500)};
};
