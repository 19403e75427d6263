#pragma once

#include "game/mail/reading/MailReadingView.h"

/// What a fight with a boss has earned.
class WorldBossRewardMailView : public MailReadingView {
public:
    static WorldBossRewardMailView* create(MailInfo* mail) { return engine::makeInitialised<WorldBossRewardMailView>(mail); }
    bool init(MailInfo* mail);

private:
    void addHead(ListRows& rows) override;
    void addContents(ListRows& rows) override;
};
