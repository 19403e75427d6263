/*
 * Shows the soldiers of a march as a file of figures and plays its battle. The constructor settles
 * the line first, then places hidden figures along it. Each move sets the army's place and reveals
 * the figures that have passed the gate. The first fight reveals the rest and lets arrows fly if
 * the target has defenders; every call drops the figures whose soldiers have all died.
 */
#include "game/world/marches/MarchArmy.h"

#include "game/base/CCMathUtils.h"
#include "game/base/Lists.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/ui/controls/Taps.h"
#include "game/world/marches/MarchCourse.h"
#include "game/world/marches/Missiles.h"

using namespace engine;
using enum WorldCityType;

namespace {

constexpr int64_t soldiersPerFigure = 200;
constexpr float firstFigure = 5, figurePitch = 70;

/// A rally walks as its leader's soldiers, and fights with all.
int figureCountOf(const MarchInfo& march) {
    int64_t count = 0;
    for (auto& [kind, soldiers] : march.displayState == MarchDisplay::Fighting ? march.soldiers : march.leaderSoldiers)
        count += soldiers.total;
    // 199 soldiers give 1 figure, 200 give 2, and none at all still give 1. The sum is clamped
    // before it is narrowed to int.
    return int(std::clamp<int64_t>(count / soldiersPerFigure + 1, 1, Soldier::Catapult));
}

bool hasDefenders(WorldCityType target) {
    constexpr WorldCityType defended[] = {PlayerCity,       ResourcePoint,  Throne,  ZodiacBuilding,
                                          AllianceFortress, AllianceBanner, Village, Trebuchet};
    return std::ranges::count(defended, target) > 0;
}

}  // namespace

MarchArmy::MarchArmy(const MarchInfo& march) : m_line(MarchCourse::lineOf(march)), m_isSlowed(march.slowDown) {
    setScale(1.5f);
    // A march has turned by the time it fights, but its soldiers still face the enemy.
    if (march.displayState == MarchDisplay::Fighting && march.stateType == MarchState::Returning)
        std::swap(m_line.start, m_line.end);
    initArmy(march);
}

void MarchArmy::initArmy(const MarchInfo& march) {
    float angle = CCMathUtils::getAngle(m_line.end, m_line.start), radians = angle * radiansPerDegree;
    Vec2 backwards{std::cos(radians), std::sin(radians)};
    for (int kind = Soldier::Footman, last = figureCountOf(march); kind <= last; ++kind) {
        auto* figure = Soldier::create(march, kind, angle);
        // Kind 3 stands 5 + 70 × 2 = 145 behind the march's place, which the army's scale of 1.5
        // makes 217.5 on the map.
        figure->setPosition(backwards * (firstFigure + figurePitch * float(kind - 1)));
        figure->setVisible(false);
        // When the file trails upwards the order falls with the kind, so that figures further back
        // are drawn behind those ahead.
        addChild(figure, backwards.y > 0 ? -kind : kind);
        m_phalanxes.push_back({kind, figure});
    }
}

void MarchArmy::moveTo(Vec2 place) {
    setPosition(place);
    for (auto& [kind, figure] : m_phalanxes) {
        if (!figure->isVisible()) comeOutOfGate(*figure);
        if (m_isSlowed) figure->throwUpMud();
    }
}

/// Shows a figure once it has left the gate: those of a march appear one by one.
void MarchArmy::comeOutOfGate(Soldier& figure) const {
    constexpr float gate = 49.5f, threshold = 20;
    // A figure at the line's start is 49.5 out. On a line of 500, a figure 540 from the end is 9.5
    // out and fades in; at 525 it is 24.5 out and shows at once, as when the march was already
    // under way.
    float out = m_line.start.distance(m_line.end) + gate - localTransform().apply(figure.getPosition()).distance(m_line.end);
    if (out <= 0) return;
    figure.setVisible(true);
    if (out >= threshold) return;
    figure.setOpacity(0);
    figure.runAction(actions::fadeIn(1.2f));
}

bool MarchArmy::isTappedAt(Vec2 place) const {
    return isSeenAt(this, place) && GuideController::share()->getCurGuideID().empty();
}

float MarchArmy::fight(const MarchInfo& march) {
    constexpr float battleSeconds = 10;
    // Later calls bring new losses but must not start the arrows again.
    if (!std::exchange(m_isAttacking, true)) attck(march);
    beAttacked(march);
    return battleSeconds;
}

void MarchArmy::attck(const MarchInfo& march) {
    using namespace actions;
    for (auto& [kind, figure] : m_phalanxes) figure->setVisible(true);
    if (!hasDefenders(march.targetType)) return;
    // Turns the map's place into the army's own coordinates: 150 away on the map is 100 here.
    Vec2 defenders = (MarchCourse::defendersPlaceOf(march) - getPosition()) / getScale();
    cityAttack(defenders);
    // Volleys fly at once and after about 0.4, 3, 5.6 and 8.2 seconds, within the ten that `fight`
    // reports.
    runAction(sequence({delay(0.4f), repeat(sequence({call([=, this] { cityAttack(defenders); }), delay(2.6f)}), 4)}));
}

void MarchArmy::cityAttack(Vec2 defenders) {
    constexpr int arrowsInVolley = 20;
    for (int arrow = 0; arrow < arrowsInVolley; ++arrow)
        Arrow::create(this)->attack(scattered(defenders + Vec2{20, 0}, 40, 20), somewhereAround({}));
}

void MarchArmy::beAttacked(const MarchInfo& march) {
    for (auto& [kind, figure] : m_phalanxes) {
        // A kind without soldiers on record keeps its figure standing, and so does one with a
        // single survivor.
        auto* soldiers = findIn(march.soldiers, kind);
        if (soldiers && soldiers->total > 0 && soldiers->dead >= soldiers->total) figure->dead();
    }
}
