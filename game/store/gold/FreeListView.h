#pragma once

#include "game/items/rewards/Reward.h"
#include "game/ui/popups/PopupBaseView.h"

/// What a gold pack has brought.
class FreeListView : public PopupBaseView {
public:
    /// `gifts` came with the pack's gold: its own, and those of a first purchase.
    static FreeListView* create(int packId, const std::vector<Reward>& gifts) {
        return engine::makeInitialised<FreeListView>(packId, gifts);
    }
    bool init(int packId, const std::vector<Reward>& gifts);

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    CCSafeObject<engine::Label> m_goldNumText;
    CCSafeObject<engine::Node> m_infoList;
};
