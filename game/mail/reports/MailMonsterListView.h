#pragma once

#include "game/mail/reports/ReportListView.h"

class MailMonsterCellInfo;

/// All reports of fights with monsters.
class MailMonsterListView : public ReportListView {
public:
    static MailMonsterListView* create(MailMonsterCellInfo* mail) { return engine::makeInitialised<MailMonsterListView>(mail); }
    bool init(MailMonsterCellInfo* mail);

    /// The button that replays the newest fight, for the tutorial's "Mail_battle"; null while that is out of sight.
    engine::Node* getGuideNode(std::string_view name) const;

private:
    ListRows rowsOf(MailInfo& group) const override;

    Sheets m_giants{Sheet::common(200)};
};
