#include "game/equipment/EquipmentScreen.h"

#include "game/hud/UIComponent.h"
#include "game/models/State.h"

using namespace engine::actions;

void EquipmentScreen::showShortcut(Shortcut shortcut) {
    if (state().isHudCreated) hud().showEquipOrBagBtn(shortcut);
}

void EquipmentScreen::showPowerChange(double change) {
    runAction(sequence({delay(0.6f), call([change] { hud().showFlyCBViewPower(int(change)); })}));
}
