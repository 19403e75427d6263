#pragma once

#include "game/world/popups/TileMarchDialog.h"

/// What it takes to go fishing.
class FishingInfo : public TileMarchDialog {
public:
    static FishingInfo* create(const WorldCityInfo& tile);
    explicit FishingInfo(const WorldCityInfo& tile) : TileMarchDialog(tile) {}
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onClickButtonFish();

    CCSafeObject<engine::Node> buyu_icon;
    CCSafeObject<engine::Label> buyu_huafei;
};
