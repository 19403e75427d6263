#pragma once

#include "engine/base/Values.h"

#include <string_view>

/// The data table: every building, item, soldier, quest and setting of the game, by id and by group.
///
/// The file has "Group" elements named by their first attribute; each child element is an item whose attributes are its data.
class CCRapidXMLParser : public engine::Object {
public:
    /// Reads the first of the two files that can be read. Null when neither can. The result belongs to the frame.
    static CCRapidXMLParser* parseWithFile(std::string_view path, std::string_view fallbackPath);

    bool initWithFile(std::string_view path);

    /// The item of an id, or an empty one.
    engine::Dictionary* getObjectByKey(const engine::DictionaryKey& id) const;
    /// The items of a group by their ids, in the file's order; empty when there is no such group.
    engine::Dictionary* getGroupByKey(std::string_view name) const;

private:
    engine::Ref<engine::Dictionary> m_items = engine::Dictionary::create();
    engine::Ref<engine::Dictionary> m_groups = engine::Dictionary::create();
};
