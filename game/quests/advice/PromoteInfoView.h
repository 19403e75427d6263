#pragma once

#include "game/ui/popups/PopupBaseView.h"

/// A strip of advice on how to get what the player lacks; each piece leads to where it is followed.
class PromoteInfoView : public PopupBaseView {
public:
    enum Topic : int {
        Troops,
        Materials,
        Steel,
        Lord,
        Marches,
        Resources,  // opened for wood
        Items,
        Reserves,
        VipPoints,
        SpeedUps,
        Battles,
        Stone,
        Iron,
        Food,
        Silver,
    };

    static PromoteInfoView* create(int topic) { return engine::makeInitialised<PromoteInfoView>(topic); }
    bool init(int topic);

private:
    Sheets m_sheets{Sheet::common(3), Sheet::common(4), Sheet::common(101)};
};
