/*
 * Remembers a march's state and target at construction and compares them with the stored march
 * later; an unknown march or start counts as not over, while `secondsLeft` gives 0 for an unknown
 * march.
 */
#include "game/world/marches/MarchWay.h"

#include "game/models/State.h"
#include "game/world/WorldController.h"

MarchWay::MarchWay(std::string uuid) : m_uuid(std::move(uuid)) {
    if (auto* march = world().findMarch(m_uuid)) m_course = courseOf(*march);
}

MarchWay::Course MarchWay::courseOf(const MarchInfo& march) { return {march.stateType, march.targetIndex}; }

bool MarchWay::isOver() const {
    auto* march = world().findMarch(m_uuid);
    return march && m_course && courseOf(*march) != m_course;
}

double MarchWay::secondsLeft() const {
    auto* march = world().findMarch(m_uuid);
    return march && !isOver() ? secondsUntil(march->endTime) : 0;
}
