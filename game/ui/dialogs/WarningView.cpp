/*
 * Fills the dialog and leads both buttons, and a tap beside it, through `closeWith`, which closes
 * first and answers then.
 */
#include "game/ui/dialogs/WarningView.h"

using namespace engine;

bool WarningView::init(std::string_view title, std::string_view text, Closure onYes, Closure onNo) {
    if (!setLayout("WarningView")) return false;
    closeOnTapOutside(m_touchNode, &WarningView::onCancelClick);
    m_titleLabel->setString(title);
    m_infoLabel->setString(text);
    m_onYes = std::move(onYes);
    m_onNo = std::move(onNo);
    return true;
}

void WarningView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_titleLabel, m_infoLabel));
    layout.handler("onOKClick", this, &WarningView::onOKClick);
    layout.handler("onCancelClick", this, &WarningView::onCancelClick);
}

// The answer is a copy, so it can still be called if closing frees the dialog and its members. An
// empty one just closes.
void WarningView::closeWith(Closure answer) {
    closeSelf();
    if (answer) answer();
}
