/*
 * Offers to scout a tile and shows the cost in wood and the time of the journey. Name and
 * coordinates are filled in at once; the rest waits for the server's answer, which
 * onDetailCallback stores and uncovers. The button checks for a free march and enough wood, and
 * sendMarch then takes the stored cost through pay.
 */
#include "game/world/popups/ScoutInfo.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/common/Resources.h"
#include "game/common/texts/NameTexts.h"
#include "game/models/city/ResourceInfo.h"
#include "game/net/SendAndThen.h"
#include "game/quests/tutorial/TaskGuideController.h"
#include "game/texts/army/Deploy.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/commands/MapCommands.h"
#include "game/world/MarchLimit.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/WorldController.h"

using namespace engine;
using enum WorldCityType;

namespace {

/// A village may have been read before its lord's alliance was known.
const std::string& allianceOf(const WorldCityInfo& tile) {
    auto& lords = world().holderOf(tile.playerName).allianceShortName;
    return tile.cityType == Village && !lords.empty() ? lords : tile.allianceShortName;
}

// A stronghold goes by its occupier, or by its own territory name while it has none. Other tiles
// go by their player.
std::string nameOf(const WorldCityInfo& tile) {
    if (!isStronghold(tile.cityType)) return nameWithAlliance(allianceOf(tile), tile.playerName);
    auto& occupier = tile.areaOwner;
    return occupier.name.empty() ? nameWithAlliance(tile.territoryAbbr, tile.territoryNickname)
                                 : nameWithAlliance(occupier.abbr, occupier.name);
}

// A stronghold without an occupier shows a building in place of a holder. Otherwise an empty
// picture name falls back to g026. The caller adds the file ending.
std::string pictureOf(const WorldCityInfo& tile, const std::string& holdersPic) {
    if (isStronghold(tile.cityType) && tile.areaOwner.name.empty())
        return tile.cityType == AllianceFortress ? "territory_building_lv0" : "territory_tower0";
    return holdersPic.empty() ? "g026" : holdersPic;
}

}  // namespace

ScoutInfo* ScoutInfo::create(const WorldCityInfo& tile) {
    auto* dialog = make<ScoutInfo>(tile);
    return dialog->init() ? dialog : nullptr;
}

bool ScoutInfo::init() {
    if (!TileMarchDialog::init("ScoutInfo")) return false;
    Vec2 point = world().getPointByIndex(getTileIndex());
    m_tilePoint->setString(textFor(Text::placeCoordinates, CC_ITOA(int(point.x)), CC_ITOA(int(point.y))));
    m_name->setString(nameOf(tile()));
    m_scoutTime->setString(textFor(Text::scoutsWayThere) + ":");
    fillBy(&ScoutInfo::askForDetail);
    return true;
}

void ScoutInfo::bindLayout(LayoutBinder& layout) {
    TileMarchDialog::bindLayout(layout);
    layout.members(BY_NAME(m_tilePoint, m_name, m_scoutTime, m_time, m_cost, m_picContainer, m_hideNode));
    layout.handler("onClickButtonScout", this, &ScoutInfo::onClickButtonScout);
}

void ScoutInfo::askForDetail() { sendAndThen(new WorldScoutDetailCommand(getTileIndex()), this, &ScoutInfo::onDetailCallback); }

void ScoutInfo::onDetailCallback(NetResult* result) {
    // The answer may arrive after the dialog has closed, and then nothing is drawn.
    if (!isRunning()) return;
    auto* detail = result->getParams();
    m_scoutCost = detail->integer64("scoutCost");
    showIcon(m_picContainer, pictureOf(tile(), detail->text("pic")) + ".png", 90);
    m_cost->setString(CC_CMDITOA(m_scoutCost));
    // The server's time is in milliseconds: 90000 becomes 90 seconds.
    m_time->setString(CC_SECTOA(detail->integer64("scoutTime") / 1000));
    m_hideNode->setVisible(true);
}

void ScoutInfo::onClickButtonScout() {
    playSoundEffect("attack");
    if (tellIfNoMarchIsFree()) return closeThis();
    // Until the answer comes, m_scoutCost holds its starting guess, so there is a number to check.
    // The dialog closes whether or not the scouts leave.
    if (!CCCommonUtils::isEnoughResourceByType(Resource::Wood, m_scoutCost))
        CCCommonUtils::flyText(textFor(Text::noWoodForScouts));
    else sendScouts();
    closeThis();
}

/// Sends the scouts. If the hand of a quest has led the player here, it has done its work.
void ScoutInfo::sendScouts() {
    sendMarch(MethodScout);
    if (auto* guide = TaskGuideController::share(); guide->target == TaskGuideController::Scouting) guide->reached();
}

// Called from within sendMarch, so the wood taken is the same amount that the button has just
// checked.
AdvancePayment* ScoutInfo::pay() const { return AdvancePayment::ofResources({{Resource::Wood, m_scoutCost}}); }
