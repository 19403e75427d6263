#pragma once

#include "game/lord/identity/CheckedTextView.h"

/// Gives the lord another name, for an item or its price. A die suggests names.
class ChangeNickNameView : public CheckedTextView {
public:
    static ChangeNickNameView* create() { return engine::makeInitialised<ChangeNickNameView>(); }
    bool init();

private:
    CommandBase* createCheck(const std::string& text) const override;
    bool isTooShort(int characters) const override { return characters <= 1; }
    void editBoxBegan(engine::EditBox*) override { write(""); }
    void onDiceClick() override;
    void onOkBtnClick() override;
    void renameForGold();
    void rename();
};

/// What a tap on the player's name does.
void openRename();
