/*
 * Hands out one shared controller, which is created at the first call of getInstance and lives
 * until the program ends.
 */
#include "game/app/PopupViewController.h"

#include "game/app/NotBuilt.h"

PopupViewController* PopupViewController::getInstance() {
    static PopupViewController controller;
    return &controller;
}

PopupBaseView* PopupViewController::getCurrentPopupView() const { return notBuilt("find the popup on top"); }

void PopupViewController::removeAllPopupView() { notBuilt("close all popups"); }
