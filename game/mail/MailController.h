#pragma once

#include "engine/base/Object.h"

/// Keeper of the player's mail.
class MailController : public engine::Object {
public:
    static MailController* getInstance();

    /// Whether the app's Java part shows the list of mails.
    bool getIsNewMailListEnable() const { return m_isNewMailListEnabled; }
    void setIsNewMailListEnable(bool enabled) { m_isNewMailListEnabled = enabled; }

private:
    bool m_isNewMailListEnabled = false;
};
