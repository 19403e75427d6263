#include "engine/layout/LayoutWords.h"

#include "engine/draw/Label.h"
#include "engine/draw/NineSlice.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/ControlButton.h"
#include "engine/widgets/EditBox.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/PageView.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/TableView.h"

#include <algorithm>
#include <charconv>
#include <concepts>

namespace engine {

namespace {

// Reading values

/// Takes a number from the front of a text.
bool takeNumber(std::string_view& text, float& number) {
    if (text.starts_with('+')) text.remove_prefix(1);
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    text.remove_prefix(size_t(end - text.data()));
    return error == std::errc();
}

/// Reads numbers with commas between them, and says how many there were; 0 when anything else is there.
size_t readNumbers(std::string_view text, std::span<float> numbers) {
    for (size_t count = 0; count < numbers.size();) {
        if (!takeNumber(text, numbers[count++])) return 0;
        if (text.empty()) return count;
        if (!text.starts_with(',')) return 0;
        text.remove_prefix(1);
    }
    return 0;
}

bool read(std::string_view text, float& value) {
    return readNumbers(text, {&value, 1}) == 1;
}

bool read(std::string_view text, int& value) {
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size();
}

bool read(std::string_view text, bool& value) {
    value = text == "true";
    return value || text == "false";
}

bool read(std::string_view text, std::string& value) {
    value = text;
    return true;
}

bool read(std::string_view text, Vec2& value) {
    float numbers[2];
    if (readNumbers(text, numbers) != 2) return false;
    value = {numbers[0], numbers[1]};
    return true;
}

/// One number for both directions, or one for each.
struct Scale {
    float x, y;
};

bool read(std::string_view text, Scale& value) {
    float numbers[2];
    size_t count = readNumbers(text, numbers);
    value = {numbers[0], numbers[count == 2]};
    return count > 0;
}

bool read(std::string_view text, Color4& value) {
    uint32_t bits = 0;
    auto [end, error] = std::from_chars(text.data() + text.starts_with('#'), text.data() + text.size(), bits, 16);
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9) || error != std::errc() || end != text.data() + text.size()) return false;
    if (text.size() == 7) bits = bits << 8 | 0xff;
    value = {uint8_t(bits >> 24), uint8_t(bits >> 16), uint8_t(bits >> 8), uint8_t(bits)};
    return true;
}

bool read(std::string_view text, Color3& value) {
    Color4 color;
    if (text.size() != 7 || !read(text, color)) return false;
    value = color.opaque();
    return true;
}

bool read(std::string_view text, LayoutText& value) {
    value.isKey = text.starts_with('@');
    value.text = text.substr(value.isKey);
    return true;
}

bool read(std::string_view text, LayoutPicture& value) {
    value.name = text;
    return !text.empty();
}

/// "Grade.fnt 30", or only one of both.
struct Font {
    std::string name = "Helvetica";
    float size = 24;
};

bool read(std::string_view text, Font& value) {
    size_t blank = text.rfind(' ');
    if (read(text.substr(blank + 1), value.size)) text = text.substr(0, blank == text.npos ? 0 : blank);
    if (!text.empty()) value.name = text;
    return value.size > 0;
}

/// "40", "50%", or a share and a distance from there: "100%-90".
bool takeLength(std::string_view& text, float& share, float& fixed) {
    share = fixed = 0;
    if (!takeNumber(text, fixed)) return false;
    if (!text.starts_with('%')) return true;
    text.remove_prefix(1);
    share = std::exchange(fixed, 0.f) / 100;
    return (!text.starts_with('+') && !text.starts_with('-')) || takeNumber(text, fixed);
}

bool read(std::string_view text, LayoutLengths& value) {
    if (!takeLength(text, value.share.x, value.fixed.x) || !text.starts_with(',')) return false;
    text.remove_prefix(1);
    return takeLength(text, value.share.y, value.fixed.y) && text.empty();
}

bool read(std::string_view text, NineSlice::Insets& value) {
    float numbers[4];
    size_t count = readNumbers(text, numbers);
    if (count == 1) value = {numbers[0], numbers[0], numbers[0], numbers[0]};
    if (count == 4) value = {numbers[0], numbers[1], numbers[2], numbers[3]};
    return count == 1 || count == 4;
}

