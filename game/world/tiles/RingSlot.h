#pragma once

#include "engine/draw/Sprite.h"
#include "engine/widgets/ControlButton.h"
#include "game/base/CCSafeObject.h"

/// One of the places around a tile where its menu can show a button: that with its icon, and its name below.
class RingSlot {
public:
    void bindLayout(engine::LayoutBinder& layout, int number);

    /// Empties and hides the slot, until a picture is shown there.
    void renew(engine::ControlButton* button);
    /// Null where the layout has no such place.
    engine::Sprite* showIcon(const std::string& picture);
    /// Strikes the icon through: the button takes something back.
    void strikeOut();
    void setGrey(bool isGrey);
    void setName(std::string_view name);

    engine::Node* node() const { return m_node; }
    engine::Node* holder() const { return m_holder; }
    engine::Label* label() const { return m_label; }

private:
    CCSafeObject<engine::Node> m_node, m_holder;  // the whole slot, and what button and icon stand in
    CCSafeObject<engine::Label> m_label;
    CCSafeObject<engine::ControlButton> m_button;
    CCSafeObject<engine::Sprite> m_icon, m_stroke;
};
