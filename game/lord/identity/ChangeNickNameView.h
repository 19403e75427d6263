#pragma once

#include "game/lord/identity/CheckedTextView.h"

/// Gives the lord another name, for an item or its price. A die suggests names.
class ChangeNickNameView : public CheckedTextView {
public:
    static ChangeNickNameView* create() { return engine::makeInitialised<ChangeNickNameView>(); }
    bool init();

private:
    CommandBase* createCheck(const std::string& text) const override;
    int lengthOf(const std::string& text) const override;
    bool isTooShort(int length) const override;
    void onDiceClick() override;
    void onOkBtnClick() override;
    void renameForGold();
    void rename();
};

/// Opens the change of name, as a tap on the player's name does.
void openRename();
