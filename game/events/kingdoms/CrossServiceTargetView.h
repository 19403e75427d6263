#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// How the player stands in the fight between kingdoms, and his tasks there.
class CrossServiceTargetView : public PopupBaseView {
public:
    static CrossServiceTargetView* create() { return engine::makeInitialised<CrossServiceTargetView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showTasks();
    void onPrizesClick();
    void onStreaksClick();

    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_figuresNode, m_infoList;
    CCSafeObject<engine::Label> m_tipTxt;
    CCSafeObject<engine::ControlButton> m_streaksBtn;
};
