#pragma once

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "game/ui/popups/PopupBaseView.h"

/// One item, to be used; or to be bought and used, when the player has none.
class UseBackpackItemView : public PopupBaseView {
public:
    static UseBackpackItemView* create(int itemId) { return engine::makeInitialised<UseBackpackItemView>(itemId); }
    bool init(int itemId);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showItem();
    void onUseTool();
    void onUseAndBuyClick();

    int m_itemId = 0;
    CCSafeObject<engine::Node> m_bg, m_iconNode, m_goldNode;
    CCSafeObject<engine::Label> m_titleText, m_desc, m_numTxt, m_inBtnGoldNum;
    CCSafeObject<engine::ControlButton> m_useBtn;
};
