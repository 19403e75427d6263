#pragma once

#include "engine/widgets/Label.h"
#include "game/ui/popups/PopupBaseView.h"

/// The cargo that has come to the port, and a button to collect it.
class TimeRwdShowView : public PopupBaseView {
public:
    /// Null when the cargo is no item.
    static TimeRwdShowView* create() { return engine::makeInitialised<TimeRwdShowView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showCargo();
    void onClickOkBtn();

    Sheets m_sheets{Sheet::newUI(6), Sheet::common(11)};
    CCSafeObject<engine::Node> m_touchNode, m_picNode;
    CCSafeObject<engine::Label> m_nameLabel, m_desLabel;
};
