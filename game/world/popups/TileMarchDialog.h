#pragma once

#include "game/world/tiles/BaseTileInfo.h"

class AdvancePayment;

/// Base of the dialogs that send a march without soldiers to their tile.
class TileMarchDialog : public BaseTileInfo {
protected:
    using BaseTileInfo::BaseTileInfo;
    bool init(std::string_view layout);
    void bindLayout(engine::LayoutBinder& layout) override;

    void sendMarch(MarchMethodType type) const;
    /// Takes what the march costs ahead of the answer.
    virtual AdvancePayment* pay() const = 0;

private:
    Sheets m_sheets{Sheet::common(206)};
};
