#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

/// A reward's picture and count on a small bar.
class ReportNormalRewardCell : public CCAniNode {
public:
    /// In this mode the count has no "+".
    static constexpr int bare = 2;

    static ReportNormalRewardCell* create(int type, int64_t count, int value, int mode) {
        return engine::make<ReportNormalRewardCell>(type, count, value, mode);
    }
    ReportNormalRewardCell(int type, int64_t count, int value, int mode);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Node> m_icon;
    CCSafeObject<engine::Label> m_count;
};
