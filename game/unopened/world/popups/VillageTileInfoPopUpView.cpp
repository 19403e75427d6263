/*
 * Shows a village from its map tile, with figures from two sources: the village's own record and a
 * copy of the tile. A refresh of the map renews the copy and the texts, or closes the popup if the
 * village is gone. Between refreshes a tick each second works out the gathered amount and the time
 * left of the boost from the clock. The soldiers come separately, in the answer to a request that
 * is sent only when a march of the player is found.
 */
#include "game/unopened/world/popups/VillageTileInfoPopUpView.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/items/bag/UseItemStatusView.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/castle/ResearchScreens.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/layout/Stretching.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/marches/TroopInformation.h"
#include "game/world/News.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/villages/Village.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

constexpr int gatheringBoost = 8;  // a kind of status
constexpr float roomOfTroops = 290;

// Keeps the estimate between 0 and what the tile holds, then drops the fraction: with 1000 on the
// tile, 1200.7 becomes 1000, 850.9 becomes 850 and -3 becomes 0.
int64_t gatheredOn(const WorldCityInfo& tile) {
    return int64_t(std::max(std::min(tile.gathering.gatheredBy(mapTime()), double(tile.resourceAmount)), 0.0));
}

/// The usual cell, with the soldiers' tier on it.
class VillageTroopInfo : public TroopArmyCell {
public:
    void setData(const Dictionary* soldiers) {
        constexpr int tierTag = 1;
        TroopArmyCell::setData(soldiers->text("armyId"), soldiers->integer64("count"));
        auto* tier = CCCommonUtils::getRomanSprite(rowFor(soldiers->text("armyId"))->integer("rank"));
        tier->setPosition(86, 26);
        // The old tier goes first, so that filling the same cell again does not pile up sprites.
        removeChildByTag(tierTag);
        addChild(tier, 1, tierTag);
    }
};

}  // namespace

bool VillageTileInfoPopUpView::init(const WorldCityInfo& tile) {
    // The copy is taken before anything else, since the methods called below read m_tile and not
    // the argument.
    m_tile = tile;
    if (!Village::at(tile.cityIndex) || !setLayout("VillageTileInfoPopUpView")) return false;
    // Without a march to ask about, the board gives up the room meant for the list of soldiers.
    // Both branches need the bound nodes, so the layout must be set by now.
    if (auto* march = tile.isOwn() ? nullptr : TileActions::ownMarchTo(tile.cityIndex)) askForTroops(march->uuid);
    else shortenBoard(m_buildBG, roomOfTroops);
    fillBy(&VillageTileInfoPopUpView::showVillage);
    observe(News::mapRefreshed, &VillageTileInfoPopUpView::showVillage);
    everySecond(&VillageTileInfoPopUpView::showProgress);
    closeOnTapOutside(m_buildBG);
    return true;
}

void VillageTileInfoPopUpView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_buildBG, m_nameAndLevelText, m_icon, m_capLabel, m_capText, m_speedText, m_speedAddText, m_introText,
                           m_alreadyGetText, m_speedTimeText, m_troopTitleText, m_listContainer, m_toolUseBtn));
    layout.member("yongyou", m_owner);
    layout.member("baohu_shu", m_protected);
    layout.member("yunshu_shu", m_stock);
    layout.member("caijishangxian", m_limit);
    layout.handler("onToolUseClick", this, &VillageTileInfoPopUpView::onToolUseClick);
}

void VillageTileInfoPopUpView::showVillage() {
    auto village = Village::at(m_tile.cityIndex);
    if (!village) return closeSelf();
    // If the world does not have the tile at the moment, the last copy stays in use. The update
    // must come before describe, which reads the copy.
    if (auto* tile = world().findTile(m_tile.cityIndex)) m_tile = *tile;
    describe(*village);
    // Gold cannot be boosted, as showProgress also tells, so the button for it is hidden.
    m_toolUseBtn->setVisible(m_tile.resourceType != Resource::Gold);
}

void VillageTileInfoPopUpView::describe(const Village& village) {
    auto& record = village.record();
    m_nameAndLevelText->setString(fmt::format("{} {} {} ({})", levelText(m_tile.resourceLevel),
                                              CCCommonUtils::getResourceProductByType(m_tile.resourceType), village.number(),
                                              placeText(m_tile.cityPos)));
    m_owner->setString(textFor(Text::villageOwner, m_tile.playerName));
    showIcon(m_icon, CCCommonUtils::getResourceIconByType(m_tile.resourceType), 30);
    m_introText->setString(
        textFor(record.resource == Resource::Gold ? Text::goldGatheringExplained : Text::conqueredVillageExplained));

    // The label gets an empty argument because the amount stands in a text of its own.
    m_capLabel->setString(textFor(Text::placeCapacity, ""));
    m_capText->setString(CC_CMDITOA(m_tile.resourceAmount));
    m_protected->setString(CC_CMDITOA(record.para3));
    m_stock->setString(CC_CMDITOA(village.stock()));
    m_limit->setString(textFor(Text::villageHoldsAtMost, CC_CMDITOA(village.capacity())));
    auto [plain, bonus] = village.output();
    m_speedText->setString(textFor(Text::placeYieldPerHour, CC_CMDITOA(plain)));
    // A bonus of 0 leaves the text blank, while one below 0 is still shown.
    m_speedAddText->setString(bonus != 0 ? perHour(changeText(bonus)) : "");
}

void VillageTileInfoPopUpView::showProgress() {
    m_alreadyGetText->setString(textFor(Text::gatheredAmount, CC_CMDITOA(gatheredOn(m_tile))));
    // Gold ends here with a fixed text, and the search for a boost is skipped.
    if (m_tile.resourceType == Resource::Gold) return m_speedTimeText->setString(textFor(Text::goldHasNoBoost));
    auto* boost = findObjectIn(tools().m_statusItems, gatheringBoost);
    // A missing status counts as ending at 0, which leaves no time and blanks the text. The
    // fraction is dropped below, so 0.9 seconds count as none too.
    double end = boost ? boost->number("endTime") : 0;
    auto left = int64_t(std::max(secondsUntil(end), 0.0));
    m_speedTimeText->setString(left > 0 ? textFor(Text::gatheringBoostEndsIn) + " " + CC_SECTOA(left) : "");
}

void VillageTileInfoPopUpView::askForTroops(const std::string& marchId) {
    m_troopTitleText->setVisible(true);
    // The list is made before the request goes out, because showTroops fills it without a check.
    m_troops = ListView::create(m_listContainer);
    sendAndThen(new WorldMarchDetailUpdateCommand(marchId), this, &VillageTileInfoPopUpView::showTroops);
}

void VillageTileInfoPopUpView::showTroops(NetResult* result) {
    m_troops->show<VillageTroopInfo>(result->getParams()->array("soldiers"));
}

void VillageTileInfoPopUpView::onToolUseClick() {
    // The view opened next takes only a constant and two texts, so nothing of this popup is needed
    // after it closes.
    closeSelf();
    openFullView(UseItemStatusView::create(gatheringBoost, textFor(Text::bonusGathering), textFor(Text::marchesGatherFaster)));
}
