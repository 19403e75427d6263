#pragma once

#include "game/items/workshop/RecipeRingView.h"

/// The dragons' farm. It makes the goods of the material workshop, in its queue, but one at a time.
class DragonFoodMakeView : public RecipeRingView {
public:
    static DragonFoodMakeView* create() { return engine::makeInitialised<DragonFoodMakeView>(); }
    bool init() { return setUp("DragonFoodMakeView"); }

private:
    bool isDropTarget(engine::Vec2 place) const override;
    bool takesMore() const override;
    void tapAt(engine::Vec2 place) override;
};
