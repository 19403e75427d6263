#include "game/buildings/FunBuildController.h"

#include "game/app/LocalController.h"
#include "game/app/NotBuilt.h"
#include "game/app/PlayerObjects.h"
#include "game/common/Strings.h"
#include "game/items/ToolController.h"
#include "game/models/GlobalData.h"

#include "engine/base/Log.h"
#include "engine/scene/Scheduler.h"

#include <algorithm>
#include <ranges>

using namespace engine;

namespace {

std::map<int, FunBuildInfo> &buildings() {
  return GlobalData::shared()->imperialInfo;
}

/// The buildings of a type with their keys, without those that the server is
/// being asked about.
auto buildingsOf(int type) {
  return buildings() | std::views::filter([type](auto &entry) {
           return entry.second.type == type && !entry.second.pendingUpdate;
         });
}

bool isVillagePart(int type) {
  return type >= BuildingType::FirstVillagePart &&
         type <= BuildingType::LastVillagePart;
}

} // namespace

FunBuildController *FunBuildController::getInstance() {
  return PlayerObjects::get<FunBuildController>();
}

FunBuildController::FunBuildController() {
  Scheduler::shared().schedule(this, &FunBuildController::updateResPreSed, 1);
}

FunBuildInfo &FunBuildController::getFunbuildById(int key) {
  auto found = buildings().find(key);
  if (expect(found != buildings().end(), "the building stands"))
    return found->second;
  static FunBuildInfo none;
  return none = {};
}

int FunBuildController::getMainCityLv() const {
  for (auto &[key, building] : buildings())
    if (building.type == BuildingType::Main)
      return building.level;
  return 0;
}

int FunBuildController::getItemIdByType(int type) const {
  if (!expect(type != BuildingType::Village && !isVillagePart(type),
              "error: this type number>1,cant use this  function"))
    return -1;
  for (auto &[key, building] : buildingsOf(type))
    return key;
  return -1;
}

int FunBuildController::getBuildNumByType(int type) const {
  return int(std::ranges::distance(buildingsOf(type)));
}

int FunBuildController::getMaxLvBuildByType(int type) const {
  auto found = buildingsOf(type);
  auto highest = std::ranges::max_element(
      found, {}, [](auto &entry) { return entry.second.level; });
  return highest == found.end() ? 0 : highest->first;
}

int FunBuildController::getMaxLvByType(int type) const {
  int key = getMaxLvBuildByType(type);
  return key == 0 ? -1 : buildings().at(key).level;
}

bool FunBuildController::isExistBuildByTypeLv(int type, int level) const {
  return std::ranges::any_of(buildingsOf(type), [&](auto &entry) {
    return entry.second.level >= level && entry.second.isUsable();
  });
}

int FunBuildController::getBuildIdByPos(int pos) const {
  for (auto &[key, building] : buildings())
    if (building.pos == pos && key > 0 && !building.uuid.empty())
      return key;
  return 0;
}

