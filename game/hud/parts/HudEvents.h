#pragma once

#include "game/hud/HudNodes.h"

/// The entries at the HUD's sides that come and go with events, the testers' button, and notes on what is going on.
class HudEvents : public engine::Object {
public:
    explicit HudEvents(const HudNodes& nodes) : m_nodes(nodes) {}

    /// Shows what may have begun or ended since the last second.
    void updateTime();
    /// Places the offers. On the world map they make room for what is open there, such as the buttons that place a city.
    void placeOffers();
    /// Shows the testers' button, in builds that have it.
    void offerFeedback();
    /// Lights the testers' button once a comment is there.
    void setTestFBFlame();
    void showFeedbackTime();
    /// Shakes the entry of the monsters' siege while that lasts.
    void callToSiege();
    /// Takes the gold offer away.
    void resetGoldActivityBox();
    /// Says which building to choose next for a move.
    void onShowMoveBuild();
    /// Tells the player that he has shared something on a social network.
    void pushFeedSuccess();

private:
    void showEvents(bool haveRoom);
    void sortButtonNode();
    /// Puts the entries that are seen one above the other. What would reach the ceiling begins another column to the left.
    void pile(HudNodes::Names entries, engine::Vec2 lowest, float ceiling);
    void delayShowTip(float);

    const HudNodes& m_nodes;
    bool m_isCalling = false;
};
