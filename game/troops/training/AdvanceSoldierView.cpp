/*
 * Lists the soldiers who come into question for a promotion and opens the promotion popup for the
 * type that is tapped. The list itself comes from the base class, which gets its layout and
 * purpose in init; the types come from listedTypes, and showSoldiers runs again when a promotion
 * begins.
 */
#include "game/troops/training/AdvanceSoldierView.h"

#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/texts/army/Barracks.h"
#include "game/troops/News.h"
#include "game/troops/training/AdvanceSoliderInfoView.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"

bool AdvanceSoldierView::init() {
    if (!SoldierListView::init("Soldiers_showjinjie.csb", RoomArmyMainItem::Purpose::Promotion)) return false;
    setTitleName(textFor(Text::soldierPromotion));
    observe(News::promotionBegan, &AdvanceSoldierView::showSoldiers);
    return true;
}

std::vector<std::string> AdvanceSoldierView::listedTypes() const {
    constexpr int neverPromoted = 2;
    int highestRank = GlobalData::getMaxRankLevel();
    std::vector<std::string> ids;
    // Types that already have the highest open rank are listed too; onTypeClick then tells why
    // they cannot rise.
    for (auto& [id, type] : state().armyList)
        if (type.free > 0 && type.isArmy && rankOf(type) <= highestRank && specialOf(type) != neverPromoted) ids.push_back(id);
    return ids;
}

void AdvanceSoldierView::onTypeClick(const ArmyInfo& type) {
    constexpr int lastRank = 10;
    // With 6 as the highest open rank, rank 5 opens the popup and rank 6 gets the hint to upgrade
    // the barracks. Rank 10 is told that there is nothing higher.
    if (rankOf(type) < GlobalData::getMaxRankLevel() && barracksLevel() != 1)
        openPopup(AdvanceSoliderInfoView::create(type.armyId));
    else
        CCCommonUtils::flyWarning(
            textFor(rankOf(type) == lastRank ? Text::soldiersHaveHighestRank : Text::upgradeBarracksToPromote));
}
