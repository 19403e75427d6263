#pragma once

#include "engine/widgets/Label.h"
#include "game/hud/HudNodes.h"

/// The bar above full views: their title, the way back, and buttons that some of them have.
class HudTitleBar : public engine::Object {
public:
    /// The button that leads from one view of the forge to another.
    enum Shortcut : int { NoShortcut = 0, ToBag = 1, ToForge = 2 };

    explicit HudTitleBar(const HudNodes& nodes) : m_nodes(nodes) {}

    void setPopupTitleName(std::string_view title);
    void showEquipOrBagBtn(int shortcut);
    void setCopyBtnVisible(bool visible, int help);

    void onCopyClick();
    void onPopupReturnClick();
    void OnHomeBackBtnClick();
    void onCloseBtnClick();
    void onEquipBagBtnClick();
    void onEquipCrtBtnClick();

    // Mail
    void onWriteMailBtnClick();
    void onDelMailOPClick();
    void onDelAllMailClick();
    void onCancelDelMailClick();
    void changeMailDelState();
    /// The button that begins the marking of mails is hidden until that ends.
    void onMailEditChange(int isEditing);

private:
    const HudNodes& m_nodes;
    int m_help = 0;  // see ViewHelp
};
