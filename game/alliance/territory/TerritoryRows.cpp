/*
 * Draws the rows and cards of the territory list: a heading for each kind, pairs of buildings, and
 * one card each for banners and the boss. Headings only report a tap through the news and are
 * redrawn by `setData`; the other rows act themselves, by opening a view or starting a placement
 * on the tile they were given. What forbids an action is worked out as a text by the obstacle
 * functions, where empty means allowed, and the same text serves the button's look and the warning
 * after a tap. Counts and prices come from the player's alliance whenever they are needed.
 */
#include "game/alliance/territory/TerritoryRows.h"

#include "engine/scene/Actions.h"
#include "game/alliance/AllianceRules.h"
#include "game/alliance/News.h"
#include "game/alliance/OwnAlliance.h"
#include "game/alliance/territory/AllianceBannerManagerView.h"
#include "game/alliance/territory/TerritoryActions.h"
#include "game/alliance/territory/TerritoryBannerChoseView.h"
#include "game/alliance/territory/TerritoryUnlockTipsView.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/State.h"
#include "game/models/world/WorldCityType.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/alliance/Territory.h"
#include "game/texts/castle/RoomBuild.h"
#include "game/texts/items/Bag.h"
#include "game/texts/world/Realm.h"
#include "game/texts/world/TileMenus.h"
#include "game/texts/world/Wars.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/controls/Offers.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/TextColors.h"
#include "game/world/map/CityMoves.h"
#include "game/world/model/WorldCityInfo.h"
#include "game/world/tiles/OnlyAtHome.h"
#include "game/world/TileTexts.h"
#include "game/world/WorldTravel.h"

using namespace engine;

