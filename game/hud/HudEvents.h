#pragma once

#include "game/hud/HudNodes.h"

/// The entries at the HUD's sides that come and go with events, and the countdown of the testers' button.
class HudEvents : public engine::Object {
public:
    explicit HudEvents(const HudNodes& nodes) : m_nodes(nodes) {}

    /// What may have begun or ended since the last second.
    void updateTime();
    void showFeedbackTime();
    /// Shakes the entry of the monsters' siege while that lasts.
    void callToSiege();

private:
    void showEvents(bool haveRoom);
    void sortButtonNode();

    const HudNodes& m_nodes;
    bool m_isCalling = false;
};
