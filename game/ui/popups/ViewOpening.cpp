#include "game/ui/popups/ViewOpening.h"

#include "game/base/LocalController.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/PopupViewController.h"

void openFullView(PopupBaseView* view, bool atTop) {
    if (view) PopupViewController::getInstance()->addPopupInView(view, atTop);
    else tellNotOpenYet();
}

void openPopup(PopupBaseView* view) {
    if (view) PopupViewController::getInstance()->addPopupView(view);
    else tellNotOpenYet();
}

bool isAnyViewOpen() { return PopupViewController::getInstance()->getCurrViewCount() > 0; }

void tellNotOpenYet() { CCCommonUtils::flyText(textFor("not_open_yet")); }
