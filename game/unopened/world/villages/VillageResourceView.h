#pragma once

#include "engine/widgets/CheckBox.h"
#include "game/buildings/income/VillageYield.h"
#include "game/castle/popups/RoomBase.h"

#include <optional>

/// Lets the player choose what a village yields. The server hears of it when he leaves.
class VillageResourceView : public RoomBase {
public:
    static VillageResourceView* create(int tile) { return engine::makeInitialised<VillageResourceView>(tile); }
    bool init(int tile);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onExit() override;
    void choose(VillageYield yield);
    void markChosen(int yield);

    int m_tile = 0;
    std::optional<VillageYield> m_choice;
    CCSafeObject<engine::ControlButton> m_woodButton, m_foodButton, m_ironButton;
    CCSafeObject<engine::CheckBox> m_woodBox, m_foodBox, m_ironBox;
};
