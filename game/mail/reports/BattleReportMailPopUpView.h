#pragma once

#include "game/mail/reading/MailReadingView.h"
#include "game/mail/reports/BattleReport.h"
#include "game/ui/lists/ListRows.h"

/// The report of a battle: how it ended, the loot, and the two sides with their losses and bonuses.
class BattleReportMailPopUpView : public MailReadingView {
public:
    static BattleReportMailPopUpView* create(MailInfo* mail) { return engine::makeInitialised<BattleReportMailPopUpView>(mail); }
    bool init(MailInfo* mail);

    // Nothing in the game calls these.
    /// Asks for the battle's rounds, which only game masters get.
    void onReportClick();

private:
    void addHead(ListRows& rows) override;
    void addContents(ListRows& rows) override;
    MainAction mainAction() override;

    BattleReport report() const { return BattleReport(&mail()); }
    void handleLianShengInfo(ListRows& rows);  // about a winning streak
    void handleMonsterBattleInfo(ListRows& rows);
    void addRewards(ListRows& rows);
    void addUserInfo(ListRows& rows);
    void addMonsterAndUserInfo(ListRows& rows);
    void onShareClick();

    Sheets m_sheets{Sheet::common(500), Sheet::world(4)};
};
