#pragma once

#include "game/settings/options/SwitchRow.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// A full view that is nothing but a list under its title.
class SettingsList : public PopupBaseView {
protected:
    bool init(std::string_view titleKey);

    CCSafeObject<ListView> m_list;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Node> m_listContainer;
};

/// A small popup with a few switches.
class SwitchDialog : public PopupBaseView {
protected:
    bool init(std::string_view titleKey, const std::vector<Switch>& switches);

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    CCSafeObject<engine::NineSlice> m_panel;
    CCSafeObject<engine::Label> m_titleText;
    CCSafeObject<engine::Node> m_listNode;
};
