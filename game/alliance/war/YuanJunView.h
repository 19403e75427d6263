#pragma once

#include "game/alliance/joining/MembersOnlyView.h"
#include "game/base/CCSafeObject.h"

/// The other members of the alliance, each with a button that sends him troops.
class YuanJunView : public MembersOnlyView {
public:
    static YuanJunView* create() { return engine::makeInitialised<YuanJunView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    CCSafeObject<engine::Node> m_infoList;
    CCSafeObject<engine::Label> m_infoTxt;
};
