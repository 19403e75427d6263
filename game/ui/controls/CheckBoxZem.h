#pragma once

#include "engine/draw/NineSlice.h"
#include "engine/draw/Sprite.h"
#include "engine/widgets/Control.h"
#include "game/base/CCSafeObject.h"

#include <string_view>

/// A box to tick that tells everybody: `News::boxTicked` or `News::boxUnticked` is posted with the box.
class CheckBoxZem : public engine::Control {
public:
    static CheckBoxZem* create(bool selected, std::string_view frameName);
    CheckBoxZem();

    void setSelect(bool selected);
    bool isSelected() const { return m_tick->isVisible(); }

    void setContentSize(engine::Size size) override;

    // Nothing in the game calls these.
    /// Sets whether the player can tick the box. Else he can only take the tick away.
    void setCanSelect(bool can) { m_canSelect = can; }

protected:
    void onTouch(engine::TouchEvent event, engine::Touch* touch) override;

private:
    CCSafeObject<engine::NineSlice> m_frame;
    CCSafeObject<engine::Sprite> m_tick;
    bool m_canSelect = true;
};
