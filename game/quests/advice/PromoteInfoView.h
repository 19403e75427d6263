#pragma once

#include "game/models/city/ResourceInfo.h"
#include "game/ui/popups/PopupBaseView.h"

/// A strip of advice on how to get what the player lacks; each piece leads to where it is followed.
class PromoteInfoView : public PopupBaseView {
public:
    enum Topic : int { Troops, Materials, Steel, Lord, Marches, Resources, Items, Reserves, VipPoints, SpeedUps, Battles };

    /// Among the ways to a resource, "Buy" leads to the one that the player lacks.
    static PromoteInfoView* create(int topic, int resource = Resource::Wood) {
        return engine::makeInitialised<PromoteInfoView>(topic, resource);
    }
    bool init(int topic, int resource);

private:
    Sheets m_sheets{Sheet::common(3), Sheet::common(4), Sheet::common(101)};
};
