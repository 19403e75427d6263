/*
 * Decides from a room's state which buttons it offers, how they look, and which sound, light and
 * words go with it. A static table holds what differs between building types, and kindOf finds the
 * row for a type. actionsOf lists the buttons for a room that is idle, under construction or
 * otherwise at work; lookOf then turns an action into its picture and text. workIn finds the
 * queues behind a room's work, sorted by their end, and both speedUpOf and findWorkToHelpWith rely
 * on that order. Nothing here changes a room or a queue.
 */
#include "game/castle/rooms/RoomActions.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/buildings/queues/SpeedUp.h"
#include "game/castle/rooms/CastleRoom.h"
#include "game/common/Queues.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/texts/army/Barracks.h"
#include "game/texts/castle/City.h"
#include "game/texts/castle/Rooms.h"
#include "game/texts/Dialogs.h"
#include "game/texts/legacy/OldBuildings.h"

#include <algorithm>

namespace {

using enum RoomAction;
using Actions = std::vector<RoomAction>;
using Quest = TaskGuideController;

/// The work during which builders are heard in place of the room's own sound.
enum class Builders { Never, AtBuilding, AtAnyWork };

/// What sets the rooms of one building type apart.
struct RoomKind {
    // The defaults stand for a room type without a row of its own: no sound, no extra buttons and
    // the plain light.
    int buildingType = RoomOccupant::unknown;
    const char* sound = "";
    Builders builders = Builders::Never;
    const char* light = "light1.png";         // while the room is selected
    const char* workName = Text::roomAtWork;  // key of the text
    int speedUp = 0;                          // the items that hasten the work, see `SpeedUp`; 0 for none
    // Added to the buttons that rooms share. whileUpgrading does not apply to a first
    // construction, and whileWorking is for work other than the builders'.
    Actions whileIdle{}, whileUpgrading{}, whileWorking{};
    // A row that lists Work or SecondWork among its actions has to fill the matching look, or
    // lookOf hands back an empty one.
    RoomActionLook work{}, secondWork{};
};

const RoomKind& kindOf(int buildingType) {
    // Static, since references to the rows are handed out. The search stops at the first match, so
    // a second row for a type would go unread.
    static const RoomKind kinds[] = {
        {.buildingType = RoomOccupant::nothing, .sound = "emptyroom"},
        {.buildingType = BuildingType::Main,
         .sound = "throne",
         .builders = Builders::AtAnyWork,
         .light = "light4.png",
         .whileIdle = {Work, SecondWork, Bonuses},
         .whileUpgrading = {Work, SecondWork},
         .work = {"workBtn", "new/wangzuo.png", Text::roomArmy},
         .secondWork = {"spareBtn", "new/zhengshou.png", Text::castleTaxes, Quest::Taxes}},
        {.buildingType = BuildingType::Barracks,
         .sound = "trainingroom",
         .builders = Builders::AtAnyWork,
         .workName = Text::workTraining,
         .speedUp = SpeedUp::Training,
         .whileIdle = {Work, SecondWork},
         .whileUpgrading = {Work, SecondWork},
         .work = {"workBtn", "new/xunlian.png", Text::trainSoldiers, Quest::Training},
         .secondWork = {"spareBtn", "new/qianghua.png", Text::roomPromote, Quest::Strengthening}},
        {.buildingType = BuildingType::Alchemist,
         .sound = "alchemyroom",
         .builders = Builders::AtBuilding,
         .light = "light2.png",
         .workName = Text::workMaking,
         .speedUp = SpeedUp::Alchemy,
         .whileIdle = {Work},
         .work = {"workBtn", "new/lianjin.png", Text::roomAlchemy, Quest::Alchemy}},
        {.buildingType = BuildingType::TradingPost,
         .sound = "workshop",
         .builders = Builders::AtBuilding,
         .light = "light3.png",
         .workName = Text::workMaking,
         .speedUp = SpeedUp::Crafting,
         .whileIdle = {Work, SecondWork},
         .whileUpgrading = {SecondWork},
         .whileWorking = {SecondWork},
         .work = {"workBtn", "new/zhizuo.png", Text::roomCraft, Quest::Crafting},
         .secondWork = {"spareBtn", "new/caravan.png", Text::sendResources}},
        {.buildingType = BuildingType::Hospital,
         .sound = "medicalroom",
         .workName = Text::workHealing,
         .speedUp = SpeedUp::Healing,
         .whileIdle = {Work},
         .work = {"workBtn", "new/zhiliao.png", Text::healWounded, Quest::Healing}},
        {.buildingType = BuildingType::WarHall, .sound = "strategyroom", .builders = Builders::AtAnyWork},
        {.buildingType = BuildingType::Forge,
         .sound = "blacksmithsshop",
         .builders = Builders::AtBuilding,
         .speedUp = SpeedUp::Forging,
         .whileIdle = {Work, SecondWork, Equipment},
         .whileUpgrading = {Work, Equipment},
         .whileWorking = {Work, SecondWork, Equipment},
         .work = {"workBtn", "new/duanzao.png", Text::roomForge, Quest::Forging},
         .secondWork = {"spareBtn", "new/tuzhi.png", Text::roomMaterials}},
        {.buildingType = BuildingType::MaterialWorkshop,
         .sound = "workshop",
         .builders = Builders::AtBuilding,
         .whileIdle = {Work},
         .work = {"workBtn", "new/zhizuo.png", Text::roomCraft}},
        {.buildingType = BuildingType::Embassy,
         .sound = "diplomaticroom",
         .builders = Builders::AtAnyWork,
         .whileIdle = {Reinforcements},
         .whileUpgrading = {Reinforcements}},
        {.buildingType = BuildingType::Research,
         .sound = "library",
         .builders = Builders::AtBuilding,
         .light = "light2.png",
         .workName = Text::workResearching,
         .speedUp = SpeedUp::Research,
         .whileIdle = {Work},
         .whileWorking = {Work},
         .work = {"workBtn", "new/keyan.png", Text::academyResearch, Quest::Research}},
        {.buildingType = BuildingType::Stone, .sound = "battleroom", .builders = Builders::AtAnyWork, .light = "light2.png"},
        {.buildingType = BuildingType::Watchtower,
         .sound = "informationroom",
         .builders = Builders::AtAnyWork,
         .whileIdle = {Work},
         .whileUpgrading = {Work},
         .work = {"workBtn", "new/junqing.png", Text::watchtowerIntelligence}},
        {.buildingType = BuildingType::Iron, .sound = "kitchen", .builders = Builders::AtAnyWork, .light = "light3.png"},
        {.buildingType = BuildingType::Forts,
         .sound = "workshop",
         .builders = Builders::AtBuilding,
         .workName = Text::workBuildingTraps,
         .speedUp = SpeedUp::Forts,
         .whileIdle = {Work},
         .work = {"workBtn", "new/zhizuo.png", Text::ringBuildTraps}},
        {.buildingType = BuildingType::Tavern,
         .sound = "pub",
         .light = "light2.png",
         .whileIdle = {SecondWork, SignIn},
         .secondWork = {"spareBtn", "new/fuben.png", Text::roomCampaign, Quest::Campaign}},
    };
    static const RoomKind other{};
    auto* kind = std::ranges::find(kinds, buildingType, &RoomKind::buildingType);
    return kind == std::end(kinds) ? other : *kind;
}

// An idle room with 0 seconds left passes too, so this says something only about a room at work.
// With freeSpdT at 300, 299.5 seconds pass and 301 do not.
bool isFreeSoon(const RoomOccupant& room) { return room.remainingTime <= float(state().freeSpdT); }

/// Whether the last minutes of a room's work may be skipped for nothing.
bool endsForFree(const RoomOccupant& room) { return room.isUnderConstruction() || room.buildingType == BuildingType::Research; }

bool hasSpeedUpItem(const RoomOccupant& room) { return tools().getSPDItem(getSPDTypeByBuildingState(room)) != -1; }

/// What hastens the work in a room. No item is spent on the last minutes of research, which cost nothing.
Actions speedUps(const RoomOccupant& room) {
    // Research alone loses the item button, not building work in the same room. With freeSpdT at
    // 300 and a fitting item, 200 seconds of research leave just GoldSpeedUp, which lookOf then
    // captions as free, while 200 seconds of an upgrade offer both.
    bool isFreeResearch = room.buildingType == BuildingType::Research && !room.isUnderConstruction() && isFreeSoon(room);
    return hasSpeedUpItem(room) && !isFreeResearch ? Actions{ItemSpeedUp, GoldSpeedUp} : Actions{GoldSpeedUp};
}

bool canBeHastened(int buildingType) {
    return isAmong(buildingType, {BuildingType::Alchemist, BuildingType::TradingPost, BuildingType::Hospital, BuildingType::Forge,
                                  BuildingType::Research, BuildingType::Forts});
}

/// What is worked on in a room, by its end: a forge makes equipment and materials at the same time.
std::vector<const QueueInfo*> workIn(const RoomOccupant& room) {
    // Builders are found by the building's key, other work by the queue type that goes with the
    // building.
    if (room.isUnderConstruction()) {
        auto* builders = queues().findWorkOn(room.buildingKey);
        return builders ? std::vector<const QueueInfo*>{builders} : std::vector<const QueueInfo*>{};
    }
    std::vector<int> kinds{CCCommonUtils::getQueueTypeByBuildType(room.buildingType)};
    if (room.buildingType == BuildingType::Forge) kinds.push_back(QueueType::Forging);
    std::vector<const QueueInfo*> work;
    // A queue whose end has passed may still be listed as busy, so its updateTime is compared with
    // the clock as well.
    for (int kind : kinds)
        if (auto* queue = queues().findBusy(kind); queue && queue->updateTime > gameTime()) work.push_back(queue);
    // The earliest end comes first: a forge with equipment due at 900 and materials due at 600
    // gives the materials first.
    std::ranges::sort(work, {}, &QueueInfo::updateTime);
    return work;
}

bool mayAskForHelp(const QueueInfo* work) {
    // Both must hold: a healing queue with canHelp unset is refused, and so is a queue of another
    // type with it set.
    return work->canHelp &&
           isAmong(work->type, {QueueType::Building, QueueType::Healing, QueueType::Research, QueueType::Forging});
}

}  // namespace

