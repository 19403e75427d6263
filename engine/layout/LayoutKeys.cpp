#include "engine/draw/Sprite.h"
#include "engine/layout/LayoutValues.h"
#include "engine/layout/LayoutWords.h"

#include <algorithm>

namespace engine {

namespace {

template <class Value, size_t count>
bool readKey(std::string_view text, LayoutKeyValue& key, std::array<float, count> (*numbers)(const Value&)) {
    Value value{};
    if (!layout::read(text, value)) return false;
    std::ranges::copy(numbers(value), key.numbers.begin());
    return true;
}

template <class Lambda>
requires std::is_class_v<Lambda>
bool readKey(std::string_view text, LayoutKeyValue& key, Lambda numbers) { return readKey(text, key, +numbers); }

using Text = std::string_view;
using Key = LayoutKeyValue;

const std::vector<LayoutProperty> properties{
    {"at",
     [](Text text, Key& key) {
         return readKey(text, key, [](const LayoutLengths& at) {
             return std::array{at.fixed.x, at.fixed.y, at.share.x, at.share.y};
         });
     },
     [](Node& node, const Key& key) {
         LayoutLengths at{{key.numbers[2], key.numbers[3]}, {key.numbers[0], key.numbers[1]}};
         node.setPosition(node.getParent() ? at.in(node.getParent()->getContentSize()) : at.fixed);
     }},
    {"scale",
     [](Text text, Key& key) {
         return readKey(text, key, [](const layout::Scale& scale) { return std::array{scale.x, scale.y}; });
     },
     [](Node& node, const Key& key) { node.setScale(key.numbers[0], key.numbers[1]); }},
    {"rotation", [](Text text, Key& key) { return layout::read(text, key.numbers[0]); },
     [](Node& node, const Key& key) { node.setRotation(key.numbers[0]); }},
    {"skew", [](Text text, Key& key) { return readKey(text, key, [](const Vec2& skew) {
                                           return std::array{skew.x, skew.y};
                                       }); },
     [](Node& node, const Key& key) { node.setSkew(key.numbers[0], key.numbers[1]); }},
    {"opacity", [](Text text, Key& key) { return layout::read(text, key.numbers[0]); },
     [](Node& node, const Key& key) { node.setOpacity(int(key.numbers[0] + 0.5f)); }},
    {"color",
     [](Text text, Key& key) {
         return readKey(text, key, [](const Color3& color) {
             return std::array{float(color.r), float(color.g), float(color.b)};
         });
     },
     [](Node& node, const Key& key) {
         auto part = [&](size_t index) { return uint8_t(std::clamp(key.numbers[index] + 0.5f, 0.f, 255.f)); };
         node.setColor({part(0), part(1), part(2)});
     }},
    {"visible",
     [](Text text, Key& key) { return readKey(text, key, [](const bool& visible) { return std::array{float(visible)}; }); },
     [](Node& node, const Key& key) { node.setVisible(key.numbers[0] != 0); }, true},
    {"frame", [](Text text, Key& key) { return layout::read(text, key.picture); },
     [](Node& node, const Key& key) {
         if (auto* sprite = dynamic_cast<Sprite*>(&node)) sprite->setFrame(key.picture.frame());
     },
     true},
};

}  // namespace

const LayoutProperty* findLayoutProperty(std::string_view name) { return findLayoutWord(properties, name); }

}  // namespace engine
