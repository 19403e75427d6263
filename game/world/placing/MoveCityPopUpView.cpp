/*
 * Lets the player place a city, village, item or boss on the map and settles how it is paid for.
 * `init` derives the type, which decides footprint, picture and price. Confirming goes through
 * `doClick`, which checks the ground, to `confirmMove`, which branches by type; payment then ends
 * in `useTool`, in win points or in gold. The steps that subclasses replace are virtual, and a
 * move that succeeds comes back to `onPlaced`. The counts of items are read anew at each step,
 * since they may change while the view is open.
 */
#include "game/world/placing/MoveCityPopUpView.h"

#include "game/alliance/AllianceManager.h"
#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/Castles.h"
#include "game/common/Items.h"
#include "game/common/texts/Names.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/items/ItemUse.h"
#include "game/texts/world/TileMenus.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/commands/MoveCommands.h"
#include "game/world/drawing/TilePictures.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/model/WinPointSkill.h"
#include "game/world/placing/PlacementChecks.h"
#include "game/world/ShakeController.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/villages/Village.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using enum MoveCityType;

namespace {

// A negative count is taken as none, so that sums and comparisons hold.
int countOf(int itemId) { return std::max(toolOf(itemId).getCNT(), 0); }
int goldPriceOf(int itemId) { return CCCommonUtils::getGoldBuyItem(std::to_string(itemId)); }
int winPointPrice() { return rowFor(WinPointSkill::Move)->integer("skill_point"); }
std::string pictureOfMonster(const Dictionary* monster) { return "icon_" + monster->text("monster") + ".png"; }

MoveCityType typeOfItem(int itemId) {
    auto* item = tools().findTool(itemId);
    // An item that isn't known, and the skill that moves the city, both count as a move of the
    // city.
    if (!item || itemId == WinPointSkill::Move) return City;
    // The enum counts from 1 where `type2` counts from 0: a `type2` of 3 gives `FieldItem`, 4.
    return item->type == ToolType::AllianceMonster ? AllianceMonster : MoveCityType(item->type2 + 1);
}

}  // namespace

bool MoveCityPopUpView::init(MoveCityType type, int itemId, std::optional<Vec2> start, int village) {
    m_itemId = itemId;
    m_type = itemId > 0 ? typeOfItem(itemId) : type;
    m_village = village;
    auto* view = WorldMapView::instance();
    // `footprint` reads the type and the village, so both are set before this. Without a world map
    // there is nothing to place on, and the view isn't made.
    if (!view || !initAt(view->getMap()->toNode(start.value_or(popups().getTouchPoint())), footprint())) return false;
    // Other types, such as `LargeItem`, get neither picture nor price. The boss gets a picture
    // below but no price, as it costs no item.
    if (m_type != City && m_type != AllianceBoss && !isWorldItem()) return true;

    auto* picture = CCLoadSprite::createSprite(pictureName(), true, CCLoadSpriteType::MonsterCards);
    if (m_type != City)
        CCCommonUtils::setSpriteMaxSize(picture, 170 * float(rowFor("world_node_scale")->number("alliance_monster")));
    addPicture(picture, {0, 30});
    if (m_type == AllianceBoss) return true;
    showPriceLine();
    // Keeps the price line true when the player's goods change while he is still choosing.
    refillAfter(this, StateKind::Goods, &MoveCityPopUpView::followItems);
    return true;
}

// Works on the footprint that `init` has set up, so it is called on a finished view. A move to the
// leader fixes the place; one to the territory only narrows the ground that is allowed. The final
// redraw shows the tiles under the new rule.
void MoveCityPopUpView::setAlMoveType(int type) {
    m_alMoveType = type;
    m_footprint.isLocked = type == WorldJump::ToLeader;
    if (type == WorldJump::ToTerritory) m_footprint.rule = PlacementRules::maySettleOnOwnGround;
    if (isAllianceMove()) showPriceLine();
    if (m_footprint.isLocked) CCCommonUtils::flyWarning(textFor(Text::placeNearLeaderFixed));
    reDraw();
}

void MoveCityPopUpView::onLockedDrag() {
    // The flag turns true at the first drag, so further drags stay silent instead of repeating the
    // warning.
    if (!std::exchange(m_hasToldOfLock, true)) CCCommonUtils::flyWarning(textFor(Text::placeNearLeaderFixed));
}

