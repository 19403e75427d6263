/*
 * Turns an XML file into two dictionaries, one of all items by id and one of groups by name.
 * parseWithFile tries the fallback path when the first file is missing, empty or not valid XML.
 * initWithFile walks the children of the root and enters each item both in the full table and in
 * its group's.
 */
#include "game/base/CCRapidXMLParser.h"

#include "engine/system/Files.h"

#include <tinyxml2.h>

using namespace engine;

namespace {

// Attribute values are kept as text, whatever they mean; the id is among them.
Dictionary* itemOf(const tinyxml2::XMLElement& element) {
    auto* item = Dictionary::create();
    for (auto* attribute = element.FirstAttribute(); attribute; attribute = attribute->Next()) {
        logDebug("-----key:{}, value:{}", attribute->Name(), attribute->Value());
        item->set(attribute->Name(), attribute->Value());
    }
    return item;
}

}  // namespace

CCRapidXMLParser* CCRapidXMLParser::parseWithFile(std::string_view path, std::string_view fallbackPath) {
    auto* parser = make<CCRapidXMLParser>();
    return parser->initWithFile(path) || parser->initWithFile(fallbackPath) ? parser : nullptr;
}

bool CCRapidXMLParser::initWithFile(std::string_view path) {
    auto fullPath = Files::shared().fullPath(path);
    if (fullPath.empty()) {
        logInfo("CCRapidXMLParser::initWithFile end1");
        return false;
    }
    auto text = readFile(fullPath);
    if (!text || text->empty()) {
        logInfo("CCRapidXMLParser::initWithFile end2");
        return false;
    }
    tinyxml2::XMLDocument document;
    document.Parse(text->data(), text->size());
    // Nothing has been entered in either dictionary up to here, so a fallback file starts from
    // empty ones.
    if (!expect(!document.Error() && document.RootElement(), "the data table is a complete XML document")) return false;

    // The walk starts at the first "Group" but then takes siblings of any name, so the name is
    // checked again before a group is registered. A group is registered while still empty and
    // filled below.
    for (auto* group = document.RootElement()->FirstChildElement("Group"); group; group = group->NextSiblingElement()) {
        auto* items = Dictionary::create();
        // Behind the first group, other elements may stand between groups. Their items are known only by their ids.
        if (std::string_view(group->Name()) == "Group" && group->FirstAttribute())
            m_groups->set(group->FirstAttribute()->Value(), items);
        for (auto* element = group->FirstChildElement(); element; element = element->NextSiblingElement()) {
            auto* item = itemOf(*element);
            auto id = item->text("id");
            // An item without an id is left out, and the rest of the table is still read.
            if (!expect(!id.empty(), "every item of the data table has an id")) continue;
            m_items->set(id, item);
            items->set(id, item);
        }
    }
    return true;
}

Dictionary* CCRapidXMLParser::getObjectByKey(const DictionaryKey& id) const { return m_items->dictionary(id); }

Dictionary* CCRapidXMLParser::getGroupByKey(std::string_view name) const { return m_groups->dictionary(name); }
