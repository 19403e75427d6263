#pragma once

#include "game/lord/identity/CheckedTextView.h"

/// Changes the signature of the player's own city.
class ChangeAutograghView : public CheckedTextView {
public:
    static ChangeAutograghView* create() { return engine::makeInitialised<ChangeAutograghView>(); }
    bool init();

private:
    CommandBase* createCheck(const std::string& text) const override;
    void onOkBtnClick() override;
};

/// Has the server put words on a player's city. Its agreement closes the popup that asked.
void signCity(PopupBaseView* view, const std::string& ownerUid, const std::string& words);
