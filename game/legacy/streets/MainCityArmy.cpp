/*
 * Marches new soldiers from their building through the streets, as figures in one shared batch.
 * init finds the way, works out how many figures to show and sets them off in blocks of nine; from
 * then on news drives it. A soldier's step may change the order of the batch, and each stop lowers
 * m_marching. The last stop posts that the soldiers have changed, and takes batch and layer away.
 */
#include "game/legacy/streets/MainCityArmy.h"

#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/buildings/FunBuildController.h"
#include "game/legacy/News.h"
#include "game/models/city/BuildingInfo.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/troops/News.h"

using namespace engine;

namespace {

constexpr int blockSize = 9;
constexpr float secondsBetweenBlocks = 1.3f;
constexpr int inFrontOfStreet = 10;

/// Where a figure walks beside the middle of its block of nine, in spaces between two figures.
Vec2 placeInBlock(int figure) {
    static constexpr Vec2 places[] = {{-1, 1}, {-1, 0}, {0, 1}, {-1, -1}, {0, 0}, {1, 1}, {0, -1}, {1, 0}, {1, -1}};
    // Figure 10 is the second of the second block and walks at {-1, 0}.
    return places[figure % blockSize];
}

float speedOfMarch() {
    constexpr float usual = 130, hurried = 200;
    auto step = GuideController::share()->getCurGuideID();
    return step == "3071700" || step == "3074100" ? hurried : usual;
}

}  // namespace

struct MainCityArmy::Model {
    int buildingType, soldierKind;
    const char* figure;
    Vec2 spacing;
    float scale;
};

const MainCityArmy::Model& MainCityArmy::modelOf(int buildKey) {
    static constexpr Model ofOtherBuildings{0, SoldierKind::None, "a010", {20, 10}, 0.7f};
    static constexpr Model models[] = {
        {BuildingType::InfantryCamp, SoldierKind::Infantry, "a010", {20, 10}, 0.7f},
        {BuildingType::CavalryCamp, SoldierKind::Cavalry, "a020", {40, 20}, 0.7f},
        {BuildingType::ArcheryCamp, SoldierKind::Archers, "a060", {20, 10}, 0.7f},
        {BuildingType::SiegeCamp, SoldierKind::Engines, "zhanche", {40, 20}, 0.6f},
    };
    // A building of another type still gets a figure, the infantry's, but SoldierKind::None.
    auto model = std::ranges::find(models, FunBuildController::typeOfKey(buildKey), &Model::buildingType);
    return model == std::end(models) ? ofOtherBuildings : *model;
}

bool MainCityArmy::init(Node* layer, int buildKey, int soldiers, std::optional<Vec2> square) {
    auto* way = FunBuildController::findPath(FunBuildController::posOfKey(buildKey));
    if (!way) return false;
    // A copy, since the square is added for this march alone.
    auto path = way->points;
    if (square) path.push_back(*square);
    m_pathZOrders = way->zOrders;

    m_soldierBatch = Node::create();
    // Takes the first order unasked, so a way needs at least one.
    layer->addChild(m_soldierBatch, m_pathZOrders.front() + inFrontOfStreet);
    m_marching = figuresFor(soldiers);
    for (int index = 0; index < m_marching; ++index) MackSoldier(modelOf(buildKey), index, path);

    observe(this, News::soldierStepped, &MainCityArmy::checkZOrder);
    observe(this, News::soldierStopped, &MainCityArmy::soldierStop);
    return true;
}

int MainCityArmy::soldierKindOf(int buildKey) { return modelOf(buildKey).soldierKind; }

// 100 soldiers give 5 figures and 1000 give 11; the limit of 52 is reached near 80,000. At least
// one has to march, because only a soldier's stop can bring m_marching to 0 and end the layer.
int MainCityArmy::figuresFor(int soldiers) { return std::clamp(int(std::pow(float(std::max(soldiers, 0)), 0.35f)), 1, 52); }

void MainCityArmy::MackSoldier(const Model& model, int index, std::vector<Vec2> path) {
    Vec2 place = placeInBlock(index);
    // Every point is shifted alike, so the block keeps its shape all along the way. The first
    // figure of the cavalry walks {-40, 20} from the middle.
    for (Vec2& point : path) point = point + Vec2{place.x * model.spacing.x, place.y * model.spacing.y};

    auto* soldier = BattleSoldier2::create(m_soldierBatch, nullptr, 0, 0, model.figure, "NE", false);
    addChild(soldier);
    soldier->setSoldierPosition(path.front());
    soldier->setSprScale(model.scale);
    soldier->playAnimation(ActionStatus::Move);
    // Figures 0 to 8 start at once, 9 to 17 after 1.3 seconds.
    soldier->moveToPosition(std::move(path), secondsBetweenBlocks * float(index / blockSize), speedOfMarch());
}

void MainCityArmy::checkZOrder(BattleSoldier2& soldier) {
    // The news is not bound to one army, so soldiers of others are told apart by their parent. An
    // index past the list, as the added square may have, leaves the order as it is.
    if (soldier.getParent() != this || soldier.pathIndex() >= m_pathZOrders.size()) return;
    // The batch has a single order for all its figures, that of the soldier who stepped last.
    m_soldierBatch->setLocalZ(m_pathZOrders[soldier.pathIndex()] + inFrontOfStreet);
}

void MainCityArmy::soldierStop(BattleSoldier2& soldier) {
    if (soldier.getParent() != this) return;
    soldier.removeFromBatchNode(0.5f);
    if (--m_marching == 0) changeBatchNode();
}

void MainCityArmy::changeBatchNode() {
    post(News::soldiersChanged);
    // The batch hangs in the layer given to init, not below this node, so it has to be removed on
    // its own.
    m_soldierBatch->removeFromParent();
    removeFromParent();
}
