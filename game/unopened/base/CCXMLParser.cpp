/*
 * Reads XML into two tables, items by id and groups by name. The text is parsed as a whole first;
 * then Walk visits the elements and hands each one below the root to startElement(), which keeps
 * the group that began last in m_currentGroup.
 */
#include "game/unopened/base/CCXMLParser.h"

#include "engine/system/Files.h"

#include <tinyxml2.h>

using namespace engine;

/// Hands the parser every element below the root, in the document's order.
class CCXMLParser::Walk : public tinyxml2::XMLVisitor {
public:
    explicit Walk(CCXMLParser& parser) : m_parser(parser) {}

    bool VisitEnter(const tinyxml2::XMLElement& element, const tinyxml2::XMLAttribute* attribute) override {
        auto* attributes = Dictionary::create();
        for (; attribute; attribute = attribute->Next()) attributes->set(attribute->Name(), attribute->Value());
        // The root's parent is the document, which is no element, so the root itself is passed
        // over. Returning true afterwards lets the visit go on to the children.
        if (element.Parent()->ToElement()) m_parser.startElement(element.Name(), attributes);
        return true;
    }

private:
    CCXMLParser& m_parser;
};

bool CCXMLParser::initWithFile(std::string_view path) {
    auto text = readFile(Files::shared().fullPath(path));
    return text && initWithString(*text);
}

bool CCXMLParser::initWithString(std::string_view text) {
    tinyxml2::XMLDocument document;
    Walk walk(*this);
    // The walk starts only after a successful parse, so a broken text adds nothing to the tables.
    return document.Parse(text.data(), text.size()) == tinyxml2::XML_SUCCESS && document.Accept(&walk);
}

void CCXMLParser::startElement(std::string_view name, Dictionary* attributes) {
    // Also ensures that a Group has a first attribute to take its name from.
    if (attributes->empty()) return;
    if (name == "Group") {
        m_currentGroup = Dictionary::create();
        // The group's name is the value of its first attribute, whatever that is called. After a
        // Group with name="a", an element with id="7" is found both by its id and in group "a".
        m_groups->set(attributes->text(attributes->keys().front()), m_currentGroup.get());
    } else if (auto id = attributes->text("id"); !id.empty()) {
        m_items->set(id, attributes);
        if (m_currentGroup) m_currentGroup->set(id, attributes);
    }
}
