/*
 * Shows a resource field with a stock that runs down while it is gathered, and sends marches
 * there. The server's answer sets the stock and the speed, and update() counts down from them
 * between answers. A new answer is asked for when the gatherers or the territory change or the
 * counted amount is used up. m_gatherers and m_ground hold what the last request and the last view
 * were based on, and differences from them start the next request.
 */
#include "game/world/tiles/menus/ResourceTile.h"

#include "game/alliance/OwnAlliance.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/MapUpdates.h"
#include "game/world/popups/TipsWithPicView.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/WorldController.h"

using namespace engine;
using namespace TileActions;
using CCCommonUtils::getResourceStr;
using enum TileButtonState;

bool ResourceTile::init() {
    if (!NewBaseTileInfo::init()) return false;
    if (!tile().playerName.empty() && tile().playerName != player().name) addNameNode();
    showIcon(m_iconNode, CCCommonUtils::getResourceIconByType(tile().resourceType), 30);
    // The amount known to the map fills the title until the server's answer replaces it.
    m_title->setString(getResourceStr(tile().resourceAmount));
    updateView();
    addToParent();
    askForStock();
    scheduleUpdate();
    return true;
}

ResourceTile::Ground ResourceTile::getState() const {
    if (tile().territoryName.empty()) return Ground::Unclaimed;
    return isOwnAlliance(tile().territoryAllianceId) ? Ground::OwnAlliance : Ground::OtherAlliance;
}

// Counts marches that have arrived and stay. The server is compared too, because the same index
// exists in other kingdoms.
std::set<std::string> ResourceTile::gatherers() const {
    std::set<std::string> uuids;
    for (auto& [uuid, march] : world().marches) {
        bool isHere = march.targetIndex == getTileIndex() && march.serverId == tile().serverId;
        if (isHere && march.stateType == MarchState::Staying) uuids.insert(uuid);
    }
    return uuids;
}

/// Asks for the stock. The news of somebody's coming may overtake an answer that knows nothing of him.
void ResourceTile::askForStock() {
    auto known = gatherers();
    // The gatherers are noted as they were before the request, and only if it was sent. Somebody
    // who arrives later makes the sets differ, and update() asks again.
    if (requestDetailAgain()) m_gatherers = std::move(known);
}

void ResourceTile::updateView() {
    m_ground = getState();
    // The map's name serves until the detail is there; after that the detail decides.
    bool hasHolder = hasDetail() ? !holderUid().empty() : !tile().playerName.empty();
    if (!isAtHome() && m_ground != Ground::Unclaimed && hasHolder) showButtons({{Profile, Text::tileHolder}});
    else showButtons({{Details, Text::details}, {Occupy, Text::tileGather}});
}

void ResourceTile::update(float) {
    // While an answer is awaited nothing is compared, or each frame would send another request.
    if (isWaiting() || isClosing()) return;
    // When the own alliance loses the land under the field, the menu closes instead of being
    // refilled.
    if (m_ground == Ground::OwnAlliance && getState() == Ground::Unclaimed) return closeThis();
    if (m_ground != getState() || m_gatherers != gatherers()) askForStock();
    if (m_gathering.digSpeed == 0) return;

    auto* own = isAtHome() ? ownMarchTo(getTileIndex(), [](auto& march) { return march.digQuantity > 0; }) : nullptr;
    // The player's own march takes no more than its load. With 1000 left and a load of 300, the
    // title runs from 1000 down to 700, and then the server is asked for the new state.
    int64_t most = own ? std::min<int64_t>(own->digQuantity, m_remaining) : m_remaining;
    int64_t gathered = std::min(gatheredBy(m_gathering), most);
    m_title->setString(getResourceStr(m_remaining - gathered));
    if (gathered == most) askForStock();
}

void ResourceTile::onDetailCallback(const Dictionary* detail) {
    // An empty optional differs from every set, even an empty one, so the next update() asks again
    // after a failed answer.
    if (!detail) return m_gatherers.reset();
    if (int level = levelNeededFor("resource"); player().level < level) {
        YesNoDialog::showYesDialog(textFor(Text::tooLowToGather, std::to_string(level)));
        return closeThis();
    }
    // What has been gathered is already taken off: 5000 at first and 1200 collected leave 3800.
    m_remaining = int64_t(detail->integer("resInitValue")) - detail->integer("collectResTotal");
    if (m_remaining <= 0) {
        // The field is exhausted, so the map still shows something that is gone and has to be
        // fetched again.
        refetchMap();
        return closeThis();
    }
    // Counting starts now, because m_remaining already accounts for what was gathered before; an
    // earlier start would take it off twice.
    m_gathering = {.digSpeed = detail->number("collectSpdTotal"), .digStartTime = mapTime()};
    state().territoryCollectEffect = detail->has("territory_positive_effect");
    m_title->setString(getResourceStr(m_remaining));
    updateView();
}

bool ResourceTile::onClickButton(TileButtonState action) {
    playSoundEffect("currency");
    if (!isOpened()) return false;
    if (action == Occupy) return gather();
    if (action == Details) openPopup(TipsWithPicView::create("Resource", tile()));
    else showHolder();
    return true;
}

bool ResourceTile::gather() {
    // No march is sent to land of another alliance; the dialog's callback closes the menu.
    if (m_ground == Ground::OtherAlliance) {
        YesNoDialog::show(textFor(Text::otherAllianceGathersHere), Callback::create(this, &ResourceTile::closeThis));
        return false;
    }
    // An empty field costs nothing, but marching against a holder can end the player's own
    // protection, so he is asked first. The target is copied for the time until he answers.
    if (tile().playerName.empty()) marchToFreeTile(target());
    else atCostOfShield([field = target()] { marchAgainstHolder(field); });
    tellGuide("WR_attack");
    return true;
}
