/*
 * Declares the list of gathering reports, which supplies its rows through rowsOf and leaves the
 * rest of the list to ReportListView.
 */
#pragma once

#include "game/mail/reports/ReportListView.h"

class MailResourceCellInfo;

/// All reports of gathering.
class MailResourcePopUpView : public ReportListView {
public:
    static MailResourcePopUpView* create(MailResourceCellInfo* mail) {
        return engine::makeInitialised<MailResourcePopUpView>(mail);
    }
    bool init(MailResourceCellInfo* mail);

private:
    ListRows rowsOf(MailInfo& group) const override;
};