std::vector<RoomAction> actionsOf(const RoomOccupant& room) {
    // An empty place offers building, for which lookOf gives Upgrade another picture and text.
    // Once work has begun there, it goes the common way below.
    if (room.buildingType == RoomOccupant::nothing && !room.isWorking()) return {Upgrade};
    auto& kind = kindOf(room.buildingType);
    if (room.isTavern()) return kind.whileIdle;

    Actions actions;
    auto add = [&](const Actions& others) { actions.insert(actions.end(), others.begin(), others.end()); };
    if (room.isUnderConstruction()) {
        actions = speedUps(room);
        // A building under its first construction has no work of its own yet, so it gets nothing
        // beyond the speed-ups here.
        if (room.workState == RoomWork::Upgrade) add(kind.whileUpgrading);
    } else if (room.isWorking()) {
        // Returning here also leaves out Information and AskForHelp.
        if (!canBeHastened(room.buildingType)) return {};
        actions = speedUps(room);
        add(kind.whileWorking);
    } else {
        actions = {Upgrade};
        add(kind.whileIdle);
    }
    // These close the list. An idle forge thus gets Upgrade, Work, SecondWork, Equipment,
    // Information; one at work with a fitting item starts with ItemSpeedUp and GoldSpeedUp in
    // place of Upgrade.
    actions.push_back(Information);
    if (findWorkToHelpWith(room)) actions.push_back(AskForHelp);
    return actions;
}

