#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/ArcPopupBaseView.h"

#include <optional>

/// About a building of the dragon village. It can be torn down here, or the work on it called off.
class DragonBuildView : public ArcPopupBaseView {
public:
    /// Null for a key without a building.
    static DragonBuildView* create(int key) { return engine::makeInitialised<DragonBuildView>(key); }
    bool init(int key);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void updateInfo();
    void onMoreClick();
    void onDestroyClick();
    void askWhetherToCancel();
    void onYesDestroy();
    void onFirstCancelQueue();
    void onLastCancelQueue();
    /// Whether the work on the building has ended, which the player is told then.
    bool tellIfWorkHasEnded();
    void onResetDesBtn();

    int m_key = 0;
    std::optional<int> m_queueId;  // of the work on it
    CCSafeObject<engine::Node> m_mainNode, m_yulantu, m_upBtn;
    CCSafeObject<engine::ControlButton> m_instantBtn;
    CCSafeObject<engine::Label> m_nameLabel, m_lvLabel, m_nextMsgLabel;
};
