#pragma once

#include "game/alliance/joining/MembersOnlyView.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListView.h"

/// The other members of the alliance, each with a button that sends him troops.
class YuanJunView : public MembersOnlyView {
public:
    static YuanJunView* create() { return engine::makeInitialised<YuanJunView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void fill();

    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_infoList;
    CCSafeObject<engine::Label> m_infoTxt;
};