namespace {

std::string shareText(const char* key, int count, int most) { return textFor(key, CC_CMDITOA(count), CC_CMDITOA(most)); }

struct Heading {
    const char *title, *tipWhenReady, *tip;  // no tip where the card below says the same
};
// Indexed by `TerritoryKind`, so the order must follow that enum and a new kind needs an entry at
// its place.
constexpr Heading headings[TerritoryKind::Count] = {
    {Text::allianceFortresses, Text::chooseFortressForGround, Text::tapGroundForFortress},
    {Text::allianceResourceSites, Text::resourceSitePurpose, Text::resourceSiteNeedsFortress},
    {Text::numberedTower, Text::towerPurpose, Text::towerNeedsFortress},
    {Text::allianceWarehouse, Text::warehousePurpose, Text::warehouseNeedsFortress},
    {Text::allianceBanner, nullptr, Text::finishFortressFirst},
    {Text::allianceBoss, Text::allianceBossPurpose, Text::finishFortressFirst},
};

/// Says that one more of a kind can be placed; else empty.
std::string vacancyOf(int kind, bool awaitsFirstFortress) {
    if (kind == TerritoryKind::Fortresses && awaitsFirstFortress) return textFor(Text::fortressCanBePlaced);
    // Compares banners under construction, not all banners: with 1 of 2 being built the title
    // shows both numbers, with 2 of 2 it shows nothing.
    if (kind == TerritoryKind::Banners && ownAlliance().flagBuildCount < ownAlliance().flagBuildMax)
        return shareText(Text::bannersUnderConstruction, ownAlliance().flagBuildCount, ownAlliance().flagBuildMax);
    if (kind == TerritoryKind::Boss && ownAlliance().bossPutCount < ownAlliance().bossPutMax)
        return shareText(Text::bossCallsUsed, ownAlliance().bossPutCount, ownAlliance().bossPutMax);
    return {};
}

const char* whereToPlace(int type) {
    switch (type) {
        case TerritoryType::Fortress: return Text::whereToPlaceFortress;
        case TerritoryType::SuperMine: return Text::whereToPlaceSite;
        case TerritoryType::Tower: return Text::whereToPlaceTower;
        case TerritoryType::Warehouse: return Text::whereToPlaceWarehouse;
        default: return Text::whereToPlaceBanner;
    }
}

/// What a mine or a warehouse in use holds, or else the durability.
std::string valueOf(const AllianceTerritoryInfo& building) {
    // Numbers of the `stat`, which match the positions in the table of `territoryStateText`. Any
    // other state, such as one under construction, falls through to the durability.
    enum { Open = 3, Rested = 4, Gathered = 6 };
    bool yields = building.stat == Open || building.stat == Rested || building.stat == Gathered;
    if (building.type == TerritoryType::SuperMine && yields)
        return textFor(Text::resourceSiteRemaining) + CC_CMDITOA(building.tq);
    if (building.type == TerritoryType::Warehouse && building.stat == Open)
        return textFor(Text::warehouseContents) + CC_CMDITOA(building.resourceTotal);
    return textFor(Text::territoryDurability, CC_CMDITOA(building.curDef));
}

// What speaks against placing something; empty for nothing.

std::string obstacleOfOfficer() {
    // Comes before the rank, so during a kingdom war officers are refused too.
    if (state().isCrossFight) return textFor(Text::notDuringKingdomWar);
    return isAllianceOfficer() ? "" : textFor(Text::needsLeaderOrOfficer);
}

std::string obstacleToGrowth() {
    // The territory must be below the need of the next level; reaching it exactly already stops
    // growth.
    return ownAlliance().territoryNum < territoryForNextLevel() ? "" : textFor(Text::territoryLimitReached);
}

// Returns the first obstacle only, from the rank to the limits. `flagNum` counts against the total
// and `flagBuildCount` against those built at once: with 4 of 10 banners and 2 of 2 under
// construction, the player is told to finish those first.
std::string obstacleToBanner(bool hasFortress) {
    auto& alliance = ownAlliance();
    if (auto obstacle = obstacleOfOfficer(); !obstacle.empty()) return obstacle;
    if (!hasFortress) return textFor(Text::finishFortressFirst);
    if (alliance.flagNum >= alliance.flagBuildAllMax) return textFor(Text::allianceHasAllBanners);
    if (alliance.flagBuildCount >= alliance.flagBuildMax) return textFor(Text::finishBannersFirst);
    return obstacleToGrowth();
}

std::string obstacleToBoss(bool hasFortress) {
    auto& alliance = ownAlliance();
    if (auto obstacle = obstacleOfOfficer(); !obstacle.empty()) return obstacle;
    if (!hasFortress) return textFor(Text::finishFortressFirst);
    if (alliance.bossPutCount >= alliance.bossPutMax) return textFor(Text::bossCallsUsedUp);
    // Points equal to the price are enough.
    return alliance.alliancepoint < alliance.bossPrice ? textFor(Text::notEnoughAlliancePoints) : "";
}

/// Whether there is an obstacle, which the player reads then.
bool tellIfHindered(const std::string& obstacle) {
    if (!obstacle.empty()) CCCommonUtils::flyWarning(obstacle);
    return !obstacle.empty();
}

bool tellIfNoFortressIsPossible() {
    // The price is checked first and explained in a dialog; only an alliance that can pay hears
    // about the territory limit, as a passing warning.
    if (ownAlliance().alliancepoint >= priceOfFortress()) return tellIfHindered(obstacleToGrowth());
    YesNoDialog::showYesDialog(textFor(Text::fortressNeedsAlliancePoints));
    return true;
}

}  // namespace

// The heading

