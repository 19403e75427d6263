#include "game/legacy/streets/MainCityArmy.h"

#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/buildings/FunBuildController.h"
#include "game/models/city/BuildingInfo.h"
#include "game/quests/tutorial/GuideController.h"

using namespace engine;

struct MainCityArmy::Model {
    int buildingType, soldierKind;
    const char* figure;
    Vec2 spacing;
    float scale;
};

const MainCityArmy::Model& MainCityArmy::modelOf(int buildKey) {
    static constexpr Model ofOtherBuildings{0, 0, "a010", {20, 10}, 0.7f};
    static constexpr Model models[] = {
        {BuildingType::InfantryCamp, 1, "a010", {20, 10}, 0.7f},
        {BuildingType::CavalryCamp, 2, "a020", {40, 20}, 0.7f},
        {BuildingType::ArcheryCamp, 3, "a060", {20, 10}, 0.7f},
        {BuildingType::SiegeCamp, 4, "zhanche", {40, 20}, 0.6f},
    };
    auto model = std::ranges::find(models, FunBuildController::typeOfKey(buildKey), &Model::buildingType);
    return model == std::end(models) ? ofOtherBuildings : *model;
}

bool MainCityArmy::init(Node* layer, int buildKey, int soldiers, std::optional<Vec2> square) {
    auto* way = FunBuildController::findPath(FunBuildController::posOfKey(buildKey));
    if (!way) return false;
    auto path = way->points;
    if (square) path.push_back(*square);
    m_pathZOrders = way->zOrders;

    m_soldierBatch = Node::create();
    layer->addChild(m_soldierBatch, m_pathZOrders.front() + 10);
    m_marching = figuresFor(soldiers);
    for (int index = 0; index < m_marching; ++index) MackSoldier(modelOf(buildKey), index, path);

    observe(this, "msg_check_zorder", &MainCityArmy::checkZOrder);
    observe(this, "msg_soldier_stop", &MainCityArmy::soldierStop);
    return true;
}

int MainCityArmy::soldierKindOf(int buildKey) { return modelOf(buildKey).soldierKind; }

int MainCityArmy::figuresFor(int soldiers) { return std::clamp(int(std::pow(float(std::max(soldiers, 0)), 0.35f)), 1, 52); }

void MainCityArmy::MackSoldier(const Model& model, int index, std::vector<Vec2> path) {
    static constexpr std::array<Vec2, 9> block{{{-1, 1}, {-1, 0}, {0, 1}, {-1, -1}, {0, 0}, {1, 1}, {0, -1}, {1, 0}, {1, -1}}};
    Vec2 inBlock = block[size_t(index) % block.size()];
    for (Vec2& point : path) point = point + Vec2{inBlock.x * model.spacing.x, inBlock.y * model.spacing.y};
    auto step = GuideController::share()->getCurGuideID();
    bool fastMarch = step == "3071700" || step == "3074100";

    auto* soldier = BattleSoldier2::create(m_soldierBatch, nullptr, 0, 0, model.figure, "NE", false);
    addChild(soldier);
    soldier->setSoldierPosition(path.front());
    soldier->setSprScale(model.scale);
    soldier->playAnimation(ActionStatus::Move);
    soldier->moveToPosition(std::move(path), 1.3f * float(size_t(index) / block.size()), fastMarch ? 200 : 130);
}

void MainCityArmy::checkZOrder(BattleSoldier2& soldier) {
    if (soldier.getParent() != this || soldier.pathIndex() >= m_pathZOrders.size()) return;
    m_soldierBatch->setLocalZ(m_pathZOrders[soldier.pathIndex()] + m_soldierBatch->getLocalZ() % 100);
}

void MainCityArmy::soldierStop(BattleSoldier2& soldier) {
    if (soldier.getParent() != this) return;
    soldier.removeFromBatchNode(0.5f);
    if (--m_marching == 0) changeBatchNode();
}

void MainCityArmy::changeBatchNode() {
    post("msg_troops_change");
    m_soldierBatch->removeFromParent();
    removeFromParent();
}
