#pragma once

#include "engine/draw/NineSlice.h"
#include "engine/widgets/Control.h"
#include "engine/widgets/Label.h"

#include <array>
#include <optional>
#include <string_view>

namespace engine {

/// How a control looks at present. The numbers are those that layouts and callers use.
enum class ControlState { Normal = 1, Highlighted = 2, Disabled = 4, Selected = 8 };

/// A button: a title and a background for each state. What a state lacks is taken from the normal one.
///
/// Colour and opacity tint all that is in it. Without a size of its own it is as large as its background, else its title.
class ControlButton : public Control {
public:
    static ControlButton* create(std::string_view title = {}, SpriteFrame* background = nullptr);
    ControlButton();

    void setTitle(std::string_view title, ControlState state = ControlState::Normal);
    std::string getTitle(ControlState state = ControlState::Normal) const;
    void setTitleColor(Color3 color, ControlState state = ControlState::Normal);
    void setTitleFont(std::string_view font, float size);
    void setBackground(SpriteFrame* frame, ControlState state = ControlState::Normal);
    Label* getTitleLabel() const { return m_title; }
    NineSlice* getBackground() const { return m_background; }

    /// Sets whether the button shrinks a little under the finger (the default).
    void setZoomOnTouch(bool zooms) { m_zoomsOnTouch = zooms; }
    void setSelected(bool selected);
    bool isSelected() const { return m_selected; }
    ControlState getState() const;

    void setEnabled(bool enabled) override;
    void setContentSize(Size size) override;
    void visit(Canvas& canvas, const Transform& parent) override;

protected:
    void setHighlighted(bool highlighted) override;

private:
    struct Look {
        std::optional<std::string> title;
        std::optional<Color3> titleColor;
        Ref<SpriteFrame> background;
    };

    Look& look(ControlState state);
    const Look& look(ControlState state) const { return const_cast<ControlButton*>(this)->look(state); }
    void showState();
    void fit();
    void zoomOn(float seconds);

    std::array<Look, 4> m_looks;
    Ref<Label> m_title;
    Ref<NineSlice> m_background;
    std::optional<Size> m_givenSize;
    bool m_selected = false;
    bool m_zoomsOnTouch = true;
    float m_zoom = 1;
};

}  // namespace engine