void AllianceTerritoryInfoCell::setData(int kind, bool isUnfolded, bool isReady, bool awaitsFirstFortress) {
    constexpr float foldedHeight = 76, tipHeight = 62;
    auto& heading = headings[kind];
    auto vacancy = vacancyOf(kind, awaitsFirstFortress);
    m_titleLabel->setString(textFor(heading.title, "") + (vacancy.empty() ? "" : " (" + vacancy + ")"));
    auto* tip = isReady ? heading.tipWhenReady : heading.tip;
    // A heading without a tip for its state, as for banners when ready, stays at the folded height
    // of 76 even when unfolded; with a tip it is 138 high.
    m_tipLabel->setVisible(isUnfolded && tip);
    if (tip) m_tipLabel->setString(textFor(tip));
    setHeight(m_tipLabel->isVisible() ? foldedHeight + tipHeight : foldedHeight);

    float angle = isUnfolded ? 90 : 0;
    // Stops a turn still under way, which would otherwise go on changing the angle set below.
    m_jiantouSpr->stopAllActions();
    // Turns the arrow smoothly only if the cell already showed this kind and is on stage. A cell
    // that is reused for another kind takes the angle at once. The comparison needs the old
    // `m_kind`, so the fields are updated last.
    if (kind == m_kind && isRunning()) m_jiantouSpr->runAction(actions::rotateTo(0.2f, angle));
    else m_jiantouSpr->setRotation(angle);
    m_kind = kind;
    m_isUnfolded = isUnfolded;
}

void AllianceTerritoryInfoCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_titleLabel, m_jiantouSpr, m_tipLabel));
}

void AllianceTerritoryInfoCell::onTapped() {
    // A tap on an unfolded kind chooses `None`. The choice is also kept in the state, apart from
    // the news that carries it, while the cell itself waits for the next `setData`.
    int unfolded = state().territorySelectedIndex = m_isUnfolded ? TerritoryKind::None : m_kind;
    post(News::territoryKindTapped, boxed(unfolded));
    playSoundEffect("currency");
}

// Two buildings

AllianceTerritoryCell::AllianceTerritoryCell() {
    setLayout("AllianceTerritoryCell");
    // The handlers are set once and refer to the slot, which is a member of this cell. They read
    // its building at the time of the tap, so they still fit after the cell gets other buildings.
    for (auto& slot : m_slots) {
        onTap(slot.coordinatesNode, [&slot] { openWorldTileAtHome(slot.building->pointId); });
        onTap(slot.lock, [&slot] { slot.explainLock(); });
    }
}

// Shows the buildings from `first` on, one for each slot. An odd number leaves the second slot
// empty: of 5 buildings, the row with `first` 4 shows the last one and passes null to the other
// slot.
void AllianceTerritoryCell::setData(const TerritoryBuildings& buildings, size_t first, int tileIndex) {
    constexpr float slotsHeight = 296, noteHeight = 104;
    m_tileIndex = tileIndex;
    for (size_t i = first; auto& slot : m_slots) slot.show(i < buildings.size() ? buildings[i++].get() : nullptr);
    // Puts the note under the last row of fortresses only. With 5 fortresses and two slots, the
    // row from 2 has none, as 4 is less than 5, and the row from 4 has it and grows to 400.
    m_note->setVisible(m_slots[0].isFortress() && first + slotCount >= buildings.size());
    setHeight(slotsHeight + (m_note->isVisible() ? noteHeight : 0));
}

void AllianceTerritoryCell::bindLayout(LayoutBinder& layout) {
    // The names in the layout count from 1, the slots from 0.
    for (size_t i = 0; i < m_slots.size(); ++i) m_slots[i].bind(layout, i + 1);
    layout.member("baolei_shuoming", m_note);
    layout.handler("OnPlaceBtnClick1", this, &AllianceTerritoryCell::OnPlaceBtnClick1);
    layout.handler("OnPlaceBtnClick2", this, &AllianceTerritoryCell::OnPlaceBtnClick2);
}

void AllianceTerritoryCell::OnPlaceBtnClick1() {
    playSoundEffect("currency");
    // No list has a banner in such a row: banners share a card.
    if (m_slots[0].building->type != TerritoryType::Banner) place(m_slots[0]);
    else if (!tellIfAbroad()) openFullView(TerritoryBannerChoseView::create(m_tileIndex));
}

