#pragma once

#include "engine/layout/LayoutFile.h"

#include <algorithm>
#include <span>

namespace engine {

/// One attribute of an element: its name, and how its text becomes something done to a node.
struct LayoutAttribute {
    std::string_view name;
    std::function<LayoutSetter(std::string_view text)> read;  // returns nothing when the text makes no sense
};

/// The pictures that a widget is made of, in the order in which its kind lists them; null where one is not given.
using LayoutParts = std::span<SpriteFrame* const>;

/// A kind of element. Its groups of attributes come before those that all nodes have; an earlier one hides a later one of the
/// same name.
struct LayoutKind {
    std::string_view name;
    Node* (*create)(LayoutParts parts);
    std::vector<std::span<const LayoutAttribute>> attributes;
    std::vector<const char*> parts = {};
};

struct LayoutEvent {
    std::string_view name;
    LayoutConnect connect;
};

/// A property that can have keys.
struct LayoutProperty {
    std::string_view name;
    bool (*read)(std::string_view text, LayoutKeyValue& value);
    void (*set)(Node& node, const LayoutKeyValue& value);
    bool jumps = false;
};

template <class Word>
const Word* findLayoutWord(const std::vector<Word>& words, std::string_view name) {
    auto found = std::ranges::find(words, name, &Word::name);
    return found == words.end() ? nullptr : &*found;
}

const LayoutKind* findLayoutKind(std::string_view name);
std::span<const LayoutAttribute> commonLayoutAttributes();
const LayoutEvent* findLayoutEvent(std::string_view name);
const LayoutProperty* findLayoutProperty(std::string_view name);

}  // namespace engine
