/*
 * Runs the menu of a village on the map, whose buttons depend on whether nobody, the player, an
 * ally or a stranger holds it. It shows what the map knows at once, then asks for the detail and
 * redraws when that or a refreshed map comes. In each frame it updates the player's yields and
 * asks again when the holder has changed or the gathering should be over. Taps lead to the
 * village's views or to the shared steps in TileActions.
 */
#include "game/world/tiles/menus/VillageTile.h"

#include "game/alliance/AllianceManager.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/equipment/ArtifactManagePopView.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/models/city/MarchQueueType.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/world/TileMenus.h"
#include "game/texts/world/Villages.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/marches/MarchSprites.h"
#include "game/world/News.h"
#include "game/world/popups/OtherResourceTileInfoPopUpView.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/TileTexts.h"
#include "game/world/villages/Village.h"
#include "game/world/villages/VillageActions.h"
#include "game/world/villages/VillageExplain.h"
#include "game/world/villages/VillageManagePopView.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using namespace TileActions;
using enum TileButtonState;

bool VillageTile::init() {
    if (!NewBaseTileInfo::init()) return false;
    // The menu is filled from the map's record first, so it is usable before the detail requested
    // below arrives.
    updateView();
    addToParent();
    observe(News::mapRefreshed, &VillageTile::updateView);
    requestDetail();
    scheduleUpdate();
    return true;
}

Node* VillageTile::getNodeByType(std::string_view name) const {
    // Other names get null, as does any name before the menu is open. A burning village shows
    // PutOutFire in place of Build.
    return name == "build" && isOpened() ? getButtonByState(Build) : nullptr;
}

// Whose it is

bool VillageTile::isReinforced() const { return hasQueueTo(getTileIndex(), QueueType::Supporting); }

// A lord of whom the world has no record counts as nobody here, whereas march() goes by the name
// on the tile alone.
VillageTile::Holder VillageTile::getState() const {
    if (tile().isOwn()) return Holder::Player;
    auto* holder = findIn(world().playerTiles, tile().playerName);
    if (tile().playerName.empty() || !holder) return Holder::Nobody;
    return holder->relation == Relation::Ally ? Holder::Ally : Holder::Stranger;
}

void VillageTile::update(float) {
    if (isClosing()) return;
    if (isLost()) return closeThis();
    // The smaller amount ends the work: with a digQuantity of 5000 and 3000 in the village, it is
    // over at 3000.
    int most = std::min(tile().gathering.digQuantity, tile().resourceAmount);
    // Before the amounts are known, most is 0 and zero gathered would already reach it; the test
    // for more than 0 prevents that.
    bool isEmptied = !tile().isOwn() && most > 0 && gatheredBy(tile().gathering) >= most;
    // m_holder changes only in updateView, so a difference lasts until the redraw. The pause in
    // requestDetailAgain keeps this from asking in each frame.
    if (m_holder != getState() || isEmptied) requestDetailAgain();
    updateSelfResources();
}

void VillageTile::onDetailCallback(const Dictionary* detail) {
    if (!detail) return;
    tile().gathering.read(detail);
    // A detail without a uid means that nobody holds the village. The exchange empties the name
    // and tells whether there was one, so the steps below run once for each loss.
    if (!detail->has("uid") && !std::exchange(tile().playerName, "").empty()) {  // its lord has lost it
        takeNewTarget();
        if (auto* map = WorldMapView::instance()) map->marchSprites().occupations().endAt(getTileIndex());
    }
    state().territoryCollectEffect = detail->has("territory_positive_effect");
    // Comes last, because the holder and the buttons are derived from the name that may just have
    // been emptied.
    updateView();
}

// What is shown

std::vector<TileMenu::Choice> VillageTile::choices() const {
    int index = getTileIndex();
    // Abroad there is a single button: the details of a free village, or the profile of its
    // holder.
    if (!isAtHome()) return {m_holder == Holder::Nobody ? Choice{Details, Text::details} : Choice{Profile, Text::tileHolder}};
    switch (m_holder) {
        case Holder::Nobody: return {{Attack, Text::tileConquerVillage}, {Details, Text::details}};
        case Holder::Ally:
            return {{Reinforce, isReinforced() ? Text::tileMyTroops : Text::tileReinforce}, {Profile, Text::tileLord}};
        case Holder::Stranger: return {{Scout, Text::tileScout}, {Attack, Text::tileAttack}, {Profile, Text::tileLord}};
        case Holder::Player:
            return {
                {Garrison, Text::villageGarrison},
                {Artifact, Text::artifactTitle},
                world().isVillageBurning(index) ? Choice{PutOutFire, Text::putOutVillageFire} : Choice{Build, Text::tileBuild},
                {Details, Text::showDetails},
                {Recall, Text::recallFromVillage, hasQueueTo(index, QueueType::AtVillage)}};
    }
}

