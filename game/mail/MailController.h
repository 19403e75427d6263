#pragma once

#include "engine/base/Object.h"

#include <string>

/// Keeper of the player's mail.
class MailController : public engine::Object {
public:
    static MailController* getInstance();

    /// The name of one of the six alliances that belong to nobody, by its number; empty for any other.
    static std::string getAllianceName(const std::string& number);

    /// Whether the app's Java part shows the list of mails.
    bool getIsNewMailListEnable() const { return m_isNewMailListEnabled; }
    void setIsNewMailListEnable(bool enabled) { m_isNewMailListEnabled = enabled; }

    // While mails are marked, to be deleted or otherwise dealt with together
    bool getIsInEditMode() const { return m_isInEditMode; }
    void setIsInEditMode(bool edits) { m_isInEditMode = edits; }
    /// Takes all marks away.
    void clearOpMails();

private:
    bool m_isNewMailListEnabled = false;
    bool m_isInEditMode = false;
};