void MoveCityPopUpView::onExit() { CCLoadSprite::releaseDynamicResourceByType(CCLoadSpriteType::Goods); }

// What is placed

bool MoveCityPopUpView::isWorldItem() const { return m_type >= Item && m_type <= AllianceMonster && m_type != LargeItem; }

bool MoveCityPopUpView::isAllianceMove() const { return m_alMoveType != WorldJump::Nothing; }

PlacementView::Footprint MoveCityPopUpView::footprint() const {
    using namespace PlacementRules;
    // The city and the boss cover two by two tiles; a village that moves is also of type `City`
    // but takes one.
    if (m_type == AllianceBoss) return {.side = 2, .rule = maySettleOnOwnGround};
    if (m_type == AllianceMonster) return {.rule = maySettleOnOwnGround, .helpText = Text::allianceMonsterPlacingRule};
    return {.side = m_type == City && !isVillageMove() ? 2 : 1, .rule = maySettle};
}

std::string MoveCityPopUpView::pictureName() const {
    if (m_type == City && !isVillageMove()) return CCCommonUtils::getCityIconByLevel(city().getMainCityLv());
    switch (m_type) {
        case FieldItem: return resourcePicture(Resource::Food);
        case ResourceFieldItem: return resourcePicture(Resource::Gold);
        // Goes through two rows: the item's "para1" names the row of the monster, whose "monster"
        // names the picture.
        case AllianceMonster: return pictureOfMonster(rowFor(rowFor(m_itemId)->text("para1")));
        case AllianceBoss: return pictureOfMonster(rowFor(ownAlliance().bossId));
        // Reached by a village that moves, and by the items that found one.
        default: return CCCommonUtils::getVillageIconByLevel(villageLevel());
    }
}

/// The level of the village that moves. A new one looks like the player's best.
int MoveCityPopUpView::villageLevel() const {
    for (auto& village : Village::all())
        if (village.number() == m_village) return village.record().level;
    return city().getMaxLvByType(BuildingType::Village);
}

// What it costs

int MoveCityPopUpView::getFreeMoveItemId() { return ItemId::FreeMove; }

int MoveCityPopUpView::getMoveItemId() const {
    // The skill isn't a world item, so it yields the ordinary teleport here, which pays if the win
    // points fall short.
    if (isWorldItem()) return m_itemId;
    return isVillageMove() ? ItemId::VillageMove : ItemId::Move;
}

bool MoveCityPopUpView::canPayWithFreeMove() const {
    return !isWorldItem() && !isVillageMove() && countOf(getFreeMoveItemId()) > 0;
}

int MoveCityPopUpView::getItemNum() const {
    // With two ordinary teleports and one for newcomers this gives 3. For a village or a world
    // item only its own kind counts.
    return countOf(getMoveItemId()) + (canPayWithFreeMove() ? countOf(getFreeMoveItemId()) : 0);
}

bool MoveCityPopUpView::canPayWithWinPoints() const {
    return m_itemId == WinPointSkill::Move && player().winPoint >= winPointPrice();
}

// The first way to pay that applies is shown, and gold is the last resort. Call it again whenever
// the kind of move or the stock of items changes.
void MoveCityPopUpView::showPriceLine() {
    if (isAllianceMove()) showPrice(CCCommonUtils::getIcon(ItemId::AllianceMove), 1);
    else if (canPayWithWinPoints()) showPrice("icon_liansheng.png", winPointPrice());
    else if (getItemNum() > 0) showPrice(CCCommonUtils::getIcon(getMoveItemId()), 1);
    else showPrice("ui_gold.png", goldPriceOf(getMoveItemId()));
}

/// Shows the price anew, or closes the view when what was to be placed has been used up, maybe on another device.
void MoveCityPopUpView::followItems() {
    // A city or village stays open with no item left, for it can still be moved for gold; a world
    // item can't be bought here.
    if (isWorldItem() && getItemNum() < 1) closeSelf();
    else showPriceLine();
}

// Confirming and paying

void MoveCityPopUpView::doClick() {
    playSoundEffect("currency");
    // The newcomer's rule is tested only once the ground itself will do, so the player isn't told
    // of both at once.
    if (world().isCityCanSettle(getTileIndex(), m_footprint.side) && !tellIfClosedToNewcomer()) confirmMove();
}