void VillageTile::updateView() {
    if (isLost()) return closeThis();
    m_holder = getState();
    showPlaceName(nameOfPlace(tile()));
    showButtons(choices());
    showLevel(m_iconNode, tile().resourceLevel);
    // Hidden on each redraw and shown again only for an artifact, so that the sign doesn't outlast
    // the artifact or the ownership.
    nodenew->setVisible(false);

    auto* village = tile().isOwn() ? city().getVillageByWorldPoint(getTileIndex()) : nullptr;
    // The yields come from the city's record, which exists only for the player's own villages;
    // other menus end here.
    if (!village) return;
    showYield();
    if (auto& artifact = city().getArtifactType(village->itemId); artifact.itemId > 0) {
        nodenew->setVisible(true);
        showIcon(m_artifactIcon, CCCommonUtils::getResourceIconByType(artifact.kind), 30);
    }
    // Fills in the amounts now instead of leaving them to the next frame.
    updateSelfResources();
}

/// Shows the sign of what the village yields, before the amount in the title.
void VillageTile::showYield() {
    auto* yield = Node::create();
    yield->setPosition(60, 16);
    showIcon(yield, CCCommonUtils::getResourceIconByType(tile().resourceType), 30);
    m_iconNode->addChild(yield);
}

void VillageTile::updateSelfResources() {
    auto* village = tile().isOwn() ? city().getVillageByWorldPoint(getTileIndex()) : nullptr;
    if (!village) return;
    m_title->setString(shortAmount(city().getOutPut(village->itemId)));
    // The visible node doubles as the mark that updateView has found an artifact.
    if (nodenew->isVisible()) txtnew->setString(shortAmount(city().getArtifactOutPut(village->itemId)));
}

void VillageTile::bindLayout(LayoutBinder& layout) {
    TileMenu::bindLayout(layout);
    layout.members(BY_NAME(m_artifactIcon));
}

// What the buttons do

bool VillageTile::onClickButton(TileButtonState action) {
    // Returning false leaves the menu as it is, so a tap that comes before it has opened does
    // nothing.
    if (!isOpened()) return false;
    playSoundEffect("currency");
    int index = getTileIndex();
    switch (action) {
        case Garrison:
        // march() decides itself whether the menu closes.
        case Attack: return march();
        case Profile: showHolder(); break;
        case Scout:
            if (tellIfNoWatchtower()) return false;
            scout(target());
            break;
        case Recall:
            // The button is offered for a queue, but the recall looks for a march, so it may still
            // find none. The menu then stays open.
            if (recall(index)) break;
            refuse(Text::noTroopsInVillage);
            return false;
        case Reinforce:
            // The same test chose the label, so the tap does what the button says.
            if (isReinforced()) viewTroopInfo(index);
            else alliances().openYuanYunView(index);
            break;
        case Details:
            if (m_holder == Holder::Player) openFullView(VillageExplain::create(index));
            else openPopup(OtherResourceTileInfoPopUpView::create(tile()));
            break;
        case PutOutFire: VillageActions::askToPutOutFire(index); break;
        case Build:
            openFullView(VillageManagePopView::create(index));
            tellGuide("WR_build");
            break;
        case Artifact: openFullView(ArtifactManagePopView::create(index)); break;
        default: break;
    }
    return true;
}

// Sorts out the cases in order: a free village needs room for one more, guards already on their
// way forbid a second march, the player's own village takes a garrison, and another lord's is
// attacked unless it is protected. True closes the menu.
bool VillageTile::march() {
    int index = getTileIndex();
    // Both the type and the state must fit: guards who have arrived, or marches of another type,
    // don't stand in the way.
    auto areGuardsOnWay = [](auto& march) { return march.marchType == MethodType11 && march.stateType == MarchState::Outbound; };
    if (tile().playerName.empty()) {
        if (tellIfNoFurtherVillage()) return false;
        marchToFreeTile(target());
    } else if (ownMarchTo(index, areGuardsOnWay)) {
        refuse(Text::alreadyMarchingToVillage);
        return false;
    } else if (tile().isOwn()) {
        marchAgainstHolder(target());
    } else if (world().holderOf(tile().playerName).villageProtectEndTime > mapTime()) {
        refuseProtected();
        // Unlike the two refusals above, this one closes the menu.
        return true;
    } else {
        // The target is copied into the action, since the menu closes right away while the
        // question about the shield may still be open.
        atCostOfShield([village = target()] { marchAgainstHolder(village); });
    }
    tellGuide("WR_attack");
    return true;
}
