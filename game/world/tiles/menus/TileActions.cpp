/*
 * Holds the steps that menus of tiles share: finding the player's marches to a tile, checking what
 * an action needs, asking before protection is lost, and opening the march, scout and troop
 * screens. Nothing is stored here; each function reads the world, the player and the city afresh.
 * Functions that begin with tellIf return true when the action must stop, after the player has
 * been told why.
 */
#include "game/world/tiles/menus/TileActions.h"

#include "game/alliance/AllianceManager.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/watchtower/EnemyInfoController.h"
#include "game/common/HighestLevels.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/castle/RoomBuild.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/map/TilePanels.h"
#include "game/world/marches/TroopInformationView.h"
#include "game/world/MarchLimit.h"
#include "game/world/popups/ScoutInfo.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

namespace TileActions {

namespace {

// An enemy whose march the world doesn't know stays on the list, as its target can't be compared.
void forgetEnemiesBoundFor(int index) {
    std::erase_if(watchtower().enemies, [=](auto& enemy) {
        auto* march = world().findMarch(enemy.uuid);
        return (enemy.type == EnemyInfo::Attack || enemy.type == EnemyInfo::Rally) && march && march->targetIndex == index;
    });
}

// The sorted levels are indexed by the number of villages, which gives the level for the next one.
// With levels 20, 10 and 40, a highest building level of 30 and one village, levels[1] is 20 and
// the text names it. With two villages it is 40, above 30, so the player has enough. Three
// villages fail the size test first, which keeps the index within the array.
std::string whyNoFurtherVillage() {
    std::array levels{state().villageOpenLevel1, state().villageOpenLevel2, state().villageOpenLevel3};
    std::ranges::sort(levels);
    auto villages = size_t(GlobalData::getVillageCurrentNum());
    bool mayHaveMore = villages < levels.size() && levels[villages] <= highestBuildingLevel();
    return mayHaveMore ? textFor(Text::noFurtherVillageYet, CC_ITOA(levels[villages])) : textFor(Text::enoughVillages);
}

}  // namespace

void warn(std::string_view textKey, std::string_view buttonKey, std::function<void()> goOn) {
    auto* onYes = engine::Callback::create(nullptr, [goOn = std::move(goOn)](engine::Object*) { goOn(); });
    if (auto* dialog = YesNoDialog::showVariableTitle(textFor(textKey), onYes, textFor(buttonKey))) dialog->showCancelButton();
}

void refuse(std::string_view textKey) { CCCommonUtils::flyHint("icon_kuang_gantan.png", "", textFor(textKey)); }
void refuseProtected() { CCCommonUtils::flyHint("quest_icon_1.png", "", textFor(Text::lordIsUnderProtection)); }

// The pointer leads into the world's own list of marches, so use it at once and don't keep it.
MarchInfo* ownMarchTo(int index, const std::function<bool(const MarchInfo&)>& fits) {
    for (auto& [uuid, march] : world().marches)
        if (march.isOwn() && march.targetIndex == index && (!fits || fits(march))) return &march;
    return nullptr;
}

// A queue is tied to its march by the uuid; a queue whose march the world doesn't know doesn't
// count.
bool hasQueueTo(int index, int queueType) {
    return std::ranges::any_of(state().allQueuesInfo | std::views::values, [=](auto& queue) {
        auto* march = queue.type == queueType ? world().findMarch(queue.uuid) : nullptr;
        return march && march->targetIndex == index;
    });
}

// The world's entry for the tile goes first; the search through all marches helps only where there
// is none.
std::string marchAt(int index) {
    if (auto* bound = findIn(world().marchAtTile, index)) return *bound;
    // Of several that stay there, the tile names only the last.
    auto* other = ownMarchTo(index, [](auto& march) { return march.stateType == MarchState::Staying; });
    return other ? other->uuid : "";
}

void atCostOfShield(std::function<void()> act) {
    // A player without protection skips the test for a free march here. With protection it comes
    // before the question, so that nobody is asked to give up his shield for an army he can't
    // send.
    if (player().protectEndTime <= mapTime()) act();
    else if (!tellIfNoMarchIsFree()) YesNoDialog::show(textFor(Text::askToEndProtection), std::move(act));
}

void atCostOfShield(WorldCityType target, std::function<void()> act) {
    using enum WorldCityType;
    bool isFree = target == WildMonster || target == Throne || target == ZodiacBuilding || target == ActivityBoss;
    if (isFree) act();
    else atCostOfShield(std::move(act));
}

void marchToFreeTile(const MarchTarget& target) {
    // Only an army still on its way counts; one that already stays there leaves the mode at
    // ExpectsNobody.
    bool isFollowing = ownMarchTo(target.index, [](auto& march) { return march.stateType == MarchState::Outbound; });
    world().openMarchDeploy(
        {.point = target, .ownerFlag = 0, .mode = isFollowing ? MarchMode::FollowsOwn : MarchMode::ExpectsNobody});
}

void marchAgainstHolder(const MarchTarget& target) {
    world().openMarchDeploy({.point = target, .mode = MarchMode::WantsToFight});
}

bool tellIfNoWatchtower() {
    bool hasTower = city().getMaxLvByType(BuildingType::Watchtower) > 0;
    if (!hasTower) CCCommonUtils::flyHint("quest_icon_1.png", "", textFor(Text::noWatchtowerForScouts));
    return !hasTower;
}

bool tellIfNoFurtherVillage() {
    bool hasRoom = GlobalData::getVillageCurrentNum() < GlobalData::getVillageMaxSize();
    if (!hasRoom) YesNoDialog::showYesDialog(whyNoFurtherVillage());
    return !hasRoom;
}

bool tellIfNoRallyIsPossible() {
    if (player().isInAlliance()) return alliances().tellIfNoWarHall();
    refuse(Text::rallyNeedsAlliance);
    return true;
}

void scout(const MarchTarget& target) {
    atCostOfShield([target] {
        // Looked up only once the player has agreed, since the tile may have changed while the
        // question stood. If it is gone, no dialog opens.
        auto* tile = target.tellIfGone() ? nullptr : world().findTile(target.index);
        if (tile) openTileDialog(ScoutInfo::create(*tile));
    });
}

bool viewTroopInfo(int index) {
    std::vector<std::string> armies;
    for (auto& [uuid, march] : world().marches)
        if (march.isOwn() && march.targetIndex == index && march.stateType == MarchState::Staying) armies.push_back(uuid);
    // Only when no army stays there does a single march to the tile count, whatever its state.
    if (auto* bound = armies.empty() ? ownMarchTo(index) : nullptr) armies.push_back(bound->uuid);
    if (!armies.empty()) openTileDialog(TroopInformationView::create(armies));
    return !armies.empty();
}

bool recall(int index) {
    auto uuid = marchAt(index);
    if (!uuid.empty()) recall(uuid, index);
    return !uuid.empty();
}

void recall(const std::string& uuid, int index) {
    auto* command = new WorldMarchCancelCommand(uuid, "");
    command->waitOver();
    // The callback keeps the index by value, so it needs neither the menu nor the march when it
    // runs.
    sendAndThen(command, [index](engine::Dictionary*) { forgetEnemiesBoundFor(index); });
}

int64_t gatheredBy(const GatheringInfo& work) {
    // Work whose changeCollectSpdTime is zero is reckoned 500 ahead of the map's clock.
    double aheadOfServer = work.changeCollectSpdTime != 0 ? 0 : 500;
    // The limits apply before the conversion to a whole number: -4 becomes 0, and 3000000000
    // becomes INT_MAX, 2147483647.
    return int64_t(std::clamp<double>(work.gatheredBy(mapTime() + aheadOfServer), 0, INT_MAX));
}

void openTileDialog(BaseTileInfo* dialog) {
    if (!dialog) return;
    if (auto* map = WorldMapView::instance()) map->panels().addPopupView(dialog);
}

}  // namespace TileActions
