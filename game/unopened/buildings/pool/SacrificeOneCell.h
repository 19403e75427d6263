#pragma once

#include "engine/widgets/Label.h"
#include "game/ui/lists/ListRows.h"

/// One thing to wish for at the pool: how much it brings and what it costs. A tap makes the wish.
class SacrificeOneCell : public ListRow {
public:
    SacrificeOneCell() { setLayout("SacrificeCell"); }
    void setData(int resource);
    void onTapped() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showAdvice();
    void buyPray(int resource);

    int m_resource = 0;
    CCSafeObject<engine::Node> m_graySpr, m_hintBG, m_picNode, m_totalNode, m_openNode, m_goldSpr, m_layerColor;
    CCSafeObject<engine::Label> m_closeDesText, m_costNumText, m_getNumText;
};
