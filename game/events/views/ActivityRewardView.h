#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

class ListRows;

/// The prizes of all ranks of an event.
class ActivityRewardView : public PopupBaseView {
public:
    /// What is ranked.
    enum Mode : int { Stage = 0, Total = 1, Alliances = 2, Players = 3 };

    /// Each of the prizes has its "reward", and the ranks "from" and "to"; those of the siege have one "rank", from 0.
    static ActivityRewardView* create(const engine::Array* prizes, Mode mode) {
        return engine::makeInitialised<ActivityRewardView>(prizes, mode);
    }
    bool init(const engine::Array* prizes, Mode mode);

    static bool hasPrizes(const engine::Array* prizes) { return prizes && !prizes->empty(); }

    /// Adds the rows of one of the prizes.
    static void addPrize(ListRows& rows, const engine::Dictionary* prize, Mode mode);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::NineSlice> m_viewBg;
    CCSafeObject<engine::Label> m_titleTxt;
    CCSafeObject<engine::Node> m_infoList;
};