void AllianceTerritoryCell::OnPlaceBtnClick2() {
    playSoundEffect("currency");
    place(m_slots[1]);
}

void AllianceTerritoryCell::place(const Slot& slot) const {
    // Being abroad is told first, and the checks stop there, so the player reads one message.
    // Points and territory are checked for fortresses alone.
    if (tellIfAbroad() || (slot.isFortress() && tellIfNoFortressIsPossible())) return;
    auto& building = *slot.building;
    // The casts count on the building's type and resource having the same numbers as the map's
    // enums.
    startPlacement({WorldCityType(building.type), building.uid, m_tileIndex, WorldResourceTypeLord(building.resType)});
}

void AllianceTerritoryCell::Slot::bind(LayoutBinder& layout, size_t number) {
    // Joins the stem and the slot's number, so that slot 1 finds `m_tNode1` and `zijin_xiaohao1`.
    auto member = [&](const char* stem, auto& holder) { layout.member(stem + CC_ITOA(number), holder); };
    member("m_tNode", node);
    member("m_picNode", picture);
    member("m_nameLabel", name);
    member("m_statPlaceLabel", state);
    member("m_defLabel", value);
    member("m_coordNode", coordinatesNode);
    member("m_coordLabel", coordinates);
    member("m_lockTipLabel", lockLine);
    member("m_lockNode", lock);
    member("m_statUnplaceLabel", freeLine);
    member("m_placeNode", placeNode);
    member("m_placeBtn", placeButton);
    member("zijin_xiaohao", price);
    member("zijin_icon", priceIcon);
}

void AllianceTerritoryCell::Slot::show(AllianceTerritoryInfo* shown) {
    // Stored even when null. The slot's node is then hidden with everything in it, and the rest
    // stays untouched.
    building = shown;
    node->setVisible(shown);
    if (!shown) return;
    name->setString(building->name);
    showIcon(picture, territoryPicture(building->type, building->resType), 110);
    // Clears what the last building left, because each of the three functions below sets only its
    // own parts.
    for (auto& line : {state, value, lockLine, freeLine}) line->setString("");
    for (auto& part : {coordinatesNode, lock, placeNode}) part->setVisible(false);
    // The lock is tested before the tile, so a locked building never offers a button, whatever its
    // `pointId`.
    if (!building->openFlag) showLocked();
    else if (building->pointId == 0) showFree();
    else showPlaced();
}

void AllianceTerritoryCell::Slot::showLocked() {
    constexpr Color3 red{109, 4, 4};
    // Red tells of a lock with conditions to meet. A mine locked by another mine shows the lock
    // too, but with the plain text in ink colour.
    bool hasConditions = isFortress() || (building->type == TerritoryType::Tower && building->markFlag);
    lock->setVisible(building->markFlag);
    lockLine->setString(textFor(hasConditions ? Text::buildingStillLocked : Text::cannotBePlacedNow));
    lockLine->setColor(hasConditions ? red : inkColor);
}

void AllianceTerritoryCell::Slot::showFree() {
    freeLine->setString(textFor(whereToPlace(building->type)));
    placeNode->setVisible(true);
    // Only rank and war count for the button here; the price and the territory limit of a fortress
    // are checked in `place` after the tap.
    offer(placeButton, obstacleOfOfficer());
    price->setString(isFortress() ? CC_CMDITOA(priceOfFortress()) : "");
    priceIcon->setVisible(isFortress());
    // A fortress has its price and icon in the same node, so the node stands further left.
    placeNode->setPositionX(isFortress() ? 24 : 77);
}

void AllianceTerritoryCell::Slot::showPlaced() {
    state->setString(territoryStateText(building->type, building->stat));
    // Uses the alarm colour for the states in which the alliance has to act, and the good one for
    // the rest.
    state->setColor(doesTerritoryNeedHelp(building->type, building->stat) ? alarmInkColor : goodInkColor);
    value->setString(valueOf(*building));
    coordinates->setString(placeText(building->pointId, nativeKingdom()));
    coordinatesNode->setVisible(true);
}

