/*
 * Shows a super mine of the alliance in a small popup and lets the player start its removal.
 * init() writes what stays the same, such as name, place and icon, and has refreshView() called
 * every second for what changes: state, time left, durability and stock. The popup closes when a
 * touch ends outside its background or when the removal is started.
 */
#include "game/unopened/alliance/territory/details/TerritoryResourceInfoView.h"

#include "game/alliance/territory/details/TerritoryRemoval.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/texts/alliance/Territory.h"
#include "game/texts/world/Marches.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/texts/world/WorldTiles.h"
#include "game/ui/controls/Offers.h"
#include "game/ui/pictures/Icons.h"
#include "game/world/map/MapOverlay.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

bool TerritoryResourceInfoView::init() {
    if (!setLayout("TerritoryResourceInfoView")) return false;
    auto& tile = m_mine.tile();
    // The tile holds only an index, which the world turns into a point for the title: territory's
    // short name in brackets, mine's name, place in brackets.
    Vec2 place = world().getPointByIndex(tile.cityIndex);
    m_nameAndLevelText->setString(fmt::format("({}) {} ({})", tile.territoryAbbr, m_mine.standardName(), placeText(place)));
    showIcon(m_icon, CCCommonUtils::getResourceIconByType(int(tile.superMine.tres)), 30);
    m_speedText->setString(textFor(Text::placeYieldPerHour, "0"));
    m_alreadyGetText->setString(textFor(Text::gatheredAmount, "0"));
    // Judged once, at opening; refreshView() does not look at the button again.
    offer(m_withdrawBtn, TerritoryRemoval::obstacleTo(m_mine));
    everySecond(&TerritoryResourceInfoView::refreshView);
    return true;
}

void TerritoryResourceInfoView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_buildBG, m_nameAndLevelText, m_workNode, m_defLabel, m_timeLabel, m_stockNode, m_icon, m_capText,
                           m_speedText, m_alreadyGetText, m_withdrawBtn));
    layout.handler("onWithdrawBtnClick", this, &TerritoryResourceInfoView::onWithdrawBtnClick);
}

void TerritoryResourceInfoView::onEnter() {
    // The pointer home is hidden while the popup is up. The map may be absent, and then there is
    // nothing to hide.
    if (auto* map = WorldMapView::instance()) map->getHomePointer()->setVisible(false);
}

void TerritoryResourceInfoView::onExit() {
    // Lets the overlay bring the direction up to date instead of simply showing the pointer again,
    // since this view does not know whether it should be seen.
    if (auto* map = WorldMapView::instance()) map->overlay().updateDirection();
}

void TerritoryResourceInfoView::refreshView() {
    bool isRising = m_mine.state() == AllianceBuildingRef::Rising;
    // Work is shown both while the building rises and while it stands unfinished; only the first
    // has a countdown, so the second gets a plain text in its place.
    m_workNode->setVisible(isRising || m_mine.state() == AllianceBuildingRef::Unfinished);
    m_defLabel->setString(textFor(Text::territoryDurability, CC_CMDITOA(m_mine.durabilityNow())));
    m_timeLabel->setString(isRising ? textFor(Text::stateBuilding) + ": " + CC_SECTOA(m_mine.secondsLeft())
                                    : textFor(Text::stateUnfinished));
    // The stock has a meaning only for an open mine, so its node is hidden otherwise, though the
    // number is still written.
    m_stockNode->setVisible(m_mine.isOpenMine());
    m_capText->setString(CC_CMDITOA(m_mine.stockNow()));
}

void TerritoryResourceInfoView::onTouchEnded(Touch* touch) {
    // Only the end of the touch counts: a finger that goes down outside and is lifted over the
    // background leaves the popup open.
    if (!isSeenAt(m_buildBG, touch->getLocation())) closeSelf();
}

void TerritoryResourceInfoView::onWithdrawBtnClick() {
    // The popup does not wait for the outcome of the removal.
    make<TerritoryRemoval>(m_mine)->start();
    closeSelf();
}
