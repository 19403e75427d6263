/*
 * Turns XML effect lists into one particle property list for each effect name. Within a file, a
 * "kind" element stores its attributes as defaults, and an element that bears the name of such a
 * kind starts from a copy of them and puts its own attributes over it. The kinds are gathered
 * afresh for each file, so a kind must stand above its first use in the same file.
 */
#include "assets/packer/Effects.h"

#include "assets/packer/PropertyList.h"
#include "assets/packer/Sources.h"
#include "assets/packer/Xml.h"

#include <cstdio>
#include <sstream>
#include <vector>

namespace packer {

namespace {

using Settings = std::map<std::string, std::string>;

Settings withAttributes(Settings settings, const Element& element) {
    for (auto* attribute = element.FirstAttribute(); attribute; attribute = attribute->Next())
        settings[attribute->Name()] = attribute->Value();
    return settings;
}

/// "Fire_{1-2} Smoke" names Fire_1, Fire_2 and Smoke.
std::vector<std::string> namesIn(const std::string& list) {
    std::vector<std::string> names;
    std::istringstream words(list);
    for (std::string word; words >> word;) {
        auto series = word.find('{');
        int first = 0, last = 0;
        // Both numbers must be readable, otherwise the word stays whole. In a series only the text
        // before the brace is kept.
        if (series == word.npos || std::sscanf(&word[series], "{%d-%d}", &first, &last) != 2) names.push_back(word);
        else
            for (int number = first; number <= last; ++number) names.push_back(word.substr(0, series) + std::to_string(number));
    }
    return names;
}

std::string propertyListOf(const Settings& settings) {
    PropertyList list;
    for (auto& [key, value] : settings) list.add(key.c_str(), value);
    return list.finish();
}

void writeEffectsOf(const std::string& file, Output& output) {
    tinyxml2::XMLDocument document;
    // The empty first entry lets a "kind" element pass the same lookup as an effect.
    std::map<std::string, Settings> kinds{{"kind", {}}};
    for (auto* element = load(file, document).FirstChildElement(); element; element = element->NextSiblingElement()) {
        auto kind = kinds.find(element->Name());
        if (kind == kinds.end() || !element->Attribute("name"))
            throw errorAt(file, element->GetLineNum(), "an effect needs a kind and a name");
        auto settings = withAttributes(kind->second, *element);
        // Taken out here, the name neither passes on to the effects of a kind nor gets into the
        // property list. The check above ensures that it is there.
        auto name = settings.extract("name").mapped();
        if (kind->first == "kind") kinds[name] = settings;
        else
            for (auto& effect : namesIn(name)) output.write("particle/" + effect + ".plist", propertyListOf(settings), file);
    }
}

}  // namespace

void writeEffects(const std::filesystem::path& folder, Output& output) {
    for (auto& file : filesIn(folder, ".xml")) writeEffectsOf(file.string(), output);
}

}  // namespace packer
