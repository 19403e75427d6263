#pragma once

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "game/ui/popups/PopupBaseView.h"

class NetResult;

/// What the taxes bring and when they are ready, with the button that collects them.
class CollectionInfoView : public PopupBaseView {
public:
    /// Whether the lord's level is too low for taxes, which he is told then.
    static bool tellIfNotOpenYet();
    /// Asks the server, and opens the view with its answer.
    static void open();
    /// Shows the reply to `WorldImposeQueryCommand`.
    static CollectionInfoView* create(engine::Dictionary* taxes) { return engine::makeInitialised<CollectionInfoView>(taxes); }
    bool init(engine::Dictionary* taxes);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;

    void askAgain();
    /// Shows what taxes bring.
    void updateRef(const engine::Dictionary* taxes);
    void refresh();
    void showPrice();

    void onCollectClick();
    void collecCommand();
    void CommandSuccess(NetResult* result, bool wasPaid);

    bool isEarly() const;
    int needGold() const;

    Sheets m_sheets{Sheet::common(8)};
    int m_accMaxCount = 0;  // how many collections can be ready at once
    CCSafeObject<engine::Label> m_gain, m_ownSilver, m_ofCastle, m_ofVillages, m_ofAlliance, m_leftToday, m_ready, m_countdown,
        m_caption, m_price;
    CCSafeObject<engine::Node> m_priceIcon;
    CCSafeObject<engine::ControlButton> m_collectButton;
};