RoomActionLook lookOf(RoomAction action, const RoomOccupant& room) {
    // The switch has no default, so that a compiler can warn of an action left out. The empty look
    // after it is for a value outside the enum.
    switch (action) {
        case Upgrade:
            if (room.buildingType == RoomOccupant::nothing)
                return {"upgradeBtn", "new/jianzao.png", Text::buildHere, Quest::Upgrade};
            return {"upgradeBtn", "new/shengji.png", Text::roomUpgrade, Quest::Upgrade};
        case GoldSpeedUp:
            // Both are needed for the free caption: the last minutes of brewing still cost gold,
            // those of an upgrade do not.
            return {"costCDBtn", "new/jiasu.png", endsForFree(room) && isFreeSoon(room) ? Text::freeNow : Text::speedUp};
        case ItemSpeedUp: return {"costRDBtn", "new/jiasu.png", Text::roomUseItems};
        case Work: return kindOf(room.buildingType).work;
        case SecondWork: return kindOf(room.buildingType).secondWork;
        case SignIn: return {"daySignBtn", "new/qiandao.png", Text::signInDaily, Quest::DailyGift};
        case Bonuses: return {"addBuffBtn", "new/chengfang.png", Text::cityBonuses};
        case Reinforcements: return {"yuanJunBtn", "new/yuanzhu.png", Text::roomAlliedTroops};
        case Equipment: return {"equipmentBtn", "new/zhuangbei.png", Text::roomEquipment};
        case Information: return {"buildOpInfo", "new/xinxi.png", Text::buildingDetails};
        case AskForHelp: return {"askHelpBtn", "new/ask_help.png", Text::requestAllianceHelp};
    }
    return {};
}

