#include "engine/layout/LayoutWords.h"

#include "engine/base/Log.h"
#include "engine/draw/Particles.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/text/Label.h"
#include "engine/layout/LayoutValues.h"
#include "engine/scene/CenteredRow.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/ControlButton.h"
#include "engine/widgets/EditBox.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/PageView.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Slider.h"

#include <algorithm>

namespace engine {

namespace {

/// An attribute whose text is read as the type that `set` takes.
template <class Kind, class Value>
LayoutAttribute attribute(std::string_view name, void (*set)(Kind&, Value)) {
    return {name, [=](std::string_view text) -> LayoutSetter {
                std::remove_cvref_t<Value> value{};
                if (!layout::read(text, value)) return nullptr;
                return [=](Node& node, const LayoutPlace&) {
                    if (auto* known = dynamic_cast<Kind*>(&node)) set(*known, value);
                };
            }};
}

/// A point or size that may depend on the parent's size.
template <class Kind>
LayoutAttribute inParent(std::string_view name, void (*set)(Kind&, Vec2)) {
    return {name, [=](std::string_view text) -> LayoutSetter {
                LayoutLengths value;
                if (!layout::read(text, value)) return nullptr;
                bool relative = value.share != Vec2{};
                return [=](Node& node, const LayoutPlace& place) {
                    auto* known = dynamic_cast<Kind*>(&node);
                    if (known) set(*known, relative ? value.in(place.size()) : value.fixed);
                };
            }};
}

Size sizeOf(Vec2 lengths) { return {lengths.x, lengths.y}; }

const std::vector<LayoutAttribute>& nodeAttributes() {
    static const std::vector<LayoutAttribute> attributes{
        inParent(
            "size", +[](Node& node, Vec2 size) { node.setContentSize(sizeOf(size)); }),
        attribute(
            "anchor",
            +[](Node& node, Vec2 anchor) {
                node.setPlacedByCorner(false);
                node.setAnchorPoint(anchor);
            }),
        inParent(
            "at", +[](Node& node, Vec2 place) { node.setPosition(place); }),
        attribute(
            "scale", +[](Node& node, layout::Scale scale) { node.setScale(scale.x, scale.y); }),
        attribute(
            "rotation", +[](Node& node, float degrees) { node.setRotation(degrees); }),
        attribute(
            "skew", +[](Node& node, Vec2 degrees) { node.setSkew(degrees.x, degrees.y); }),
        attribute(
            "color", +[](Node& node, Color3 color) { node.setColor(color); }),
        attribute(
            "opacity", +[](Node& node, int opacity) { node.setOpacity(opacity); }),
        attribute(
            "cascade", +[](Node& node, bool cascades) { node.setCascading(cascades); }),
        attribute(
            "visible", +[](Node& node, bool visible) { node.setVisible(visible); }),
        attribute(
            "z", +[](Node& node, int z) { node.setLocalZ(z); }),
        attribute(
            "tag", +[](Node& node, int tag) { node.setTag(tag); }),
        attribute(
            "name", +[](Node& node, const std::string& name) { node.setName(name); }),
    };
    return attributes;
}

const std::vector<LayoutAttribute>& widgetAttributes() {
    static const std::vector<LayoutAttribute> attributes{
        attribute(
            "enabled", +[](Widget& widget, bool enabled) { widget.setEnabled(enabled); }),
        attribute(
            "touch", +[](Widget& widget, bool touchable) { widget.setTouchEnabled(touchable); }),
        attribute(
            "swallow", +[](Widget& widget, bool swallows) { widget.setSwallowsTouches(swallows); }),
    };
    return attributes;
}

std::vector<LayoutAttribute> joined(std::vector<LayoutAttribute> own, const std::vector<LayoutAttribute>& shared) {
    own.insert(own.end(), shared.begin(), shared.end());
    return own;
}

/// Containers are placed by their lower left corner.
template <class Kind>
Kind* byCorner(Kind* node) {
    node->setAnchorPoint({0, 0});
    return node;
}

Node* createSlider(LayoutParts parts) {
    auto picture = [&](size_t index) { return parts[index] ? Sprite::create(parts[index]) : nullptr; };
    auto orEmpty = [](Node* node) { return node ? node : Node::create(); };
    auto* track = parts[0] ? NineSlice::create(parts[0]) : nullptr;
    auto* fill = parts[1] ? ProgressBar::create(parts[1]) : nullptr;
    return Slider::create(orEmpty(track), fill, orEmpty(picture(2)), picture(3));
}

const std::vector<LayoutKind>& kinds() {
    static const std::vector<LayoutAttribute> scrollAttributes{
        inParent(
            "size", +[](ScrollView& view, Vec2 size) { view.setViewSize(sizeOf(size)); }),
        attribute(
            "direction", +[](ScrollView& view, ScrollDirection direction) { view.setDirection(direction); }),
        attribute(
            "bounce", +[](ScrollView& view, bool bounces) { view.setBounceable(bounces); }),
        attribute(
            "scrolls", +[](ScrollView& view, bool scrolls) { view.setScrollEnabled(scrolls); }),
        attribute(
            "clip", +[](ScrollView& view, bool clips) { view.setClipsToBounds(clips); }),
    };
    static const std::vector<LayoutKind> kinds{
        {"node", +[](LayoutParts) -> Node* { return byCorner(Node::create()); }, {}},
        {"layer", +[](LayoutParts) -> Node* { return Layer::create(); }, {}},
        {"row",
         +[](LayoutParts) -> Node* { return CenteredRow::create(); },
         {
             attribute(
                 "gap", +[](CenteredRow& row, float gap) { row.setGap(gap); }),
         }},
        {"fill",
         +[](LayoutParts) -> Node* { return ColorLayer::create(black); },
         {
             attribute(
                 "blend", +[](ColorLayer& layer, Blend blend) { layer.setBlend(blend); }),
         }},
        {"sprite",
         +[](LayoutParts) -> Node* { return Sprite::create(); },
         {
             attribute(
                 "frame", +[](Sprite& sprite, const LayoutPicture& picture) { sprite.setFrame(picture.frame()); }),
             attribute(
                 "flipX", +[](Sprite& sprite, bool flipped) { sprite.setFlipX(flipped); }),
             attribute(
                 "flipY", +[](Sprite& sprite, bool flipped) { sprite.setFlipY(flipped); }),
             attribute(
                 "grey", +[](Sprite& sprite, bool grey) { sprite.setGrey(grey); }),
             attribute(
                 "blend", +[](Sprite& sprite, Blend blend) { sprite.setBlend(blend); }),
         }},
        {"nine",
         +[](LayoutParts) -> Node* { return NineSlice::create(); },
         {
             attribute(
                 "frame", +[](NineSlice& slice, const LayoutPicture& picture) { slice.setFrame(picture.frame()); }),
             attribute(
                 "insets", +[](NineSlice& slice, NineSlice::Insets insets) { slice.setInsets(insets); }),
             attribute(
                 "grey", +[](NineSlice& slice, bool grey) { slice.setGrey(grey); }),
         }},
        {"particle",
         +[](LayoutParts) -> Node* { return ParticleSystem::create(ParticleSettings()); },
         {
             attribute(
                 "file",
                 +[](ParticleSystem& effect, const std::string& file) {
                     if (auto settings = ParticleSettings::load(file)) effect.settings = *settings;
                 }),
             attribute(
                 "frame", +[](ParticleSystem& effect, const LayoutPicture& picture) { effect.setFrame(picture.frame()); }),
         }},
        {"label", +[](LayoutParts) -> Node* { return Label::create(); },
         joined(
             {
                 attribute(
                     "font",
                     +[](Label& label, const layout::Font& font) {
                         label.setFont(font.name);
                         label.setFontSize(font.size);
                     }),
                 attribute(
                     "align",
                     +[](Label& label, HorizontalAlignment align) { label.setAlignment(align, label.getVerticalAlignment()); }),
                 attribute(
                     "valign",
                     +[](Label& label, VerticalAlignment align) { label.setAlignment(label.getHorizontalAlignment(), align); }),
                 attribute(
                     "lineHeight", +[](Label& label, float height) { label.setLineHeight(height); }),
                 attribute(
                     "maxWidth", +[](Label& label, float width) { label.setMaxLineWidth(width); }),
                 attribute(
                     "shrink", +[](Label& label, bool shrinks) { label.setShrinks(shrinks); }),
                 attribute(
                     "underline", +[](Label& label, bool underlined) { label.setUnderlined(underlined); }),
                 attribute(
                     "outline", +[](Label& label, Color4 color) { label.setOutline(color, 2); }),
                 attribute(
                     "shadow",
                     +[](Label& label, Color4 color) {
                         label.setShadow(color, {1, -2});
                     }),
                 attribute(
                     "text", +[](Label& label, const LayoutText& text) { label.setString(text.current()); }),
             },
             widgetAttributes())},
        {"button", +[](LayoutParts) -> Node* { return ControlButton::create(); },
         joined(
             {
                 attribute(
                     "frame",
                     +[](ControlButton& button, const LayoutPicture& picture) { button.setBackground(picture.frame()); }),
                 attribute(
                     "pressed",
                     +[](ControlButton& button, const LayoutPicture& picture) {
                         button.setBackground(picture.frame(), ControlState::Highlighted);
                     }),
                 attribute(
                     "disabled",
                     +[](ControlButton& button, const LayoutPicture& picture) {
                         button.setBackground(picture.frame(), ControlState::Disabled);
                     }),
                 attribute(
                     "selected",
                     +[](ControlButton& button, const LayoutPicture& picture) {
                         button.setBackground(picture.frame(), ControlState::Selected);
                     }),
                 attribute(
                     "insets",
                     +[](ControlButton& button, NineSlice::Insets insets) { button.getBackground()->setInsets(insets); }),
                 attribute(
                     "font", +[](ControlButton& button, const layout::Font& font) { button.setTitleFont(font.name, font.size); }),
                 attribute(
                     "titleColor", +[](ControlButton& button, Color3 color) { button.setTitleColor(color); }),
                 attribute(
                     "disabledTitleColor",
                     +[](ControlButton& button, Color3 color) { button.setTitleColor(color, ControlState::Disabled); }),
                 attribute(
                     "title", +[](ControlButton& button, const LayoutText& text) { button.setTitle(text.current()); }),
                 attribute(
                     "zoom", +[](ControlButton& button, bool zooms) { button.setZoomOnTouch(zooms); }),
             },
             widgetAttributes())},
        {"scroll", +[](LayoutParts) -> Node* { return byCorner(ScrollView::create({})); },
         joined(scrollAttributes,
                joined(
                    {
                        attribute(
                            "content",
                            +[](ScrollView& view, Vec2 size) {
                                view.setContainerSize(sizeOf(size));
                                view.setContentOffset({0, view.minContainerOffset().y});  // reading begins at the top
                            }),
                    },
                    widgetAttributes()))},
        {"list", +[](LayoutParts) -> Node* { return byCorner(TableView::create(nullptr, {})); },
         joined(joined(
                    {
                        attribute(
                            "order", +[](TableView& table, TableFillOrder order) { table.setFillOrder(order); }),
                    },
                    scrollAttributes),
                widgetAttributes())},
        {"page", +[](LayoutParts) -> Node* { return byCorner(PageView::create({})); },
         joined(scrollAttributes, widgetAttributes())},
        {"image", +[](LayoutParts) -> Node* { return ImageView::create(); },
         joined(
             {
                 attribute(
                     "frame", +[](ImageView& image, const LayoutPicture& picture) { image.setFrame(picture.frame()); }),
                 attribute(
                     "insets", +[](ImageView& image, NineSlice::Insets insets) { image.setInsets(insets); }),
                 attribute(
                     "grey", +[](ImageView& image, bool grey) { image.setGrey(grey); }),
             },
             widgetAttributes())},
        {"bar", +[](LayoutParts) -> Node* { return ProgressBar::create(); },
         joined(
             {
                 attribute(
                     "frame", +[](ProgressBar& bar, const LayoutPicture& picture) { bar.setFrame(picture.frame()); }),
                 attribute(
                     "way", +[](ProgressBar& bar, ProgressWay way) { bar.setWay(way); }),
                 attribute(
                     "percent", +[](ProgressBar& bar, float percent) { bar.setPercent(percent); }),
             },
             widgetAttributes())},
        {"check",
         +[](LayoutParts parts) -> Node* { return CheckBox::create(parts[0], parts[1]); },
         joined(
             {
                 attribute(
                     "checked", +[](CheckBox& box, bool checked) { box.setSelected(checked); }),
             },
             widgetAttributes()),
         {"frame", "tick"}},
        {"slider",
         createSlider,
         joined(
             {
                 attribute(
                     "range", +[](Slider& slider, Vec2 range) { slider.setRange(range.x, range.y); }),
                 attribute(
                     "value", +[](Slider& slider, float value) { slider.setValue(value); }),
             },
             widgetAttributes()),
         {"track", "fill", "thumb", "pressedThumb"}},
        {"edit",
         +[](LayoutParts parts) -> Node* { return EditBox::create({}, parts[0] ? NineSlice::create(parts[0]) : nullptr); },
         joined(
             {
                 attribute(
                     "font", +[](EditBox& box, const layout::Font& font) { box.setFont(font.name, font.size); }),
                 attribute(
                     "textColor", +[](EditBox& box, Color3 color) { box.setTextColor(color); }),
                 attribute(
                     "placeholder", +[](EditBox& box, const LayoutText& text) { box.setPlaceholder(text.current()); }),
                 attribute(
                     "placeholderColor", +[](EditBox& box, Color3 color) { box.setPlaceholderColor(color); }),
                 attribute(
                     "maxLength", +[](EditBox& box, int characters) { box.setMaxLength(characters); }),
                 attribute(
                     "mode", +[](EditBox& box, InputMode mode) { box.setInputMode(mode); }),
                 attribute(
                     "returnKey", +[](EditBox& box, ReturnKey key) { box.setReturnKey(key); }),
                 attribute(
                     "password", +[](EditBox& box, bool password) { box.setPasswordMode(password); }),
                 attribute(
                     "text", +[](EditBox& box, const LayoutText& text) { box.setText(text.current()); }),
             },
             widgetAttributes()),
         {"frame"}},
    };
    return kinds;
}

// Keys

template <class Value, size_t count>
bool readKey(std::string_view text, LayoutKeyValue& key, std::array<float, count> (*numbers)(const Value&)) {
    Value value{};
    if (!layout::read(text, value)) return false;
    std::ranges::copy(numbers(value), key.numbers.begin());
    return true;
}

const std::vector<LayoutProperty>& properties() {
    using Text = std::string_view;
    using Key = LayoutKeyValue;
    static const std::vector<LayoutProperty> properties{
        {"at",
         [](Text text, Key& key) {
             return readKey(
                 text, key, +[](const LayoutLengths& at) {
                     return std::array{at.fixed.x, at.fixed.y, at.share.x, at.share.y};
                 });
         },
         [](Node& node, const Key& key) {
             LayoutLengths at{{key.numbers[2], key.numbers[3]}, {key.numbers[0], key.numbers[1]}};
             node.setPosition(node.getParent() ? at.in(node.getParent()->getContentSize()) : at.fixed);
         }},
        {"scale",
         [](Text text, Key& key) {
             return readKey(
                 text, key, +[](const layout::Scale& scale) {
                     return std::array{scale.x, scale.y};
                 });
         },
         [](Node& node, const Key& key) { node.setScale(key.numbers[0], key.numbers[1]); }},
        {"rotation", [](Text text, Key& key) { return layout::read(text, key.numbers[0]); },
         [](Node& node, const Key& key) { node.setRotation(key.numbers[0]); }},
        {"skew",
         [](Text text, Key& key) {
             return readKey(
                 text, key, +[](const Vec2& skew) {
                     return std::array{skew.x, skew.y};
                 });
         },
         [](Node& node, const Key& key) { node.setSkew(key.numbers[0], key.numbers[1]); }},
        {"opacity", [](Text text, Key& key) { return layout::read(text, key.numbers[0]); },
         [](Node& node, const Key& key) { node.setOpacity(int(key.numbers[0] + 0.5f)); }},
        {"color",
         [](Text text, Key& key) {
             return readKey(
                 text, key, +[](const Color3& color) {
                     return std::array{float(color.r), float(color.g), float(color.b)};
                 });
         },
         [](Node& node, const Key& key) {
             auto part = [&](size_t index) { return uint8_t(std::clamp(key.numbers[index] + 0.5f, 0.f, 255.f)); };
             node.setColor({part(0), part(1), part(2)});
         }},
        {"visible",
         [](Text text, Key& key) {
             return readKey(
                 text, key, +[](const bool& visible) { return std::array{float(visible)}; });
         },
         [](Node& node, const Key& key) { node.setVisible(key.numbers[0] != 0); }, true},
        {"frame", [](Text text, Key& key) { return layout::read(text, key.picture); },
         [](Node& node, const Key& key) {
             if (auto* sprite = dynamic_cast<Sprite*>(&node)) sprite->setFrame(key.picture.frame());
         },
         true},
    };
    return properties;
}

// Events

template <ControlEvent event>
void connectControl(Node& node, Object* target, const Control::Handler& handler) {
    auto* control = dynamic_cast<Control*>(&node);
    if (expect(control, "a control where a layout names a handler")) control->addHandler(event, target, handler);
}

void connectTap(Node& node, Object* target, const Control::Handler& handler) {
    if (dynamic_cast<Control*>(&node)) return connectControl<ControlEvent::TouchUpInside>(node, target, handler);
    auto* widget = dynamic_cast<Widget*>(&node);
    if (!expect(widget, "a widget where a layout names a handler for taps")) return;
    widget->setTouchEnabled(true);
    widget->setTouchHandler([handler](Widget* sender, TouchEvent event) {
        if (event == TouchEvent::Ended) handler(sender, ControlEvent::TouchUpInside);
    });
}

const std::vector<LayoutEvent>& events() {
    static const std::vector<LayoutEvent> events{
        {"tap", connectTap},
        {"down", connectControl<ControlEvent::TouchDown>},
        {"up", connectControl<ControlEvent::TouchUpOutside>},
        {"cancel", connectControl<ControlEvent::TouchCancel>},
        {"change", connectControl<ControlEvent::ValueChanged>},
    };
    return events;
}

template <class Word>
const Word* findWord(const std::vector<Word>& words, std::string_view name) {
    auto found = std::ranges::find(words, name, &Word::name);
    return found == words.end() ? nullptr : &*found;
}

}  // namespace

const LayoutKind* findLayoutKind(std::string_view name) { return findWord(kinds(), name); }

std::span<const LayoutAttribute> commonLayoutAttributes() { return nodeAttributes(); }

const LayoutEvent* findLayoutEvent(std::string_view name) { return findWord(events(), name); }

const LayoutProperty* findLayoutProperty(std::string_view name) { return findWord(properties(), name); }

}  // namespace engine
