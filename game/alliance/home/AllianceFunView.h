#pragma once

#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The ways to manage the alliance or to leave it, as far as the player's rank allows.
class AllianceFunView : public PopupBaseView {
public:
    static AllianceFunView* create() { return engine::makeInitialised<AllianceFunView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void fill();
    void showFlag();

    Sheets m_sheets{Sheet::common(4), Sheet::common(7)};
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_icon, m_fireNode1, m_fireNode2, m_funList;
};
