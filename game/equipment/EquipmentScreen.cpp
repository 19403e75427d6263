/*
 * Reaches the HUD for the equipment views: sets its shortcut button and announces a change of
 * power.
 */
#include "game/equipment/EquipmentScreen.h"

#include "game/hud/UIComponent.h"
#include "game/models/State.h"

using namespace engine::actions;

void EquipmentScreen::showShortcut(ForgeShortcut shortcut) {
    if (state().isHudCreated) hud().showEquipOrBagBtn(shortcut);
}

void EquipmentScreen::showPowerChange(double change) {
    constexpr float secondsAfterwards = 0.6f;  // the piece itself is looked at first
    // The call runs after this method has returned, so it holds its own copy of the change.
    // Fractions are cut off.
    runAction(sequence({delay(secondsAfterwards), call([change] { hud().showFlyCBViewPower(int(change)); })}));
}
