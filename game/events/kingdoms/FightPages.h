#pragma once

#include "game/world/popups/TipsWithPicView.h"

/// What earns points in the fight between kingdoms, and what the ranks bring.
class FightPrizesView : public TipsBoard {
public:
    static FightPrizesView* create() { return engine::makeInitialised<FightPrizesView>(); }
    bool init();

private:
    void askForPrizes();
    void showPrizes(NetResult* result);
};

/// Who keeps winning in the fight between kingdoms.
class FightStreaksView : public TipsBoard {
public:
    static FightStreaksView* create() { return engine::makeInitialised<FightStreaksView>(); }
    bool init();

private:
    void askForStreaks();
    void showStreaks(NetResult* result);
};
