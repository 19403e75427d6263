/*
 * Loads XML files and reads attributes, with an exception or a default where something is absent.
 */
#include "assets/packer/Xml.h"

#include <stdexcept>

namespace packer {

const Element& load(const std::filesystem::path& file, tinyxml2::XMLDocument& document) {
    if (document.LoadFile(file.c_str()) != tinyxml2::XML_SUCCESS || !document.RootElement())
        throw std::runtime_error(file.string() + ": " + document.ErrorStr());
    // The element belongs to the document and is valid only as long as it.
    return *document.RootElement();
}

std::string attribute(const Element& element, const char* name, const char* otherwise) {
    auto* value = element.Attribute(name);
    return value ? value : otherwise;
}

}  // namespace packer
