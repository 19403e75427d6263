#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

class ListRows;

/// What some ranks of an event win: a heading, and a line for each reward.
class ActivityRankReward : public CCAniNode {
public:
    /// The title names the first rank; a later `to` follows it. One that `standsApart` has a ribbon, and room below it.
    static ActivityRankReward* create(const engine::Array* rewards, const std::string& title, int from, int to,
                                      bool standsApart) {
        return engine::makeInitialised<ActivityRankReward>(rewards, title, from, to, standsApart);
    }
    bool init(const engine::Array* rewards, const std::string& title, int from, int to, bool standsApart);

    /// Adds a band of ranks, with its "from", "to" and "reward", to a list, in the middle of its width.
    static void addTo(ListRows& rows, const engine::Dictionary* band, bool standsApart, float listWidth = 560);

    float getTotalH() const { return getContentSize().height; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::NineSlice> m_ribbon;
    CCSafeObject<engine::Label> m_titleTxt;
};
