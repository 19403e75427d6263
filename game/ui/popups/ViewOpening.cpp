#include "game/ui/popups/ViewOpening.h"

#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/PopupViewController.h"

void openFullView(PopupBaseView* view, bool atTop) { PopupViewController::getInstance()->addPopupInView(view, atTop); }

void openPopup(PopupBaseView* view) { PopupViewController::getInstance()->addPopupView(view); }

void leaveView(PopupBaseView* view) {
    auto* popups = PopupViewController::getInstance();
    if (popups->getCurrentPopupView() == view) popups->goBackPopupView();
    else popups->removePopupView(view);
}

bool isAnyViewOpen() { return PopupViewController::getInstance()->getCurrViewCount() > 0; }
