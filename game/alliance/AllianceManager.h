#pragma once

#include "engine/base/Object.h"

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

private:
    bool m_isOpenInMainUI = false;
};
