#pragma once

#include "engine/widgets/ScrollView.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

/// The day's points as a bar that grows from chest to chest.
class DailyPointBar : public CCAniNode {
public:
    DailyPointBar();

    /// How long the bar is for so many points: each chest is as far from the last, whatever it needs.
    static float getGoWidth(int points);
    /// Lays the chests out, with the bar where the player has last seen it.
    void reInitBoxInfo();
    /// Lets the bar catch up with the points.
    void startGrowing() { schedule(&DailyPointBar::grow); }
    /// The tip of the bar, in the window.
    engine::Vec2 tipPlace() const { return m_headNode->toWorld({}); }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    /// Builds the track with its chests.
    void addScrollChild();
    /// Points at a chest.
    void onShowHand(float x);
    void grow(float seconds);
    void showLength();
    void scrollTo(float x);

    float m_length = 0;
    int m_shownPoints = 0;
    bool m_pointsAtChest = false;
    Sheets m_sheets{Sheet::common(502)};
    CCSafeObject<engine::ScrollView> m_scroll;
    CCSafeObject<engine::NineSlice> m_track, m_progress;
    CCSafeObject<engine::Node> m_chestNode, m_headNode, m_sparkNode, m_handNode;
    CCSafeObject<engine::Label> m_pointLabel;
};
