#pragma once

#include "game/common/prices/QuotedPrice.h"
#include "game/world/popups/TileMarchDialog.h"

/// What it takes to go fishing: bait, or gold where the player has none.
class FishingInfo : public TileMarchDialog {
public:
    static FishingInfo* create(const WorldCityInfo& tile);
    explicit FishingInfo(const WorldCityInfo& tile) : TileMarchDialog(tile) {}
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showPrice();
    void onClickButtonFish();
    AdvancePayment* pay() const override;

    QuotedPrice m_gold{0};
    CCSafeObject<engine::Node> buyu_icon;
    CCSafeObject<engine::Label> buyu_huafei;
};
