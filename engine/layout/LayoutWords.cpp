/*
 * Holds the vocabulary of layout files: the kinds of nodes, how each is created, and the
 * attributes each understands. An attribute works in two steps: its text is read into a typed
 * value, and the resulting setter keeps that value and puts it on a node whenever it is run.
 * Helper templates derive the type to read from the signature of the node's own setter, so a plain
 * row needs only a name and a member function. Pictures, text keys and shares of a parent's size
 * are resolved in the second step.
 */
#include "engine/layout/LayoutWords.h"

#include "engine/draw/ColorLayer.h"
#include "engine/draw/Particles.h"
#include "engine/draw/Sprite.h"
#include "engine/layout/LayoutValues.h"
#include "engine/scene/CenteredRow.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/ControlButton.h"
#include "engine/widgets/EditBox.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/PageView.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Slider.h"

namespace engine {

namespace {

using Attributes = std::vector<LayoutAttribute>;

constexpr Vec2 shadowOffset{1, -2};

/// An attribute of one kind of node, whose text is read as a `Value`.
template <class Kind, class Value, class Set>
LayoutAttribute attributeOf(std::string_view name, Set set) {
    // A text that can't be read gives an empty setter, by which the caller can tell. Otherwise the
    // setter holds copies of `value` and `set` and no reference to `text`, so it can outlive the
    // file's text and serve many nodes.
    return {name, [=](std::string_view text) -> LayoutSetter {
                Value value{};
                if (!layout::read(text, value)) return nullptr;
                return [=](Node& node, const LayoutPlace&) {
                    // A node that is not a `Kind` is passed over silently.
                    if (auto* known = dynamic_cast<Kind*>(&node)) set(*known, value);
                };
            }};
}

template <class Kind, class Value>
LayoutAttribute attribute(std::string_view name, void (*set)(Kind&, Value)) {
    return attributeOf<Kind, std::remove_cvref_t<Value>>(name, set);
}

// The parameter type decides which texts are accepted, so changing a setter from float to int
// makes "0.5" invalid in files. For an inherited member, `Kind` is the base class that declares
// it.
template <class Kind, class Value>
LayoutAttribute attribute(std::string_view name, void (Kind::*set)(Value)) {
    return attributeOf<Kind, std::remove_cvref_t<Value>>(name, std::mem_fn(set));
}

// The plus turns a lambda into a function pointer, from which `Kind` and `Value` can be deduced;
// that works only without captures. The constraint leaves function and member pointers to the
// overloads above.
template <class Lambda>
requires std::is_class_v<Lambda> LayoutAttribute attribute(std::string_view name, Lambda set) { return attribute(name, +set); }

// Only the name is kept, and its frame is looked up when the setter runs, so the picture need not
// be there yet when the text is read. A missing one reaches the node's setter as null.
template <class Kind>
LayoutAttribute picture(std::string_view name, void (Kind::*set)(SpriteFrame*)) {
    return attributeOf<Kind, LayoutPicture>(name,
                                            [=](Kind& node, const LayoutPicture& picture) { (node.*set)(picture.frame()); });
}

// current() is asked whenever the setter runs, so a key follows the game's table as it is then,
// not as it was when the file was read.
template <class Kind>
LayoutAttribute text(std::string_view name, void (Kind::*set)(std::string_view)) {
    return attributeOf<Kind, LayoutText>(name, [=](Kind& node, const LayoutText& text) { (node.*set)(text.current()); });
}

/// What a button shows in one of its states.
LayoutAttribute background(std::string_view name, ControlState state) {
    return attributeOf<ControlButton, LayoutPicture>(
        name, [=](ControlButton& button, const LayoutPicture& picture) { button.setBackground(picture.frame(), state); });
}

LayoutAttribute titleColor(std::string_view name, ControlState state) {
    return attributeOf<ControlButton, Color3>(name,
                                              [=](ControlButton& button, Color3 color) { button.setTitleColor(color, state); });
}

/// A point or size that may depend on the parent's size.
template <class Kind>
LayoutAttribute inParent(std::string_view name, void (*set)(Kind&, Vec2)) {
    return {name, [=](std::string_view text) -> LayoutSetter {
                LayoutLengths value;
                if (!layout::read(text, value)) return nullptr;
                // With no share on either axis the parent's size is not asked for. Otherwise
                // "50%,100%-90" in a parent of 320 by 480 gives 160, 390.
                bool relative = value.share != Vec2{};
                return [=](Node& node, const LayoutPlace& place) {
                    auto* known = dynamic_cast<Kind*>(&node);
                    // The parent must have its size by now: a setter that has run does not follow
                    // a later change.
                    if (known) set(*known, relative ? value.in(place.size()) : value.fixed);
                };
            }};
}

template <class Lambda>
requires std::is_class_v<Lambda> LayoutAttribute inParent(std::string_view name, Lambda set) { return inParent(name, +set); }

Size sizeOf(Vec2 lengths) { return {lengths.x, lengths.y}; }

void anchorAt(Node& node, Vec2 anchor) {
    node.setPlacedByCorner(false);
    node.setAnchorPoint(anchor);
}

// When the file can't be loaded, the effect keeps the settings it has.
void loadSettings(ParticleSystem& effect, const std::string& file) {
    if (auto settings = ParticleSettings::load(file)) effect.settings = *settings;
}

// Both are set even if the text names only one: "30" also brings back Helvetica, and "Grade.fnt"
// brings back size 24.
void setLabelFont(Label& label, const layout::FontChoice& font) {
    label.setFont(font.name);
    label.setFontSize(font.size);
}

void setContent(ScrollView& view, Vec2 size) {
    // The container gets its size first, because the offset asked for next has to fit the new
    // size.
    view.setContainerSize(sizeOf(size));
    view.setContentOffset({0, view.minContainerOffset().y});  // reading begins at the top
}

// commonLayoutAttributes hands these out for nodes of every kind. Setters with two parameters are
// wrapped in lambdas that split one value, so a scale of "2" passes 2 twice.
const Attributes nodeAttributes{
    inParent("size", [](Node& node, Vec2 size) { node.setContentSize(sizeOf(size)); }),
    attribute("anchor", anchorAt),
    inParent("at", [](Node& node, Vec2 place) { node.setPosition(place); }),
    attribute("scale", [](Node& node, layout::Scale scale) { node.setScale(scale.x, scale.y); }),
    attribute("rotation", &Node::setRotation),
    attribute("skew", [](Node& node, Vec2 degrees) { node.setSkew(degrees.x, degrees.y); }),
    attribute("color", &Node::setColor),
    attribute("opacity", &Node::setOpacity),
    attribute("cascade", &Node::setCascading),
    attribute("visible", &Node::setVisible),
    attribute("z", &Node::setLocalZ),
    attribute("tag", &Node::setTag),
    attribute("name", [](Node& node, const std::string& name) { node.setName(name); }),
};

const Attributes widgetAttributes{
    attribute("enabled", &Widget::setEnabled),
    attribute("touch", &Widget::setTouchEnabled),
    attribute("swallow", &Widget::setSwallowsTouches),
    attribute("quickTaps", &Widget::setTakesQuickTaps),
};

const Attributes scrollAttributes{
    inParent("size", [](ScrollView& view, Vec2 size) { view.setViewSize(sizeOf(size)); }),
    attribute("direction", &ScrollView::setDirection),
    attribute("bounce", &ScrollView::setBounceable),
    attribute("scrolls", &ScrollView::setScrollEnabled),
    attribute("clip", &ScrollView::setClipsToBounds),
};

const Attributes rowAttributes{attribute("gap", &CenteredRow::setGap)};

const Attributes fillAttributes{attribute("blend", &ColorLayer::setBlend)};

const Attributes spriteAttributes{
    picture("frame", &Sprite::setFrame), attribute("flipX", &Sprite::setFlipX), attribute("flipY", &Sprite::setFlipY),
    attribute("grey", &Sprite::setGrey), attribute("blend", &Sprite::setBlend),
};

const Attributes nineAttributes{
    picture("frame", &NineSlice::setFrame),
    attribute("insets", &NineSlice::setInsets),
    attribute("grey", &NineSlice::setGrey),
};

const Attributes particleAttributes{
    attribute("file", loadSettings),
    picture("frame", &ParticleSystem::setFrame),
};

// Alignment is one call for both directions, so `align` and `valign` each pass on the current
// value of the other. Neither undoes the other, whichever is applied first.
const Attributes labelAttributes{
    attribute("font", setLabelFont),
    attribute("align", [](Label& label, HorizontalAlignment align) { label.setAlignment(align, label.getVerticalAlignment()); }),
    attribute("valign", [](Label& label, VerticalAlignment align) { label.setAlignment(label.getHorizontalAlignment(), align); }),
    attribute("lineHeight", &Label::setLineHeight),
    attribute("maxWidth", &Label::setMaxLineWidth),
    attribute("shrink", &Label::setShrinks),
    attribute("underline", &Label::setUnderlined),
    attribute("outline", [](Label& label, Color4 color) { label.setOutline(color, 2); }),
    attribute("shadow", [](Label& label, Color4 color) { label.setShadow(color, shadowOffset); }),
    text("text", &Label::setString),
};

const Attributes buttonAttributes{
    background("frame", ControlState::Normal),
    background("pressed", ControlState::Highlighted),
    background("disabled", ControlState::Disabled),
    background("selected", ControlState::Selected),
    attribute("insets", [](ControlButton& button, NineSlice::Insets insets) { button.getBackground()->setInsets(insets); }),
    attribute("font", [](ControlButton& button, const layout::FontChoice& font) { button.setTitleFont(font.name, font.size); }),
    titleColor("titleColor", ControlState::Normal),
    titleColor("disabledTitleColor", ControlState::Disabled),
    attribute("title", [](ControlButton& button, const LayoutText& text) { button.setTitle(text.current()); }),
    attribute("zoom", &ControlButton::setZoomOnTouch),
};

// Kept apart from scrollAttributes because `list` and `page` share those but take no content size
// from the file.
const Attributes contentAttributes{attribute("content", setContent)};

const Attributes listAttributes{attribute("order", &TableView::setFillOrder)};

const Attributes imageAttributes{
    picture("frame", &ImageView::setFrame),
    attribute("insets", &ImageView::setInsets),
    attribute("grey", &ImageView::setGrey),
};

const Attributes barAttributes{
    picture("frame", &ProgressBar::setFrame),
    attribute("way", &ProgressBar::setWay),
    attribute("percent", &ProgressBar::setPercent),
};

const Attributes checkAttributes{attribute("checked", &CheckBox::setSelected)};

const Attributes sliderAttributes{
    attribute("range", [](Slider& slider, Vec2 range) { slider.setRange(range.x, range.y); }),
    attribute("value", &Slider::setValue),
};

const Attributes editAttributes{
    attribute("font", [](EditBox& box, const layout::FontChoice& font) { box.setFont(font.name, font.size); }),
    attribute("textColor", &EditBox::setTextColor),
    text("placeholder", &EditBox::setPlaceholder),
    attribute("placeholderColor", &EditBox::setPlaceholderColor),
    attribute("maxLength", &EditBox::setMaxLength),
    attribute("mode", &EditBox::setInputMode),
    attribute("returnKey", &EditBox::setReturnKey),
    attribute("password", &EditBox::setPasswordMode),
    attribute("thousands", &EditBox::setShowsThousands),
    text("text", &EditBox::setText),
};

// Returning Node* gives all instances the same signature, so they fit in one table. `Kind` needs a
// create() that can be called without arguments.
template <class Kind>
Node* createPlain(LayoutParts) {
    return Kind::create();
}

/// Containers are placed by their lower left corner.
Node* byCorner(Node* node) {
    node->setAnchorPoint({0, 0});
    return node;
}

// The indices follow the part names in the slider's row of `kinds`: 0 track, 1 fill, 2 thumb, 3
// pressedThumb. Reordering those names means changing this too.
Node* createSlider(LayoutParts parts) {
    auto picture = [&](size_t index) { return parts[index] ? Sprite::create(parts[index]) : nullptr; };
    // Without a picture, an empty node stands in for the track or the thumb, while the fill and
    // the pressed thumb are passed as null.
    auto orEmpty = [](Node* node) { return node ? node : Node::create(); };
    auto* track = parts[0] ? NineSlice::create(parts[0]) : nullptr;
    auto* fill = parts[1] ? ProgressBar::create(parts[1]) : nullptr;
    return Slider::create(orEmpty(track), fill, orEmpty(picture(2)), picture(3));
}

Node* createEditBox(LayoutParts parts) { return EditBox::create({}, parts[0] ? NineSlice::create(parts[0]) : nullptr); }

// The last list in a row names the pictures wanted at creation, in the order of their indices:
// `check` gets `frame` as parts[0] and `tick` as parts[1], which is why checkAttributes has
// neither. The attribute lists have to stand above this table, as such objects are initialised
// from top to bottom.
const std::vector<LayoutKind> kinds{
    {"node", [](LayoutParts) { return byCorner(Node::create()); }, {}},
    {"layer", createPlain<Layer>, {}},
    {"row", createPlain<CenteredRow>, {rowAttributes}},
    {"fill", [](LayoutParts) -> Node* { return ColorLayer::create(black); }, {fillAttributes}},
    {"sprite", createPlain<Sprite>, {spriteAttributes}},
    {"nine", createPlain<NineSlice>, {nineAttributes}},
    {"particle", [](LayoutParts) -> Node* { return ParticleSystem::create(ParticleSettings()); }, {particleAttributes}},
    {"label", createPlain<Label>, {labelAttributes, widgetAttributes}},
    {"button", createPlain<ControlButton>, {buttonAttributes, widgetAttributes}},
    {"scroll",
     [](LayoutParts) { return byCorner(ScrollView::create({})); },
     {scrollAttributes, contentAttributes, widgetAttributes}},
    {"list",
     [](LayoutParts) { return byCorner(TableView::create(nullptr, {})); },
     {listAttributes, scrollAttributes, widgetAttributes}},
    {"page", [](LayoutParts) { return byCorner(PageView::create({})); }, {scrollAttributes, widgetAttributes}},
    {"image", createPlain<ImageView>, {imageAttributes, widgetAttributes}},
    {"bar", createPlain<ProgressBar>, {barAttributes, widgetAttributes}},
    {"check",
     [](LayoutParts parts) -> Node* { return CheckBox::create(parts[0], parts[1]); },
     {checkAttributes, widgetAttributes},
     {"frame", "tick"}},
    {"slider", createSlider, {sliderAttributes, widgetAttributes}, {"track", "fill", "thumb", "pressedThumb"}},
    {"edit", createEditBox, {editAttributes, widgetAttributes}, {"frame"}},
};

}  // namespace

const LayoutKind* findLayoutKind(std::string_view name) { return findLayoutWord(kinds, name); }

// The span looks at a static table, so it stays valid while the program runs.
std::span<const LayoutAttribute> commonLayoutAttributes() { return nodeAttributes; }

}  // namespace engine