/// Texts that stand for a value each.
template <class Value>
struct Choice {
    std::string_view text;
    Value value;
};

template <class Value, size_t count>
bool choose(std::string_view text, Value& value, const Choice<Value> (&choices)[count]) {
    auto* found = std::find_if(std::begin(choices), std::end(choices), [=](auto& choice) { return choice.text == text; });
    if (found == std::end(choices)) return false;
    value = found->value;
    return true;
}

bool read(std::string_view text, HorizontalAlignment& value) {
    using enum HorizontalAlignment;
    return choose(text, value, {{"left", Left}, {"center", Center}, {"right", Right}});
}

bool read(std::string_view text, VerticalAlignment& value) {
    using enum VerticalAlignment;
    return choose(text, value, {{"top", Top}, {"center", Center}, {"bottom", Bottom}});
}

bool read(std::string_view text, ScrollDirection& value) {
    using enum ScrollDirection;
    return choose(text, value, {{"horizontal", Horizontal}, {"vertical", Vertical}, {"both", Both}});
}

bool read(std::string_view text, ProgressWay& value) {
    using enum ProgressWay;
    return choose(text, value, {{"right", LeftToRight}, {"left", RightToLeft}, {"up", BottomToTop}, {"down", TopToBottom},
                                {"clockwise", Clockwise}, {"counterClockwise", CounterClockwise}});
}

bool read(std::string_view text, InputMode& value) {
    using enum InputMode;
    return choose(text, value, {{"any", Any}, {"number", Number}, {"decimal", Decimal}, {"phone", Phone}, {"email", Email}, {"url", Url}});
}

bool read(std::string_view text, ReturnKey& value) {
    using enum ReturnKey;
    return choose(text, value, {{"done", Done}, {"send", Send}, {"search", Search}, {"go", Go}});
}

bool read(std::string_view text, TableFillOrder& value) {
    return choose(text, value, {{"down", TableFillOrder::TopDown}, {"up", TableFillOrder::BottomUp}});
}

bool read(std::string_view text, Blend& value) {
    return choose(text, value, {{"normal", Blend::normal()}, {"add", Blend::additive()}});
}

// Describing attributes

/// An attribute whose text is read as the type that `set` takes.
template <class Kind, class Value>
LayoutAttribute attribute(std::string_view name, void (*set)(Kind&, Value)) {
    return {name, [=](std::string_view text) -> LayoutSetter {
                std::remove_cvref_t<Value> value{};
                if (!read(text, value)) return nullptr;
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
                if (!read(text, value)) return nullptr;
                bool relative = value.share != Vec2{};
                return [=](Node& node, const LayoutPlace& place) {
                    if (auto* known = dynamic_cast<Kind*>(&node)) set(*known, relative ? value.in(place.size()) : value.fixed);
                };
            }};
}

Size sizeOf(Vec2 lengths) {
    return {lengths.x, lengths.y};
}

const std::vector<LayoutAttribute>& nodeAttributes() {
    static const std::vector<LayoutAttribute> attributes{
        inParent("size", +[](Node& node, Vec2 size) { node.setContentSize(sizeOf(size)); }),
        attribute("anchor", +[](Node& node, Vec2 anchor) {
            node.setPlacedByCorner(false);
            node.setAnchorPoint(anchor);
        }),
        inParent("at", +[](Node& node, Vec2 place) { node.setPosition(place); }),
        attribute("scale", +[](Node& node, Scale scale) { node.setScale(scale.x, scale.y); }),
        attribute("rotation", +[](Node& node, float degrees) { node.setRotation(degrees); }),
        attribute("skew", +[](Node& node, Vec2 degrees) { node.setSkew(degrees.x, degrees.y); }),
        attribute("color", +[](Node& node, Color3 color) { node.setColor(color); }),
        attribute("opacity", +[](Node& node, int opacity) { node.setOpacity(opacity); }),
        attribute("cascade", +[](Node& node, bool cascades) { node.setCascading(cascades); }),
        attribute("visible", +[](Node& node, bool visible) { node.setVisible(visible); }),
        attribute("z", +[](Node& node, int z) { node.setLocalZ(z); }),
        attribute("tag", +[](Node& node, int tag) { node.setTag(tag); }),
        attribute("name", +[](Node& node, const std::string& name) { node.setName(name); }),
    };
    return attributes;
}

