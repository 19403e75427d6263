/*
 * Passes each request on to the shared `PopupViewController`, so that callers open and close views
 * by plain functions without its header.
 */
#include "game/ui/popups/ViewOpening.h"

#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/PopupViewController.h"

void openFullView(PopupBaseView* view) { popups().addPopupInView(view); }

void openPopup(PopupBaseView* view) { popups().addPopupView(view); }

void replaceAllViews(const std::function<void()>& openNext) { popups().replaceAll(openNext); }

void replacePopups(const std::function<void()>& openNext) { popups().replacePopups(openNext); }

void coverPopups(const std::function<void()>& openNext) { popups().coverPopups(openNext); }

void leaveView(PopupBaseView* view) { popups().leaveView(view); }

bool leaveAllViews(PopupBaseView* view) {
    // Read before anything closes, since closing can change it: the caller learns how things stood
    // when he asked.
    bool isSeen = view->isRunning();
    if (isSeen) popups().leaveWithAllBelow(view);
    else popups().removePopupView(view);
    return isSeen;
}

bool isAnyViewOpen() { return popups().getCurrViewCount() > 0; }
