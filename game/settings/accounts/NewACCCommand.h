#pragma once

#include "game/net/CommandBase.h"

/// Begins anew with a fresh character on this device.
class NewACCCommand : public CommandBase {
public:
    /// Unless the player has confirmed it, the server may refuse with a warning: `News::newLordWarned`. Who has confirmed it
    /// reads why he is refused.
    enum Stage { Unconfirmed = 1, Confirmed = 2 };
    /// `onOldServer`: where the last character was.
    NewACCCommand(bool onOldServer, Stage stage);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    void leaveIfMade(engine::Object*);

    Stage m_stage;
    int m_lordsBefore;  // of this device
};
