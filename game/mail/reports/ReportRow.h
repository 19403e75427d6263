#pragma once

#include "engine/widgets/Label.h"
#include "game/mail/reports/ReportedPlace.h"
#include "game/ui/lists/ListRows.h"

/// One thing that a report has brought, or a remark among them.
struct ReportedGain {
    std::string picture = {};
    std::string name = {};
    std::string amount = {};
    int itemId = 0;  // shown in place of the picture
};

/// What the rows of a `ReportListView` share: their ground, the time, the place with the way there, and lines of gains.
class ReportRow : public ListRow {
protected:
    /// Binds a layout that includes "MailReportHead".
    void bindLayout(engine::LayoutBinder& layout) override;

    void showHead(float height, const ReportedPlace& tile, int64_t time);
    /// Shows gains one below the other, in place of all that the holder had.
    static void showGains(engine::Node* holder, const std::vector<ReportedGain>& gains, float step);

private:
    CCSafeObject<engine::Node> m_rewardBG, m_posBG;
    CCSafeObject<engine::Label> m_posTxt, m_timeText;
};
