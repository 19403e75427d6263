#pragma once

#include "engine/scene/Scene.h"
#include "game/base/CCSafeObject.h"
#include "game/legacy/siege/BattleSoldier2.h"

/// New soldiers march from their building to where their kind stands. It leaves when the last has arrived.
class MainCityArmy : public engine::Layer {
public:
    /// Sends soldiers from a building into the streets. They are drawn in `layer`, and end at `square` where there is one. Null
    /// when no way leads from the building.
    static MainCityArmy* create(engine::Node* layer, int buildKey, int soldiers, std::optional<engine::Vec2> square = {}) {
        return engine::makeInitialised<MainCityArmy>(layer, buildKey, soldiers, square);
    }
    bool init(engine::Node* layer, int buildKey, int soldiers, std::optional<engine::Vec2> square);

    /// What a building trains, see `SoldierKind`.
    static int soldierKindOf(int buildKey);
    /// How many figures stand for so many soldiers.
    static int figuresFor(int soldiers);

private:
    struct Model;
    static const Model& modelOf(int buildKey);

    void MackSoldier(const Model& model, int index, std::vector<engine::Vec2> path);
    void checkZOrder(BattleSoldier2& soldier);
    void soldierStop(BattleSoldier2& soldier);
    void changeBatchNode();

    CCSafeObject<engine::Node> m_soldierBatch;
    std::vector<int> m_pathZOrders;
    int m_marching = 0;
};
