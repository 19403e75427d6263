/*
 * Supplies the placement overlays for fortress, tower, super mine, warehouse and banner. Each init
 * passes PlacementView a footprint with its rule and refusal text, and adds pictures only after
 * that has succeeded. Confirming reads the tile chosen at that moment. Tower, mine and warehouse
 * send their command at once, the fortress asks first, and the banner hands over to
 * TerritoryCheckTile, which takes the payment.
 */
#include "game/world/placing/TerritoryPlacementViews.h"

#include "game/alliance/AllianceRules.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/commands/PlacementCommands.h"
#include "game/world/drawing/TilePictures.h"
#include "game/world/marches/AllianceAreas.h"
#include "game/world/placing/PlacementChecks.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using namespace PlacementRules;

namespace {

constexpr Vec2 halfTile = WorldGeometry::halfTile;
constexpr Vec2 aboveGround{0, 48};  // the pictures have their ground in the lower half

void showTowerRanges(bool show) {
    // The map may have gone by the time a view leaves, so its absence is accepted here.
    if (auto* view = WorldMapView::instance()) view->allianceAreas().onShowTowerRange(show);
}

// Common end of the orders sent from this file: the view stays open while the command is under way
// and is closed through the callback.
void order(PlacementView& view, CommandBase* command) {
    playSoundEffect("currency");
    sendAndWait(command, &view, &PlacementView::closeSelf);
}

}  // namespace

bool AllianceAreaPopupView::init(const std::string& uid, int index) {
    m_uid = uid;
    // Fails when there is no map; the pictures below need the layout that this call loads.
    if (!initOnTile(index, {.side = 2, .rule = mayHoldFortress, .closesOnTapOutside = false, .refusal = Text::fortressIsRefused}))
        return false;
    auto* fortress = CCLoadSprite::createSprite("world_baolei.png");
    fortress->setScale(0.95f);
    startPulsing(fortress);
    addPicture(fortress, aboveGround);
    return true;
}

void AllianceAreaPopupView::onConfirmBtnClick() {
    playSoundEffect("determine");
    auto question = textFor(Text::askToPlaceFortress, CC_CMDITOA(priceOfFortress()));
    // Agreement leads to doBuy, which reads the tile and sends the order; until then nothing has
    // been sent.
    if (auto* dialog = YesNoDialog::show(question, Callback::create(this, &AllianceAreaPopupView::doBuy)))
        dialog->showCancelButton();
}

void AllianceAreaPopupView::onCancelBtnClick() {
    playSoundEffect("cancel");
    closeSelf();
}

void AllianceAreaPopupView::doBuy() { order(*this, new WorldAllianceAreaCreateCommand(getTileIndex(), m_uid)); }

bool QoAddTowerPopup::init(const std::string& uid, int index) {
    m_uid = uid;
    if (!initOnTile(index, {.rule = mayHoldTower, .refusal = Text::towerIsRefused})) return false;
    // Handed over during init, since the base class puts the outline on the map in onEnter.
    showOutline(AllianceAreas::createOutline(AllianceAreas::towerReach, true));
    addPicture(CCLoadSprite::createSprite("allianceTower.png"), aboveGround);
    return true;
}

void QoAddTowerPopup::update(float seconds) {
    PlacementView::update(seconds);
    // Asked for again on each update while the view is open; onExit takes it back.
    showTowerRanges(true);
}

void QoAddTowerPopup::onExit() {
    // The base class removes the outline here; without this call it would stay on the map.
    PlacementView::onExit();
    showTowerRanges(false);
}

void QoAddTowerPopup::onConfirmBtnClick() { order(*this, new WorldTowerCreateCommand(getTileIndex(), m_uid)); }

bool StorePlacementView::initWithLook(int index, int look) {
    // Middles of the four tiles, seen from the middle of the footprint: bottom, left, top, right.
    // Part 0 is the main tile.
    constexpr Vec2 quarters[] = {{0, -halfTile.y}, {-halfTile.x, 0}, {0, halfTile.y}, {halfTile.x, 0}};
    if (!initOnTile(index, {.side = 2, .rule = mayHoldStore, .refusal = Text::siteIsRefused})) return false;
    // Counts down so that the bottom part is added last and is drawn over those behind it.
    for (int part = 3; part >= 0; --part) {
        for (auto& [name, offset] : getCityPicArr(part, 0, false, look)) {
            auto* picture = CCLoadSprite::createSprite(name);
            picture->setAnchorPoint({});
            // The anchor is the picture's lower left corner, hence the step back by half a tile
            // from the tile's middle. For part 0 that gives (-halfTile.x, -2 * halfTile.y) plus
            // the picture's own offset.
            addPicture(picture, quarters[part] - halfTile + offset);
        }
    }
    return true;
}

bool SuperMinePopupView::init(WorldResourceTypeLord resource, int index) {
    // A makeshift record with just the type and the resource, enough to look up the picture row as
    // for a mine on the map. The same resource is kept for the order.
    WorldCityInfo mine;
    mine.cityType = WorldCityType::AllianceSuperMine;
    mine.superMine.tres = m_resource = resource;
    return initWithLook(index, getPicIdByCityInfo(mine));
}

void SuperMinePopupView::onConfirmBtnClick() {
    order(*this, new WorldTerritoryResCreateCommand(getTileIndex(), int(m_resource)));
}

bool WareHousePopupView::init(int index) {
    constexpr int finishedWarehouse = 44991;
    return initWithLook(index, finishedWarehouse);
}

void WareHousePopupView::onConfirmBtnClick() { order(*this, new WorldTerritoryWarehouseCreateCommand(getTileIndex())); }

bool TerritoryBannerPopupView::init(int index, const std::string& flag) {
    m_flag = flag;
    auto& rules = world().territory;
    if (!initOnTile(index, {.rule = mayHoldBanner,
                            .closesOnTapOutside = false,
                            .refusal = Text::bannerIsRefused,
                            .helpText = rules.bannerLayout != 0 ? Text::bannerPlacingRule : nullptr}))
        return false;
    // Must follow initOnTile, which sets the general title.
    setTitleName(textFor(Text::allianceBanner));
    // Shows the ground the banner would take: a range of 7 gives a reach of 3, one less than
    // mayHoldBanner searches for adjoining ground.
    showOutline(AllianceAreas::createOutline(rules.bannerRange / 2, true));
    addPicture(CCLoadSprite::createSprite("allianceBanner.png"), aboveGround);
    return true;
}

void TerritoryBannerPopupView::onConfirmBtnClick() {
    playSoundEffect("currency");
    // This view stays open below, so whoever closes the price popup can go on choosing a place.
    openPopup(TerritoryCheckTile::create(getTileIndex(), m_flag));
}
