/*
 * Shows the player's power and lets it count up when it has grown. showPower decides between
 * setting the figure at once and starting controllerPowerAni. That runs two things side by side: a
 * scheduled step that raises the number, and pulses whose end calls playPowerAniEnd and
 * playPowerAniEnd2. These stop the counting, show the true sum and make the next animation
 * possible.
 */
#include "game/hud/parts/HudPower.h"

#include "engine/scene/Actions.h"
#include "engine/scene/Scheduler.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/State.h"

using namespace engine;

namespace {

constexpr float stepSeconds = 0.05f;
constexpr float restingSize = 40, countingSize = 60, endSize = 75;

double totalPower() { return std::max(player().getTotalPower(), 0.0); }

TimedAction* pulses(int count, float x, float y) {
    using namespace actions;
    return repeat(sequence({scaleTo(0.1f, x, y), scaleTo(0.1f, 1)}), unsigned(count));
}

}  // namespace

HudPower::HudPower(const HudNodes& nodes) : m_nodes(nodes) { nodes.bind("m_power", m_power); }

void HudPower::showPower() {
    double power = totalPower();
    // The first sum ever shown is not a gain, so it appears without counting.
    bool grows = m_lastPower > 0 && power > m_lastPower;
    if (grows && !m_isCounting) return controllerPowerAni();
    if (!grows) m_isCounting = false;
    // A rise during a running count lands here as well: the figure jumps to the new sum, and the
    // next step ends the count.
    m_lastPower = m_shown = m_target = power;
    show(power);
}

void HudPower::playAddPowerAni() {
    if (!m_isCounting) controllerPowerAni();
}

void HudPower::controllerPowerAni() {
    using namespace actions;
    m_isCounting = true;
    m_power->setFontSize(countingSize);
    m_target = totalPower();
    m_shown = m_lastPower;
    // With no earlier sum the count starts from the announced gain: a target of 5000 and a gain of
    // 800 begin at 4200.
    if (m_shown < 1 && m_expectedGain > 0) m_shown = std::max(m_target - m_expectedGain, 1.0);

    constexpr double widestGap = 1e9;
    constexpr int mostPulses = 9;
    int gap = int(std::clamp(m_target - m_shown, 0.0, widestGap));
    int count = std::clamp((gap + 1) / 2, 1, mostPulses);
    // A gap of 100 gives 9 pulses and a step of 100 / 18 = 5, so 20 steps take one second and the
    // pulses 1.8. A gap of 5 gives 3 pulses, and the step is raised from 0 to 1.
    m_step = std::max(gap / (2 * count), 1);

    // Actions left from an earlier run would otherwise call playPowerAniEnd in the middle of this
    // one.
    for (auto* node : {"m_pFlagL", "m_pFlagR", "m_powerBgNode"}) m_nodes[node]->stopAllActions();
    for (auto* flag : {"m_pFlagL", "m_pFlagR"}) m_nodes[flag]->runAction(sequence({delay(0.05f), pulses(count, 0.85f, 1)}));
    m_nodes["m_powerBgNode"]->runAction(sequence({delay(0.05f), pulses(count, 1.2f, 1.1f), call(this, &HudPower::playPowerAniEnd),
                                                  delay(0.3f), call(this, &HudPower::playPowerAniEnd2)}));
    Scheduler::shared().schedule(this, &HudPower::playPowerAni, stepSeconds);
}

void HudPower::playPowerAni(float) {
    // The last step may go past the target, as 98 in steps of 5 reaches 100; the next call sets
    // the exact sum.
    if (m_shown < m_target) return show(m_shown += m_step);
    m_target = std::max(m_target, totalPower());
    show(m_shown = m_target);
    Scheduler::shared().unschedule(this, &HudPower::playPowerAni);
    m_expectedGain = 0;
}

void HudPower::playPowerAniEnd() {
    // The pulses have the last word: whatever the count has reached, it stops here.
    Scheduler::shared().unschedule(this, &HudPower::playPowerAni);
    m_expectedGain = 0;
    m_power->setFontSize(endSize);
    show(totalPower());
}

void HudPower::playPowerAniEnd2() {
    m_isCounting = false;
    m_power->setFontSize(restingSize);
    m_lastPower = totalPower();
    show(m_lastPower);
}

void HudPower::show(double power) { m_power->setString(CC_CMDITOA(int64_t(power))); }
