#pragma once

#include "engine/base/Values.h"

#include <string>
#include <string_view>

/// Reads a data table element by element. Unlike `CCRapidXMLParser`, which the game starts with, it takes a text as well as a
/// file, and finds items at any depth: each belongs to the "Group" that began last.
class CCXMLParser : public engine::Object {
public:
    bool initWithFile(std::string_view path);
    bool initWithString(std::string_view text);

    /// The item of an id, or an empty one.
    engine::Dictionary* getObjectByKey(const engine::DictionaryKey& id) const { return m_items->dictionary(id); }
    /// The items of a group by their ids, in the file's order; empty when there is no such group.
    engine::Dictionary* getGroupByKey(std::string_view name) const { return m_groups->dictionary(name); }

private:
    class Walk;
    void startElement(std::string_view name, engine::Dictionary* attributes);

    engine::Ref<engine::Dictionary> m_items = engine::Dictionary::create();
    engine::Ref<engine::Dictionary> m_groups = engine::Dictionary::create();
    engine::Ref<engine::Dictionary> m_currentGroup;
};
