#pragma once

#include <functional>

class PopupBaseView;

/// Opens a view that fills the window. Null opens nothing: a view that refuses to be made has said why.
void openFullView(PopupBaseView* view);
void openPopup(PopupBaseView* view);

/// Closes all views, then lets a function open the next: it comes before the views that wait.
void replaceAllViews(const std::function<void()>& openNext);
/// Opens a full view in place of all others, to which no way leads back. That is for errands that are done, and for the HUD: a
/// button on a view has `openFullView`, one on a popup `openFromPopup`. The arguments are copied: they may belong to a view that
/// closes.
template <class View, class... Arguments>
void forgetAllAndOpen(Arguments... arguments) {
    replaceAllViews([&] { openFullView(View::create(arguments...)); });
}

/// Closes the popups alone, then lets a function open the next view.
void replacePopups(const std::function<void()>& openNext);
/// Puts the popups aside while a function opens a full view.
void coverPopups(const std::function<void()>& openNext);
/// Opens the full view that a popup leads to. The popups would cover it: they wait, and the way back leads to them.
template <class View, class... Arguments>
void openFromPopup(Arguments... arguments) {
    coverPopups([&] { openFullView(View::create(arguments...)); });
}

/// Closes a view whose errand is done, wherever it lies by then. If the player still saw it, be it below a popup, the one
/// behind it comes back.
void leaveView(PopupBaseView* view);
/// Closes a view whose errand is done with all that it came from; a notice that has come up above it stays. When the player is
/// busy with another view by then, only the given one closes: false.
bool leaveAllViews(PopupBaseView* view);

/// Whether a popup or a full view covers the scene.
bool isAnyViewOpen();
