#pragma once

#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The gifts for the lord's levels, on a path. They are taken in their order.
class LevelupGift : public PopupBaseView {
public:
    static LevelupGift* create();
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    class Cell;

    void buildBoard();
    void chooseNext();
    void refresh() { select(m_selectedId); }
    void select(const std::string& id);
    void setLabelInfo();
    void onOkClick();

    std::map<std::string, Cell*> m_cells;  // the board holds them
    std::string m_selectedId;
    CCSafeObject<ListView> m_items;
    CCSafeObject<engine::ScrollView> m_container;
    CCSafeObject<engine::Node> m_labNode;
    CCSafeObject<engine::ControlButton> m_okBtn;
};
