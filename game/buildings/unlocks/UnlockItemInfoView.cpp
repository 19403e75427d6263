/*
 * Fills a small popup with the picture, name and description it is given; these are shown as they
 * are, so the caller must turn text keys into texts beforehand.
 */
#include "game/buildings/unlocks/UnlockItemInfoView.h"

#include "game/ui/pictures/Icons.h"

using namespace engine;

bool UnlockItemInfoView::init(const std::string& name, const std::string& description, const std::string& iconFile) {
    if (!setLayout("qiandaoTips")) return false;
    showIcon(m_picNode, iconFile, 130);
    m_nameLabel->setString(name);
    m_desLabel->setString(description);
    closeOnTapOutside(m_touchNode);
    return true;
}

void UnlockItemInfoView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_picNode, m_nameLabel, m_desLabel));
}
