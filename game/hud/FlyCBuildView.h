/*
 * Offers two ways to fill one banner: onShowInfo shows those of its two gains that are above zero,
 * onShowPowerInfo shows power alone, whatever its sign. Each call overwrites the values and plays
 * the banner again, so one instance can be reused.
 */
#pragma once

#include "engine/widgets/Label.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

#include <cstdint>

/// The banner that says what a finished building has brought: experience and power.
class FlyCBuildView : public CCAniNode {
public:
    static FlyCBuildView* create() { return engine::makeInitialised<FlyCBuildView>(); }
    bool init();

    void onShowInfo(int exp, int power);
    void onShowPowerInfo(float power);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showItems(bool exp, bool power);
    void addSparks(float);

    CCSafeObject<engine::Node> m_expItemNode, m_powerItemNode;
    CCSafeObject<engine::Node> m_expNode, m_powerNode, m_particleNode;
    CCSafeObject<engine::Label> m_expName, m_expValue, m_powerName, m_powerValue;
};
