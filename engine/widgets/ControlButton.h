#pragma once

#include "engine/draw/Label.h"
#include "engine/draw/NineSlice.h"
#include "engine/widgets/Widget.h"

#include <array>
#include <functional>
#include <string_view>

namespace engine {

/// How a control looks at present. The numbers are those that layouts and callers use.
enum class ControlState { Normal = 1, Highlighted = 2, Disabled = 4, Selected = 8 };

/// What can happen on a button, as handlers are told. The numbers are those that handlers are called with.
enum class ControlEvent : int {
    TouchDown = 1,
    DragInside = 2,
    DragOutside = 4,
    DragEnter = 8,
    DragExit = 16,
    TouchUpInside = 32,
    TouchUpOutside = 64,
    TouchCancel = 128,
    ValueChanged = 256,
};

/// A button: a title and a background for each state. What a state lacks is taken from the normal one.
class ControlButton : public Widget {
public:
    using Handler = std::function<void(Object* sender, ControlEvent event)>;

    static ControlButton* create(std::string_view title = {}, SpriteFrame* background = nullptr);

    /// Several handlers may listen to one event.
    void addHandler(ControlEvent event, Object* target, Handler handler);
    void removeHandlers(Object* target);
    /// As if the player had done it.
    void sendEvent(ControlEvent event);

    void setTitle(std::string_view title, ControlState state = ControlState::Normal);
    std::string getTitle(ControlState state = ControlState::Normal) const;
    void setTitleColor(Color3 color, ControlState state = ControlState::Normal);
    void setTitleFont(std::string_view font, float size);
    void setBackground(SpriteFrame* frame, ControlState state = ControlState::Normal);
    Label* getTitleLabel() const { return m_title; }
    NineSlice* getBackground() const { return m_background; }

    /// Whether the button grows a little under the finger (the default).
    void setZoomOnTouch(bool zooms);
    /// Whether the background follows the title's size, with a margin, instead of the given size.
    void setAdjustsBackground(bool adjusts);
    void setPreferredSize(Size size);
    void setSelected(bool selected);
    bool isSelected() const;
    ControlState getState() const;

    void setEnabled(bool enabled) override;
    void setContentSize(Size size) override;

private:
    Ref<Label> m_title;
    Ref<NineSlice> m_background;
};

}  // namespace engine
