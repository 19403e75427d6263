#pragma once

#include "game/mail/reading/MailReadingView.h"

/// News of a new version of the game, with gifts for those who have it.
class MailAnnouncePopUp : public MailReadingView {
public:
    static MailAnnouncePopUp* create(MailInfo* mail) { return engine::makeInitialised<MailAnnouncePopUp>(mail); }
    bool init(MailInfo* mail);

private:
    enum class App { Unknown, Older, UpToDate };

    /// How the app stands to the announced version.
    App app() const;
    /// Whether the game knows where the announced version is to be had.
    bool canInstall() const;

    void addHead(ListRows& rows) override;
    void addContents(ListRows& rows) override;
    MainAction mainAction() override;
    /// The reward waits also for who has yet to install the version that brings it, as long as he can.
    bool isKeptForReward() const override;
};
