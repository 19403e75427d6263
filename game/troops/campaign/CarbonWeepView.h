#pragma once

#include "engine/widgets/Label.h"
#include "game/common/prices/QuotedPrice.h"
#include "game/ui/popups/PopupBaseView.h"

class NetResult;

/// The sweep of the campaign: offers a new one with its time, price and rewards, or shows the one under way until it is
/// collected.
class CarbonWeepView : public PopupBaseView {
public:
    static CarbonWeepView* create(int currentStageId) { return engine::makeInitialised<CarbonWeepView>(currentStageId); }
    bool init(int currentStageId);

    // Nothing in the game calls these.
    engine::Node* getGuideNode(std::string_view) const { return nullptr; }

private:
    enum class Deed { Close, Start, Collect };

    void bindLayout(engine::LayoutBinder& layout) override;
    void fill();
    void askForOffer();
    void showOffer(NetResult* result);
    void showPrice();
    void showQueue(float = 0);
    void showRewards(const engine::Array& rewards);
    void onButtonClick();
    void onCloseClick();

    Sheets m_sheets{Sheet::newUI(2), Sheet::newUI(3)};
    int m_currentStageId = 0;
    Deed m_deed = Deed::Close;  // of the button
    int64_t m_fullPrice = 0;    // in gold, without an item for it
    QuotedPrice m_price{0};
    CCSafeObject<engine::Label> m_state, m_timeLabel, m_time, m_caption, m_priceText;
    CCSafeObject<engine::Node> m_offer, m_priceIcon, m_button;
    std::array<CCSafeObject<engine::Node>, 8> m_rewardSlots;
};
