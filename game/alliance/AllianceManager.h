#pragma once

#include "engine/base/Object.h"

#include <string>

/// Keeper of what the player's alliance does together.
class AllianceManager : public engine::Object {
public:
    static AllianceManager* getInstance();

    /// Forgets the alliance's history.
    void clearEvents();
    /// Helps all allies who have asked for it.
    void sendHelpAllToServer();
    /// Whether the player has opened the alliance's views from the HUD.
    bool getisOpenInMainUI() const { return m_isOpenInMainUI; }
    void setisOpenInMainUI(bool isOpen) { m_isOpenInMainUI = isOpen; }
    /// Now and then tells a player without an alliance to join one.
    void showRecAlliance();
    /// The player has followed the invitation to move that came with this mail.
    void endTeleport(const std::string& mailUid);

private:
    bool m_isOpenInMainUI = false;
};
