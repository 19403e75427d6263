#pragma once

#include "engine/widgets/ControlButton.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/ArcPopupBaseView.h"

/// What it takes to clear a large piece of the city's ground.
class TileOpenView : public ArcPopupBaseView {
public:
    static TileOpenView* create(int tileId) { return engine::makeInitialised<TileOpenView>(tileId); }
    bool init(int tileId);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void onExit() override;
    void updateInfo();
    void onCreateOrUpClick();

    int m_tileId = 0;
    int64_t m_gold = 0;  // the price of what is missing
    CCSafeObject<engine::Node> m_infoList;
    CCSafeObject<engine::ControlButton> m_upBtn;
    CCSafeObject<ListView> m_list;
};
