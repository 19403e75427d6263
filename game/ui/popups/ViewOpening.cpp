#include "game/ui/popups/ViewOpening.h"

#include "game/ui/popups/PopupViewController.h"

void openFullView(PopupBaseView* view, bool atTop) { PopupViewController::getInstance()->addPopupInView(view, atTop); }

void openPopup(PopupBaseView* view) { PopupViewController::getInstance()->addPopupView(view); }

bool isAnyViewOpen() { return PopupViewController::getInstance()->getCurrViewCount() > 0; }
