#pragma once

#include "game/troops/overview/SoldierListView.h"

/// The soldiers at home, as the throne room shows them, and the way to the formations.
class RoomArmyMain : public SoldierListView {
public:
    static RoomArmyMain* create(int buildingKey) { return engine::makeInitialised<RoomArmyMain>(buildingKey); }
    bool init(int buildingKey);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    std::vector<std::string> listedTypes() const override;
};
