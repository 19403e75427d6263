#pragma once

#include "engine/base/Callback.h"
#include "game/ui/PopupBaseView.h"

#include <string_view>

/// The game's one dialog that asks the player to confirm something.
class YesNoDialog : public PopupBaseView {
public:
    /// Shows a text, with a price unless `gold` is 0. Null when the dialog has to wait for another screen.
    static YesNoDialog* show(std::string_view text, engine::Callback* onYes, int gold = 0, engine::Callback* onCancel = nullptr);

    void showCancelButton();
    void setYesButtonTitle(std::string_view title);
    void setNoButtonTitle(std::string_view title);
};
