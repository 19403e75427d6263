#include "assets/packer/Effects.h"

#include <tinyxml2.h>

#include <cstdio>
#include <sstream>
#include <stdexcept>
#include <vector>

namespace packer {

namespace {

using Settings = std::map<std::string, std::string>;

Settings withAttributes(Settings settings, const tinyxml2::XMLElement& element) {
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
        if (series == word.npos || std::sscanf(&word[series], "{%d-%d}", &first, &last) != 2) names.push_back(word);
        else
            for (int number = first; number <= last; ++number) names.push_back(word.substr(0, series) + std::to_string(number));
    }
    return names;
}

std::string propertyListOf(const Settings& settings) {
    std::string list = "<plist version=\"1.0\">\n<dict>\n";
    for (auto& [key, value] : settings) list += "  <key>" + key + "</key><string>" + value + "</string>\n";
    return list + "</dict>\n</plist>\n";
}

void writeEffectsOf(const std::string& file, Output& output) {
    tinyxml2::XMLDocument document;
    if (document.LoadFile(file.c_str()) != tinyxml2::XML_SUCCESS || !document.RootElement())
        throw std::runtime_error(file + ": " + document.ErrorStr());
    std::map<std::string, Settings> kinds{{"kind", {}}};
    for (auto* element = document.RootElement()->FirstChildElement(); element; element = element->NextSiblingElement()) {
        auto kind = kinds.find(element->Name());
        if (kind == kinds.end() || !element->Attribute("name"))
            throw std::runtime_error(file + ":" + std::to_string(element->GetLineNum()) + ": an effect needs a kind and a name");
        auto settings = withAttributes(kind->second, *element);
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
