/*
 * Makes the form the delegate of its own edit box, so that a change of the text comes back to
 * editBoxChanged. That keeps the switch button in step with the box: enabled for text, disabled
 * for an empty box.
 */
#pragma once

#include "engine/widgets/EditBox.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"
#include "game/ui/sheets/Sheets.h"

/// For testers: types the id by which this device is known at its next log-in.
class AccountSwitch : public CCAniNode, private engine::EditBoxDelegate {
public:
    static AccountSwitch* create() { return engine::makeInitialised<AccountSwitch>(); }
    AccountSwitch();
    ~AccountSwitch() override;
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void editBoxChanged(engine::EditBox*, const std::string& text) override { m_switchButton->setEnabled(!text.empty()); }
    void onClose();
    void onSwitch();

    Sheets m_sheets{Sheet::newUI(2), Sheet::newUI(7)};
    CCSafeObject<engine::EditBox> m_typedId;
    CCSafeObject<engine::Label> m_currentId;
    CCSafeObject<engine::ControlButton> m_switchButton;
};