RoomSound soundOf(const RoomOccupant& room) {
    auto& kind = kindOf(room.buildingType);
    // An alchemist's room that brews keeps its own sound, as its builders are heard AtBuilding;
    // the barracks, with AtAnyWork, sound of builders while they train. Never matches neither
    // part.
    bool buildersWork = (kind.builders == Builders::AtBuilding && room.isUnderConstruction()) ||
                        (kind.builders == Builders::AtAnyWork && room.isWorking());
    return buildersWork ? RoomSound{"underconstruction", true} : RoomSound{kind.sound};
}

const char* lightOf(const RoomOccupant& room) { return kindOf(room.buildingType).light; }

std::string workNameOf(const RoomOccupant& room) {
    // Meant for a room at work: workState starts out as Construction, so an idle room could be
    // called under construction.
    if (room.workState == RoomWork::Construction) return textFor(Text::workBuilding);
    if (room.workState == RoomWork::Upgrade) return textFor(Text::workUpgrading);
    return textFor(kindOf(room.buildingType).workName);
}

std::optional<RoomSpeedUp> speedUpOf(const RoomOccupant& room) {
    auto work = workIn(room);
    if (work.empty()) return std::nullopt;
    // The front is the work that is done soonest. In a forge with two queues, the speed-up
    // therefore applies to that one.
    auto* queue = work.front();
    int seconds = QueueProgress(queue).secondsLeft;
    auto price = workPriceOf(queue->type);
    return RoomSpeedUp{queue->qid, seconds, price, goldToFinish(seconds, price), queue->key};
}

const QueueInfo* findWorkToHelpWith(const RoomOccupant& room) {
    if (!room.isWorking() || !player().isInAlliance()) return nullptr;
    auto work = workIn(room);
    auto found = std::ranges::find_if(work, mayAskForHelp);
    return found == work.end() ? nullptr : *found;
}

int getSPDTypeByBuildingState(const RoomOccupant& room) {
    // Builders take precedence over the room's trade: a forge under upgrade uses Building items,
    // and one that forges uses Forging items.
    return room.isUnderConstruction() ? SpeedUp::Building : kindOf(room.buildingType).speedUp;
}
