#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"
#include "game/ui/sheets/Sheets.h"

namespace engine {
class EditBox;
class Label;
}  // namespace engine

/// For testers: types the id by which this device is known at its next log-in.
class AccountSwitch : public CCAniNode {
public:
    static AccountSwitch* create() { return engine::makeInitialised<AccountSwitch>(); }
    AccountSwitch();
    ~AccountSwitch() override;
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onClose();
    void onSwitch();

    Sheets m_sheets{Sheet::newUI(2), Sheet::newUI(7)};
    CCSafeObject<engine::EditBox> m_typedId;
    CCSafeObject<engine::Label> m_currentId;
};
