#pragma once

#include "engine/widgets/Label.h"
#include "game/hud/HudNodes.h"
#include "game/hud/ViewHelp.h"

/// The button that leads from one view of the forge to another.
enum class ForgeShortcut : int { NoShortcut, ToBag, ToForge };

/// The bar above full views: their title, the way back, and buttons that some of them have.
class HudTitleBar : public engine::Object {
public:
    explicit HudTitleBar(const HudNodes& nodes) : m_nodes(nodes) {}

    void setPopupTitleName(std::string_view title);
    void showEquipOrBagBtn(ForgeShortcut shortcut);
    void setCopyBtnVisible(bool visible, ViewHelp::Topic help);

    /// Explains the view.
    void onCopyClick();
    void onPopupReturnClick();
    void OnHomeBackBtnClick();
    /// Closes all views.
    void onCloseBtnClick();
    void onEquipBagBtnClick();
    void onEquipCrtBtnClick();

    // Mail
    void onWriteMailBtnClick();
    /// Begins the marking of mails.
    void onDelMailOPClick();
    void onDelAllMailClick();
    void onCancelDelMailClick();
    void changeMailDelState();
    /// Hides the button that begins the marking of mails until that ends.
    void onMailEditChange(bool isEditing);

private:
    const HudNodes& m_nodes;
    ViewHelp::Topic m_help = ViewHelp::None;
};
