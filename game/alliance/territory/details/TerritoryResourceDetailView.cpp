/*
 * Shows a resource site of the alliance, first while it is built and later while members gather
 * there. A reply refills the entries with members and, depending on the state, with places. The
 * summary speaks of builders until the mine is open, and then of the stock and of what the
 * player's own march gathers. That march is found by the uuid of his troops among the entries, so
 * its figures depend on readDetail having run.
 */
#include "game/alliance/territory/details/TerritoryResourceDetailView.h"

#include "game/alliance/economy/AllianceScienceView.h"
#include "game/alliance/News.h"
#include "game/alliance/territory/TerritoryActions.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/Bonuses.h"
#include "game/models/State.h"
#include "game/texts/alliance/Territory.h"
#include "game/texts/alliance/TerritoryDetails.h"
#include "game/texts/world/Marches.h"
#include "game/texts/world/TileTips.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/texts/world/WorldTiles.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/WorldController.h"

using namespace engine;
using enum AllianceBuildingRef::State;

namespace {

constexpr TerritoryCrewNews mineNews{News::minersTapped, News::minersDismissed};

/// What the player's march gathers.
struct GatheringYield {
    int64_t hourly = 0, hourlyBonus = 0;  // the bonus comes on top
    int64_t haul = 0;
};

// Splits the march's speed, which already includes the bonus, into a base and a bonus. With a
// digSpeed of 0.5 per second and 20 percent, 1800 an hour divide by 1.2 into 1500, and the
// remaining 300 are the bonus.
GatheringYield yieldOf(const MarchInfo& march, float bonusPercent) {
    double hourly = std::round(march.digSpeed * 3600.0);
    double factor = 1 + bonusPercent / 100.0;
    // A bonus of -100 percent or less would make the divisor zero or negative, so no bonus is
    // split off then.
    double bonus = factor > 0 ? std::round(hourly - hourly / factor) : 0;
    double haul = march.gatheredBy(mapTime());
    // The haul is kept between 0 and what the march may dig; a negative digQuantity counts as 0.
    return {std::llround(hourly - bonus), std::llround(bonus),
            int64_t(std::clamp<double>(haul, 0, std::max(march.digQuantity, 0)))};
}

class TerritoryResourceDetailCell : public TerritoryCrewCell {
public:
    TerritoryResourceDetailCell() : TerritoryCrewCell(mineNews) {}

    void onTapped() override {
        // The note on research is an entry like the others, but stands for no march or place, so
        // its tap opens the alliance's science instead.
        if (m_entry->index == ResearchNote) openFullView(AllianceScienceView::create());
        else TerritoryCrewCell::onTapped();
    }
};

}  // namespace

bool TerritoryResourceDetailView::init() {
    // Read once, when the screen opens, and kept for all later summaries.
    m_bonusPercent = CCCommonUtils::getEffectValueByNum(Effect::GatheringOnTerritory);
    constexpr size_t rowsBehindFreedPlace = 2;  // another place, and the note on research
    return TerritoryCrewView::init(mineNews, rowsBehindFreedPlace);
}

void TerritoryResourceDetailView::readDetail(const Dictionary& detail) {
    TerritoryCrewView::readDetail(detail);
    addMembers(detail);
    int state = m_building.state();
    // A site under construction offers places as research allows. An empty or damaged one gets a
    // single free place, and only if no member is listed. In other states, such as while it is
    // being worked, none is added.
    if (state == Rising || state == Unfinished) addPlaces();
    else if ((state == Empty || state == Damaged) && m_entries.empty()) addFreePlace();
}

std::optional<TerritoryDetailView::Summary> TerritoryResourceDetailView::summary() const {
    if (m_building.isOpenMine()) return summaryOfGathering();
    auto builders = troopsFigure(Text::crewBuilders);
    switch (m_building.state()) {
        case Rising:
            return Summary{textFor(Text::stateBuilding),
                           textFor(Text::moreTroopsBuildFaster),
                           {durabilityFigure(), countdownFigure(textFor(Text::stateBuilding)), builders}};
        case Unfinished:
            return Summary{textFor(Text::stateUnfinished),
                           textFor(Text::resourceSiteIsUnfinished, m_building.name()),
                           {durabilityFigure(), builders}};
        default: return {};
    }
}

TerritoryDetailView::Summary TerritoryResourceDetailView::summaryOfGathering() const {
    // At an open mine this state means that somebody gathers, not that the building is attacked.
    bool isWorked = m_building.state() == Falling;
    auto* troops = isWorked ? ownTroops() : nullptr;
    auto* march = troops ? world().findMarch(troops->uuid) : nullptr;
    // Without troops of his own, or if the world does not know their march, the player sees zeros,
    // or the sign for unknown figures before the first reply.
    auto yield = march ? yieldOf(*march, m_bonusPercent) : GatheringYield{};
    return {textFor(isWorked ? Text::stateGathering : Text::stateReadyToGather),
            textFor(Text::gatherersCannotBeAttacked),
            {Figure{textFor(Text::resourceSiteRemaining), CC_CMDITOA(m_building.stockNow())},
             Figure{textFor(Text::gatheringSpeed) + ":", told(CC_CMDITOA(yield.hourly))},
             Figure{textFor(Text::gatheredAmount, ""), told(CC_CMDITOA(yield.haul))}},
            yield.hourlyBonus != 0 ? perHour(changeText(yield.hourlyBonus)) : ""};
}

void TerritoryResourceDetailView::showRows() {
    int state = m_building.state();
    TerritoryCrewCell::Setting setting{
        .building = MarchTarget(m_building.tile()),
        .status = state == Rising    ? textFor(Text::stateBuilding)
                  : state == Falling ? textFor(Text::stateGathering)
                                     : "",
        .invitation = textFor(m_building.isOpenMine() ? Text::sendToGather : Text::sendToBuildSite, m_building.standardName()),
        .offersSendingHome = isOwnOfficer() && state == Rising};
    if (m_building.isOpenMine())
        setting.tellIfShutOut = [yield = m_building.tile().superMine.tres] { return tellIfCastleIsTooLow(yield); };
    m_list->show<TerritoryResourceDetailCell>(m_entries, setting);
}
