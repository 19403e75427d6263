#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

/// The other members of the alliance, each with a button that sends him troops.
class YuanJunView : public PopupBaseView {
public:
    static YuanJunView* create() { return engine::makeInitialised<YuanJunView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void openJoinAlliance();

    CCSafeObject<engine::Node> m_infoList, m_noAllianeNode;
    CCSafeObject<engine::Label> m_infoTxt;
};
