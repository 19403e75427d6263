#pragma once

#include "game/ui/popups/PopupBaseView.h"

/// Base of the full views of the forge and its bag. The HUD's title bar has a button that leads from the one to the other.
class EquipmentScreen : public PopupBaseView {
protected:
    enum Shortcut { NoShortcut = 0, ToBag = 1, ToForge = 2 };

    static void showShortcut(Shortcut shortcut);
    void onExit() override { showShortcut(NoShortcut); }
    /// Shows a change of the player's power, once the piece that brought it has landed.
    void showPowerChange(double change);

private:
    Sheets m_sheets{Sheet::common(305)};
};