bool MoveCityPopUpView::tellIfClosedToNewcomer() const {
    // Older castles pass at once. So does a young one that moves to its alliance within its own
    // kingdom, even near the throne.
    if (!PlacementRules::isCastleYoung() || (player().isInSelfServer() && isAllianceMove())) return false;
    auto tiles = PlacementRules::judge(getTilePoint(), m_type == City ? 2 : 1, m_footprint.rule);
    // One tile in the forbidden area is enough to refuse the whole place.
    bool isClosed = std::ranges::any_of(
        tiles, [](auto& place) { return world().isInFresherForbidenArea(world().getIndexByPoint(place.tile)); });
    if (isClosed) CCCommonUtils::tellInDialog(textFor(Text::youngCityNearThrone));
    return isClosed;
}

void MoveCityPopUpView::confirmMove() {
    if (m_type == City) return confirmCityMove();
    if (isWorldItem()) {
        if (getItemNum() > 0)
            YesNoDialog::show(textFor(Text::askToPlaceItem), Callback::create(this, &MoveCityPopUpView::useTool));
        return;
    }
    // For a boss the view stays open beneath the popup, which gets the chosen tile; without a boss
    // of the alliance nothing happens.
    if (m_type != AllianceBoss) closeSelf();
    else if (ownAlliance().bossId > 0) openPopup(AllianceBossCheckTile::create(getTileIndex()));
}

// Tries the ways to pay in turn. Win points and alliance moves go ahead without a question, an
// item asks first, and gold comes last: at a price of 2000, a player with 1500 is led to the shop
// instead of being asked.
void MoveCityPopUpView::confirmCityMove() {
    int price = goldPriceOf(getMoveItemId());
    if (canPayWithWinPoints()) {
        sendAndWait(new WinPointsUseCommand(WinPointSkill::Move, getTileIndex()), this, &MoveCityPopUpView::onPlaced);
    } else if (isAllianceMove()) {
        useTool();
    } else if (getItemNum() > 0) {
        YesNoDialog::show(textFor(Text::askToTeleportHere), Callback::create(this, &MoveCityPopUpView::useTool));
    } else if (player().gold < price) {
        YesNoDialog::gotoPayTips();
    } else {
        YesNoDialog::showButtonAndGold(questionOfPrice(), Callback::create(this, &MoveCityPopUpView::confirmBuy),
                                       textFor(Text::buyAndUse), price);
    }
}

std::string MoveCityPopUpView::questionOfPrice() const { return textFor(Text::askToBuyItem); }

void MoveCityPopUpView::useTool() {
    playSoundEffect("currency");
    int itemId = getMoveItemId();
    // The newcomer's teleport is spent before the ordinary one, which stays useful later.
    if (isAllianceMove()) itemId = ItemId::AllianceMove;
    else if (canPayWithFreeMove()) itemId = getFreeMoveItemId();

    // Counts again, because the item may have gone while the dialog was open. Then an alliance
    // move closes the view, while others leave it open to choose again.
    if (countOf(itemId) > 0) doWhenHasItem({getTileIndex(), toolOf(itemId).uuid, m_mailUid, m_alMoveType, m_village});
    else if (isAllianceMove()) closeSelf();
}

void MoveCityPopUpView::doWhenHasItem(const CityMoveOrder& order) {
    // The callback holds a reference, so the view outlives the wait for the server even if it is
    // closed meanwhile. An override has to see to `onPlaced` itself, or the view stays open after
    // the move.
    auto then = [kept = Ref(this)] { kept->onPlaced(); };
    if (isWorldItem()) CityMoves::afterAddWorldItems(order, then);
    else CityMoves::afterCityMove(order, then);
}

/// Forgets the monsters that a shake has found, for they lay around the city's former place, and closes the view.
void MoveCityPopUpView::onPlaced() {
    if (m_type == City && !isVillageMove()) shaking().monsters.clear();
    closeSelf();
}

void MoveCityPopUpView::confirmBuy() {
    playSoundEffect("diamonds");
    doWhenUseMoney();
}

void MoveCityPopUpView::doWhenUseMoney() {
    // Carries the village, 0 for the city, but no kind of alliance move: those have turned off to
    // `useTool` in `confirmCityMove`.
    auto* command = new WorldCityMoveGoldCommand(getTileIndex(), m_village);
    command->addMailUid(m_mailUid);
    sendAndWait(command, this, &MoveCityPopUpView::onPlaced);
}