FunBuildInfo *FunBuildController::getVillageByWorldPoint(int) {
  return notBuilt("find a village");
}
FunBuildInfo *FunBuildController::getVillageBuild(int, int) {
  return notBuilt("find a village's part");
}
ToolInfo &FunBuildController::getArtifactType(int key) {
  return ToolController::getInstance()->getToolInfoById(
      getFunbuildById(key).goodsId);
}
int FunBuildController::getCanBoostBuild(int) const {
  return notBuilt("find a building to boost");
}
int FunBuildController::getVillageNum() const {
  return notBuilt("count the villages");
}
std::string FunBuildController::getBuildByPos(int) const {
  return notBuilt("tell what may stand at a place");
}
std::string FunBuildController::orderBuild(std::string_view types) const {
  return std::string(types);
}
std::vector<int> FunBuildController::getAllNextLVCanLockBuild() const {
  return notBuilt("tell what the castle opens next");
}
bool FunBuildController::startOpenFunBuild(int, int, int64_t, int, bool) {
  return notBuilt("construct a building");
}
bool FunBuildController::startUpFunBuild(int, int64_t, bool, int) {
  return notBuilt("upgrade a building");
}
bool FunBuildController::startDestroyBuild(int) {
  return notBuilt("demolish a building");
}
bool FunBuildController::costCD(int, std::string_view, int64_t, int) {
  return notBuilt("speed up work on a building");
}
bool FunBuildController::startGetFunBuildProduct(int) {
  return notBuilt("collect what a building yields");
}
void FunBuildController::getDataFromServer() {
  notBuilt("ask for all buildings");
}
void FunBuildController::onCreateOrUpError() {
  notBuilt("ask for all buildings after an error");
}
bool FunBuildController::completeUpOrCreate(int, bool) {
  return notBuilt("complete a building's work");
}
bool FunBuildController::completeDestroy(int) {
  return notBuilt("complete a demolition");
}
void FunBuildController::startFinish(int) {
  notBuilt("end a building's queue");
}
void FunBuildController::cancelBuildState(int) {
  notBuilt("call off a building's work");
}
void FunBuildController::takeBackSpeedUp(int) {
  notBuilt("take a speed-up back");
}
void FunBuildController::clearUpBuildingInfo(int) {
  notBuilt("forget what a building was to become");
}
void FunBuildController::updateDataAboutBuild(int) {
  notBuilt("tell of a changed building");
}
void FunBuildController::updateAllOutPut() {
  notBuilt("sum up what the city yields");
}
void FunBuildController::addOutPut(float) {
  notBuilt("credit what the city yields");
}
float FunBuildController::getOutPutPerSecond(int) const {
  return notBuilt("tell what a village yields");
}
int FunBuildController::getOutPut(int) const {
  return notBuilt("tell what a building has yielded");
}
int FunBuildController::getMaxOutPut(int) const {
  return notBuilt("tell what a store holds");
}
bool FunBuildController::canShowOutPut(int) const {
  return notBuilt("tell what a building has yielded");
}
bool FunBuildController::isFullOutPut(int) const {
  return notBuilt("tell what a building has yielded");
}
float FunBuildController::getFullCostTime(int) const {
  return notBuilt("tell when a store is full");
}
int FunBuildController::getArtifactOutPut(int) {
  return notBuilt("tell what an artifact has yielded");
}
void FunBuildController::checkFreeTime(bool) {
  notBuilt("keep the free speed-up time");
}
void FunBuildController::retDataFromServer(const Dictionary *) {
  notBuilt("take the buildings of the log-in data");
}
void FunBuildController::retSetData(const Dictionary *) {
  notBuilt("refresh the buildings");
}
void FunBuildController::endOpenFunBuild(Dictionary *, int) {
  notBuilt("begin a construction");
}
void FunBuildController::endUpFunBuild(Dictionary *, int) {
  notBuilt("begin an upgrade");
}
void FunBuildController::endDestroyBuild(Dictionary *) {
  notBuilt("begin a demolition");
}
void FunBuildController::retCostCD(Dictionary *) {
  notBuilt("hasten a building's work");
}
void FunBuildController::endGetFunBuildProduct(const Dictionary *) {
  notBuilt("take what was collected");
}
void FunBuildController::retSetBuildingTypeData(const Dictionary *) {
  notBuilt("change what a village yields");
}
void FunBuildController::refreshResTime(const Dictionary *) {
  notBuilt("move collection times");
}
void FunBuildController::initOpenTile(std::string_view) {
  notBuilt("open the player's ground");
}
void FunBuildController::endOpenTile(const Dictionary *) {
  notBuilt("open ground");
}
void FunBuildController::EndMoveBuild(const Dictionary *) {
  notBuilt("move a building");
}
void FunBuildController::CancelMoveBuild() {
  notBuilt("stop moving buildings");
}
void FunBuildController::updateResPreSed(float) {
  checkFreeTime(false);
  updateAllOutPut();
}

void FunBuildController::pushBuildQueue(const Dictionary *building) {
  int key = getBuildKey(building->integer("itemId"), building->integer("pos"));
  GlobalData::shared()->buildingsInSetUp[key].SetInfoFromServer(building);
}

FunBuildInfo &
FunBuildController::initSetUpBuildingInfo(const Dictionary *building) {
  pushBuildQueue(building);
  auto &nextLevel = GlobalData::shared()->buildingsInSetUp[getBuildKey(
      building->integer("itemId"), building->integer("pos"))];
  nextLevel.workEndTime = 0;
  return nextLevel;
}
