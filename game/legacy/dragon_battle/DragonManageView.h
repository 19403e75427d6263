#pragma once

#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

class NetResult;

/// Puts members of the alliance into its team for the dragon battle, and takes them out.
class DragonManageView : public PopupBaseView {
public:
    static DragonManageView* create() { return engine::makeInitialised<DragonManageView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void fetchTeam();
    void getData(NetResult* result);

    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Label> m_txt1, m_txt2;
    CCSafeObject<engine::Node> m_infoList;
};
