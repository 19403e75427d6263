/*
 * Turns the text of an animation key into up to four floats or a picture name, and puts such a
 * value back on a node. Each row of the table pairs a reader with a setter, and the two must agree
 * on which slot of `numbers` holds what. In between, the floats can be blended without knowing
 * what they mean.
 */
#include "engine/draw/Sprite.h"
#include "engine/layout/LayoutValues.h"
#include "engine/layout/LayoutWords.h"

#include <algorithm>

namespace engine {

namespace {

using Key = LayoutKeyValue;

// The fixed part comes first and the share after it, the order in which setPlace takes them:
// "50%+10,20" becomes {10, 20, 0.5, 0}.
std::array<float, 4> numbersOf(const LayoutLengths& at) { return {at.fixed.x, at.fixed.y, at.share.x, at.share.y}; }
std::array<float, 2> numbersOf(layout::Scale scale) { return {scale.x, scale.y}; }
std::array<float, 2> numbersOf(Vec2 degrees) { return {degrees.x, degrees.y}; }
std::array<float, 3> numbersOf(Color3 color) { return {float(color.r), float(color.g), float(color.b)}; }
std::array<float, 1> numbersOf(float number) { return {number}; }

template <class Value>
bool readNumbers(std::string_view text, Key& key) {
    Value value{};
    if (!layout::read(text, value)) return false;
    std::ranges::copy(numbersOf(value), key.numbers.begin());
    return true;
}

bool readPicture(std::string_view text, Key& key) { return layout::read(text, key.picture); }

void setPlace(Node& node, const Key& key) {
    // The shares are resolved against the parent's size at this moment; without a parent they are
    // dropped.
    LayoutLengths at{{key.numbers[2], key.numbers[3]}, {key.numbers[0], key.numbers[1]}};
    node.setPosition(node.getParent() ? at.in(node.getParent()->getContentSize()) : at.fixed);
}

void setColor(Node& node, const Key& key) {
    // Adding a half makes the cast round, so 127.6 gives 128. The clamp comes before it, as
    // casting a float too large for uint8_t is undefined.
    auto part = [&](size_t index) { return uint8_t(std::clamp(key.numbers[index] + 0.5f, 0.f, 255.f)); };
    node.setColor({part(0), part(1), part(2)});
}

void setPicture(Node& node, const Key& key) {
    if (auto* sprite = dynamic_cast<Sprite*>(&node)) sprite->setFrame(key.picture.frame());
}

const std::vector<LayoutProperty> properties{
    {"at", readNumbers<LayoutLengths>, setPlace},
    {"scale", readNumbers<layout::Scale>, [](Node& node, const Key& key) { node.setScale(key.numbers[0], key.numbers[1]); }},
    {"rotation", readNumbers<float>, [](Node& node, const Key& key) { node.setRotation(key.numbers[0]); }},
    {"skew", readNumbers<Vec2>, [](Node& node, const Key& key) { node.setSkew(key.numbers[0], key.numbers[1]); }},
    {"opacity", readNumbers<float>, [](Node& node, const Key& key) { node.setOpacity(int(key.numbers[0] + 0.5f)); }},
    {"color", readNumbers<Color3>, setColor},
    {"visible", readNumbers<bool>, [](Node& node, const Key& key) { node.setVisible(key.numbers[0] != 0); }, true},
    {"frame", readPicture, setPicture, true},
};

}  // namespace

const LayoutProperty* findLayoutProperty(std::string_view name) { return findLayoutWord(properties, name); }

}  // namespace engine
