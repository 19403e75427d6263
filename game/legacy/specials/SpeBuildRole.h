#pragma once

#include "game/legacy/specials/SpeBuild.h"

/// What one kind of special building shows and does; this one, nothing. It stands unseen below its building, and so hears news
/// and time while that is in the scene.
class SpeBuildRole : public CCAniNode {
public:
    explicit SpeBuildRole(SpeBuild& building) : m_building(building) {}

    virtual void onPlaced() {}
    virtual void onUnlocked() {}
    /// Whether a tap lies on something of its own, such as a bubble. Asked before each tap.
    virtual bool takesTouch(const engine::Touch*) { return false; }
    virtual void onPressed() {}
    virtual void onClickThis() {}

protected:
    /// Opens the ring of buttons, so high above the building's foot.
    void showRing(int height) const;
    void tellGuideOfTap() const;
    /// Adds the glow of a treasure.
    static void addTreasureGlow(engine::Node* parent, engine::Vec2 place);
    /// Lets a node call for attention for ever, with a rest in between.
    static void playShakeState(engine::Node* node, float restSeconds);

    SpeBuild& m_building;
};

/// Counts the seconds of a bubble that shows for five of them, and then rests.
class BubbleTimer {
public:
    explicit BubbleTimer(int restSeconds) : m_rest(restSeconds), m_seconds(restSeconds) {}

    /// Hides the bubble when its time is over. True when it is to be shown again.
    bool tick(engine::Node* bubble);
    void restart(int secondsGone = 0) { m_seconds = secondsGone; }
    /// Ends the rest: the bubble comes with the second tick from now.
    void endRest() { m_seconds = m_rest; }

private:
    int m_rest, m_seconds;
};
