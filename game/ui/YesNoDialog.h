#pragma once

#include "engine/base/Callback.h"
#include "game/ui/PopupBaseView.h"

#include <string_view>

/// The game's one dialog that asks the player to confirm something.
class YesNoDialog : public PopupBaseView {
public:
    /// Shows a text with its buttons; without a price when `gold` is 0. Null when the dialog has to wait for another screen.
    static YesNoDialog* show(std::string_view text, engine::Callback* onYes, int gold = 0, engine::Callback* onCancel = nullptr);
    /// One button with a title of its own.
    static YesNoDialog* showVariableTitle(std::string_view text, engine::Callback* onYes, std::string_view buttonTitle);
    /// Asks whether to leave the game.
    static YesNoDialog* showQuitDialog(engine::Callback* onYes);

    /// One button, for news that only want to be read.
    static YesNoDialog* showYesDialog(std::string_view text, engine::Callback* onYes = nullptr);

    /// Not enough gold: the way to the gold store.
    static YesNoDialog* gotoPayTips();

    void showCancelButton();
    void setYesButtonTitle(std::string_view title);
    void setNoButtonTitle(std::string_view title);
    /// As if the player had tapped the cancel button.
    void keypressedBtnCancel();
};
