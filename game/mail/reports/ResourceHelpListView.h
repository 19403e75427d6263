/*
 * Adapts the shared list of reports to goods from allies: init hands over the mail and its kind,
 * and rowsOf supplies the rows at each refresh.
 */
#pragma once

#include "game/mail/reports/ReportListView.h"

class MailResourceHelpCellInfo;

/// Which ally has sent what.
class ResourceHelpListView : public ReportListView {
public:
    static ResourceHelpListView* create(MailResourceHelpCellInfo* mail) {
        return engine::makeInitialised<ResourceHelpListView>(mail);
    }
    bool init(MailResourceHelpCellInfo* mail);

private:
    ListRows rowsOf(MailInfo& group) const override;
};
