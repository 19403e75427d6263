#pragma once

#include "game/base/CCSafeObject.h"
#include "game/mail/reading/MailRows.h"
#include "game/ui/layout/CCAniNode.h"

/// An amount of a resource, or a count of the item whose id is `value`. `before` is written in front of the figure.
class DetectRewardPreviewCell : public MailFigureRow {
public:
    void setData(int type, int64_t value, int64_t count, const std::string& before = {});
};

/// What explorers have found; `itemId` is 0 for what is no item.
class ExploreRewardPreviewCell : public DetectRewardPreviewCell {
public:
    void setData(int type, int itemId, int64_t value);
};

/// Soldiers of a type whom they have lost.
class ExploreLossPreviewCell : public MailFigureRow {
public:
    void setData(const std::string& armId, int64_t count);
};

// Nothing in the game uses this class.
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
