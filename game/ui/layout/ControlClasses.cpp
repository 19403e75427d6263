/*
 * Tells the layout loader how to make the game's own controls. Each class name is tied to a
 * function that builds a control with starting pictures and sizes, and the loader calls it when a
 * layout uses that name. The registration has to come before the first layout that needs it.
 */
#include "game/ui/layout/ControlClasses.h"

#include "engine/layout/Layout.h"
#include "engine/widgets/EditBox.h"
#include "game/ui/controls/CCSliderBar.h"
#include "game/ui/controls/CheckBoxZem.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/text/InputFieldMultiLine.h"

using namespace engine;

namespace {

Node* createSliderBar() {
    auto picture = [](const char* name) { return CCLoadSprite::createSprite(name); };
    return CCSliderBar::createSlider(CCLoadSprite::createScale9Sprite("huadongtiao_di.png"), picture("huadongtiao_small.png"),
                                     picture("btn_huadongtiao.png"), picture("btn_huadongtiao.png"));
}

// Climbs from the node through its parents and closes the nearest popup only, so a popup further
// out stays open. Outside any popup it does nothing.
void closePopupAround(Node* node) {
    for (; node; node = node->getParent())
        if (auto* popup = dynamic_cast<PopupBaseView*>(node)) return popup->closeSelf();
}

Node* createCloseButton() {
    auto* button = ControlButton::create();
    // The popup is looked for at the tap, not here, because the new button has no parent yet. The
    // button is its own target for the handler.
    button->addHandler(ControlEvent::TouchUpInside, button, [button](Object*, ControlEvent) { closePopupAround(button); });
    return button;
}

Node* createEditBox() {
    auto* box = EditBox::create({400, 30});
    box->setTextColor(black);
    return box;
}

}  // namespace

void registerControlClasses() {
    registerLayoutClass("InputFieldMultiLine", [] { return InputFieldMultiLine::create({}, "UI_Alliance_TextBox.png", 24); });
    registerLayoutClass("CheckBoxZem", [] { return CheckBoxZem::create(false, "btn_small_blue.png"); });
    registerLayoutClass("CCSliderBar", createSliderBar);
    registerLayoutClass("CloseButton", createCloseButton);

    // For layouts that the game downloads
    registerLayoutClass("CCModelLayer", [] { return CCModelLayer::create(); });
    registerLayoutClass("CCModelLayerColor", [] { return CCModelLayerColor::create(); });
    registerLayoutClass("CCEditBox", createEditBox);
}
