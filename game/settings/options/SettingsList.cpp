/*
 * Sets up two frames for settings: a full view whose list starts empty, for the subclass to fill
 * after `init`, and a popup that shows its switches at once. Both load their layout first, because
 * the lines after it use the members bound from it.
 */
#include "game/settings/options/SettingsList.h"

#include "game/base/LocalController.h"

using namespace engine;

bool SettingsList::init(std::string_view titleKey) {
    if (!setLayout("LanguageSettingView")) return false;
    setTitleName(textFor(titleKey));
    m_list = ListView::create(m_listContainer);
    return true;
}

void SettingsList::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_listContainer)); }

bool SwitchDialog::init(std::string_view titleKey, const std::vector<Switch>& switches) {
    if (!setLayout("SwitchDialog")) return false;
    closeOnTapOutside(m_panel);
    m_titleText->setString(textFor(titleKey));
    auto* list = ListView::create(m_listNode);
    list->setBoard(m_panel);
    list->show<SwitchRow>(switches);
    return true;
}

void SwitchDialog::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_panel, m_titleText, m_listNode));
    layout.handler("onClose", this, &SwitchDialog::closeWithSound);
}