const std::vector<LayoutAttribute>& widgetAttributes() {
    static const std::vector<LayoutAttribute> attributes{
        attribute("enabled", +[](Widget& widget, bool enabled) { widget.setEnabled(enabled); }),
        attribute("touch", +[](Widget& widget, bool touchable) { widget.setTouchEnabled(touchable); }),
        attribute("swallow", +[](Widget& widget, bool swallows) { widget.setSwallowsTouches(swallows); }),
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
    Node* track = parts[0] ? NineSlice::create(parts[0]) : Node::create();
    Node* thumb = picture(2);
    return Slider::create(track, parts[1] ? ProgressBar::create(parts[1]) : nullptr, thumb ? thumb : Node::create(), picture(3));
}

const std::vector<LayoutKind>& kinds() {
    static const std::vector<LayoutAttribute> scrollAttributes{
        inParent("size", +[](ScrollView& view, Vec2 size) { view.setViewSize(sizeOf(size)); }),
        attribute("direction", +[](ScrollView& view, ScrollDirection direction) { view.setDirection(direction); }),
        attribute("bounce", +[](ScrollView& view, bool bounces) { view.setBounceable(bounces); }),
        attribute("scrolls", +[](ScrollView& view, bool scrolls) { view.setScrollEnabled(scrolls); }),
        attribute("clip", +[](ScrollView& view, bool clips) { view.setClipsToBounds(clips); }),
    };
    static const std::vector<LayoutKind> kinds{
        {"node", +[](LayoutParts) -> Node* { return byCorner(Node::create()); }, {}},
        {"layer", +[](LayoutParts) -> Node* { return Layer::create(); }, {}},
        {"fill", +[](LayoutParts) -> Node* { return ColorLayer::create(black); }, {
            attribute("blend", +[](ColorLayer& layer, Blend blend) { layer.setBlend(blend); }),
        }},
        {"sprite", +[](LayoutParts) -> Node* { return Sprite::create(); }, {
            attribute("frame", +[](Sprite& sprite, const LayoutPicture& picture) { sprite.setFrame(picture.frame()); }),
            attribute("flipX", +[](Sprite& sprite, bool flipped) { sprite.setFlipX(flipped); }),
            attribute("flipY", +[](Sprite& sprite, bool flipped) { sprite.setFlipY(flipped); }),
            attribute("grey", +[](Sprite& sprite, bool grey) { sprite.setGrey(grey); }),
            attribute("blend", +[](Sprite& sprite, Blend blend) { sprite.setBlend(blend); }),
        }},
        {"nine", +[](LayoutParts) -> Node* { return NineSlice::create(); }, {
            attribute("frame", +[](NineSlice& slice, const LayoutPicture& picture) { slice.setFrame(picture.frame()); }),
            attribute("insets", +[](NineSlice& slice, NineSlice::Insets insets) { slice.setInsets(insets); }),
            attribute("grey", +[](NineSlice& slice, bool grey) { slice.setGrey(grey); }),
        }},
        {"label", +[](LayoutParts) -> Node* { return Label::create(); }, joined({
            attribute("font", +[](Label& label, const Font& font) {
                label.setFont(font.name);
                label.setFontSize(font.size);
            }),
            attribute("align", +[](Label& label, HorizontalAlignment align) { label.setAlignment(align, label.getVerticalAlignment()); }),
            attribute("valign", +[](Label& label, VerticalAlignment align) { label.setAlignment(label.getHorizontalAlignment(), align); }),
            attribute("lineHeight", +[](Label& label, float height) { label.setLineHeight(height); }),
            attribute("maxWidth", +[](Label& label, float width) { label.setMaxLineWidth(width); }),
            attribute("shrink", +[](Label& label, bool shrinks) { label.setShrinks(shrinks); }),
            attribute("underline", +[](Label& label, bool underlined) { label.setUnderlined(underlined); }),
            attribute("outline", +[](Label& label, Color4 color) { label.setOutline(color, 2); }),
            attribute("shadow", +[](Label& label, Color4 color) { label.setShadow(color, {1, -2}); }),
            attribute("text", +[](Label& label, const LayoutText& text) { label.setString(text.current()); }),
        }, widgetAttributes())},
        {"button", +[](LayoutParts) -> Node* { return ControlButton::create(); }, joined({
            attribute("frame", +[](ControlButton& button, const LayoutPicture& picture) { button.setBackground(picture.frame()); }),
            attribute("pressed", +[](ControlButton& button, const LayoutPicture& picture) {
                button.setBackground(picture.frame(), ControlState::Highlighted);
            }),
            attribute("disabled", +[](ControlButton& button, const LayoutPicture& picture) {
                button.setBackground(picture.frame(), ControlState::Disabled);
            }),
            attribute("selected", +[](ControlButton& button, const LayoutPicture& picture) {
                button.setBackground(picture.frame(), ControlState::Selected);
            }),
            attribute("insets", +[](ControlButton& button, NineSlice::Insets insets) { button.getBackground()->setInsets(insets); }),
            attribute("font", +[](ControlButton& button, const Font& font) { button.setTitleFont(font.name, font.size); }),
            attribute("titleColor", +[](ControlButton& button, Color3 color) { button.setTitleColor(color); }),
            attribute("disabledTitleColor", +[](ControlButton& button, Color3 color) {
                button.setTitleColor(color, ControlState::Disabled);
            }),
            attribute("title", +[](ControlButton& button, const LayoutText& text) { button.setTitle(text.current()); }),
            attribute("zoom", +[](ControlButton& button, bool zooms) { button.setZoomOnTouch(zooms); }),
        }, widgetAttributes())},
        {"scroll", +[](LayoutParts) -> Node* { return byCorner(ScrollView::create({})); }, joined(scrollAttributes, joined({
            attribute("content", +[](ScrollView& view, Vec2 size) {
                view.setContainerSize(sizeOf(size));
                view.setContentOffset({0, view.minContainerOffset().y});  // reading begins at the top
            }),
        }, widgetAttributes()))},
        {"list", +[](LayoutParts) -> Node* { return byCorner(TableView::create(nullptr, {})); }, joined(joined({
            attribute("fill", +[](TableView& table, TableFillOrder order) { table.setFillOrder(order); }),
        }, scrollAttributes), widgetAttributes())},
        {"page", +[](LayoutParts) -> Node* { return byCorner(PageView::create({})); }, joined(scrollAttributes, widgetAttributes())},
        {"image", +[](LayoutParts) -> Node* { return ImageView::create(); }, joined({
            attribute("frame", +[](ImageView& image, const LayoutPicture& picture) { image.setFrame(picture.frame()); }),
            attribute("insets", +[](ImageView& image, NineSlice::Insets insets) { image.setInsets(insets); }),
            attribute("grey", +[](ImageView& image, bool grey) { image.setGrey(grey); }),
        }, widgetAttributes())},
        {"bar", +[](LayoutParts) -> Node* { return ProgressBar::create(); }, joined({
            attribute("frame", +[](ProgressBar& bar, const LayoutPicture& picture) { bar.setFrame(picture.frame()); }),
            attribute("way", +[](ProgressBar& bar, ProgressWay way) { bar.setWay(way); }),
            attribute("percent", +[](ProgressBar& bar, float percent) { bar.setPercent(percent); }),
        }, widgetAttributes())},
        {"check", +[](LayoutParts parts) -> Node* { return CheckBox::create(parts[0], parts[1]); }, joined({
            attribute("checked", +[](CheckBox& box, bool checked) { box.setSelected(checked); }),
        }, widgetAttributes()), {"frame", "tick"}},
        {"slider", createSlider, joined({
            attribute("range", +[](Slider& slider, Vec2 range) { slider.setRange(range.x, range.y); }),
            attribute("value", +[](Slider& slider, float value) { slider.setValue(value); }),
        }, widgetAttributes()), {"track", "fill", "thumb", "pressedThumb"}},
        {"edit", +[](LayoutParts parts) -> Node* {
            return EditBox::create({}, parts[0] ? NineSlice::create(parts[0]) : nullptr);
        }, joined({
            attribute("font", +[](EditBox& box, const Font& font) { box.setFont(font.name, font.size); }),
            attribute("textColor", +[](EditBox& box, Color3 color) { box.setTextColor(color); }),
            attribute("placeholder", +[](EditBox& box, const LayoutText& text) { box.setPlaceholder(text.current()); }),
            attribute("placeholderColor", +[](EditBox& box, Color3 color) { box.setPlaceholderColor(color); }),
            attribute("maxLength", +[](EditBox& box, int characters) { box.setMaxLength(characters); }),
            attribute("mode", +[](EditBox& box, InputMode mode) { box.setInputMode(mode); }),
            attribute("returnKey", +[](EditBox& box, ReturnKey key) { box.setReturnKey(key); }),
            attribute("password", +[](EditBox& box, bool password) { box.setPasswordMode(password); }),
            attribute("text", +[](EditBox& box, const LayoutText& text) { box.setText(text.current()); }),
        }, widgetAttributes()), {"frame"}},
    };
    return kinds;
}

// Keys

template <class Value, size_t count>
bool readKey(std::string_view text, LayoutKeyValue& key, std::array<float, count> (*numbers)(const Value&)) {
    Value value{};
    if (!read(text, value)) return false;
    std::ranges::copy(numbers(value), key.numbers.begin());
    return true;
}

const std::vector<LayoutProperty>& properties() {
    using Text = std::string_view;
    using Key = LayoutKeyValue;
    static const std::vector<LayoutProperty> properties{
        {"at", [](Text text, Key& key) {
            return readKey(text, key, +[](const LayoutLengths& at) { return std::array{at.fixed.x, at.fixed.y, at.share.x, at.share.y}; });
        }, [](Node& node, const Key& key) {
            LayoutLengths at{{key.numbers[2], key.numbers[3]}, {key.numbers[0], key.numbers[1]}};
            node.setPosition(node.getParent() ? at.in(node.getParent()->getContentSize()) : at.fixed);
        }},
        {"scale", [](Text text, Key& key) {
            return readKey(text, key, +[](const Scale& scale) { return std::array{scale.x, scale.y}; });
        }, [](Node& node, const Key& key) { node.setScale(key.numbers[0], key.numbers[1]); }},
        {"rotation", [](Text text, Key& key) { return read(text, key.numbers[0]); },
         [](Node& node, const Key& key) { node.setRotation(key.numbers[0]); }},
        {"skew", [](Text text, Key& key) {
            return readKey(text, key, +[](const Vec2& skew) { return std::array{skew.x, skew.y}; });
        }, [](Node& node, const Key& key) { node.setSkew(key.numbers[0], key.numbers[1]); }},
        {"opacity", [](Text text, Key& key) { return read(text, key.numbers[0]); },
         [](Node& node, const Key& key) { node.setOpacity(int(key.numbers[0] + 0.5f)); }},
        {"color", [](Text text, Key& key) {
            return readKey(text, key, +[](const Color3& color) { return std::array{float(color.r), float(color.g), float(color.b)}; });
        }, [](Node& node, const Key& key) {
            auto part = [&](size_t index) { return uint8_t(std::clamp(key.numbers[index] + 0.5f, 0.f, 255.f)); };
            node.setColor({part(0), part(1), part(2)});
        }},
        {"visible", [](Text text, Key& key) {
            return readKey(text, key, +[](const bool& visible) { return std::array{float(visible)}; });
        }, [](Node& node, const Key& key) { node.setVisible(key.numbers[0] != 0); }, true},
        {"frame", [](Text text, Key& key) { return read(text, key.picture); }, [](Node& node, const Key& key) {
            if (auto* sprite = dynamic_cast<Sprite*>(&node)) sprite->setFrame(key.picture.frame());
        }, true},
    };
    return properties;
}

// Events

template <ControlEvent event>
void connectControl(Node& node, Object* target, const Control::Handler& handler) {
    if (auto* control = dynamic_cast<Control*>(&node)) control->addHandler(event, target, handler);
}

void connectTap(Node& node, Object* target, const Control::Handler& handler) {
    if (dynamic_cast<Control*>(&node)) return connectControl<ControlEvent::TouchUpInside>(node, target, handler);
    auto* widget = dynamic_cast<Widget*>(&node);
    if (!widget) return;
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

const LayoutKind* findLayoutKind(std::string_view name) {
    return findWord(kinds(), name);
}

std::span<const LayoutAttribute> commonLayoutAttributes() {
    return nodeAttributes();
}

const LayoutEvent* findLayoutEvent(std::string_view name) {
    return findWord(events(), name);
}

const LayoutProperty* findLayoutProperty(std::string_view name) {
    return findWord(properties(), name);
}

}  // namespace engine
