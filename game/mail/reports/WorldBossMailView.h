#pragma once

#include "game/mail/reading/MailReadingView.h"

/// The report of a fight with a boss, with the player's share in it.
class WorldBossMailView : public MailReadingView {
public:
    static WorldBossMailView* create(MailInfo* mail) { return engine::makeInitialised<WorldBossMailView>(mail); }
    bool init(MailInfo* mail);

private:
    void addHead(ListRows& rows) override;
    void addContents(ListRows& rows) override;
};
