#pragma once

#include "engine/scene/Scene.h"
#include "engine/widgets/Label.h"
#include "game/hud/HudNodes.h"

#include <cstdint>

/// The player's gold: a number that counts up or down to a new value while its coin pulses.
class UIComponentGold : public engine::Layer, public engine::LayoutOwner {
public:
    static UIComponentGold* create(int64_t gold) { return engine::make<UIComponentGold>("gameUICoin", gold); }
    UIComponentGold(std::string_view layout, int64_t value);

    void setGoldValue(int64_t value);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void playAnimation(float);
    void pulse(bool pulses);
    void show(int64_t value);

    CCSafeObject<engine::Label> m_goldNum;
    CCSafeObject<engine::Node> m_goldIcon, m_goldStar;  // the sparkle at rest
    int64_t m_target = 0;
    int64_t m_shown = 0;
    bool m_isCounting = false;
};

/// The player's shards, which the code calls crystals. They count up or down as his gold does.
class UIComponentLongJing {
public:
    static UIComponentGold* create(int64_t crystals) { return engine::make<UIComponentGold>("gameUILongJing", crystals); }
};
