#pragma once

#include "game/troops/overview/SoldierListView.h"

/// The soldiers who may be promoted to a higher rank.
class AdvanceSoldierView : public SoldierListView {
public:
    static AdvanceSoldierView* create() { return engine::makeInitialised<AdvanceSoldierView>(); }
    bool init();

private:
    std::vector<std::string> listedTypes() const override;
    void onTypeClick(const ArmyInfo& type) override;
};
