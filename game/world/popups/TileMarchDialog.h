#pragma once

#include "game/world/tiles/BaseTileInfo.h"

/// Base of the dialogs that send a march without soldiers to their tile.
class TileMarchDialog : public BaseTileInfo {
protected:
    using BaseTileInfo::BaseTileInfo;
    bool init(std::string_view layout);
    void bindLayout(engine::LayoutBinder& layout) override;

    /// What a march costs, by `Resource`, is taken ahead.
    void sendMarch(MarchMethodType type, const std::vector<std::pair<int, int64_t>>& price = {}) const;

private:
    Sheets m_sheets{Sheet::common(206)};
};
