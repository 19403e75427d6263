#pragma once

#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/text/InputFieldMultiLine.h"

/// The player writes to those who make the game.
class SuggestionView : public PopupBaseView {
public:
    static SuggestionView* create() { return engine::makeInitialised<SuggestionView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onPostBtnClick();
    void onSent();

    CCSafeObject<InputFieldMultiLine> m_editText;
};
