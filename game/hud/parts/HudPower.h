#pragma once

#include "engine/widgets/Label.h"
#include "game/hud/HudNodes.h"

/// The player's power. It counts up when it grows, between flags that wave.
class HudPower : public engine::Object {
public:
    explicit HudPower(const HudNodes& nodes);

    void showPower();
    /// Lets the power count up to what it is now, as after training.
    void playAddPowerAni();
    /// Notes how much a building is about to bring.
    void expectGain(int power) { m_expectedGain = power; }

private:
    void controllerPowerAni();
    void playPowerAni(float);
    /// Shows the sum in large figures for a moment, and then in the usual ones.
    void playPowerAniEnd();
    void playPowerAniEnd2();
    void show(double power);

    const HudNodes& m_nodes;
    CCSafeObject<engine::Label> m_power;
    double m_lastPower = 0;  // shown before the present change
    double m_shown = 0, m_target = 0;
    int m_step = 1;
    int m_expectedGain = 0;
    bool m_isCounting = false;
};