void AllianceTerritoryCell::Slot::explainLock() const {
    // Types without a case, such as the warehouse, give no explanation. A fortress passes on its
    // number, which `makeLocked` put into `count` for a placeholder.
    switch (building->type) {
        case TerritoryType::Fortress: return openPopup(TerritoryUnlockTipsView::create(building->name, building->count));
        case TerritoryType::SuperMine: return CCCommonUtils::flyWarning(textFor(Text::onlyOneResourceSite));
        case TerritoryType::Tower: return CCCommonUtils::flyWarning(textFor(Text::towerNeedsAnotherFortress));
    }
}

// The cards

void TerritoryCard::bindLayout(LayoutBinder& layout) {
    layout.member("Image_shaota", m_picture);
    layout.member("Text_tashu", m_count);
    layout.member("Text_shaota", m_name);
    layout.member("Text_jieshao", m_description);
    layout.member("Text_newjieshao", m_limit);
    layout.member("Button_1", m_placeButton);
    layout.member("Button_2", m_manageButton);
}

void AllianceBannerCard::setData(const TerritoryBuildings& banners, int tileIndex, bool isReady) {
    bool hasRoom = ownAlliance().flagNum < ownAlliance().flagBuildAllMax;
    showIcon(m_picture, "jianta_yes.png", 150);
    m_count->setString(shareText(ownAlliance().flagNum, ownAlliance().flagBuildAllMax));
    m_name->setString(textFor(Text::bannersOfAlliance));
    m_description->setString(textFor(Text::bannerExplained));
    m_limit->setString(hasRoom ? shareText(Text::bannersBuiltAtOnce, ownAlliance().flagBuildCount, ownAlliance().flagBuildMax)
                               : textFor(Text::allianceHasAllBanners));
    CCCommonUtils::setButtonTitle(m_placeButton, textFor(Text::constructBuilding));
    // Shows the obstacle as it is now; the handler below works it out again, since the alliance's
    // numbers may have changed by the time of the tap.
    offer(m_placeButton, obstacleToBanner(isReady));
    onTap(m_placeButton, [=] {
        playSoundEffect("currency");
        // Gives no flag, so the banner bears none.
        if (!tellIfAbroad() && !tellIfHindered(obstacleToBanner(isReady))) startBannerPlacement(tileIndex);
    });
    // Captures a copy of the list, whose safe pointers stay valid for the handler even if the
    // overview that owned the list is replaced.
    onTap(m_manageButton, [banners] {
        playSoundEffect("currency");
        openFullView(AllianceBannerManagerView::create(banners));
    });
}

void AllianceBossCard::setData(bool isReady) {
    // The row is dereferenced unchecked, so the alliance's `bossId` must be in the data table.
    auto& boss = *rowFor(ownAlliance().bossId);
    showIcon(m_picture, "icon_" + boss.text("monster") + ".png", 150);
    m_name->setString(textFor(boss.text("name")));
    m_description->setString(textFor(boss.text("description")));
    m_limit->setString(shareText(Text::bossCallsToday, ownAlliance().bossPutCount, ownAlliance().bossPutMax));
    // The shared layout has a second button, for which a boss has no use.
    m_manageButton->setVisible(false);
    CCCommonUtils::setButtonTitle(m_placeButton, textFor(Text::summonAllianceBoss));
    offer(m_placeButton, obstacleToBoss(isReady));
    onTap(m_placeButton, [=] {
        playSoundEffect("currency");
        // Calls left and points are read anew at the tap, while `isReady` is still the value from
        // when the card was filled.
        if (!tellIfHindered(obstacleToBoss(isReady))) CityMoves::gotoAddWorldBoss();
    });
}
