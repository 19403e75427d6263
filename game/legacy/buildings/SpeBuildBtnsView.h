#pragma once

#include "game/legacy/buildings/ActionRing.h"

/// The ring of a special building of the old city: ways into events and stores.
class SpeBuildBtnsView : public ActionRing {
public:
    static SpeBuildBtnsView* create() { return engine::make<SpeBuildBtnsView>(); }
    void onShow(int speBuildId);

private:
    void onButton(int number) override { onClickFunc(size_t(number - 1)); }
    void onClickFunc(size_t index);
    void markDailyReward();

    std::vector<void (*)()> m_actions;
};
