#pragma once

#include "game/ui/dialogs/ConfirmDialogView.h"

/// Offers to buy missing steel for gold. It is answered only by its buttons, and in silence.
class ConfirmLackSilverView : public ConfirmDialogView {
public:
    static ConfirmLackSilverView* create(int steel, int gold, engine::Callback* onBuy, std::string_view text = {},
                                         std::string_view buttonTitle = {});

private:
    void keyPressedBtnOk() override { buy(); }
    void keyPressedBtnCancel() override { closeSelf(); }
    bool onTouchBegan(engine::Touch*) override { return false; }
};
