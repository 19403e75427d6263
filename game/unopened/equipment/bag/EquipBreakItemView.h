/*
 * A popup that is built from one text and keeps nothing of it but the widgets it filled; its
 * button merely closes it.
 */
#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

/// Lists what a piece has broken into.
class EquipBreakItemView : public PopupBaseView {
public:
    /// Items with their counts: "201010|2;201040|1".
    static EquipBreakItemView* create(std::string_view items) { return engine::makeInitialised<EquipBreakItemView>(items); }
    // False when the layout can't be set, before any item is read.
    bool init(std::string_view items);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onClickOKBtn() { closeSelf(); }

    CCSafeObject<engine::NineSlice> m_touchNode;
    CCSafeObject<engine::Label> m_msg2Label;
    CCSafeObject<engine::Node> m_infoList;
};
