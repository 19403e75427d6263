/*
 * Declares a popup that gets all its content through create, which passes it on to init; the nodes
 * come from the layout, so they can be used only once init has loaded it.
 */
#pragma once

#include "game/ui/popups/PopupBaseView.h"

/// Tells what a building, a soldier or an item is.
class UnlockItemInfoView : public PopupBaseView {
public:
    static UnlockItemInfoView* create(const std::string& name, const std::string& description, const std::string& iconFile) {
        return engine::makeInitialised<UnlockItemInfoView>(name, description, iconFile);
    }
    bool init(const std::string& name, const std::string& description, const std::string& iconFile);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::NineSlice> m_touchNode;
    CCSafeObject<engine::Node> m_picNode;
    CCSafeObject<engine::Label> m_nameLabel, m_desLabel;
};
