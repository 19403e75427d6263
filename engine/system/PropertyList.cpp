/*
 * Builds dictionaries from XML property lists. valueOf and dictionaryOf call each other down the
 * tree, so nested containers come out as nested dictionaries and arrays.
 */
#include "engine/system/PropertyList.h"

#include "engine/system/Files.h"

#include <tinyxml2.h>

namespace engine {

namespace {

Object* valueOf(const tinyxml2::XMLElement& element);

Dictionary* dictionaryOf(const tinyxml2::XMLElement& element) {
    auto* dictionary = Dictionary::create();
    for (auto* key = element.FirstChildElement("key"); key; key = key->NextSiblingElement("key")) {
        // The value is whatever element follows the key. A key at the end has none and is left
        // out, as is a key without text.
        auto* value = key->NextSiblingElement();
        if (value && key->GetText()) dictionary->set(key->GetText(), valueOf(*value));
    }
    return dictionary;
}

Object* valueOf(const tinyxml2::XMLElement& element) {
    std::string_view kind = element.Name();
    // GetText is null for an empty element, which thus counts as an empty text.
    auto* text = element.GetText() ? element.GetText() : "";
    if (kind == "dict") return dictionaryOf(element);
    if (kind == "array") {
        auto* array = Array::create();
        for (auto* child = element.FirstChildElement(); child; child = child->NextSiblingElement()) array->add(valueOf(*child));
        return array;
    }
    if (kind == "true" || kind == "false") return BoolValue::create(kind == "true");
    if (kind == "integer") return LongValue::create(integerOf(text));
    if (kind == "real") return DoubleValue::create(numberOf(text));
    return TextValue::create(text);
}

}  // namespace

Dictionary* parsePropertyList(std::string_view text) {
    tinyxml2::XMLDocument document;
    document.Parse(text.data(), text.size());
    // After a parse error the document has no elements, so broken text takes the same way as a
    // list whose root holds no dict.
    auto* root = document.FirstChildElement("plist");
    auto* content = root ? root->FirstChildElement("dict") : nullptr;
    return content ? dictionaryOf(*content) : Dictionary::create();
}

Dictionary* readPropertyList(std::string_view path) {
    auto text = Files::shared().read(path);
    if (!text) {
        logWarning("no property list {}", path);
        return Dictionary::create();
    }
    return parsePropertyList(*text);
}

}  // namespace engine
