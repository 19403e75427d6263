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

bool leaveAllViews(PopupBaseView* view) {
    auto* popups = PopupViewController::getInstance();
    bool isSeen = view->isRunning();
    if (isSeen) popups->removeAllPopupView();
    else popups->removePopupView(view);
    return isSeen;
}

bool isAnyViewOpen() { return PopupViewController::getInstance()->getCurrViewCount() > 0; }
