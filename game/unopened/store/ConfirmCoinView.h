#pragma once

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "game/store/GoldShop.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/sheets/Sheets.h"

class GoldExchangeItem;

/// Says that gold is lacking, shows the pack of gold that suits best, and leads to the store.
class ConfirmCoinView : public PopupBaseView, public GoldShop {
public:
    static ConfirmCoinView* create() { return engine::makeInitialised<ConfirmCoinView>(); }
    bool init();

    /// The pack to advertise: a limited sale before a plain pack, then the one that the server ranks highest. Null when none is
    /// on sale.
    static GoldExchangeItem* choosePack();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onExit() override;
    bool onTouchBegan(engine::Touch*) override { return true; }
    void onTouchEnded(engine::Touch* touch) override;
    void keyPressedBtnOk();
    void advertise(GoldExchangeItem* pack);
    void closeOnceSold();

    std::string m_packId;  // of the one that is advertised; empty without one
    Sheets m_sheets{Sheet::common(8)};
    CCSafeObject<engine::Label> m_descriptionText, m_titleLabel;
    CCSafeObject<engine::Node> m_ribbon, m_nodeAdv, m_touchNode;
    CCSafeObject<engine::ControlButton> m_confirmBtn;
};
