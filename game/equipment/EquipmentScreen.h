#pragma once

#include "game/hud/HudTitleBar.h"
#include "game/ui/popups/PopupBaseView.h"

/// Base of the full views of the forge and its bag. The HUD's title bar has a button that leads from the one to the other.
class EquipmentScreen : public PopupBaseView {
protected:
    using enum ForgeShortcut;

    static void showShortcut(ForgeShortcut shortcut);
    void onExit() override { showShortcut(NoShortcut); }
    /// Shows, a moment later, how a piece has changed the player's power.
    void showPowerChange(double change);

private:
    Sheets m_sheets{Sheet::common(305)};
};
