#pragma once

#include "game/mail/reading/MailReadingView.h"

/// The report of one fight with monsters. Its reward lies in a chest.
class MonsterAttackPopUpView : public MailReadingView {
public:
    static MonsterAttackPopUpView* create(MailInfo* mail) { return engine::makeInitialised<MonsterAttackPopUpView>(mail); }
    bool init(MailInfo* mail) { return initWithMail(mail); }

private:
    void addHead(ListRows& rows) override;
    void addContents(ListRows& rows) override;
    MainAction mainAction() override;
    void onReportClick();
};
