#pragma once

#include "engine/input/Touch.h"
#include "game/hud/HudNodes.h"

class QueueInfo;

/// The player's queues: what is built in the city, and the marches on the world map, of which two are shown until the player
/// unfolds the list.
class HudQueues : public engine::Object {
public:
    explicit HudQueues(const HudNodes& nodes);
    ~HudQueues() override;

    /// Shows anew what is built in the city, or takes it away.
    void updateBuildState(bool refill);
    /// Lists the marches. The menu of a tile or a march shortens the list: its title stands right below the first rows, and in a
    /// low window in their place. While a finger is on the list, it stays as it is: whatever is pressed there gets its tap.
    void onCreateCropSceneUI();
    /// Folds the list of marches, or unfolds it.
    void onCDExpansion();

private:
    void listAgain(float) { onCreateCropSceneUI(); }
    void listMarches();
    void addMarch(const QueueInfo& queue, int row);
    /// Lays the ground below the rows, and offers to unfold or fold them.
    void frameMarches(int shown);
    /// Lets the arrow on the map that points home, and the rolling notices, keep clear of the list and of a menu.
    void keepMarchesClear() const;

    const HudNodes& m_nodes;
    engine::Ref<engine::TouchListener> m_touches;
    bool m_isTouched = false;
    int m_marchCount = 0;
    bool m_isFolded = true;
};
