#pragma once

#include "engine/widgets/Label.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

/// The workshop's panel that sells the material for which another screen has led the player here.
class MaterialOffer : public CCAniNode {
public:
    explicit MaterialOffer(int itemId);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onBuyBtnClick();
    void buy(engine::IntValue* order);

    int m_itemId;
    int m_unitPrice = 0;
    CCSafeObject<engine::Node> m_buyBg, m_buySprNode, m_buyBtn;
    CCSafeObject<engine::Label> m_name, m_price;
};
